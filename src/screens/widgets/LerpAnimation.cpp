#include "screens/widgets/LerpAnimation.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

void LerpAnimation::WhenStarted() {
    localPosition = GetTransform().LocalPosition();
    currentPosition = GetTransform().Position();
}

void LerpAnimation::EachLateFrame() {
    GetTransform().SetLocalPosition(localPosition);
    const Engine::Vector3 goal = GetTransform().Position();
    Engine::Vector3 velocity{0};
    currentPosition =
        Engine::SmoothDamp(currentPosition, goal, velocity, moveSmoothness, maxSpeed, Engine::Clock::FrameStep());
    currentPosition.z = goal.z;
    GetTransform().SetPosition(currentPosition);
}

void LerpAnimation::Register() {
    Engine::Class<LerpAnimation, Engine::Component>("LerpAnimation")
        .Field("moveSmoothness", &LerpAnimation::moveSmoothness)
        .Field("maxSpeed", &LerpAnimation::maxSpeed);
}

}
