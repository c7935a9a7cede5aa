#pragma once

#include "engine/objects/Component.h"
#include "sound/AudioEventObject.h"

namespace Brenvik::Velmora {

class RewardWheelScreen;

/// What the wheel's animation moves and calls: it turns the wheel, lets the pointer clatter over the pieces, and tells
/// the screen how far the spin is.
class RewardWheelAnimationEvents : public Engine::Component {
public:
    /// Degrees, anticlockwise.
    void SetAngle(float value);
    void PositionReward();
    void SpinEnded();

    static void Register();

private:
    Engine::Ref<RewardWheelScreen> screen;
    Engine::Ref<Engine::Transform> disc, pointer;
    AudioEventObject tick;
    float angle = 0;
};

}
