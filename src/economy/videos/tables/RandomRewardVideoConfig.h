#pragma once

#include <vector>

#include "engine/objects/List.h"
#include "screens/RewardType.h"

namespace Brenvik::Velmora {

enum class Rarity : int { None, Normal, Jackpot };

struct Reward {
    RewardType type = RewardType::None;
    int amount = 0;
};

struct RewardVideoItem {
    Rarity rarity = Rarity::Normal;
    int weight = 0;
    Engine::List<Reward> rewards; // the first is the piece's; a second one counts during a token event
    bool isJackpotItem = false;   // by `Init` of its table
};

/// The weighted table behind the wheel. Items that it hands out live as long as it stays unchanged.
struct RandomRewardVideoConfig {
    Engine::List<RewardVideoItem> items;

    /// Makes the first item of that rarity the jackpot.
    void Init();
    void AddToLootTable(RewardVideoItem item) { items.push_back(std::move(item)); }
    int64_t TotalWeight() const;
    /// Whether something other than the jackpot can be drawn.
    bool CanFillWheel() const;
    /// Looks at first rewards only.
    bool ContainsRewardType(RewardType type) const;

    /// A draw by weight.
    const RewardVideoItem& GetReward() const;
    /// None if no item holds seasonal tokens. Of equal ones the later counts.
    const RewardVideoItem* SelectSmallestTokenReward() const;
    /// That many items in random order, with the selected one among them, and the jackpot only if it is that one.
    /// Throws InvalidOperationError if the table can't fill a wheel.
    std::vector<const RewardVideoItem*> GetDisplayRewards(int count, const RewardVideoItem& selected) const;

    static void Register();
};

}
