#include "economy/boxes/tables/RewardConfig.h"

#include "core/util/Assert.h"
#include "engine/maths/Random.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

/// The entry whose share of `total` a random number falls into.
template <class Entry, class Weight>
static const Entry& DrawByWeight(const List<Entry>& entries, int64_t total, Weight weight) {
    auto left = static_cast<int64_t>(Random::NextDouble() * static_cast<double>(total));
    for (const Entry& entry : entries) {
        left -= std::invoke(weight, entry);
        if (left < 0) return entry;
    }
    return entries.back();
}

void RewardConfig::Reset(const std::set<RewardType>& bannedTypes) {
    availableTypes.clear();
    probabilityAllSum = 0;
    for (const RewardItem& item : items)
        if (!bannedTypes.contains(item.type)) PutInPlay(std::make_shared<RewardItem>(item));
}

void RewardConfig::PutInPlay(std::shared_ptr<RewardItem> item) {
    if (item->relativeProbability <= 0) return;
    auto inPlay = std::ranges::find(availableTypes, item->type, &TypeInPlay::type);
    if (inPlay == availableTypes.end()) inPlay = availableTypes.insert(inPlay, TypeInPlay{.type = item->type});
    inPlay->probabilitySum += item->relativeProbability;
    probabilityAllSum += item->relativeProbability;
    inPlay->items.push_back(std::move(item));
}

RewardList RewardConfig::GetBoxItems(int count, bool doubleRewards) {
    RewardList box;
    while (box.Count() < count && !availableTypes.empty()) {
        const RewardType type = GetRandomRewardType();
        box.push_back(GetRandomBoxReward(type));
        if (int& amount = box.back()->amount; doubleRewards && type != RewardType::SkinPart)
            amount = static_cast<int>(std::min<int64_t>(2 * int64_t(amount), INT32_MAX));

        const auto drawn = std::ranges::find(availableTypes, type, &TypeInPlay::type);
        probabilityAllSum -= drawn->probabilitySum;
        availableTypes.erase(drawn);
    }
    return box;
}

RewardType RewardConfig::GetRandomRewardType() const {
    Assert::State(!availableTypes.empty(), "The table has no reward left to draw");
    return DrawByWeight(availableTypes, probabilityAllSum, &TypeInPlay::probabilitySum).type;
}

std::shared_ptr<RewardItem> RewardConfig::GetRandomBoxReward(RewardType type) const {
    const auto inPlay = std::ranges::find(availableTypes, type, &TypeInPlay::type);
    Assert::State(inPlay != availableTypes.end(), "The table has no reward of the type {0} left", NameOf(type));
    return DrawByWeight(inPlay->items, inPlay->probabilitySum, &RewardItem::relativeProbability);
}

void RewardConfig::Register() { RecordClass<RewardConfig>("RewardConfig").Field("Items", &RewardConfig::items); }

}
