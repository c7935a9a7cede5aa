#pragma once

#include "economy/boxes/tables/RewardConfig.h"
#include "economy/boxes/tables/SkinRewardItem.h"

namespace Brenvik::Velmora {

/// The table of one kind of box. Its skin parts are in play only while the player can still win them.
class BoxRewardConfig : public RewardConfig {
public:
    Engine::List<SkinRewardItem> skinItems;

    /// Content may name several parts in one entry: this gives each an entry of its own, with that weight.
    void Init();
    void AddSkinItem(const SkinRewardItem& item) { skinItems.push_back(item); }
    using RewardConfig::Reset;
    void Reset(const CharacterManager& characterManager, const std::set<RewardType>& bannedTypes = {});

    static void Register();
};

}
