/*
 * Declares the controls that are pressed, switched, dragged or typed into, with Selectable as
 * their common base for pointer and selection events. EventSystem finds them by the Takes
 * interfaces they inherit, walking up from the graphic under the pointer, so a control may stand
 * on a parent of what is drawn. Down and up come before a click, and each control tells of its own
 * changes through callback lists.
 */
#pragma once

#include "engine/interface/Graphic.h"
#include "engine/interface/Pointer.h"
#include "engine/content/AuthoredCall.h"

namespace Engine {

/// What can be pressed and looks pressed. Subclasses override its steps and call the base's one by one.
class Selectable : public Component, public TakesPointerDown, public TakesPointerUp, public TakesPointerEnter,
                   public TakesPointerExit, public TakesSelection {
public:
    enum class Look : int { Normal, Highlighted, Pressed, Disabled };

    bool IsInteractable() const; // and so are all fade groups above
    void SetInteractable(bool value);
    bool IsPressed() const { return pressed; }

    Ref<Graphic> graphic; // tinted by its look; none: the one beside it
    Colour normal = White, highlighted = White, pressedColour{0.78f, 0.78f, 0.78f, 1}, disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float fadeSeconds = 0.1f;
    virtual void ShowLook(Look look, bool atOnce);
    void ClearLook(); // back to normal at once

    void WhenPointerDown(PointerEvent& event) override;
    void WhenPointerUp(PointerEvent& event) override;
    void WhenPointerEnters(PointerEvent& event) override;
    void WhenPointerLeaves(PointerEvent& event) override;
    void WhenEnabled() override;
    void WhenDisabled() override;

protected:
    friend void RegisterInterface();
    Look CurrentLook() const;
    // EventSystem sends an exit without an up when a held pointer slides off, so being pressed and
    // being inside are separate facts.
    bool interactable = true, pressed = false, inside = false;
};

// A click reaches it only if the release still lies over the object that was pressed, or over a
// child that takes no clicks itself.
class Button : public Selectable, public TakesClick {
public:
    CallbackList<> onClick;
    List<AuthoredCall> clickCalls;
    void Press(); // as a click does, if it is active and interactable
    void WhenClicked(PointerEvent& event) override;
};

// Takes presses and clicks by the same path as a button. Its state is private, so other code
// changes it through SetOn.
class Toggle : public Selectable, public TakesClick {
public:
    Ref<Graphic> mark;
    CallbackList<bool> onChanged;
    List<AuthoredCall> changeCalls;
    bool IsOn() const { return on; }
    void SetOn(bool value);
    void WhenClicked(PointerEvent& event) override;
    void WhenEnabled() override;

private:
    friend void RegisterInterface();
    bool on = false;
};

// Takes drags instead of clicks. As it is both the pressed and the dragged object, a drag doesn't
// withdraw the press: EventSystem does that only when the two differ.
class Slider : public Selectable, public TakesDrag {
public:
    Ref<Rectangle> fill, handle;
    float least = 0, most = 1;
    bool wholeNumbers = false;
    CallbackList<float> onChanged;
    float Value() const { return value; }
    void SetValue(float value);
    void WhenPointerDown(PointerEvent& event) override;
    void WhenDragged(PointerEvent& event) override;
    void WhenEnabled() override;

private:
    friend void RegisterInterface();
    void Follow(const PointerEvent& event);
    void Show();
    float value = 0;
};

// EventSystem deselects it when a press lands on something whose nearest taker of selection is
// another object or none, which arrives here as WhenDeselected.
class TextField : public Selectable, public TakesClick {
public:
    Ref<Text> text, placeholder;
    int mostCharacters = 0;
    enum class Content : int { Any, WholeNumber, Letters } content = Content::Any;
    CallbackList<const std::string&> onChanged, onEndEdit;
    const std::string& GetText() const { return value; }
    void SetText(std::string value);
    bool IsEditing() const { return editing; }
    bool KeyboardDone() const { return done; } // Return was pressed, for one frame
    void Activate();
    void Deactivate();
    void WhenClicked(PointerEvent& event) override;
    void WhenDeselected() override;
    void EachFrame() override;
    void WhenDisabled() override;

private:
    friend void RegisterInterface();
    void Show();
    std::string value;
    bool editing = false, done = false;
    size_t caret = 0;
};

}
