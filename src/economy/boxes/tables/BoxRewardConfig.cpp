#include "economy/boxes/tables/BoxRewardConfig.h"

#include "characters/CharacterManager.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void BoxRewardConfig::Init() {
    for (const SkinRewardItem& entry : std::exchange(skinItems, {}))
        for (const SkinPartType part : CharacterManager::AllSkinParts)
            if (HasParts(entry.skinPart, part))
                AddSkinItem({entry.type, entry.amount, entry.relativeProbability, entry.skinId, part});
}

void BoxRewardConfig::Reset(const CharacterManager& characterManager, const std::set<RewardType>& bannedTypes) {
    RewardConfig::Reset(bannedTypes);
    if (bannedTypes.contains(RewardType::SkinPart)) return;
    for (const SkinRewardItem& entry : skinItems) {
        if (!characterManager.IsSkinPartUnlockable(entry.skinId, entry.skinPart)) continue;
        auto item = std::make_shared<SkinRewardItem>(entry);
        item->ResolveSkinData(characterManager);
        PutInPlay(std::move(item));
    }
}

void BoxRewardConfig::Register() {
    Engine::RecordClass<BoxRewardConfig>("BoxRewardConfig")
        .Base<RewardConfig>()
        .Field("SkinItems", &BoxRewardConfig::skinItems);
}

}
