/*
 * Chooses what a box holds, and credits it. GetBoxRewards takes a fixed list for a player's first
 * boxes and a draw from the tables for later ones; it credits nothing. AwardItems is given such a
 * list afterwards, pays out the currencies, unlocks the skin parts and reports both to analytics.
 * The choice rests on AllBoxComulativeDebit at the moment of the call, so the same box type can
 * give a fixed list in one call and a drawn one in the next.
 */
#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/tables/TutorialBoxesConfig.h"
#include "engine/content/Content.h"
#include "kinds/LiveEvents.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"

namespace Brenvik::Velmora {

using namespace Engine;

static int RewardsInBox(BoxType type) {
    if (type == BoxType::Free) return BoxesManager::FreeBoxItems;
    if (type == BoxType::Raccoon) return BoxesManager::RaccoonBoxItems;
    return type == BoxType::Premium ? BoxesManager::PremiumBoxItems : BoxesManager::GadgetBoxItems;
}

// AwardItems passes over a reward whose type is missing here, unless it is a SkinRewardItem, so a
// new currency has to be added to this list to be paid out.
static bool IsCreditedFromBox(RewardType type) {
    using enum RewardType;
    constexpr std::array credited{Coins,     Gems,           Tokens,          HeadStartBoost, JetBike,
                                  LaserShip, SeasonalTokens, SupersonicBoard, FreeBox};
    return std::ranges::count(credited, type) > 0;
}

bool BoxesManager::IsFirstSkinRewardEnabled() const {
    return abTestManager->GetAbTest<ABTestFirstSkinReward>().IsFirstSkinRewardEnabled();
}

bool BoxesManager::HasFixedContents(BoxType type) const {
    // With the test on, only a debit of 0 gives fixed contents; with it off, debits of 0 and 1 do.
    const int fixedBoxes = IsFirstSkinRewardEnabled() ? 1 : 2;
    return !restoredBoxes && type != BoxType::Gadget && currencyManager->AllBoxComulativeDebit() < fixedBoxes;
}

// The sort key is a pair whose first half is false for all but skin parts. Other rewards therefore
// come first, in the order of RewardType, and equal types keep the order in which they were listed
// or drawn.
RewardList BoxesManager::GetBoxRewards(BoxType type) {
    const bool isFirst = currencyManager->AllBoxComulativeDebit() == 0;
    RewardList rewards = HasFixedContents(type) ? GetTutorialBoxRewards(type, isFirst) : GetOtherBoxRewards(type);
    // Parts of outfits come last, where the eighth is celebrated.
    std::ranges::stable_sort(
        rewards, {}, [](const auto& reward) { return std::pair(reward->type == RewardType::SkinPart, reward->type); });
    return rewards;
}

RewardList BoxesManager::GetTutorialBoxRewards(BoxType type, bool isFirst) {
    if (!tutorialBoxesConfig) tutorialBoxesConfig = Content::Load<TutorialBoxesConfig>(TutorialBoxesConfig::Path);
    const TutorialBoxesConfig& boxes = *tutorialBoxesConfig;
    const auto& second = type == BoxType::Premium ? boxes.premiumSecondBoxItems : boxes.secondBoxItems;

    RewardList rewards;
    for (const RewardItem& item : isFirst ? boxes.firstBoxItems : second)
        rewards.push_back(std::make_shared<RewardItem>(item));
    // With the test off, the skin parts wait for the second box. With it on, the second box is no
    // longer a fixed one, so the first box brings them.
    if (isFirst && !IsFirstSkinRewardEnabled()) return rewards;
    for (const SkinRewardItem& item : boxes.premiumSecondBoxSkinItems) {
        if (!characterManager->IsSkinPartUnlockable(item.skinId, item.skinPart)) continue;
        // A copy, so that resolving the skin data leaves the loaded table as it was.
        auto part = std::make_shared<SkinRewardItem>(item);
        part->ResolveSkinData(*characterManager);
        rewards.push_back(std::move(part));
    }
    return rewards;
}

/// The table that the next box is drawn from. A downloaded one that has nothing left for this player gives way to the
/// built-in one, since the box is paid for.
BoxRewardConfig& BoxesManager::ResetTable(BoxType type) {
    BoxRewardConfig* table = &config.GetRewardConfig(type);
    // The reset hands the table this player's characters, so it has to come before the question
    // whether anything can be drawn.
    table->Reset(*characterManager);
    if (table->CanDraw()) return *table;
    table = &builtInConfig->GetRewardConfig(type);
    table->Reset(*characterManager);
    return *table;
}

RewardList BoxesManager::GetOtherBoxRewards(BoxType type) {
    return ResetTable(type).GetBoxItems(RewardsInBox(type), CheckDoubleBoxEvent());
}

void BoxesManager::AwardItems(const RewardList& rewards, BoxType type) {
    const UserPrefs::OneSave oneSave;
    const std::string boxId = GetBoxIDFromBoxType(type);
    const std::string customData = Json::Object({{"boxOpenCount", currencyManager->AllBoxComulativeDebit()}}).ToText();
    Json summary = Json::Object();
    Json skinParts = Json::Object();
    for (const auto& reward : rewards) {
        if (IsCreditedFromBox(reward->type)) {
            const std::string id = RewardItem::GetCurrencyIdForRewardType(reward->type);
            const int balance = currencyManager->Give({.currency = id, .amount = reward->amount});
            currencyManager->CreateVqCurrencyBuilderCustom("open-box", boxId, id, reward->amount, balance, customData);
            summary.Set(id, reward->amount);
        } else if (const auto* part = dynamic_cast<const SkinRewardItem*>(reward.get())) {
            skinParts.Set(Format("{0}-{1}", part->skinId, part->SkinPartId()), 1);
            bqTracker->CreateBuilder("gc", "open-box", true)
                ->SetP1("skin-part")
                .SetP2(boxId)
                .SetCustomData(customData)
                .Add();
            characterManager->UnlockSkinPart(part->skinId, part->skinPart, "open-chest");
        }
    }
    // Set even when no part was in the box; the event then carries an empty object.
    summary.Set("skin-parts", skinParts);
    bqTracker->CreateBuilder("gc-info", "open-box")->SetP2(boxId).SetCustomData(summary.ToText()).Add();
    UserPrefs::Save();
}

}
