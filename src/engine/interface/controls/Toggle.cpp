#include "engine/interface/controls/Toggle.h"

namespace Engine {

void Toggle::Show() {
    if (mark) mark->SetEnabled(on);
}

void Toggle::SetOn(bool value) {
    if (value == on) return;
    on = value;
    Show();
    if (!ActiveAndEnabled()) return; // content and copies set it before anyone listens
    const Ref<Toggle> self = this;
    onChanged.RaiseGuarded("toggle", value);
    for (size_t i = 0; self && i < changeCalls.size(); ++i) {
        const AuthoredCall call = changeCalls[i];
        Guarded("toggle", [&] { call.Invoke(Value(value)); });
    }
}

void Toggle::WhenClicked(PointerEvent& event) {
    (void)event;
    if (IsInteractable()) SetOn(!on);
}

void Toggle::WhenEnabled() {
    Selectable::WhenEnabled();
    Show();
}

}
