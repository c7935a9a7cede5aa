#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "economy/rewards/RewardItem.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class VqCurrencyManager;

/// The rewards that wait to be shown, the oldest first. They were granted before they came here, so the queue isn't
/// saved.
class RewardsManager : public Engine::Object {
public:
    Engine::Wired<VqCurrencyManager> currencyManager;

    void Init() { QueueUnopenedBoxes(); }
    /// They were those of a game that the player has given up.
    void Clear() { rewards.clear(); }
    /// Queues the boxes that the player holds, can't open himself, and that don't wait yet: premium and gadget boxes,
    /// and free ones where the sales channel has none.
    void QueueUnopenedBoxes();

    /// Boxes are queued one by one. What no reward shows, such as raccoons, is not queued.
    void QueueReward(const std::string& currencyId, int amount, const std::string& source = "");
    void QueueReward(const RewardItem& reward, const std::string& source);
    void QueueReward(const DisplayRewardItem& item) { rewards.push_back({item, 1}); }
    /// None when the queue is empty.
    std::shared_ptr<DisplayRewardItem> DequeueReward();
    /// The oldest that `isWanted`; others stay where they are.
    std::shared_ptr<DisplayRewardItem> DequeueReward(const std::function<bool(RewardType)>& isWanted);
    std::shared_ptr<DisplayRewardItem> PeekNextReward() const;
    /// What the waiting rewards of a type add up to. The player's balance holds it already.
    int64_t AmountWaiting(RewardType type) const;

    /// An empty text for a type that no account counts.
    static std::string TypeToCurrencyId(RewardType type);
    /// Coins for an unknown id, and for skin chips.
    static RewardType CurrencyIdToType(std::string_view currencyId);

private:
    struct Entry {
        DisplayRewardItem item;
        int times; // equal boxes share one entry, however many they are
    };
    std::deque<Entry> rewards;
};

}
