#include "screens/numbers/ScorePanelController.h"

#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "screens/numbers/CleanedPlace.h"
#include "screens/numbers/ImageTextController.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScorePanelController::SetHighScoreData(int64_t score) {
    if (std::exchange(previousScore, score) != score) runnerScoreImageTextController->SetValue(score, true);
}

void ScorePanelController::Init(float finalDirtContrast) {
    dirtContrastFinal = finalDirtContrast;
    previousScore = -1;
}

void ScorePanelController::AnimateShow(CleanedPlace& upgraded, int level, Vector3 origin, const Camera& ui,
                                       const Camera& world) {
    attraction = &upgraded;
    levelIndex = level;
    dirtAlphaStart = upgraded.DirtColor().a;
    dirtContrastStart = upgraded.DirtContrast();
    SetMultiplierSequenceData(origin, ui, world);
    multiplierSequence->Play("CLEAN", false);
}

void ScorePanelController::SetMultiplierSequenceData(Vector3 origin, const Camera& ui, const Camera& world) {
    auto copy = [](Camera& own, const Camera& given) {
        own.CopyFrom(given);
        own.GetTransform().SetPosition(given.GetTransform().Position());
        own.GetTransform().SetWorldRotation(given.GetTransform().WorldRotation());
    };
    copy(*uiCamera, ui);
    copy(*worldCamera, world);
    multiplierSequence->SetVectorParameter("VfxOrigin", {origin, 0});

    // The effect's way bends to the other side when it starts on the right.
    const bool startsRight = uiCamera->ViewportToWorld(worldCamera->WorldToViewport(origin)).x >= 0;
    const Vector4 mirror(startsRight ? -1 : 1, 1, 1, 1);
    for (const char* tangent : {"VfxTangentStart", "VfxTangentEnd"})
        multiplierSequence->SetVectorParameter(tangent, multiplierSequence->GetVectorParameter(tangent) * mirror);
    multiplierSequence->SetBoolParameter("IsLastUpgrade", true);
}

void ScorePanelController::SetCleanProgress(float progress) {
    cleanProgress = progress;
    const float contrast = dirtContrastStart + (dirtContrastFinal - dirtContrastStart) * progress;
    attraction->SetDirtParametersToUpgradeMaterials(dirtAlphaStart * (1 - progress), contrast);
}

void ScorePanelController::SetShineColor(Colour colour) {
    attraction->SetShineParametersToUpgradeMaterials(levelIndex, colour);
}

void ScorePanelController::Register() {
    using This = ScorePanelController;
    Class<This, Component>("ScorePanelController")
        .Field("RunnerScoreImageTextController", &This::runnerScoreImageTextController)
        .Field("MultiplierSequence", &This::multiplierSequence)
        .Uses({"CLEAN", "VfxOrigin", "VfxTangentStart", "VfxTangentEnd", "IsLastUpgrade"})
        .Field("UiCamera", &This::uiCamera)
        .Field("WorldCamera", &This::worldCamera)
        .Field("ShineColor", &This::shineColor, 13980114394664706940u)
        .Field("CleanProgress", &This::cleanProgress, 14042131046436556083u)
        .Call("SetCleanProgress", &This::SetCleanProgress, 10988432973696703404u)
        .Call("SetShineColor", &This::SetShineColor, 16722180979947626667u);
}

}
