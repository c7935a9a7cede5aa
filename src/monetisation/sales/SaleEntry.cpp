/*
 * Reads colours and rewards from an entry in either of its forms, and writes rewards in the saved
 * form. `RewardsToJson` has to keep to the keys that `GetRewards` looks up when `isPersisted` is
 * set.
 */
#include "monetisation/sales/SaleEntry.h"

#include "core/prefs/UserPrefs.h"
#include "core/util/BuildConfig.h"

namespace Brenvik::Velmora {

using Engine::Json;

Engine::Colour SaleEntry::GetColor(const char* gridKey, const char* savedKey, Engine::Colour fallback) const {
    const std::string text = Get(gridKey, savedKey).AsText();
    return Engine::ColourFromText(text.starts_with('#') ? text : "#" + text).value_or(fallback);
}

Engine::List<RewardPack> SaleEntry::GetRewards(const char* gridKey, const char* savedKey) const {
    Engine::List<RewardPack> rewards;
    // A missing "a" means an amount of 1, and a missing "c" means consumable.
    for (const Json& reward : Get(gridKey, savedKey).Items())
        rewards.push_back({.type = RewardTypeExtension::AsRewardType(reward["t"].AsText()),
                           .id = reward[isPersisted ? "id" : "v"].AsText(),
                           .amount = reward.Has("a") ? reward["a"].AsInt() : 1,
                           .isConsumable = !reward.Has("c") || reward["c"].AsBool()});
    return rewards;
}

Json SaleEntry::TestDocument(const char* prefKey) {
    // In release builds the preference isn't even read.
    return BuildConfig::IsRelease() ? Json() : UserPrefs::GetJson(prefKey);
}

Json SaleEntry::RewardsToJson(const Engine::List<RewardPack>& rewards) {
    Json array = Json::Array();
    for (const RewardPack& reward : rewards) {
        Json saved = Json::Object({{"t", RewardTypeExtension::AsStringId(reward.type)}, {"id", reward.id}});
        // An amount of 1 is left out, since `GetRewards` reads a missing one as 1. An amount of 0
        // is written.
        if (reward.amount != 1) saved.Set("a", reward.amount);
        array.Add(saved);
    }
    return array;
}

}
