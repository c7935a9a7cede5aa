#pragma once

#include <bit>

#include "characters/roster/SkinPartType.h"
#include "economy/rewards/RewardItem.h"
#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class SkinData;

/// One part of a skin, or a whole skin.
struct SkinRewardItem : RewardItem {
    std::string skinId;
    SkinPartType skinPart = NoSkinParts;
    Engine::Ref<SkinData> skinData; // none until it is resolved
    /// Set if it was unlocked when it was granted: the parts that the player had before.
    std::optional<SkinPartType> earlierParts;

    SkinRewardItem() : RewardItem(RewardType::SkinPart, 1, 1) {}
    SkinRewardItem(RewardType type, int amount, int relativeProbability, std::string skinId, SkinPartType skinPart)
        : RewardItem(type, amount, relativeProbability), skinId(std::move(skinId)), skinPart(skinPart) {}
    /// A whole skin.
    explicit SkinRewardItem(const std::string& skinId) : RewardItem(skinId), skinId(skinId) {}

    /// The number of the part's bit.
    int SkinPartId() const { return skinPart == NoSkinParts ? 0 : std::countr_zero(static_cast<unsigned>(skinPart)); }
    /// Looks the skin up in the roster. An unknown one leaves `skinData` as it is.
    void ResolveSkinData(const CharacterManager& characterManager);

    static void Register();
};

}
