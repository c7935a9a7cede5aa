#include "run/placeables/pickups/DropPod.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/maths/Maths.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/camera/CameraShakeController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/data/GadgetData.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

const Type& DropPod::CorrespondingType() const { return *FindType(typeid(GadgetData)); }

void DropPod::OnPlaced() {
    AudioTrigger::OnPlaced();
    enterAnimationPlayed = false;
    wasEntered = false;
    obstacleLane = GetObstacleLane();
    beamWidth = 0;
    holographicWatch->SetActive(false);
    openPodAnimation->Sample(*openPodAnimation->clip, 0);
    EnableRenderers(false);
    StartUpdates();
}

void DropPod::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    constexpr float BeamWidensIn = 0.2f;
    if (GetTransform().Position().z - characterPathKinematics->worldSpacePosition.z <= OpeningDistance)
        TryPlayOpenPodAnimation();
    const bool invites = enterAnimationPlayed && !wasEntered;
    beamWidth = MoveTowards(beamWidth, invites ? 1 : 0, deltaTime / BeamWidensIn);
    holographicWatch->GetTransform().SetLocalScale({beamWidth, 1, beamWidth});
    holographicWatch->SetActive(beamWidth > 0);
}

void DropPod::TryPlayOpenPodAnimation() {
    if (std::exchange(enterAnimationPlayed, true)) return;
    openPodAnimation->Play();
    watchRotationAnimation->Play();
    onDropAudioEvent.PlayOnPosition(GetTransform());
    EnableRenderers(true);
    RunnerEvents::onDropPodSpawned();
}

void DropPod::EnableRenderers(bool enable) {
    for (const auto& renderer : podRenderers) renderer->SetShown(enable);
}

void DropPod::PlayCameraShake() {
    if (runnerController) runnerController->cameraFollowPlayer->cameraShakeController->Shake(0.25f, 0.25f, 0);
}

void DropPod::OnCustomTriggerEnter(CollidableObject* col) {
    if (runnerController && !std::exchange(wasEntered, true)) {
        RunnerEvents::onGadgetStarted.Add(this, &DropPod::OnGadgetStarted);
        RunnerEvents::onDropPodImminent(obstacleLane);
    }
    AudioTrigger::OnCustomTriggerEnter(col);
}

void DropPod::OnGadgetStarted(GadgetType) {
    RunnerEvents::onGadgetStarted.Remove(this, &DropPod::OnGadgetStarted);
    GetObject().SetActive(false);
}

void DropPod::OnDeSpawn(PrefabPoolManager* ppm) {
    RunnerEvents::onGadgetStarted.Remove(this, &DropPod::OnGadgetStarted);
    AudioTrigger::OnDeSpawn(ppm);
}

void DropPod::Register() {
    Class<DropPod, AudioTrigger>("DropPod")
        .Field("podRenderers", &DropPod::podRenderers)
        .Field("openPodAnimation", &DropPod::openPodAnimation)
        .Field("watchRotationAnimation", &DropPod::watchRotationAnimation)
        .Field("holographicWatch", &DropPod::holographicWatch)
        .Field("onDropAudioEvent", &DropPod::onDropAudioEvent)
        .Call("PlayCameraShake", &DropPod::PlayCameraShake);
    ContentCheck::Add(typeid(DropPod), [](Object& object, ContentCheck& check) {
        const auto& pod = static_cast<const DropPod&>(object);
        if (!pod.holographicWatch || !pod.watchRotationAnimation || !pod.openPodAnimation ||
            !pod.openPodAnimation->clip)
            check.Mistake("it needs a holographicWatch, a watchRotationAnimation and an openPodAnimation with a clip");
    });
}

}
