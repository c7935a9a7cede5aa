/*
 * Links a skin reward to the roster entry for its `skinId`, and registers the id and the part;
 * `skinData` isn't registered, since it is found by lookup.
 */
#include "economy/boxes/tables/SkinRewardItem.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/SkinData.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void SkinRewardItem::ResolveSkinData(const CharacterManager& characterManager) {
    if (SkinData* skin = characterManager.characterCustomizations->GetSkinDataBySkinId(skinId)) skinData = skin;
}

void SkinRewardItem::Register() {
    Engine::RecordClass<SkinRewardItem>("SkinRewardItem")
        .Base<RewardItem>()
        .Field("SkinId", &SkinRewardItem::skinId)
        .Field("SkinPart", &SkinRewardItem::skinPart);
}

}
