/*
 * Carries an attraction's upgrade from the press to the analytics report. Coins, gems and videos
 * each have their own way in, but each stores the new level and counts it for the mission in one
 * save before anything is shown. OnUpgradeButtonClicked then plays the button, and
 * StartUpgradeAnimation follows with the building's animation, the mission banner and the report.
 * What must outlive a step, such as the attraction, the currency or an upgrade still to be shown,
 * is kept in `now`.
 */
#include "core/prefs/UserPrefs.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/BuilderState.h"
#include "hub/builder/BuilderTutorialController.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "hub/builder/screen/BuilderUIController.h"
#include "kinds/BuilderEvents.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class DMGemsSpecialOfferState;
class EventsBannerState;

using namespace Engine;

// Paying with coins or gems

bool BuilderState::TryUpgradeAttraction(int attraction, bool silent) {
    const BuilderUpgradeData* next = Builder().NextUpgrade(attraction);
    if (!next || !CanUpgrade()) return false;
    // Copied before anything is bought, so that the price and currency charged are the ones that
    // were checked, whatever the upgrade does to the data behind the pointer.
    const BuilderUpgradeData upgrade = *next;
    // Checked before any balance is read or changed, so an unknown currency throws without costing
    // the player anything.
    if (upgrade.currencyId != VqCurrencyManager::GemCurrencyId &&
        upgrade.currencyId != VqCurrencyManager::GoldCoinCurrencyId)
        throw InvalidOperationError("Unsupported currency ID: " + upgrade.currencyId);

    // A balance equal to the price is enough: 500 coins buy an upgrade for 500, while 499 lead to
    // the offer.
    if (gameStateManager->currencyManager->Balance(upgrade.currencyId) < upgrade.upgradePrice) {
        if (!silent) OfferCurrency(attraction, upgrade);
        return false;
    }
    CommitAttractionUpgradeAndRunUiLogic(upgrade.currencyId, upgrade.upgradePrice, attraction);
    gameStateManager->gameAudioEventManager->PlaySpend(upgrade.currencyId);
    return true;
}

// A lack of gems leads to the gem pack if that can be bought, and this way notes nothing to try
// again. In all other cases the attraction is noted before the shortage is handed over, so that
// TryRunAttractionUpgradeAfterInsufficientFunds finds it later.
void BuilderState::OfferCurrency(int attraction, const BuilderUpgradeData& upgrade) {
    VqGameStateManager& game = *gameStateManager;
    const bool inGems = upgrade.currencyId == VqCurrencyManager::GemCurrencyId;
    if (inGems && game.dmSpecialOfferManager->CanBuyGemsPack()) {
        game.Open<DMGemsSpecialOfferState>();
        return;
    }
    now->insufficientFundsUpgradeForAttractionIndex = attraction;
    HandleNotEnoughCurrency(game, {upgrade.currencyId, upgrade.upgradePrice, "upgrade",
                                   NotEnoughCurrencyStateScenario::CoinsForBuilderAttractionUpgrade});
}

void BuilderState::TryRunAttractionUpgradeAfterInsufficientFunds() {
    // Taken and cleared in one go, so one shortage leads to one new try. The try is silent: a
    // player who still can't pay isn't sent to the shop again.
    const int attraction = std::exchange(now->insufficientFundsUpgradeForAttractionIndex, -1);
    if (attraction != -1) TryUpgradeAttraction(attraction, true);
}

void BuilderState::CommitAttractionUpgradeAndRunUiLogic(const std::string& currencyId, int price, int attraction) {
    VqCurrencyManager& currencies = *gameStateManager->currencyManager;
    // Read before the upgrade, as the id contains the present level. For world index 0, attraction
    // 1 and level 2 it is "1_2_2"; after the upgrade it would be "1_2_3".
    const std::string itemId = NextUpgradeItemId(attraction);
    {
        // Payment, new level, mission count and lesson belong to one save that ends with this
        // block. Stored apart, a kill between them could take the money and leave the building as
        // it was.
        const UserPrefs::OneSave together;
        currencies.Take({.currency = currencyId, .amount = price});
        Builder().UpgradeAttractionInCurrentWorld(attraction);
        CountUpgradeForGoal();
        // In this save, or a kill would leave a lesson that asks for a dearer upgrade.
        now->builderUiController->builderTutorialController->OnAttractionUpgrade();
    }
    const int multiplier = gameStateManager->userManager->GetLocalUser().multiplier;
    // The amount is negative because it is spent, and the balance is read after the payment: 500
    // coins and a price of 200 are reported as -200 with 300 left.
    currencies.CreateVqCurrencyBuilderP5String("repair", itemId, currencyId, -price, currencies.Balance(currencyId),
                                               std::to_string(multiplier));
    OnUpgradeButtonClicked(attraction, currencyId);
}

