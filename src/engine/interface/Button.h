#pragma once

#include "engine/content/AuthoredCall.h"
#include "engine/interface/Selectable.h"
#include "engine/objects/List.h"

namespace Engine {

class Button : public Selectable, public TakesClick {
public:
    CallbackList<> onClick;
    List<AuthoredCall> clickCalls; // written in content
    void Press();                  // as a click does, if it is active and interactable
    void WhenClicked(PointerEvent& event) override;
};

}
