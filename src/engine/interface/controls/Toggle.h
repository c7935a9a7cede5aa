#pragma once

#include "engine/content/AuthoredCall.h"
#include "engine/interface/Selectable.h"
#include "engine/objects/List.h"

namespace Engine {

/// On or off. Its mark shows while it is on.
class Toggle : public Selectable, public TakesClick {
public:
    Ref<Graphic> mark;
    CallbackList<bool> onChanged;
    List<AuthoredCall> changeCalls; // written in content; they get the flag unless they have an argument
    bool IsOn() const { return on; }
    void SetOn(bool value);
    void WhenClicked(PointerEvent& event) override;
    void WhenEnabled() override;

private:
    friend void RegisterControls();
    void Show();
    bool on = false;
};

}
