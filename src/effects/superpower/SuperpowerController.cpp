#include "effects/superpower/SuperpowerController.h"

#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

void SuperpowerController::Init(Joint, Joint bodyJoint, Joint, Joint, Joint) {
    body = bodyJoint;
    trailController = &Engine::Instantiate(*trailController, GetTransform().Parent());
    trailController->Init(bodyJoint);
    GetObject().SetActive(false);

    const Quality quality = QualityOfDevice();
    for (auto& piece : vfxForHighOnly) piece->SetActive(quality == Quality::High);
    for (auto& piece : vfxForMidAndHighOnly) piece->SetActive(quality >= Quality::Mid);
}

void SuperpowerController::OnSuperpowerStart() {
    inProgress = true;
    GetObject().SetActive(false); // the last one's sparks may still fly
    GetObject().SetActive(true);
}

void SuperpowerController::OnSuperpowerEnd() {
    inProgress = false;
    for (Engine::Particles* sparks : GetObject().GetComponentsInChildren<Engine::Particles>()) sparks->Stop();
}

void SuperpowerController::EachLateFrame() {
    if (inProgress) return;
    for (const Engine::Particles* sparks : GetObject().GetComponentsInChildren<Engine::Particles>())
        if (sparks->ActiveAndEnabled() && sparks->IsAlive()) return;
    GetObject().SetActive(false);
}

void SuperpowerController::WhenDisabled() {
    if (!inProgress) GetObject().SetActive(false); // or its sound would come again with the hero
}

Engine::Vector3 SuperpowerController::GetClearPosition() const { return body->Position(); }

void SuperpowerController::OnLateUpdate() { trailController->OnLateUpdate(); }

void SuperpowerController::EnableTrail(bool enable, TrailTypes trailType) {
    if (enable)
        trailController->StartEffect(trailType);
    else
        trailController->EndEffect();
}

void SuperpowerController::Attach(Engine::SceneObject& piece, Joint joint) {
    piece.GetTransform().SetParent(joint, false);
}

void SuperpowerController::Register() {
    Engine::Class<SuperpowerController, Component>("SuperpowerController")
        .Field("TrailController", &SuperpowerController::trailController)
        .Field("VFXForHighOnly", &SuperpowerController::vfxForHighOnly)
        .Field("VFXForMidAndHighOnly", &SuperpowerController::vfxForMidAndHighOnly);
}

}
