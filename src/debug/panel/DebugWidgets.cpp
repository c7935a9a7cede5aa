/*
 * Connects the panel's buttons, sliders, toggles and labels to the members they show. The panel
 * calls Show or AddAction each time it hands a widget out, so a widget must drop its former member
 * or action there without subscribing again. User input is written to the member at once; Refresh
 * carries changes the other way for toggles and labels.
 */
#include "debug/panel/DebugWidgets.h"

#include "engine/registry/Class.h"
#include "engine/values/Format.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Only the first call subscribes Act; later ones just swap the action, so a reused button does not
// gather handlers. The action must be callable, as Act does not test it.
void DebugButton::AddAction(const std::string& caption, std::function<void()> newAction) {
    label->SetText(caption);
    GetObject().SetName(caption);
    if (!action) onClick.Add(this, &DebugButton::Act);
    action = std::move(newAction);
}

void DebugButton::Act() {
    const auto current = action; // it may hand this very button another one
    current();
}

// Keeps A to Z only, to make a short caption: "GoalAmount" becomes "GA", and a name without
// capitals becomes empty.
static std::string Capitals(std::string name) {
    std::erase_if(name, [](char letter) { return letter < 'A' || letter > 'Z'; });
    return name;
}

void DebugSlider::WhenCreated() {
    slider->onChanged.Add(this, &DebugSlider::OnSliderChanged);
    left->onClick.Add(this, &DebugSlider::StepDown);
    right->onClick.Add(this, &DebugSlider::StepUp);
}

// While shown is empty, OnSliderChanged returns early, so setting the new range and value writes
// neither to the former member nor to the new one. The label reads the member, not the bar, and
// therefore tells the true value even outside the range.
void DebugSlider::Show(const DebugMember& number) {
    shown.reset(); // a value outside the range stays as it is until somebody moves the slider
    slider->least = number.note->least;
    slider->most = number.note->most;
    slider->wholeNumbers = number.Is(Kind::Int);
    slider->SetValue(number.Number());
    auto& bar = *slider->GetComponent<Rectangle>();
    bar.SetSize({number.note->width, bar.Size().y});
    GetObject().SetName(number.member->name);
    shown = number;
    ShowValue();
}

// Writes first and then reads the member back, so the label shows what was really stored, for
// example after an int has lost its fraction.
void DebugSlider::OnSliderChanged(float value) {
    if (!shown) return;
    shown->SetNumber(value);
    ShowValue();
}

void DebugSlider::StepDown() {
    if (slider->GetValue() != 0) slider->SetValue(slider->GetValue() - 1);
}

void DebugSlider::StepUp() { slider->SetValue(slider->GetValue() + 1); }

void DebugSlider::ShowValue() {
    label->SetText(Format("{0}: {1:0.00}", Capitals(shown->member->name), shown->Number()));
}

void DebugToggle::WhenCreated() { toggle->onChanged.Add(this, &DebugToggle::OnToggled); }

void DebugToggle::Show(const DebugMember& flag) {
    shown = flag;
    label->SetText(flag.Caption());
    GetObject().SetName(flag.member->name);
    Refresh();
}

void DebugToggle::Refresh() { toggle->SetOn(shown.Flag()); }

// Setting the toggle from Refresh needs no writing back. The comparison lets the member be written
// only when the user's choice differs from it.
void DebugToggle::OnToggled(bool on) {
    if (on != shown.Flag()) shown.SetFlag(on);
}

void DebugUILabel::Show(const DebugMember& value) {
    shown = value;
    Refresh();
}

// Uses the note's own caption without falling back to the member's name: caption "Speed" and value
// 3 give "Speed 3", while an empty caption gives just "3".
void DebugUILabel::Refresh() {
    const std::string& caption = shown.note->caption;
    label->SetText(caption.empty() ? shown.Text() : caption + " " + shown.Text());
}

// A friend of all four classes, since the fields it registers are private.
void RegisterDebugWidgets() {
    Class<DebugButton, Button>("DebugButton").Field("label", &DebugButton::label);
    Class<DebugSlider, Component>("DebugSlider")
        .Field("slider", &DebugSlider::slider)
        .Field("label", &DebugSlider::label)
        .Field("left", &DebugSlider::left)
        .Field("right", &DebugSlider::right);
    Class<DebugToggle, Component>("DebugToggle")
        .Field("toggle", &DebugToggle::toggle)
        .Field("label", &DebugToggle::label);
    Class<DebugUILabel, Component>("DebugUILabel").Field("label", &DebugUILabel::label);
}

}
