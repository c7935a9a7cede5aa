/*
 * Keeps the queue of granted rewards and translates between reward types and currency ids. New
 * entries go to the back, and DequeueReward takes the first that fits, one unit at a time. An
 * entry can stand for several equal boxes, so taking off and adding up both go by its `times`.
 * Balances are read here but not changed.
 */
#include "economy/rewards/RewardsManager.h"

#include "economy/boxes/BoxesManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

namespace {

// Searched in both directions, and the first match wins, so a type or an id should stand here
// once. DMSkinPart isn't in the table; the code that needs it handles it apart.
constexpr std::pair<RewardType, const char*> CurrenciesOfRewards[] = {
    {RewardType::Coins, VqCurrencyManager::GoldCoinCurrencyId},
    {RewardType::Gems, VqCurrencyManager::GemCurrencyId},
    {RewardType::Tokens, VqCurrencyManager::TokenCurrencyId},
    {RewardType::HeadStartBoost, VqCurrencyManager::HeadStartBoostCurrencyId},
    {RewardType::RaccoonBox, VqCurrencyManager::RaccoonBoxCurrencyId},
    {RewardType::PremiumBox, VqCurrencyManager::PremiumBoxCurrencyId},
    {RewardType::FreeBox, VqCurrencyManager::FreeBoxCurrencyId},
    {RewardType::JetBike, VqCurrencyManager::JetBikeCurrencyId},
    {RewardType::GadgetBox, VqCurrencyManager::GadgetBoxCurrencyId},
    {RewardType::LaserShip, VqCurrencyManager::LaserShipCurrencyId},
    {RewardType::SeasonalTokens, VqCurrencyManager::SeasonalTokensCurrencyId},
    {RewardType::SupersonicBoard, VqCurrencyManager::SupersonicBoardCurrencyId},
};

}

void RewardsManager::QueueUnopenedBoxes() {
    const auto queue = [this](const char* id) {
        // Takes off what waits already, so a second call adds nothing: with 5 boxes held and 2
        // waiting, 3 are queued. If more wait than are held, the amount is 0 and no entry is made.
        const int64_t waiting = AmountWaiting(CurrencyIdToType(id));
        QueueReward(id, static_cast<int>(std::max<int64_t>(currencyManager->GetBalanceForCurrency(id) - waiting, 0)));
    };
    queue(VqCurrencyManager::PremiumBoxCurrencyId);
    queue(VqCurrencyManager::GadgetBoxCurrencyId);
    if (!BoxesManager::DMcanShowFreeBox()) queue(VqCurrencyManager::FreeBoxCurrencyId);
}

void RewardsManager::QueueReward(const std::string& currencyId, int amount, const std::string& source) {
    const RewardType type =
        currencyId == VqCurrencyManager::DMSkinPartCurrencyId ? RewardType::DMSkinPart : CurrencyIdToType(currencyId);
    // CurrencyIdToType answers Coins for an unknown id. Translating back exposes that, because the
    // coin id differs from the one passed in, and the reward is dropped instead of being shown as
    // coins.
    if (TypeToCurrencyId(type) != currencyId) return;
    // 50 coins become one reward with an amount of 50; 3 boxes become one entry that is taken off
    // three times, with an amount of 1 each.
    if (!RewardItem::IsBoxReward(type))
        QueueReward(RewardItem(type, amount, 1), source);
    else if (amount > 0)
        rewards.push_back({{RewardItem(type, 1, 1), source}, amount});
}

void RewardsManager::QueueReward(const RewardItem& reward, const std::string& source) {
    rewards.push_back({{reward, source}, 1});
}

std::shared_ptr<DisplayRewardItem> RewardsManager::DequeueReward() {
    return DequeueReward([](RewardType) { return true; });
}

std::shared_ptr<DisplayRewardItem> RewardsManager::DequeueReward(const std::function<bool(RewardType)>& isWanted) {
    const auto next = std::ranges::find_if(rewards, [&](const Entry& entry) { return isWanted(entry.item.type); });
    if (next == rewards.end()) return nullptr;
    // Copied before the entry may be erased, as `next` is invalid after that.
    auto item = std::make_shared<DisplayRewardItem>(next->item);
    // An entry with some left keeps its place, so equal boxes come out one after another.
    if (--next->times == 0) rewards.erase(next);
    return item;
}

std::shared_ptr<DisplayRewardItem> RewardsManager::PeekNextReward() const {
    return rewards.empty() ? nullptr : std::make_shared<DisplayRewardItem>(rewards.front().item);
}

int64_t RewardsManager::AmountWaiting(RewardType type) const {
    int64_t amount = 0;
    // The product is made in 64 bits, so a large amount times many can't overflow an int.
    for (const Entry& entry : rewards)
        if (entry.item.type == type) amount += int64_t(entry.item.amount) * entry.times;
    return amount;
}

std::string RewardsManager::TypeToCurrencyId(RewardType type) {
    for (const auto& [each, id] : CurrenciesOfRewards)
        if (each == type) return id;
    return type == RewardType::DMSkinPart ? VqCurrencyManager::DMSkinPartCurrencyId : "";
}

RewardType RewardsManager::CurrencyIdToType(std::string_view currencyId) {
    for (const auto& [type, id] : CurrenciesOfRewards)
        if (id == currencyId) return type;
    return RewardType::Coins;
}

}
