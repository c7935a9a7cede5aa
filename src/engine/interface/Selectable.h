#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/Pointer.h"
#include "engine/objects/Callbacks.h"

namespace Engine {

/// What can be pressed and looks pressed. Subclasses override its steps and call the base's one by one.
class Selectable : public Component,
                   public TakesPointerDown,
                   public TakesPointerUp,
                   public TakesPointerEnter,
                   public TakesPointerExit,
                   public TakesSelection {
public:
    enum class Look : int { Normal, Highlighted, Pressed, Disabled };

    bool IsInteractable() const; // and so are all fade groups above
    void SetInteractable(bool value);
    bool IsPressed() const { return pressed; }
    Look GetLook() const { return look; }

    Ref<Graphic> graphic; // tinted by its look; none: the one beside it
    Colour normal = White, highlighted = White, pressedColour{0.78f, 0.78f, 0.78f, 1},
           disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float fadeSeconds = 0.08f;
    Ref<Rectangle> face; // sinks by so many units while it is pressed
    float sinks = 0;
    Callback<Look, float> onLook; // for what draws its looks by itself: the new one, and the seconds to fade to it
    virtual void ShowLook(Look value, bool atOnce);
    void ClearLook(); // back to normal at once

    void WhenPointerDown(PointerEvent& event) override;
    void WhenPointerUp(PointerEvent& event) override;
    void WhenPointerEnters(PointerEvent& event) override;
    void WhenPointerLeaves(PointerEvent& event) override;
    void WhenEnabled() override;
    void WhenDisabled() override;

protected:
    friend void RegisterControls();
    void UpdateLook(bool atOnce = false);
    bool interactable = true, pressed = false, inside = false;

private:
    Routine MoveFace(float depth);
    void SetDepth(float value);
    Look look = Look::Normal;
    float depth = 0; // of the face, now
    RoutineHandle moving;
};

}
