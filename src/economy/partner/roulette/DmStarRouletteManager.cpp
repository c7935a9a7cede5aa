/*
 * Keeps the star roulette's progress, its rewards and the periods in which it runs. The grid
 * configuration sets all but the progress, and a part that fails to parse switches the roulette
 * off by emptying its dates. Counts are clamped and saved on every update. The CanGet methods have
 * something to give only while a count stands at its maximum, so callers ask first and reset
 * afterwards. Enable also remembers the running period, which GetLeftTime then reads.
 */
#include "economy/partner/roulette/DmStarRouletteManager.h"

#include "characters/CharacterManager.h"
#include "characters/roster/SkinPurchaseConfig.h"
#include "core/config/ConfigDispatcher.h"
#include "core/logging/KvLog.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/StaticRandom.h"
#include "economy/rewards/RewardItem.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"
#include "engine/values/Text.h"
#include "screens/numbers/TimerTextHelper.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DmStarRouletteManager::Init() {
    // Loaded before the configuration is asked for, since ParseRewards cuts these counts to its
    // limits.
    currectPointCount = std::max(0, UserPrefs::GetInt(CurrectPointCountKey));
    currectStarCount = std::max(0, UserPrefs::GetInt(CurrectStarCountKey));
    configDispatcher->AddGridListenerAndUpdate(this);
}

// The configuration

void DmStarRouletteManager::UpdateGridConfig(const Json& grid) {
    const Json edition = grid["ext"]["gE"];
    // An incomplete edition leaves the earlier configuration in force.
    if (!edition.Has("sRE") || !edition.Has("sRRI") || !edition.Has("uSP")) return;
    // Empty dates are enough to make Enable false. Limits, rewards or skins parsed before the
    // failure may already have changed.
    if (!ParseDates(edition["sRE"]) || !ParseRewards(edition["sRRI"]) || !ParseSkins(edition["uSP"].AsText()))
        starDateConfig.clear();
}

bool DmStarRouletteManager::ParseDates(const Json& dates) {
    starDateConfig.clear();
    for (const Json& date : dates.Items()) {
        const auto start = DateTime::Parse(date["sT"].AsText());
        const auto end = DateTime::Parse(date["eT"].AsText());
        if (!start || !end) return false;
        starDateConfig.push_back({*start, *end});
    }
    return true;
}

static std::optional<PointData> ParsePointData(const Json& node) {
    if (!node.Has("pT") || !node.Has("rT") || !node.Has("rC")) return std::nullopt;
    return PointData(node["pT"].AsInt(), node["rT"].AsText(), node["rC"].AsInt());
}

bool DmStarRouletteManager::ParseRewards(const Json& rewards) {
    if (!rewards.Has("maxS") || !rewards.Has("maxR")) return false;
    const int stars = rewards["maxS"].AsInt();
    const int points = rewards["maxR"].AsInt();
    // Checked before anything is stored, so numbers out of range leave the earlier limits alone.
    if (points < 2 || points > 10 || stars < 2 || stars > 9) return false;
    maxNumberOfStar = stars;
    maxNumberOfPoint = points;
    // Cut to one below the maximum, so that the next point can still complete the track: a stored
    // 7 under a limit of 5 becomes 4. The limits are set first because UpdatePoint clamps to them.
    if (currectPointCount >= points) UpdatePoint(points - 1, false);
    if (currectStarCount >= stars) UpdateStar(stars - 1, false);

    // Without rL the earlier point rewards stay; with it they are replaced, and incomplete nodes
    // are skipped.
    if (rewards.Has("rL")) pointRewards.clear();
    for (const Json& node : rewards["rL"].Items())
        if (const auto reward = ParsePointData(node)) pointRewards.push_back(*reward);
    if (const auto reward = ParsePointData(rewards["sRL"])) superPointReward = reward;
    return true;
}

bool DmStarRouletteManager::ParseSkins(const std::string& ids) {
    if (ids.empty()) return false;
    canUnlockSkinList.clear();
    for (const std::string& id : Split(ids, ',')) {
        // One unknown id rejects the whole list, and UpdateGridConfig then switches the roulette
        // off.
        if (!characterManager->GetCharacterSkinGroup(id)) return false;
        canUnlockSkinList.push_back(id);
    }
    return true;
}

// When it runs

bool DmStarRouletteManager::Enable() const {
    if (starDateConfig.empty()) return false;
    const DateTime now = Clock::LocalNow();
    // Both ends of a period belong to it, and where periods overlap the first in the list wins.
    const auto running = std::ranges::find_if(
        starDateConfig, [&](const StarDate& date) { return date.startTime <= now && now <= date.endTime; });
    if (running == starDateConfig.end()) return false;
    currectStarDate = *running;
    return true;
}

std::string DmStarRouletteManager::GetLeftTime() const {
    // Empty until Enable has found a running period at least once.
    return currectStarDate ? TimerTextHelper::GetFormattedTimerText(currectStarDate->endTime - Clock::LocalNow()) : "";
}

