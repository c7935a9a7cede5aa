#include "engine/interface/FadeGroup.h"

namespace Engine {

bool FadeGroup::All(const SceneObject& object, bool FadeGroup::* flag) {
    for (const Transform* at = &object.GetTransform(); at; at = at->Parent()) {
        auto* group = at->GetObject().GetComponent<FadeGroup>();
        if (!group || !group->Enabled()) continue;
        if (!(group->*flag)) return false;
        if (group->ignoreParents) return true;
    }
    return true;
}

bool FadeGroup::AllInteractable(const SceneObject& object) { return All(object, &FadeGroup::interactable); }
bool FadeGroup::AllTakeTouches(const SceneObject& object) { return All(object, &FadeGroup::takesTouches); }

}
