/*
 * Runs the prize wheel from entry to reward. A completed video pays for a spin: the wheel is
 * drawn, its prize is saved as owed, and the player may spin. When the wheel stops, the prize is
 * credited, its record removed and, after a short delay, the popup opens; the next entry then
 * offers another video. The flags in `now` steer this: `videoUnsuccessful` means that the next
 * spin is unpaid, `spinStarted` and `spinEnded` tell how far the current one is. Two saved keys
 * carry a debt into the next session, which `GiveOwedPrize` settles.
 */
#include "economy/videos/RouletteState.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/rewards/RewardPopupState.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/videos/RewardVideoManager.h"
#include "economy/videos/wheel/RouletteConfiguration.h"
#include "economy/videos/wheel/RouletteController.h"
#include "economy/videos/wheel/RouletteUIController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/time/Clock.h"
#include "kinds/LiveEvents.h"
#include "kinds/ReachedWorld.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RouletteState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, data);
    now->rouletteUIController = &dynamic_cast<RouletteUIController&>(*uiController);
    now->rouletteController = &dynamic_cast<RouletteController&>(*sceneController);
    if (!data.IsNone()) now->lastStateName = data.Text();
}

void RouletteState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    game.environmentShaderController->SetCustomShadowColor(Vector4(1));
    // With neither a paid spin nor a video to offer there is nothing to do here, so the state
    // closes before the character is set up.
    if (!SetUpWheel(previousState)) {
        ChangeState(nullptr);
        return;
    }
    game.environmentShaderController->SetWorldCurvatureEnabled(false, true);
    now->rouletteController->Init(game.characterManager->selectedCharacter);
}

// `videoUnsuccessful` starts as false, so the first entry needs no video. After a spin it is true:
// the wheel then drawn is just a preview beside the offer, and it is drawn anew once a video has
// paid.
bool RouletteState::SetUpWheel(const BaseGameState* previousState) {
    const bool offersVideo = now->videoUnsuccessful;
    if (offersVideo && !TryOfferVideo(Is<RewardPopupState>(previousState))) return false;
    AwaitPlayer(offersVideo, false, !Is<ProbabilityInfoState>(previousState));
    DrawWheel();
    return true;
}

void RouletteState::AwaitPlayer(bool offersVideo, bool showsInfoButton, bool playsIntro) {
    // Clearing `spinEnded` also stops `OnUpdate` from calling `ShowReward` for the last spin.
    now->spinStarted = false;
    now->spinEnded = false;
    // Going back is free only while nothing is paid for; otherwise `OnBack` drives the spin on.
    now->isBackButtonEnabled = offersVideo;
    now->rouletteUIController->Init(offersVideo, showsInfoButton, playsIntro);
    now->rouletteUIController->onWheelSpinEnd = {this, &RouletteState::OnWheelSpinEnd};
}

bool RouletteState::TryOfferVideo(bool isAfterReward) {
    VqGameStateManager& game = *gameStateManager;
    ++now->videoCount;
    // A new offer begins only after a reward. The sequence starts at 1, so the offer after the
    // first prize is number 2 and stays so when the player returns from the info screen.
    if (isAfterReward) ++now->videoOfferSequence;
    if (!spinVideo.IsAvailable()) return false;
    game.bqTracker->AddVideoOfferObjectShownEvent(VideoFlow::RandomReward, now->videoOfferSequence);
    return true;
}

// Used by the wheel on screen and by `GiveOwedPrize`, so a prize that is drawn late comes from the
// same draw and the same raise for the current world.
RouletteConfiguration RouletteState::DrawPrize() const {
    RewardVideoManager& rewards = *gameStateManager->rewardVideoManager;
    RouletteConfiguration wheel = rewards.GetRouletteConfiguration(RewardsDisplayed);
    const Worlds world = gameStateManager->builderRunnerProgressionBridgeHelper->GetCurrentWorldInProgression();
    rewards.ApplyRewardIncrementForWorld(world, wheel);
    return wheel;
}

