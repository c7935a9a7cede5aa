#include "engine/interface/controls/TextField.h"

#include <SDL.h>

#include "engine/input/Input.h"
#include "engine/interface/EventSystem.h"
#include "engine/time/Clock.h"
#include "engine/values/Text.h"

namespace Engine {

void TextField::SetText(std::string newValue) {
    if (newValue == value) return;
    value = std::move(newValue);
    caret = std::min(caret, ToCodePoints(value).size());
    Show();
    if (ActiveAndEnabled()) onChanged(value);
}

void TextField::Activate() {
    if (editing || !ActiveAndEnabled() || !IsInteractable()) return;
    if (EventSystem* system = EventSystem::Current()) system->Select(&GetObject());
    editing = true;
    caret = ToCodePoints(value).size();
    caretSince = Clock::SinceStart();
    SDL_StartTextInput(); // phones show their keyboard
    Show();
}

void TextField::Deactivate() {
    if (!std::exchange(editing, false)) return;
    SDL_StopTextInput();
    Show();
    const std::string written = value;
    onEndEdit(written);
}

void TextField::WhenPointerDown(PointerEvent& event) { Selectable::WhenPointerDown(event); }
void TextField::WhenClicked(PointerEvent& event) {
    (void)event;
    Activate();
}
void TextField::WhenDeselected() { Deactivate(); }

void TextField::WhenEnabled() {
    Selectable::WhenEnabled();
    Show();
}

void TextField::WhenDisabled() {
    Deactivate();
    done = false;
    Selectable::WhenDisabled();
}

void TextField::Insert(std::string_view typed) {
    std::u32string all = ToCodePoints(value);
    for (char32_t character : ToCodePoints(typed)) {
        if (mostCharacters > 0 && all.size() >= static_cast<size_t>(mostCharacters)) break;
        const bool isDigit = character >= '0' && character <= '9';
        const bool isLetter = (character | 32) >= 'a' && (character | 32) <= 'z';
        if (character < 32 || (content == Content::WholeNumber && !isDigit) ||
            (content == Content::Letters && !isDigit && !isLetter && character < 128))
            continue;
        all.insert(all.begin() + static_cast<ptrdiff_t>(std::min(caret, all.size())), character);
        ++caret;
    }
    SetText(FromCodePoints(all));
}

void TextField::Edit() {
    const size_t caretBefore = caret;
    if (!Input::TypedText().empty()) Insert(Input::TypedText());
    std::u32string all = ToCodePoints(value);
    caret = std::min(caret, all.size());
    auto erase = [&](size_t at) {
        all.erase(at, 1);
        SetText(FromCodePoints(all));
    };
    if (Input::Repeated(Key::Backspace) && caret > 0) erase(--caret);
    if (Input::Repeated(Key::Delete) && caret < all.size()) erase(caret);
    if (Input::Repeated(Key::Left) && caret > 0) --caret;
    if (Input::Repeated(Key::Right) && caret < all.size()) ++caret;
    if (Input::Pressed(Key::Home)) caret = 0;
    if (Input::Pressed(Key::End)) caret = all.size();
    if (caret != caretBefore) caretSince = Clock::SinceStart();
    done = Input::Pressed(Key::Enter) || Input::Pressed(Key::KeypadEnter);
    if (done || Input::Pressed(Key::Escape)) Deactivate();
}

void TextField::EachFrame() {
    done = false;
    if (!editing) return;
    Edit();
    if (!editing || !text) return;
    text->GetMesh();
    const Vector2 pen = text->GetLayout().PenAt(caret);
    if (!caretMark) {
        caretMark = &Rectangle::Create("Caret", &text->GetTransform()).GetObject().AddComponent<Graphic>();
        caretMark->takesTouches = false;
        caretMark->GetRectangle().SetPivot({0, 0.25f});
    }
    const auto size = static_cast<float>(text->size);
    Rectangle& place = caretMark->GetRectangle();
    place.SetAnchorMin(text->GetRectangle().Pivot());
    place.SetAnchorMax(text->GetRectangle().Pivot());
    place.SetSizeDelta({std::max(size / 16, 1.0f), size});
    place.SetAnchoredPosition(pen);
    caretMark->SetColour(text->GetColour());
    caretMark->SetEnabled(std::fmod(Clock::SinceStart() - caretSince, 1.0) < 0.5);
}

void TextField::Show() {
    if (text) text->SetText(value);
    if (placeholder) placeholder->SetEnabled(value.empty() && !editing);
    if (caretMark) caretMark->SetEnabled(editing);
}

}
