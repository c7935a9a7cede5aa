#include "screens/kit/Switch.h"

#include "engine/interface/FadeGroup.h"
#include "engine/interface/controls/Toggle.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Switch::WhenCreated() {
    if (auto* toggle = GetComponent<Toggle>()) toggle->onChanged.Add(this, &Switch::OnToggled);
}

void Switch::WhenEnabled() {
    if (auto* toggle = GetComponent<Toggle>()) on = toggle->IsOn();
    Show(on ? 1 : 0);
}

void Switch::OnToggled(bool value) {
    SetOn(value);
    sound.Play();
}

void Switch::SetOn(bool value) {
    on = value;
    if (ActiveAndEnabled() && !moving.Running()) moving = StartRoutine(Move());
}

Routine Switch::Move() {
    constexpr float MoveSeconds = 0.15f;
    while (shown != (on ? 1 : 0)) {
        Show(Clamp01(shown + (on ? 1 : -1) * Clock::FrameStep() / MoveSeconds));
        co_await NextFrame();
    }
}

void Switch::Show(float amount) {
    shown = amount;
    const float eased = amount * amount * (3 - 2 * amount);
    for (auto& part : whileOn) part->SetAlpha(eased);
    if (knob) knob->SetAnchoredPosition({Lerp(-travel, travel, eased), 0});
}

void Switch::Register() {
    Class<Switch, Component>("Switch")
        .Field("whileOn", &Switch::whileOn)
        .Field("knob", &Switch::knob)
        .Field("travel", &Switch::travel)
        .Field("sound", &Switch::sound)
        .Property("on", &Switch::on, &Switch::SetOn);
}

}
