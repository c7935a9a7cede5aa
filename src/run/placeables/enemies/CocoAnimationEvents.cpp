/*
 * Receives events from animation clips in two components, one for the juggled pots and one for a
 * falling pile. The first switches the trails itself, while the second passes the sparks on to its
 * pile. Both play sounds at their own transform.
 */
#include "run/placeables/enemies/CocoAnimationEvents.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/placeables/enemies/FallingCocoPileObstacle.h"
#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CocokingCoconutsController::EnableCocoTrails(int enable) {
    // Any value but 0 shows the trails, and an empty list is fine.
    for (const Ref<SceneObject>& trail : trailsGameObjects) trail->SetActive(enable != 0);
}

void CocokingCoconutsController::PlayOneShotAudioEvent(AudioEventData* audioEventData) {
    AudioEventManager::PlayOneShot(audioEventData, &GetTransform());
}

void CocokingCoconutsController::Register() {
    using Self = CocokingCoconutsController;
    // `Call` registers the methods under string names, so a renamed method has to keep the name
    // that the clips use.
    Class<Self, Component>("CocokingCoconutsController")
        .Field("trailsGameObjects", &Self::trailsGameObjects)
        .Call("EnableCocoTrails", &Self::EnableCocoTrails)
        .Call("PlayOneShotAudioEvent", &Self::PlayOneShotAudioEvent);
}

// The pile is used without a test, so content has to link it.
void CocopileAnimationEventController::PlaySparksVFX() { fallingCocoPileObstacle->PlaySparksVFX(); }

void CocopileAnimationEventController::PlayOneShotAudioEvent(AudioEventData* audioEventData) {
    AudioEventManager::PlayOneShot(audioEventData, &GetTransform());
}

void CocopileAnimationEventController::Register() {
    using Self = CocopileAnimationEventController;
    Class<Self, Component>("CocopileAnimationEventController")
        .Field("fallingCocoPileObstacle", &Self::fallingCocoPileObstacle)
        .Call("PlaySparksVFX", &Self::PlaySparksVFX)
        .Call("PlayOneShotAudioEvent", &Self::PlayOneShotAudioEvent);
}

}
