#pragma once

#include "animation/BaseAnimationEvents.h"

namespace Engine {
class ClipPlayer;
}

namespace Brenvik::Velmora {

class AnimationStateMachine;

/// Plays the flight of what the boss throws onto the road.
class BossObstacleAnimationController : public BaseAnimationEvents {
public:
    enum class AnimationSetType : int { Small, Big };

    Engine::Ref<AnimationStateMachine> animationStateMachine;

    void Init(Engine::ClipPlayer& animation, AnimationSetType animationSet);
    /// Lanes count from 0, on the left.
    void TriggerShooting(int laneIndex);
    void ResetTriggers();
    using BaseAnimationEvents::OnUpdate;
    void OnUpdate(float deltaTime);

    static void Register();

private:
    int shootingParameterIndex = -1;
    int laneParameterIndex = -1;
};

}
