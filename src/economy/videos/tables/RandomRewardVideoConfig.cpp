/*
 * Draws a reward by weight and chooses the items that a wheel shows around it. `Init` has to run
 * once the items are in, because the other methods tell the jackpot by its flag and not by its
 * rarity. The wheel is filled up with the same weighted draw that picks rewards.
 */
#include "economy/videos/tables/RandomRewardVideoConfig.h"

#include "core/util/Assert.h"
#include "core/util/StaticRandom.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RandomRewardVideoConfig::Init() {
    const auto jackpot = std::ranges::find(items, Rarity::Jackpot, &RewardVideoItem::rarity);
    if (jackpot != items.end()) jackpot->isJackpotItem = true;
}

int64_t RandomRewardVideoConfig::TotalWeight() const {
    // Summed in 64 bits so that large weights can't overflow before `CanFillWheel` compares the
    // total with the range of int.
    int64_t sum = 0;
    for (const RewardVideoItem& item : items) sum += item.weight;
    return sum;
}

// Both halves matter to others: `GetReward` casts the total to int, and the filling loop in
// `GetDisplayRewards` ends only if an item without the jackpot flag can come up.
bool RandomRewardVideoConfig::CanFillWheel() const {
    return TotalWeight() <= std::numeric_limits<int>::max() &&
           std::ranges::any_of(items, [](const auto& item) { return !item.isJackpotItem && item.weight > 0; });
}

bool RandomRewardVideoConfig::ContainsRewardType(RewardType type) const {
    return std::ranges::any_of(items, [type](const auto& item) { return item.rewards[0].type == type; });
}

const RewardVideoItem& RandomRewardVideoConfig::GetReward() const {
    // With weights 5, 0 and 3 the draw is 0 to 7. A 4 falls below zero at the first item; a 5
    // becomes 0, stays 0 at the second and falls to -3 at the third. An item of weight 0 is thus
    // passed over.
    int drawn = Random::Range(0, static_cast<int>(TotalWeight()));
    for (const RewardVideoItem& item : items) {
        drawn -= item.weight;
        if (drawn < 0) return item;
    }
    // Reached when no weight brings the number below zero, as when all are 0. The table must not
    // be empty.
    return items[items.size() - 1];
}

const RewardVideoItem* RandomRewardVideoConfig::SelectSmallestTokenReward() const {
    const RewardVideoItem* best = nullptr;
    for (const RewardVideoItem& item : items)
        for (const Reward& reward : item.rewards)
            if (reward.type == RewardType::SeasonalTokens && (!best || reward.amount <= best->rewards[0].amount))
                best = &item;
    return best;
}

std::vector<const RewardVideoItem*> RandomRewardVideoConfig::GetDisplayRewards(int count,
                                                                               const RewardVideoItem& selected) const {
    Assert::State(CanFillWheel(), "The table has no normal item that can be drawn");
    std::vector<const RewardVideoItem*> shown;
    // The selected item is recognised by its address, so it must be a reference into this table
    // and not a copy.
    for (const RewardVideoItem& item : items)
        if (!item.isJackpotItem || &item == &selected) shown.push_back(&item);

    // A short table repeats items here, the likelier ones more often. Jackpot draws are dropped,
    // so a selected jackpot still appears once.
    while (std::ssize(shown) < count)
        if (const RewardVideoItem& extra = GetReward(); !extra.isJackpotItem) shown.push_back(&extra);
    // The selected item is never erased, so with a count of 0 the loop would not end without the
    // lower limit of 1.
    while (std::ssize(shown) > std::max(count, 1)) {
        const auto surplus = shown.begin() + StaticRandom::Next(static_cast<int>(shown.size()));
        if (*surplus != &selected) shown.erase(surplus);
    }
    // Each place swaps with a random one from itself onwards; the last has nothing left to swap
    // with.
    for (int i = 0; i < count - 1; ++i) std::iter_swap(shown.begin() + i, shown.begin() + StaticRandom::Next(i, count));
    return shown;
}

void RandomRewardVideoConfig::Register() {
    Enumeration<Rarity>("Rarity", {{"None", Rarity::None}, {"Normal", Rarity::Normal}, {"Jackpot", Rarity::Jackpot}});
    RecordClass<Reward>("Reward").Field("Type", &Reward::type).Field("Amount", &Reward::amount);
    RecordClass<RewardVideoItem>("RewardVideoItem")
        .Field("Rarity", &RewardVideoItem::rarity)
        .Field("Weight", &RewardVideoItem::weight)
        .Field("Rewards", &RewardVideoItem::rewards);
    RecordClass<RandomRewardVideoConfig>("RandomRewardVideoConfig").Field("Items", &RandomRewardVideoConfig::items);
}

}
