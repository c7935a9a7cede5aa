#include "ui_toolkit/BaseTween.h"

#include "core/helpers/Interpolation.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik {

void BaseTween::StartAnimation(Type type) {
    animationType = type;
    animate = true;
    startTime = Engine::Clock::SinceStart();
    Step();
}

void BaseTween::EachFrame() {
    if (animate) Step();
}

void BaseTween::Step() {
    const double passed = Engine::Clock::SinceStart() - startTime;
    // Without a duration it shows its end at once, and tells of it in the next frame.
    float progress = duration > 0 ? static_cast<float>(passed / duration) : passed > 0 ? 2.0f : 1.0f;
    if (progress > 1) {
        progress = 1;
        animate = false;
        onFinish();
        if (animate) return; // started anew, it shows that beginning
    }
    UpdateProgress(animationType == Type::Forward ? Interpolation::Acceleration(0, 1, progress)
                                                  : Interpolation::Deceleration(0, 1, 1 - progress));
}

void BaseTween::Register() {
    Engine::Enumeration<Type>("TweenType", {{"Forward", Type::Forward}, {"Backward", Type::Backward}});
    Engine::Class<BaseTween, Engine::Component>("BaseTween")
        .Field("Duration", &BaseTween::duration)
        .Field("AnimationType", &BaseTween::animationType);
}

}
