#include "economy/videos/RouletteState.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/rewards/RewardPopupState.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/videos/RewardVideoManager.h"
#include "economy/videos/VideoState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "economy/videos/wheel/RouletteConfiguration.h"
#include "economy/videos/wheel/RouletteController.h"
#include "economy/videos/wheel/RouletteUIController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "hub/builder/BuilderRunnerProgressionBridgeHelper.h"
#include "screens/shell/NoConnectionData.h"
#include "screens/shell/NoConnectionState.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RouletteState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, data);
    rouletteUIController = &dynamic_cast<RouletteUIController&>(*uiController);
    rouletteController = &dynamic_cast<RouletteController&>(*sceneController);
    videoUnsuccessful = false;
    videoOfferSequence = 1;
    videoCount = 1;
    if (!data.IsNone()) lastStateName = data.Text();
}

void RouletteState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    game.environmentShaderController->SetCustomShadowColor(Vector4(1));
    if (!SetUpWheel(previousState)) {
        ChangeState(nullptr);
        return;
    }
    game.environmentShaderController->SetWorldCurvatureEnabled(false, true);
    rouletteController->Init(game.characterManager->selectedCharacter);
}

bool RouletteState::SetUpWheel(const BaseGameState* previousState) {
    VqGameStateManager& game = *gameStateManager;
    const bool offersVideo = videoUnsuccessful;
    if (offersVideo && !TryOfferVideo(previousState == &*game.rewardPopupState)) return false;
    AwaitPlayer(offersVideo, false, previousState != &*game.probabilityInfoState);
    DrawWheel();
    return true;
}

void RouletteState::AwaitPlayer(bool offersVideo, bool showsInfoButton, bool playsIntro) {
    spinStarted = false;
    spinEnded = false;
    isBackButtonEnabled = offersVideo;
    rouletteUIController->Init(offersVideo, showsInfoButton, playsIntro);
    rouletteUIController->onWheelSpinEnd = {this, &RouletteState::OnWheelSpinEnd};
}

bool RouletteState::TryOfferVideo(bool isAfterReward) {
    VqGameStateManager& game = *gameStateManager;
    game.videoClipManager->ResetCallbackAndTrySetFailCallback(); // the player may have left a video before its end
    ++videoCount;
    if (isAfterReward) ++videoOfferSequence;
    if (!game.rewardVideoManager->CanShowVideo()) return false;
    game.bqTracker->AddVideoOfferObjectShownEvent(VideoFlow::RandomReward, videoOfferSequence);
    return true;
}

RouletteConfiguration RouletteState::DrawPrize() {
    RewardVideoManager& rewards = *gameStateManager->rewardVideoManager;
    RouletteConfiguration wheel = rewards.GetRouletteConfiguration(RewardsDisplayed);
    const Worlds world = gameStateManager->builderRunnerProgressionBridgeHelper->GetCurrentWorldInProgression();
    rewards.ApplyRewardIncrementForWorld(world, wheel);
    selectedReward = wheel.selectedReward;
    return wheel;
}

void RouletteState::DrawWheel() {
    const RouletteConfiguration wheel = DrawPrize();
    if (!videoUnsuccessful) StoreOwedPrize();
    rouletteUIController->SetData(wheel);
}

void RouletteState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    if (rouletteController) rouletteController->OnExit(nextState && nextState->data->isFullscreen);
    game.environmentShaderController->ApplyShaderSettings();
    if (nextState != &*game.videoState) game.videoClipManager->ResetCallbackAndTrySetFailCallback();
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
    if (isBackButtonEnabled)
        ChangeState(nullptr);
    else if (!spinStarted)
        StartSpin(true);
    else if (!spinEnded)
        rouletteUIController->SpinEnded();
}

void RouletteState::ShowInfo() {
    VqGameStateManager& game = *gameStateManager;
    auto page = std::make_shared<ProbabilityInfoData>();
    page->type = ProbabilityInfoType::Roullete;
    page->url = game.gridManager->GetRouletteProbabilitiesUrl();
    ChangeState(game.probabilityInfoState, page);
}

// The video

void RouletteState::WatchVideo() {
    VqGameStateManager& game = *gameStateManager;
    game.bqTracker->AddVideoOfferObjectClickEvent(VideoFlow::RandomReward, videoOfferSequence);
    if (!game.rewardVideoManager->CanShowVideo()) {
        ChangeState(game.noConnectionState, std::make_shared<NoConnectionData>());
        return;
    }
    game.videoClipManager->SetVideoCompletionCallback(VideoFlow::RandomReward, Tag(),
                                                      {this, &RouletteState::VideoClipCompletionCallback});
    ChangeState(game.videoState);
}

