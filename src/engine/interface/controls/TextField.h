#pragma once

#include "engine/interface/Selectable.h"
#include "engine/interface/Text.h"

namespace Engine {

/// A line that players write. It is edited while it is selected.
class TextField : public Selectable, public TakesClick {
public:
    enum class Content : int { Any, WholeNumber, Letters };

    Ref<Text> text, placeholder;
    int mostCharacters = 0; // 0: any number
    Content content = Content::Any;
    CallbackList<const std::string&> onChanged, onEndEdit;
    const std::string& GetText() const { return value; }
    void SetText(std::string newValue); // a changed text is told to `onChanged`
    bool IsEditing() const { return editing; }
    bool KeyboardDone() const { return done; } // Return was pressed, for one frame
    void Activate();
    void Deactivate();

    void WhenPointerDown(PointerEvent& event) override;
    void WhenClicked(PointerEvent& event) override;
    void WhenDeselected() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

private:
    void Edit();
    void Insert(std::string_view typed);
    void Show();
    std::string value;
    bool editing = false, done = false;
    size_t caret = 0; // in code points
    double caretSince = 0;
    Ref<Graphic> caretMark;
};

}
