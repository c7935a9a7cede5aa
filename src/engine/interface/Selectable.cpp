/*
 * Turns pointer events and the interactable flag into one look, shown as a tint, a sinking face
 * and a callback. The handlers set `pressed` and `inside`, then UpdateLook derives the look and
 * hands it to ShowLook if it changed. The face moves in a routine over several frames, and `depth`
 * holds how far down it is, so a new look starts from where the last one left it.
 */
#include "engine/interface/Selectable.h"

#include "engine/interface/EventSystem.h"
#include "engine/interface/FadeGroup.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"

namespace Engine {

bool Selectable::IsInteractable() const { return interactable && FadeGroup::AllInteractable(GetObject()); }

void Selectable::SetInteractable(bool value) {
    if (value == interactable) return;
    interactable = value;
    UpdateLook();
}

void Selectable::ShowLook(Look value, bool atOnce) {
    look = value;
    const float target = value == Look::Pressed ? sinks : 0;
    // The old routine must end first, or two of them would write `depth` in turn.
    moving.Stop();
    if (atOnce || !ActiveAndEnabled())
        SetDepth(target);
    else if (face && depth != target)
        moving = StartRoutine(MoveFace(target));
    onLook(value, atOnce ? 0 : fadeSeconds);
    // A listener without an explicit `graphic` draws alone; with one set, both the callback and
    // the tint take effect.
    if (onLook && !graphic) return;
    Graphic* shown = graphic ? graphic.Get() : GetComponent<Graphic>();
    if (!shown) return;
    const Colour colours[]{normal, highlighted, pressedColour, disabled};
    // The colours stand in the order of Look, whose value is the index.
    shown->FadeTint(colours[static_cast<size_t>(value)], atOnce ? 0 : fadeSeconds);
}

Routine Selectable::MoveFace(float target) {
    const float from = depth;
    // With fadeSeconds 1, steps of 0.25 and a way from 0 to 4, the loop sets 1, 2 and 3; the line
    // behind it sets exactly 4.
    for (float passed = Clock::FrameStep(); passed < fadeSeconds; passed += Clock::FrameStep()) {
        SetDepth(Lerp(from, target, passed / fadeSeconds));
        co_await NextFrame();
    }
    SetDepth(target);
}

void Selectable::SetDepth(float value) {
    // Moves by the difference only, which keeps any shift the face got from elsewhere.
    if (face) face->SetAnchoredPosition(face->AnchoredPosition() + Vector2(0, depth - value));
    depth = value;
}

void Selectable::ClearLook() {
    pressed = inside = false;
    ShowLook(Look::Normal, true);
}

void Selectable::UpdateLook(bool atOnce) {
    if (!ActiveAndEnabled()) return;
    // Disabled beats the rest. A pointer that leaves while pressed shows Normal, and Pressed again
    // on its return.
    const Look now = !IsInteractable()   ? Look::Disabled
                     : pressed && inside ? Look::Pressed
                     : inside            ? Look::Highlighted
                                         : Look::Normal;
    if (now != look || atOnce) ShowLook(now, atOnce);
}

void Selectable::WhenPointerDown(PointerEvent& event) {
    (void)event;
    if (!IsInteractable()) return;
    if (EventSystem* system = EventSystem::Current()) system->Select(&GetObject());
    pressed = inside = true;
    UpdateLook();
}

void Selectable::WhenPointerUp(PointerEvent& event) {
    (void)event;
    pressed = false;
    UpdateLook();
}

void Selectable::WhenPointerEnters(PointerEvent& event) {
    (void)event;
    inside = true;
    UpdateLook();
}

void Selectable::WhenPointerLeaves(PointerEvent& event) {
    (void)event;
    inside = false;
    UpdateLook();
}

void Selectable::WhenEnabled() { UpdateLook(true); }

void Selectable::WhenDisabled() { ClearLook(); }

}
