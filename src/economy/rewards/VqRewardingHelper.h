#pragma once

#include "economy/rewards/RewardData.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class CharacterManager;
class RewardsManager;
class TokenEvent;
class VqCurrencyManager;
struct RewardItem;
struct RewardingPurchase;

/// Turns the reward packs of shop items, offers and events into the game's own rewards, and hands those out.
class VqRewardingHelper : public Engine::Object, public IRewardDataFactory {
public:
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<TokenEvent> tokenEvent;

    /// What is on sale. None if the player can't get one of them, since he has it or this version doesn't know it: a
    /// pack isn't sold without what it promises.
    std::shared_ptr<IRewardData> CreateRewardData(const Engine::List<RewardPack>& rewardPacks) const override;
    /// None for an empty list. It leaves out amounts below 1 and whatever the game doesn't have; without
    /// `includeUnavailable` also the skins that the player has complete.
    std::shared_ptr<Rewarding::RewardData> CreateAllRewardData(const Engine::List<RewardPack>& rewardPacks,
                                                               bool includeUnavailable) const;

    /// Unlocks an outfit and queues it for display, unless the player has it complete. Throws for one that this version
    /// doesn't know.
    void GiveSkin(const std::string& skinId, const std::string& source);

    // An error on the way is logged and costs the player none of the other rewards: these never throw.

    /// Unlocks and saves the skins and skin parts, and queues everything for display. The caller has credited the
    /// currencies.
    void GiveReward(const Rewarding::RewardData& rewardData, const std::string& source);
    /// For what was paid with money: credits the currencies as bought, then does what `GiveReward` does.
    void GiveBoughtReward(const Rewarding::RewardData& rewardData, const std::string& source,
                          const RewardingPurchase& purchase);
    void CreditBoughtCurrency(const std::string& currencyId, int amount, const RewardingPurchase& purchase);

private:
    bool CanSell(const RewardPack& pack) const;
    bool IsSkinPart(const std::string& id) const;
    void QueueSkinReward(const RewardItem& reward, const std::string& skinId, const std::string& source);
    void GiveSkinPart(const std::string& skinPartId, const std::string& source);
    void NotePaidSkins(const Rewarding::RewardData& rewardData);
};

}
