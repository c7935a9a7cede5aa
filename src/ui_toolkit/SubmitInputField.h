#pragma once

#include "engine/interface/controls/TextField.h"

namespace Brenvik {

/// A text field that tells when the keyboard's Done was pressed.
class SubmitInputField : public Engine::TextField {
public:
    Engine::Callback<const std::string&> onKeyboardDone;

    /// Called by its screen in each frame.
    void OnUpdate() {
        if (KeyboardDone()) onKeyboardDone(GetText());
    }
};

}
