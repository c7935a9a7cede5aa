#pragma once

#include <string>

#include "engine/maths/Maths.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
class Transform;
}

namespace Brenvik::Velmora {

/// An effect that a hero's clips spawn while they upgrade an attraction.
struct CharacterAnimationUpgradeVfxBaseData {
    std::string editorName;
    std::string parentName;
    Engine::Vector3 offset{0};
    bool dontParent = false; // it starts at the parent and stays there
    Engine::Ref<Engine::SceneObject> vfxPrefab;
};

/// An upgrade's effect on one model.
struct CharacterAnimationUpgradeVfxData {
    Engine::Ref<Engine::Transform> parent;
    CharacterAnimationUpgradeVfxBaseData baseData;

    static void Register();
};

}
