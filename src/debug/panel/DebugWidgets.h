#pragma once

#include "debug/panel/DebugMember.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/interface/controls/Slider.h"
#include "engine/interface/controls/Toggle.h"

namespace Brenvik::Velmora {

/// A button that does what the panel last told it to.
class DebugButton : public Engine::Button {
public:
    void AddAction(const std::string& caption, std::function<void()> newAction);

private:
    friend void RegisterDebugWidgets();
    void Act();

    Engine::Ref<Engine::Text> label;
    std::function<void()> action;
};

/// A row with a bar between two buttons that step by 1. Every change is written to the member at once.
class DebugSlider : public Engine::Component {
public:
    void Show(const DebugMember& number);
    void WhenCreated() override;

private:
    friend void RegisterDebugWidgets();
    void OnSliderChanged(float value);
    void StepDown();
    void StepUp();
    void ShowValue();

    Engine::Ref<Engine::Slider> slider;
    Engine::Ref<Engine::Text> label;
    Engine::Ref<Engine::Button> left, right;
    std::optional<DebugMember> shown;
};

/// Writes its flag at once, and follows it in `Refresh`.
class DebugToggle : public Engine::Component {
public:
    void Show(const DebugMember& flag);
    void Refresh();
    void WhenCreated() override;

private:
    friend void RegisterDebugWidgets();
    void OnToggled(bool on);

    Engine::Ref<Engine::Toggle> toggle;
    Engine::Ref<Engine::Text> label;
    DebugMember shown;
};

/// Shows a member's value behind its caption.
class DebugUILabel : public Engine::Component {
public:
    void Show(const DebugMember& value);
    void Refresh();

private:
    friend void RegisterDebugWidgets();
    Engine::Ref<Engine::Text> label;
    DebugMember shown;
};

void RegisterDebugWidgets();

}