void RouletteState::DrawWheel() {
    const RouletteConfiguration wheel = DrawPrize();
    now->selectedReward = wheel.selectedReward;
    // The prize of a preview must not be stored, or the next start of the game would give it
    // without a video.
    if (!now->videoUnsuccessful) StoreOwedPrize(*wheel.selectedReward);
    now->rouletteUIController->SetData(wheel);
}

void RouletteState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    if (now->rouletteController) now->rouletteController->OnExit(nextState && nextState->data->isFullscreen);
    game.environmentShaderController->ApplyShaderSettings();
    spinVideo.OnExit(nextState);
}

void RouletteState::OnAction(GameAction gameAction, Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        return OnBack();
    case GameAction::Left:
        return StartSpin(false);
    case GameAction::Right:
        return StartSpin(true);
    case GameAction::WatchVideo:
        return WatchVideo();
    case GameAction::Info:
        return ShowInfo();
    default:
        return BaseGameState::OnAction(gameAction, std::move(data));
    }
}

/// A spin that is paid for can't be left behind, only hurried.
void RouletteState::OnBack() {
    if (now->isBackButtonEnabled)
        ChangeState(nullptr);
    else if (!now->spinStarted)
        StartSpin(true);
    else if (!now->spinEnded)
        now->rouletteUIController->SpinEnded();
}

void RouletteState::ShowInfo() { ProbabilityInfoState::OpenFor(*gameStateManager, ProbabilityInfoType::Roullete); }

// The video

void RouletteState::WatchVideo() {
    VqGameStateManager& game = *gameStateManager;
    game.bqTracker->AddVideoOfferObjectClickEvent(VideoFlow::RandomReward, now->videoOfferSequence);
    // Asked again at the tap, because the cap, the cooldown or the supply of videos may have
    // changed since the offer was shown.
    if (!spinVideo.IsAvailable()) return spinVideo.ExplainRefusal();
    spinVideo.Watch({this, &RouletteState::VideoClipCompletionCallback});
}

void RouletteState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    now->videoUnsuccessful = !adData.IsCompleted();
    // The debt is saved before anything else is done with the result, so a session that ends from
    // here on still owes the spin.
    if (!now->videoUnsuccessful) PayForSpin();
    gameStateManager->bqTracker->DMReportVideoOfferEvent(
        VideoFlow::RandomReward, now->videoUnsuccessful ? VideoEventType::FAIL : VideoEventType::COMPLETE, adData,
        now->videoOfferSequence, Tag());
    // He may have gone back to the wheel before the phone tells that the video was watched.
    if (!now->videoUnsuccessful && gameStateManager->CurrentState() == this) SetUpWheel(nullptr);
}

void RouletteState::PayForSpin() {
    UserPrefs::SetBool(OwedSpinKey, true);
    UserPrefs::Save();
}

// The spin

void RouletteState::StartSpin(bool rotateRight) {
    // The first flag keeps a second swipe from spinning again, the second keeps a preview from
    // being spun.
    if (now->spinStarted || now->videoUnsuccessful) return;
    now->spinStarted = true;
    OnSpinStarted();
    now->rouletteUIController->SpinWheel(rotateRight);
    now->rouletteController->PlaySpinAnimation();
    // `videoCount` is still 1 only for the spin that the player came with, so that one is reported
    // with the state that asked for it. Each later spin has passed `TryOfferVideo`, which raised
    // the count, and is reported with this state's own tag.
    gameStateManager->bqTracker->AddVideoOffersSpin(now->videoOfferSequence,
                                                    now->videoCount == 1 ? now->lastStateName : Tag());
}

