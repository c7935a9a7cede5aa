#include "characters/CharacterAnimationUpgradeVfxData.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void CharacterAnimationUpgradeVfxData::Register() {
    using Base = CharacterAnimationUpgradeVfxBaseData;
    Engine::RecordClass<Base>("CharacterAnimationUpgradeVfxBaseData")
        .Field("editorName", &Base::editorName)
        .Field("parentName", &Base::parentName)
        .Field("offset", &Base::offset)
        .Field("dontParent", &Base::dontParent)
        .Field("vfxPrefab", &Base::vfxPrefab);
    Engine::RecordClass<CharacterAnimationUpgradeVfxData>("CharacterAnimationUpgradeVfxData")
        .Field("parent", &CharacterAnimationUpgradeVfxData::parent)
        .Field("baseData", &CharacterAnimationUpgradeVfxData::baseData);
}

}
