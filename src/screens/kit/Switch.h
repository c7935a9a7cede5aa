#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "sound/AudioEventObject.h"

namespace Engine {
class FadeGroup;
class Rectangle;
}

namespace Brenvik::Velmora {

/// Shows on or off, as a switch or as a tick. It follows a `Toggle` beside it; without one, code sets it.
class Switch : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::FadeGroup>> whileOn;
    Engine::Ref<Engine::Rectangle> knob; // a tick has none
    float travel = 13;                   // of the knob, to each side of the middle
    AudioEventObject sound;              // when its toggle changes

    bool IsOn() const { return on; }
    void SetOn(bool value);

    void WhenCreated() override;
    void WhenEnabled() override;

    static void Register();

private:
    void OnToggled(bool value);
    void Show(float amount);
    Engine::Routine Move();

    bool on = false;
    float shown = 0; // 0 off, 1 on
    Engine::RoutineHandle moving;
};

}
