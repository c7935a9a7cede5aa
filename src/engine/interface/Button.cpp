/*
 * Runs a click's callbacks, then the calls written in content, for pointer and code alike, and
 * stops if one destroys the button.
 */
#include "engine/interface/Button.h"

namespace Engine {

void Button::Press() {
    if (!ActiveAndEnabled() || !IsInteractable()) return;
    const Ref<Button> self = this;
    onClick.RaiseGuarded("click");
    for (size_t i = 0; self && i < clickCalls.size(); ++i) {
        const AuthoredCall call = clickCalls[i];
        Guarded("click", [&] { call.Invoke(); });
    }
}

void Button::WhenClicked(PointerEvent& event) {
    (void)event;
    Press();
}

}
