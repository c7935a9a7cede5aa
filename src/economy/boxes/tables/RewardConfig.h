#pragma once

#include <set>

#include "economy/rewards/RewardItem.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

using RewardList = Engine::List<std::shared_ptr<RewardItem>>;

/// A table of rewards with weights. A draw first chooses a type by the sum of its entries' weights, then one of them.
/// Call `Reset` before each box. Entries without a positive weight are never drawn.
class RewardConfig {
public:
    Engine::List<RewardItem> items;

    void AddItem(const RewardItem& item) { items.push_back(item); }
    void Reset(const std::set<RewardType>& bannedTypes = {});
    bool CanDraw() const { return !availableTypes.empty(); }

    /// At most that many rewards, each of another type, in the order of their draw. Skin parts are never doubled.
    RewardList GetBoxItems(int count, bool doubleRewards);
    /// Both throw InvalidOperationError when there is nothing to draw.
    RewardType GetRandomRewardType() const;
    std::shared_ptr<RewardItem> GetRandomBoxReward(RewardType type) const;

    static void Register();

protected:
    void PutInPlay(std::shared_ptr<RewardItem> item);

private:
    /// The entries of one type that can still be drawn.
    struct TypeInPlay {
        RewardType type;
        int64_t probabilitySum = 0;
        RewardList items{};
    };

    Engine::List<TypeInPlay> availableTypes; // in the order of their first entry
    int64_t probabilityAllSum = 0;
};

}