// Paying with a video

void BuilderState::TryUpgradeAttractionWithVideo(int attraction) {
    const BuilderUpgradeData* upgrade = Builder().NextUpgrade(attraction);
    if (!upgrade || !upgrade->videoRewardEnabled || !CanUpgrade() || !upgradeVideo.IsStillAvailable()) return;

    // The callback receives only the video's result, so the attraction and the price are kept
    // here. The price can't be looked up afterwards, when NextUpgrade already speaks of the
    // following level.
    now->attractionIndexToUpgradeFromVideo = attraction;
    now->upgradePriceToUpgradeFromVideo = upgrade->upgradePrice;
    ReportUnlockWithVideoEvent(VideoEventType::CLICK, attraction, upgrade->upgradePrice, RewardedAdData());
    // The screen finishes showing itself below the video.
    now->stateBeforeVideo = now->currentState == State::ShowUIAnimation ? State::Idle : now->currentState;
    // The state changes before the video is asked for, and goes back if none opened.
    SetCurrentState(State::VideoForFreeAttractionUpgrade);
    const bool isOpen = upgradeVideo.Watch({this, &BuilderState::AttractionVideoClipCompletionCallback});
    if (!isOpen) SetCurrentState(now->stateBeforeVideo);
}

void BuilderState::AttractionVideoClipCompletionCallback(const RewardedAdData& result) {
    upgradeVideo.Leave();
    now->builderUiController->UpdateVideoAvailability(false, false);
    // The next upgrade is looked up again, since it was last checked before the video. If none is
    // left, a completed video upgrades nothing.
    if (result.IsCompleted() && Builder().NextUpgrade(now->attractionIndexToUpgradeFromVideo)) {
        {
            const UserPrefs::OneSave together;
            Builder().UpgradeAttractionInCurrentWorld(now->attractionIndexToUpgradeFromVideo);
            CountUpgradeForGoal();
        }
        // By now the upgrade is stored. The flag stands only for its show, and stays set if
        // TryShowVideoUpgrade has to put that off.
        now->isVideoUpgradeUnseen = true;
        TryShowVideoUpgrade();
    }
    ReportUnlockWithVideoEvent(result.IsCompleted() ? VideoEventType::COMPLETE : VideoEventType::FAIL,
                               now->attractionIndexToUpgradeFromVideo, now->upgradePriceToUpgradeFromVideo, result);
}

/// It waits while another building's show plays or another island is looked at: the player may have gone back from the
/// video to that one.
void BuilderState::TryShowVideoUpgrade() {
    // Upgrades go to the current world, so its island must be the one in view for the show to be
    // seen.
    const bool seesIsland = Builder().builderScrollController->WorldIndex() == Builder().CurrentWorldIndex();
    if (!now->isVideoUpgradeUnseen || !CanUpgrade() || !seesIsland) return;
    // Cleared before the show starts, so that a later call doesn't play it twice.
    now->isVideoUpgradeUnseen = false;
    OnUpgradeButtonClicked(now->attractionIndexToUpgradeFromVideo, VqCurrencyManager::VideoCurrencyId);
}

// The show

void BuilderState::OnUpgradeButtonClicked(int attraction, const std::string& currencyId) {
    // Payment is over when this runs. The attraction and the currency are noted for the steps
    // after the button's own animation; the currency's one use is in the report, where a video has
    // its own id.
    now->isUpgradeMade = true;
    now->upgradingAttractionIndex = attraction;
    now->lastUpgradeCurrencyId = currencyId;
    SetCurrentState(State::UpgradeAttraction);
    now->builderUiController->FillProgress(attraction);
    now->builderUiController->OnUpgradeButtonClicked(attraction);
    SetCorrectMusicState(Builder().CurrentWorldIndex());
}

// The second half of the show. The level is already stored, which the report relies on, and a
// mission that this upgrade finished gets its banner here rather than at the payment.
void BuilderState::StartUpgradeAnimation(int attraction, Vector3 buttonWorldPosition) {
    SetCurrentState(State::UpgradeAttractionAnimation);
    Builder().StartUpgradeAnimation(attraction, buttonWorldPosition);
    now->builderUiController->SetBlockTouches(false);
    ShowFinishedGoal();
    ReportUpgradeAttractionEvent(attraction);
}