void RouletteState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    VqGameStateManager& game = *gameStateManager;
    videoUnsuccessful = !game.videoClipManager->SettleVideo(adData, RewardedVideoType::RandomReward);
    if (!videoUnsuccessful) PayForSpin();
    game.bqTracker->DMReportVideoOfferEvent(VideoFlow::RandomReward,
                                            videoUnsuccessful ? VideoEventType::FAIL : VideoEventType::COMPLETE, adData,
                                            videoOfferSequence, Tag());
    if (videoUnsuccessful) ChangeState(nullptr); // after a success the video state closes itself
}

void RouletteState::PayForSpin() {
    UserPrefs::SetBool(OwedSpinKey, true);
    UserPrefs::Save();
}

// The spin

void RouletteState::StartSpin(bool rotateRight) {
    if (spinStarted || videoUnsuccessful) return;
    spinStarted = true;
    OnSpinStarted();
    rouletteUIController->SpinWheel(rotateRight);
    rouletteController->PlaySpinAnimation();
    gameStateManager->bqTracker->AddVideoOffersSpin(videoOfferSequence, videoCount == 1 ? lastStateName : Tag());
}

void RouletteState::OnWheelSpinEnd() {
    spinEnded = true;
    videoUnsuccessful = true; // it is used up
    timeDelay = selectedReward->isJackpot ? 2 : 1;
    {
        const UserPrefs::OneSave together;
        GiveReward(*selectedReward, "");
        if (const auto& second = selectedReward->secondaryRewardItem)
            GiveReward(*second, gameStateManager->liveOpsManager->GetSeasonalTokenEventManager().GetTokenId());
        UserPrefs::Remove(OwedPrizeKey);
        UserPrefs::Save();
    }
    rouletteController->PlayCelebrationAnimation();
    if (selectedReward->isJackpot) rouletteUIController->PlayJackpot();
}

void RouletteState::GiveReward(const RewardItem& reward, const std::string& eventItemId) {
    const std::string currencyId = RewardsManager::TypeToCurrencyId(reward.type);
    if (currencyId.empty()) return;
    gameStateManager->currencyManager->GotFreeCurrency(currencyId, reward.amount, AnalyticGCSource, eventItemId, true,
                                                       true);
}

void RouletteState::StoreOwedPrize() const {
    const auto entry = [](const RewardItem& reward) {
        return Json::Object({{"id", RewardsManager::TypeToCurrencyId(reward.type)}, {"amount", reward.amount}});
    };
    const auto& second = selectedReward->secondaryRewardItem;
    UserPrefs::SetJson(OwedPrizeKey, second ? Json::Array({entry(*selectedReward), entry(*second)})
                                            : Json::Array({entry(*selectedReward)}));
    UserPrefs::Remove(OwedSpinKey);
    UserPrefs::Save();
}

void RouletteState::GiveOwedPrize() {
    if (UserPrefs::HasKey(OwedSpinKey)) {
        DrawPrize();
        StoreOwedPrize();
    }
    if (!UserPrefs::HasKey(OwedPrizeKey)) return;
    const UserPrefs::OneSave together;
    const Json prize = UserPrefs::GetJson(OwedPrizeKey);
    UserPrefs::Remove(OwedPrizeKey);
    for (const Json& entry : prize.Items()) {
        const RewardItem reward(RewardItem::GetRewardType(entry["id"].AsText()), entry["amount"].AsInt(), 1);
        if (reward.type == RewardType::None || reward.amount < 1) continue;
        GiveReward(reward, "");
        gameStateManager->rewardsManager->QueueReward(reward, AnalyticGCSource);
    }
    UserPrefs::Save();
}

void RouletteState::OnUpdate() {
    BaseGameState::OnUpdate();
    gameStateManager->characterManager->OnUpdate(Clock::FrameStep());
    if (!spinEnded) return;
    timeDelay -= Clock::FrameStep();
    if (timeDelay <= 0) ShowReward();
}

void RouletteState::ShowReward() {
    auto popup = std::make_shared<RewardPopupData>();
    popup->reward = selectedReward;
    ChangeState(gameStateManager->rewardPopupState, popup);
}

}
