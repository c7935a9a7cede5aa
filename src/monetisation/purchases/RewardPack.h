#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// One reward of a shop item or an offer.
struct RewardPack {
    enum class RewardType : int { None, Currency, AddOn, Special, Unlock };

    RewardType type = RewardType::None;
    std::string id; // of a currency, a skin or a skin part
    int amount = 1;
    bool isConsumable = true;

    std::string ToString() const;
};

namespace RewardTypeExtension {
/// "CURRENCY", "ADDON", "SPECIAL" or "UNLOCK"; an empty text for `None`.
std::string AsStringId(RewardPack::RewardType rewardType);
/// Throws ArgumentOutOfRangeError for any text but those four.
RewardPack::RewardType AsRewardType(std::string_view text);
}

/// What a list of reward packs means to the app.
class IRewardData {
public:
    virtual ~IRewardData() = default;
    /// What is wrong with it; none when it can be granted.
    virtual std::optional<std::string> Validate() const = 0;
};

class IRewardDataFactory {
public:
    virtual ~IRewardDataFactory() = default;
    /// What a sale of them would give. None for an empty list, and for what mustn't be sold to this player.
    virtual std::shared_ptr<IRewardData> CreateRewardData(const Engine::List<RewardPack>& rewardPacks) const = 0;
};

}