void RouletteState::OnWheelSpinEnd() {
    now->spinEnded = true;
    now->videoUnsuccessful = true; // it is used up
    // Seconds before the popup: a jackpot gets 2 to leave time for its effect, any other prize 1.
    now->timeDelay = now->selectedReward->isJackpot ? 2 : 1;
    {
        // Crediting the prize and removing its record belong in one save. Saved apart, a session
        // that ends in between could pay the prize twice or not at all.
        const UserPrefs::OneSave together;
        GiveReward(*now->selectedReward, "");
        if (const auto& second = now->selectedReward->secondaryRewardItem)
            GiveReward(*second, gameStateManager->tokenEvent->GetTokenId());
        UserPrefs::Remove(OwedPrizeKey);
        UserPrefs::Save();
    }
    now->rouletteController->PlayCelebrationAnimation();
    if (now->selectedReward->isJackpot) now->rouletteUIController->PlayJackpot();
}

void RouletteState::GiveReward(const RewardItem& reward, const std::string& eventItemId) {
    const std::string currencyId = RewardsManager::TypeToCurrencyId(reward.type);
    // A reward type without a currency id has nothing to credit here.
    if (currencyId.empty()) return;
    gameStateManager->currencyManager->Give(
        {.currency = currencyId, .amount = reward.amount, .reason = AnalyticGCSource, .item = eventItemId});
}

// Writes one entry for the prize and one more if it has a second reward, so 500 of one currency
// with 3 of another becomes an array of two. The currency id is stored, which `GiveOwedPrize`
// turns back into a reward type.
Json RouletteState::ToJson(const RouletteRewardItem& prize) {
    const auto entry = [](const RewardItem& reward) {
        return Json::Object({{"id", RewardsManager::TypeToCurrencyId(reward.type)}, {"amount", reward.amount}});
    };
    const auto& second = prize.secondaryRewardItem;
    return second ? Json::Array({entry(prize), entry(*second)}) : Json::Array({entry(prize)});
}

// Turns an owed spin into an owed prize. Both keys change before the one save, so the debt is
// recorded under one of them throughout.
void RouletteState::StoreOwedPrize(const RouletteRewardItem& prize) {
    UserPrefs::SetJson(OwedPrizeKey, ToJson(prize));
    UserPrefs::Remove(OwedSpinKey);
    UserPrefs::Save();
}

void RouletteState::GiveOwedPrize() {
    // This key is left only if the session ended after the video but before a wheel was drawn, so
    // the prize is drawn now. It then takes the same way as a stored one.
    if (UserPrefs::HasKey(OwedSpinKey)) StoreOwedPrize(*DrawPrize().selectedReward);
    if (!UserPrefs::HasKey(OwedPrizeKey)) return;
    const UserPrefs::OneSave together;
    const Json prize = UserPrefs::GetJson(OwedPrizeKey);
    // Removed before the entries are read, so a record that can't be used doesn't come back at
    // each start.
    UserPrefs::Remove(OwedPrizeKey);
    for (int i = 0; i < std::min(prize.Count(), 2); ++i) { // a prize and its second, whatever is stored
        const Json entry = prize[i];
        const RewardItem reward(RewardItem::GetRewardType(entry["id"].AsText()), entry["amount"].AsInt(), 1);
        // An unknown id or an amount of zero or less is skipped without giving up the other entry.
        if (reward.type == RewardType::None || reward.amount < 1) continue;
        GiveReward(reward, "");
        gameStateManager->rewardsManager->QueueReward(reward, AnalyticGCSource);
    }
    UserPrefs::Save();
}

void RouletteState::OnUpdate() {
    BaseGameState::OnUpdate();
    gameStateManager->characterManager->OnUpdate(Clock::FrameStep());
    if (!now->spinEnded) return;
    // The prize was credited when the wheel stopped; the delay holds back only its display.
    now->timeDelay -= Clock::FrameStep();
    if (now->timeDelay <= 0) ShowReward();
}

void RouletteState::ShowReward() {
    auto popup = std::make_shared<RewardPopupData>();
    popup->reward = now->selectedReward;
    gameStateManager->Open<RewardPopupState>(popup);
}

}
