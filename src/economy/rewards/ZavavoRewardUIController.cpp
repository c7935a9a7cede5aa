#include "economy/rewards/ZavavoRewardUIController.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ZavavoRewardUIController::Init(TimeSpan timeTillReward, bool fromShop) {
    inited = true;
    isInShop = fromShop;
    claimButton->RegisterClick(*gameStateManager, GameAction::Claim);
    closeButton->RegisterClick(*gameStateManager, GameAction::Close);
    EnableRewardsPanel(true);
    freeRewardTextObject->SetActive(!fromShop);
    closeButton->GetObject().SetActive(!fromShop);
    getFreeRewardTextObject->SetActive(fromShop);
    timeLeft = static_cast<float>(timeTillReward.TotalSeconds());
    UpdateButtons();
    UpdateTimerText();
}

void ZavavoRewardUIController::EnableRewardsPanel(bool enable) { rewardPanel->SetActive(enable); }

void ZavavoRewardUIController::EnableUI(bool enable, bool instant) {
    if (inited) showHideSequence->Play(enable ? "Show" : "Hide", instant);
}

void ZavavoRewardUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    if (timeLeft <= 0) return;
    timeLeft -= Clock::FrameStep();
    if (timeLeft <= 0)
        UpdateButtons();
    else if (currentDisplayedTime - timeLeft >= 1)
        UpdateTimerText();
}

void ZavavoRewardUIController::OnLateUpdate() {
    if (!isInShop) OffsetedUIController::OnLateUpdate();
}

void ZavavoRewardUIController::UpdateButtons() {
    claimButton->GetObject().SetActive(timeLeft <= 0);
    timerObject->SetActive(timeLeft > 0);
}

void ZavavoRewardUIController::UpdateTimerText() {
    currentDisplayedTime = timeLeft;
    const int seconds = ToInt(std::floor(timeLeft));
    timeTillRewardText->SetText(
        timeLeft < 0 ? "00:00" : Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds % 3600 / 60, seconds % 60));
}

void ZavavoRewardUIController::Register() {
    using This = ZavavoRewardUIController;
    Class<This, OffsetedUIController>("ZavavoRewardUIController")
        .Field("ClaimButton", &This::claimButton)
        .Field("CloseButton", &This::closeButton)
        .Field("TimeTillRewardText", &This::timeTillRewardText)
        .Field("FreeRewardTextObject", &This::freeRewardTextObject)
        .Field("GetFreeRewardTextObject", &This::getFreeRewardTextObject)
        .Field("TimerObject", &This::timerObject)
        .Field("RewardPanel", &This::rewardPanel)
        .Field("ShowHideSequence", &This::showHideSequence)
        .Uses({"Show", "Hide"});
}

}
