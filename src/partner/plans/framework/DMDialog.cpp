/*
 * Undoes whatever placement the dialog brought along, moves it in front and only then reports its
 * key, so that listeners hear of a dialog already in place.
 */
#include "partner/plans/framework/DMDialog.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"

namespace Dromel {

void DMDialog::OnStateShow() {
    GetTransform().SetLocalPosition({0, 0, 0});
    GetTransform().SetLocalScale({1, 1, 1});
    if (auto* rectangle = GetComponent<Engine::Rectangle>()) {
        rectangle->SetOffsetMin({0, 0});
        rectangle->SetOffsetMax({0, 0});
    }
    GetTransform().SetAsLastSibling();
    showAction(key);
}

void DMDialog::Register() { Engine::Class<DMDialog, Engine::Component>("DMDialog"); }

}
