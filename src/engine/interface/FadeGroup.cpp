/*
 * Walks from an object up through its parents to combine the flags of the groups it meets, and
 * passes a changed interactable flag down to the active controls below, whose look must match it.
 */
#include "engine/interface/FadeGroup.h"

#include "engine/interface/Selectable.h"

namespace Engine {

void FadeGroup::SetInteractable(bool value) {
    if (std::exchange(interactable, value) == value) return;
    using Look = Selectable::Look;
    for (Selectable* control : GetObject().GetComponentsInChildren<Selectable>()) {
        const bool isOff = !control->IsInteractable();
        if (control->ActiveAndEnabled() && isOff != (control->GetLook() == Look::Disabled))
            control->ShowLook(isOff ? Look::Disabled : Look::Normal, false);
    }
}

bool FadeGroup::All(const SceneObject& object, bool FadeGroup::* flag) {
    for (const Transform* at = &object.GetTransform(); at; at = at->Parent()) {
        auto* group = at->GetObject().GetComponent<FadeGroup>();
        if (!group || !group->Enabled()) continue;
        if (!(group->*flag)) return false;
        // Nearer groups have had their say: one below this that is off has already given false,
        // and one above is not asked.
        if (group->ignoreParents) return true;
    }
    return true;
}

bool FadeGroup::AllInteractable(const SceneObject& object) { return All(object, &FadeGroup::interactable); }
bool FadeGroup::AllTakeTouches(const SceneObject& object) { return All(object, &FadeGroup::takesTouches); }

}