std::string DmStarRouletteManager::GetRandomRewardType(const std::string& stateName) const {
    // DMRoulette becomes dm-Roulette while a period runs and normal-Roulette otherwise. A name
    // outside the four gives an empty string.
    const std::string name = stateName == "DMRoulette" ? "Roulette" : stateName;
    if (name != "Home" && name != "Roulette" && name != "SeasonalTokens" && name != "GameOver") return {};
    return (Enable() ? "dm-" : "normal-") + name;
}

// Points and stars

void DmStarRouletteManager::UpdatePoint(int count, bool withAnalytics) {
    const int old = std::exchange(currectPointCount, std::clamp(count, 0, maxNumberOfPoint));
    UserPrefs::SetInt(CurrectPointCountKey, currectPointCount);
    UserPrefs::Save();
    if (withAnalytics)
        currencyManager->CreateVqCurrencyBuilderNoP5(AnalyticSource, "", "roulette-point", int64_t{count} - old,
                                                     currectPointCount);
}

void DmStarRouletteManager::UpdateStar(int count, bool withAnalytics) {
    // A star beyond the maximum is lost to the clamp, so a full pedestal must be paid out before
    // another star is added.
    const int old = std::exchange(currectStarCount, std::clamp(count, 0, maxNumberOfStar));
    UserPrefs::SetInt(CurrectStarCountKey, currectStarCount);
    UserPrefs::Save();
    if (withAnalytics)
        currencyManager->CreateVqCurrencyBuilderNoP5(AnalyticSource, "normal", "star-point", int64_t{count} - old,
                                                     currectStarCount);
}

std::optional<PointData> DmStarRouletteManager::GetPointReward(int pointNumber) const {
    const auto found = std::ranges::find(pointRewards, pointNumber, &PointData::pointType);
    return found == pointRewards.end() ? std::nullopt : std::optional(*found);
}

std::optional<PointData> DmStarRouletteManager::GetNextPointReward() const {
    // Point numbers start at 1: after 3 points, the reward of point 4 is looked up.
    return currectPointCount < maxNumberOfPoint ? GetPointReward(currectPointCount + 1) : std::nullopt;
}

std::optional<PointData> DmStarRouletteManager::CanGetMaxPointReward() const {
    return currectPointCount == maxNumberOfPoint ? superPointReward : std::nullopt;
}

// More than a query: it draws a skin and credits tokens for the share of it that the player
// already has. At progress 0.4 and a price of 500 they get 200 tokens and the skin; at progress 1
// they get 500 tokens and no skin.
std::vector<RewardItem> DmStarRouletteManager::CanGetMaxStarReward() {
    constexpr const char* ItemId = "skin-reward";
    std::vector<RewardItem> rewards;
    if (currectStarCount != maxNumberOfStar) return rewards;
    if (canUnlockSkinList.empty()) {
        KvLog::ErrorT(Tag, "GetMaxStarReward failed - CanUnlockSkinList is null ");
        return rewards;
    }
    const std::string skinId = DrawSkin();
    const float progress = characterManager->GetCharacterSkinUnlockProgress(skinId);
    if (progress < 1) currencyManager->CreateVqCurrencyBuilderNoP5(AnalyticSource, ItemId, "skin", 1, 1);
    if (progress > 0) {
        const int price = characterManager->GetSkinPurchaseConfig().GetInitialSkinPrice(skinId);
        const int tokens = RoundToInt(progress * static_cast<float>(price));
        currencyManager->Give({.currency = VqCurrencyManager::TokenCurrencyId,
                               .amount = tokens,
                               .reason = AnalyticSource,
                               .item = ItemId});
        // The tokens are already on the balance; this entry lets the caller queue them for
        // showing.
        rewards.emplace_back(RewardType::Tokens, tokens, 1);
    }
    if (progress < 1) rewards.emplace_back(skinId);
    return rewards;
}

/// A skin that the player has begun to collect comes first, then one of a hero whom they have.
std::string DmStarRouletteManager::DrawSkin() const {
    std::vector<std::string> ofOwnHeroes, begun;
    for (const std::string& id : canUnlockSkinList) {
        if (characterManager->IsCharacterLocked(id)) continue;
        ofOwnHeroes.push_back(id);
        // Begun means that the skin is no longer locked but parts of it are still missing.
        if (!characterManager->IsSkinLocked(id) && !characterManager->CharacterHasAllParts(id)) begun.push_back(id);
    }
    // Skins of locked heroes are drawn only if the list has no others. A finished skin can be
    // drawn too, and CanGetMaxStarReward then pays it out in tokens. The caller has checked that
    // canUnlockSkinList isn't empty, so there is a candidate in each case.
    const auto& candidates = !begun.empty() ? begun : !ofOwnHeroes.empty() ? ofOwnHeroes : canUnlockSkinList;
    return candidates[static_cast<size_t>(StaticRandom::Next(static_cast<int>(candidates.size())))];
}

}
