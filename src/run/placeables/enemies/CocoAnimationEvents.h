#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"
#include "sound/AudioEvent.h"

namespace Brenvik::Velmora {

class FallingCocoPileObstacle;

/// Hears the events of the clips that move the Pot King's pots.
class CocokingCoconutsController : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::SceneObject>> trailsGameObjects;

    /// 0 hides them.
    void EnableCocoTrails(int enable);
    void PlayOneShotAudioEvent(AudioEventData* audioEventData);

    static void Register();
};

/// Hears the events of a pile's fall.
class CocopileAnimationEventController : public Engine::Component {
public:
    Engine::Ref<FallingCocoPileObstacle> fallingCocoPileObstacle;

    void PlaySparksVFX();
    void PlayOneShotAudioEvent(AudioEventData* audioEventData);

    static void Register();
};

}