// Missions

void BuilderState::CountUpgradeForGoal() {
    SpecialEventsManager& missions = *gameStateManager->specialEventsManager;
    // Fetched before the count goes up, so the event carries the goal this upgrade counted for,
    // even if the update changes which goal is active.
    const auto goal = missions.TryGetActiveGoalState(GoalType::UpgradeAttractions);
    missions.TryToUpdateGoal(GoalType::UpgradeAttractions, 1);
    missions.SendSpecialEventBqEvent(SpecialEventBqType::Progress, goal.get(), "", 1);
}

// The same call adds and removes the handler, so a true must be matched by a later false.
void BuilderState::ListenToGoals(bool listen) {
    gameStateManager->specialEventsManager->onGoalFinished.AddOrRemove(listen, this, &BuilderState::OnGoalFinished);
}

void BuilderState::OnGoalFinished(GoalType goalType, EventType) {
    if (goalType == GoalType::UpgradeAttractions) now->hasFinishedGoal = true;
}

/// An upgrade counts as it is paid, but the banner waits for its show, and for a player who is back from the shop.
void BuilderState::ShowFinishedGoal() {
    // The order of the two tests matters: while the screen isn't entered, the flag isn't touched
    // and the banner stays due. Once it is entered the flag is cleared, even if no active goal is
    // found to show.
    if (!now->isEntered || !std::exchange(now->hasFinishedGoal, false)) return;
    VqGameStateManager& game = *gameStateManager;
    if (const auto goal = game.specialEventsManager->TryGetActiveGoalState(GoalType::UpgradeAttractions))
        game.Open<EventsBannerState>(goal);
}

// Analytics

std::string BuilderState::GetAttractionItemId(int worldNumber, int attractionNumber, int levelIndex) {
    return Format("{0}_{1}_{2}", worldNumber, attractionNumber, levelIndex);
}

// World and attraction are raised to count from 1, and the level stays as it is: the first upgrade
// of the first attraction in the first world is "1_1_0".
std::string BuilderState::NextUpgradeItemId(int attraction) const {
    const int level = Builder().StateLogic().GetAttractionLevelIndex(attraction);
    return GetAttractionItemId(Builder().CurrentWorldIndex() + 1, attraction + 1, level);
}

void BuilderState::ReportUpgradeAttractionEvent(int attraction) {
    const BuilderStateLogic& progress = Builder().StateLogic();
    const int world = Builder().CurrentWorldIndex();
    // This is the level after the upgrade, so the id takes one less to name the step that was
    // bought: at level 3 it ends in "_2", the same id the payment was booked under.
    const int level = progress.GetAttractionLevelIndex(attraction);
    // Upgrades still to be made in this world. With 15 in all and 12 completed it is 3, and no
    // unlocked world is reported; at 0 the event also carries the new world's index.
    const int open = progress.GetCurrentWorldUpgradesCount() - progress.GetCurrentWorldsCompletedUpgradesCount();
    const auto unlocked = open == 0 ? std::optional(progress.GetNewWorldIndex(world)) : std::nullopt;
    gameStateManager->bqTracker->AddBuilderUpgradeAttractionEvent(
        world, GetAttractionItemId(world + 1, attraction + 1, level - 1), level, open, unlocked,
        now->lastUpgradeCurrencyId);
    // Cleared so that a later report can't carry this purchase's currency.
    now->lastUpgradeCurrencyId.clear();
}

void BuilderState::ReportUnlockWithVideoEvent(VideoEventType type, int attraction, int price,
                                              const RewardedAdData& result) {
    const Json details = Json::Object({{"ItemID", NextUpgradeItemId(attraction)},
                                       {"Multiplier", gameStateManager->userManager->GetLocalUser().multiplier},
                                       {"UpgradePrice", price}});
    gameStateManager->bqTracker->ReportVideoOfferEvent(VideoFlow::RepairMonument, type, result, std::nullopt, Tag(),
                                                       details);
}

// An offer that can be watched counts as shown. One that can't is reported as a missed chance if
// there is a reason, and an empty reason reports nothing.
void BuilderState::AddVideoObjectShowEvent(bool videoAvailable, int attraction, int price, const std::string& reason) {
    if (videoAvailable)
        ReportUnlockWithVideoEvent(VideoEventType::SHOW, attraction, price, RewardedAdData());
    else if (!reason.empty())
        gameStateManager->videoClipManager->ReportCustomOpportunityMissReason(reason, VideoFlow::RepairMonument);
}

}
