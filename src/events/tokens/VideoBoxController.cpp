/*
 * Drives two interchangeable boxes, the ordinary one and the star roulette's, through one set of
 * calls. The private getters use isDMRoulette to pick the animator, glow and token renderer, so
 * ShowDMRouletteVideoBox has to choose the box before the other calls act on it. isShowingToken
 * remembers whether the token has been put on the chosen box, which lets repeated updates return
 * early.
 */
#include "events/tokens/VideoBoxController.h"

#include "economy/partner/roulette/DMRouletteBallController.h"
#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "engine/animation/Animator.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "events/tokens/TokenEventConfig.h"
#include "screens/performance/PerformanceManager.h"
#include "ui_toolkit/web/CachedMesh.h"

namespace Brenvik::Velmora {

using namespace Engine;

static void PassLayerDown(Transform& parent) {
    for (Transform* child : parent.Children()) {
        // The child takes the layer before its own children are visited, so the layer of the
        // topmost parent reaches the whole tree.
        child->GetObject().layer = parent.GetObject().layer;
        PassLayerDown(*child);
    }
}

void VideoBoxController::WhenCreated() { PassLayerDown(GetTransform()); }

Animator& VideoBoxController::ActiveAnimator() const { return isDMRoulette ? *dmRouletteAnimator : *animator; }
SceneObject& VideoBoxController::RouletteGlow() const { return isDMRoulette ? *dmRouletteGlow : *glow; }

MeshRenderer& VideoBoxController::RouletteTokenEventProxy() const {
    return isDMRoulette ? *dmRouletteTokenEventProxy : *tokenEventProxy;
}

void VideoBoxController::Enable(bool enable) {
    GetObject().SetActive(enable);
    // The glow depends on the quality setting, not on the argument. The setting is read again at
    // each call, and only the chosen box's glow is touched.
    RouletteGlow().SetActive(!PerformanceManager::Instance()->UseLowQuality());
}

void VideoBoxController::Shake() { ActiveAnimator().SetTrigger(VideoBoxShakeParameter); }
void VideoBoxController::PlayIntro() { ActiveAnimator().SetTrigger(VideoBoxIntroParameter); }
void VideoBoxController::PlayGameOverIntro() { ActiveAnimator().SetTrigger(VideoBoxGameOverParameter); }
void VideoBoxController::Reset() { ActiveAnimator().Rebind(); }

void VideoBoxController::TrySetUpTokenEventConfiguration(SeasonalTokenEventManager& tokenEvent,
                                                         DmStarRouletteManager& starRoulette) {
    const auto* event = tokenEvent.Enabled() ? tokenEvent.Configuration() : nullptr;
    // Goes on only when an event starts or stops being shown. While one runs, both sides are true
    // and the mesh isn't fetched again.
    if (isShowingToken == (event != nullptr)) return;
    isShowingToken = event != nullptr;
    // The renderer follows isDMRoulette but the mesh follows Enable(), so the two match only if
    // ShowDMRouletteVideoBox has run since the roulette last switched.
    if (event)
        RouletteTokenEventProxy().mesh =
            (starRoulette.Enable() ? event->placeableMesh : event->rewardBoxMesh)->GetMesh();
    else
        RouletteTokenEventProxy().mesh = nullptr;
}

void VideoBoxController::SetIsDMRoulette(bool value) {
    // The flag describes the box that was just left. Clearing it makes the next set-up put the
    // token of a running event on the new box, while passing the same value again keeps it.
    if (std::exchange(isDMRoulette, value) != value) isShowingToken = false;
}

bool VideoBoxController::ShowDMRouletteVideoBox(DmStarRouletteManager& starRoulette, int index) {
    // Comes first, because the lines below read isDMRoulette to show one box and hide the other.
    SetIsDMRoulette(starRoulette.Enable());
    goKvVideoBox->SetActive(!isDMRoulette);
    goDMVideoBox->SetActive(isDMRoulette);
    if (isDMRoulette) {
        setokenEventProxyPosition(index);
        ballController->Init(starRoulette.MaxNumberOfStar(), starRoulette.CurrectStarCount());
    }
    return isDMRoulette;
}

void VideoBoxController::setokenEventProxyPosition(int index) {
    // Every index other than 1 gets the second pose.
    const bool isAtHome = index == 1;
    Transform& proxy = dmRouletteTokenEventProxy->GetTransform();
    proxy.SetLocalPosition(isAtHome ? Vector3(0, 0.00027f, 0) : Vector3(0.00254f, 0.00031f, -0.00052f));
    proxy.SetLocalRotation(
        FromEuler(isAtHome ? Vector3(12.20107f, 95.41288f, 0.2575396f) : Vector3(-3.203979f, 94.68406f, -7.3974f)));
}

void VideoBoxController::Register() {
    using This = VideoBoxController;
    // isShowingToken and isDMRoulette aren't listed: they are run-time state and start as false.
    Class<This, Component>("VideoBoxController")
        .Field("GOKvVideoBox", &This::goKvVideoBox)
        .Field("Animator", &This::animator)
        .Field("Glow", &This::glow)
        .Field("TokenEventProxy", &This::tokenEventProxy)
        .Field("GODMVideoBox", &This::goDMVideoBox)
        .Field("DMRouletteAnimator", &This::dmRouletteAnimator)
        .Field("DMRouletteGlow", &This::dmRouletteGlow)
        .Field("DMRouletteTokenEventProxy", &This::dmRouletteTokenEventProxy)
        .Field("BallController", &This::ballController);
}

}
