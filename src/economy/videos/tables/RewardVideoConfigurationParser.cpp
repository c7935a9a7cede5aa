/*
 * Turns the downloaded list into the wheel's weighted table and keeps the table in use.
 * `ReadWheelItem` checks each entry, then `FromJSON` drops what the wheel can't give, marks the
 * jackpot and makes sure that enough is left. The table in use is replaced only by a finished
 * result, and the built-in one is copied back when the default is asked for.
 */
#include "economy/videos/tables/RewardVideoConfigurationParser.h"

#include "core/config/ConfigDispatcher.h"
#include "core/config/ItemConfig.h"
#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "economy/items/DownloadedTable.h"
#include "economy/rewards/RewardItem.h"
#include "economy/rewards/RewardsManager.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

static RewardVideoItem ReadWheelItem(const Json& entry) {
    constexpr double MostWeight = 10000;
    const std::string rarity = entry["r"].AsText();
    // Truncated before the check, so 0.9 counts as 0. The value stays a double until its range is
    // known, which keeps the later cast to int well defined; NaN fails the check.
    const double weight = std::trunc(entry["p"].AsDouble());
    Assert::IsTrue(entry["pRs"].IsArray(), "The rewards of an item are no list");
    Assert::IsTrue(rarity == "normal" || rarity == "jackpot", "Rarity was incorrectly parsed.");
    Assert::IsTrue(weight >= 0 && weight <= MostWeight, "Reward weight is out of bounds : {0}", weight);

    RewardVideoItem item;
    item.rarity = rarity == "normal" ? Rarity::Normal : Rarity::Jackpot;
    item.weight = static_cast<int>(weight);
    for (const Json& reward : entry["pRs"].Items()) {
        const RewardType type = RewardItem::GetRewardType(reward["t"].AsText(), reward["v"].AsText());
        // An unknown type is skipped before its amount is looked at, but an entry with nothing
        // else fails the check below and with it the whole table.
        if (type == RewardType::None) continue;
        const int amount = reward["a"].AsInt();
        Assert::IsTrue(amount > 0, "Reward Amount out of bounds : {0} - {1}", NameOf(type), amount);
        item.rewards.push_back({type, amount});
    }
    Assert::IsTrue(!item.rewards.empty(), "An item has no reward");
    return item;
}

RandomRewardVideoConfig RewardVideoConfigurationParser::FromJSON(const Json& table) {
    Assert::IsTrue(table.IsArray(), "The table is no list");
    RandomRewardVideoConfig config;
    for (const Json& entry : table.Items()) {
        RewardVideoItem item = ReadWheelItem(entry);
        // Known types without a currency are dropped more mildly: an item left empty is just
        // omitted. Rewards behind a dropped one move up, so a second can become the first.
        std::erase_if(item.rewards,
                      [](Reward reward) { return RewardsManager::TypeToCurrencyId(reward.type).empty(); });
        if (!item.rewards.empty()) config.AddToLootTable(std::move(item));
    }
    config.Init();
    RemoveGadgetsFromVideoRewardRoulete(config);
    // Checked after the removals, since they may have taken the last normal item with a weight.
    Assert::IsTrue(config.CanFillWheel(), "The table has no normal item that can be drawn");
    return config;
}

void RewardVideoConfigurationParser::RemoveGadgetsFromVideoRewardRoulete(RandomRewardVideoConfig& config) {
    std::erase_if(config.items, [](const RewardVideoItem& item) {
        // Only the first reward decides. Reading it unchecked relies on every item having at least
        // one.
        return std::ranges::count(RewardTypeCategories::GadgetRewardTypes, item.rewards[0].type) > 0;
    });
}

void RewardVideoConfigurationParser::Init(RandomRewardVideoConfig& builtIn, ConfigDispatcher& configDispatcher,
                                          VqBigQueryTracker& tracker) {
    builtInTable = &builtIn;
    bqTracker = &tracker;
    // Changes the caller's table itself, before the copy is made, so that a later return to the
    // default brings no gadgets back.
    RemoveGadgetsFromVideoRewardRoulete(builtIn);
    randomRewardVideoConfig = builtIn;
    // Listening starts last, because updates use the tracker and the default needs the built-in
    // table.
    configDispatcher.AddItemConfigListenerAndUpdate(this, "RANDOM_REWARD_VIDEO");
}

void RewardVideoConfigurationParser::UpdateItemConfig(const ItemConfig& config) {
    const auto mistake = TryReadTable(config, *bqTracker, [&] { randomRewardVideoConfig = FromJSON(config.data); });
    if (mistake) KvLog::ErrorT(Tag, "UpdateItemConfig() Error occured when parsing Random reward data: {0}", *mistake);
}

void RewardVideoConfigurationParser::UpdateItemConfigToDefault(const std::string&) {
    randomRewardVideoConfig = *builtInTable;
}

}
