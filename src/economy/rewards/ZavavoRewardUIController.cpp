/*
 * Shows a claim button when the daily reward is due and a countdown when it isn't, on a screen of
 * its own or within the shop. Init connects the buttons and chooses the texts for the place; until
 * then, updates don't refresh the time and EnableUI does nothing. Each update asks the manager for
 * the time left, but the pieces change only when the whole second does.
 */
#include "economy/rewards/ZavavoRewardUIController.h"

#include "economy/rewards/ZavavoManager.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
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
    ShowTimeLeft(timeTillReward);
}

void ZavavoRewardUIController::EnableRewardsPanel(bool enable) { rewardPanel->SetActive(enable); }

void ZavavoRewardUIController::EnableUI(bool enable, bool instant) {
    if (inited) showHideSequence->Play(enable ? "Show" : "Hide", instant);
}

void ZavavoRewardUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    if (inited) ShowTimeLeft(gameStateManager->zavavoManager->TimeTillReward());
}

void ZavavoRewardUIController::OnLateUpdate() {
    if (!isInShop) OffsetedUIController::OnLateUpdate();
}

void ZavavoRewardUIController::ShowTimeLeft(TimeSpan left) {
    // Rounded down, so 59.9 seconds count as 59. A time of 0 or below becomes Due.
    const int seconds = left.ticks > 0 ? ToInt(std::floor(left.TotalSeconds())) : Due;
    // Stores the new value and compares the old one in a single step, so the many frames within
    // one second set the text once.
    if (std::exchange(shownSeconds, seconds) == seconds) return;
    claimButton->GetObject().SetActive(seconds == Due);
    timerObject->SetActive(seconds != Due);
    // 3725 seconds become 01:02:05. A full day shows as 24:00:00, since the hours don't wrap.
    timeTillRewardText->SetText(Format("{0:D2}:{1:D2}:{2:D2}", seconds / 3600, seconds % 3600 / 60, seconds % 60));
}

void ZavavoRewardUIController::Register() {
    using This = ZavavoRewardUIController;
    // The names in Uses are the ones that EnableUI plays; a change to one needs the other changed
    // too.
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
