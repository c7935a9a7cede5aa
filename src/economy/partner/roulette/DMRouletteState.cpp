/*
 * Runs the star roulette as a loop of steps kept in track. A wheel is drawn with a note that its
 * point is owed; ShowReward shows the prize and marks the point as due, and SetUpWheel then has
 * CountPoint count it. A star's flight and the queued rewards come before the next spin is
 * offered. GivePoint does the bookkeeping without touching the screen, so GiveOwedPoint can use it
 * at the start of the game.
 */
#include "economy/partner/roulette/DMRouletteState.h"

#include "core/prefs/UserPrefs.h"
#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "economy/partner/roulette/screens/DMRouletteUIController.h"
#include "economy/rewards/RewardData.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "economy/videos/RewardVideoManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

class DMRouletteInfoState;

using namespace Engine;

DMRouletteUIController& DMRouletteState::Screen() const { return dynamic_cast<DMRouletteUIController&>(*uiController); }

void DMRouletteState::OnEnter(BaseGameState* previousState, Value data) {
    if (Is<DMRouletteInfoState>(previousState))
        BaseGameState::OnEnter(previousState, std::move(data)); // all is as it was
    else
        RouletteState::OnEnter(previousState, std::move(data));
}

bool DMRouletteState::SetUpWheel(const BaseGameState*) {
    constexpr float PauseBetweenRewards = 0.3f; // seconds
    VqGameStateManager& game = *gameStateManager;
    // Comes before the check below, because CountPoint may start a star's flight or queue rewards,
    // and either must hold back the buttons.
    if (track->step == Step::Point) CountPoint();
    if (track->step == Step::StarFlight || (track->step != Step::Wheel && game.rewardsManager->PeekNextReward())) {
        now->timeDelay = PauseBetweenRewards;
        return true;
    }
    // The exchange resets the step and tells at the same time whether a spin's rewards came just
    // before.
    const bool isAfterReward = std::exchange(track->step, Step::Wheel) != Step::Wheel;
    const bool offersVideo = now->videoUnsuccessful;
    if (offersVideo && !TryOfferVideo(isAfterReward)) return false;
    ShowButtons(offersVideo);
    if (!offersVideo) {
        UserPrefs::SetBool(OwedPointKey, true); // saved with the prize
        DrawWheel();
    }
    return true;
}

void DMRouletteState::ShowButtons(bool offersVideo) {
    const DmStarRouletteManager& stars = *gameStateManager->dmRouletteManager;
    AwaitPlayer(offersVideo, true, true);
    Screen().SetPointUIData(stars.CurrectPointCount());
    Screen().SetStarUIData(stars.CurrectStarCount());
}

void DMRouletteState::ShowInfo() {
    if (!now->spinStarted) gameStateManager->Open<DMRouletteInfoState>();
}

void DMRouletteState::OnSpinStarted() {
    // Only the display runs ahead: at 3 points it shows 4, while the stored count stays 3 until
    // GivePoint.
    Screen().SetPointUIData(gameStateManager->dmRouletteManager->CurrectPointCount() + 1);
}

void DMRouletteState::ShowReward() {
    VqGameStateManager& game = *gameStateManager;
    // Calls are ignored until OnCollectFinishCallBack ends the flight by moving the step to
    // Rewards.
    if (track->step == Step::StarFlight) return;
    if (track->step == Step::Wheel || track->step == Step::Point) {
        track->step = Step::Point;
        RouletteState::ShowReward();
    } else if (game.rewardsManager->PeekNextReward()) {
        ShowNextReward(*this);
    } else if (game.rewardVideoManager->CanShowVideo()) {
        track->step = Step::Wheel;
        ShowButtons(true);
    } else {
        ChangeState(nullptr);
    }
}

// What a point gives

void DMRouletteState::CountPoint() {
    const DmStarRouletteManager& stars = *gameStateManager->dmRouletteManager;
    // Both counts are read before GivePoint, which may set either back to 0; the animation needs
    // them as they were when the point was earned.
    const int pointIndex = stars.CurrectPointCount();
    const int starsBefore = stars.CurrectStarCount();
    track->step = Step::Rewards;
    if (!GivePoint()) return;
    Screen().SetOnCollectAction({this, &DMRouletteState::OnCollectFinishCallBack});
    Screen().OnCollectStar(pointIndex, starsBefore);
    track->step = Step::StarFlight;
}

// Tests only that the key exists, and GivePoint removes it. While the track has no length the key
// stays, so the point remains owed.
void DMRouletteState::GiveOwedPoint() {
    // Without its configuration the track has no length.
    if (UserPrefs::HasKey(OwedPointKey) && gameStateManager->dmRouletteManager->MaxNumberOfPoint() > 0) GivePoint();
}

bool DMRouletteState::GivePoint() {
    DmStarRouletteManager& stars = *gameStateManager->dmRouletteManager;
    const UserPrefs::OneSave together;
    UserPrefs::Remove(OwedPointKey);
    // Read before the count goes up, since it looks at the point after the current one.
    const auto next = stars.GetNextPointReward();
    stars.UpdatePoint(stars.CurrectPointCount() + 1, true);
    if (next) GivePointReward(*next, "normal");
    // The bonus is available only while the count stands at its maximum, so it is fetched before
    // the reset. With 10 points and a count of 9, the reward of point 10 is given, the count
    // returns to 0 and the bonus follows.
    const auto special = stars.CanGetMaxPointReward();
    if (stars.CurrectPointCount() == stars.MaxNumberOfPoint()) stars.UpdatePoint(0, true);
    if (special) {
        // If the normal star was the last one needed, this pays out the pedestal and empties it,
        // and the special star then counts as the first of the next round.
        if (special->isStar) GiveStarRewards(); // a full pedestal would drop it
        GivePointReward(*special, "special");
    }
    GiveStarRewards();
    return (next && next->isStar) || (special && special->isStar);
}

void DMRouletteState::GivePointReward(const PointData& point, const char* itemId) {
    constexpr const char* Source = DmStarRouletteManager::AnalyticSource;
    VqGameStateManager& game = *gameStateManager;
    if (point.isStar) return game.dmRouletteManager->UpdateStar(game.dmRouletteManager->CurrectStarCount() + 1, true);
    // A box counts as one, whatever rewardCount says.
    const int amount = RewardItem::IsBoxReward(point.rewardType) ? 1 : point.rewardCount;
    if (point.rewardType == RewardType::None || amount < 1) return;
    game.currencyManager->Give({.currency = RewardsManager::TypeToCurrencyId(point.rewardType),
                                .amount = amount,
                                .reason = Source,
                                .item = itemId});
    game.rewardsManager->QueueReward(RewardItem(point.rewardType, amount, 1), Source);
}

/// The skin is the player's before it is shown, so that quitting in between doesn't lose it.
void DMRouletteState::GiveStarRewards() {
    constexpr const char* Source = DmStarRouletteManager::AnalyticSource;
    VqGameStateManager& game = *gameStateManager;
    // This call credits tokens itself, so it must run once per full pedestal, with the reset right
    // after it.
    const std::vector<RewardItem> rewards = game.dmRouletteManager->CanGetMaxStarReward();
    if (rewards.empty()) return;
    game.dmRouletteManager->UpdateStar(0, true);
    Rewarding::RewardData skins;
    for (const RewardItem& reward : rewards) {
        if (reward.type == RewardType::Skin)
            skins.skins.push_back(reward.customData);
        else
            game.rewardsManager->QueueReward(reward, Source);
    }
    game.rewardingHelper->GiveReward(skins, Source);
}

}
