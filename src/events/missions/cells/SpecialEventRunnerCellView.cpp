/*
 * Fills the ticket of a mission that is played as a run. Render first works out from the mission
 * and its goal what may be shown, then writes either the surprise or the real goal, and at last
 * picks the button that fits. It sets the shared parts anew on every call, so the list can call it
 * again on the same ticket once a video has opened the mission. RefreshVideoOffer ends Render but
 * also runs alone, when the supply of videos changes.
 */
#include "events/missions/cells/SpecialEventRunnerCellView.h"

#include "core/localisation/L10n.h"
#include "core/platform/AppPlugin.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/interface/Image.h"
#include "engine/registry/Class.h"
#include "events/missions/EventsState.h"
#include "events/missions/MissionTime.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/tables/SpecialEventsWorldsData.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialEventRunnerCellView::Render() {
    VqGameStateManager& game = *gameStateManager;
    const SpecialEventsManager& missions = *game.specialEventsManager;
    const bool isLocked = Mission().locked;
    // Hiding needs the lock as well, so an open mission shows its goal whatever the manager says.
    // The next two flags are false for a hidden mission, so that a missing bar does not give away
    // what kind of goal it has.
    const bool isHidden = isLocked && missions.AreGoalsAndRewardsHidden();
    const bool isTimed = !isHidden && Goal().goalType == GoalType::RunSecondsWithoutCrashing;
    const bool isBoss = !isHidden && Goal().goalType == GoalType::DefeatRaccoonBoss;

    backgroundForSpecialEvent->SetSprite(missions.specialEventsWorldsData->GetBackgroundForWorld(Mission().world));
    rewardAmountText->GetObject().SetActive(!isHidden);
    progressBarImage->GetObject().SetActive(!isTimed && !isBoss);
    timerText->SetText(isTimed ? L10n::GetText("events.your_time", Goal().highScore) : "");
    if (isHidden) {
        ShowSurprise();
    } else {
        ShowGoal();
        ShowReward();
        ShowProgress();
    }

    goButton->RegisterClick(game, GameAction::Go);
    claimButton->RegisterClick(game, GameAction::Claim, data->goalState);
    watchVideoButton->RegisterClick(game, GameAction::WatchVideo);
    // At most one of the three buttons shows: the video while locked, Go while open and
    // unfinished, Claim once done. The info variant drops Go and the video but keeps Claim.
    goButton->GetObject().SetActive(!isLocked && !Goal().IsGoalDone() && !isInfoVariant);
    claimButton->GetObject().SetActive(!isLocked && Goal().IsGoalDone());
    watchVideoButton->GetObject().SetActive(isLocked && !isInfoVariant);
    if (videoSign) videoSign->SetActive(isLocked);
    RefreshVideoOffer();
}

// Empties the bar and its text itself, because Render does not call ShowProgress on this path.
void SpecialEventRunnerCellView::ShowSurprise() {
    titleText->SetText(L10n::GetText("event.title_MissionSurprise"));
    descriptionText->SetText(L10n::GetText("event.goal_getNewMission"));
    iconForSpecialEvent->SetSprite(surpriseIcon);
    progressBarText->SetText("");
    progressBarImage->SetFillAmount(0);
}

void SpecialEventRunnerCellView::RefreshVideoOffer() {
    if (!Mission().locked || isInfoVariant) return;
    const int64_t now = MissionTime::Now();
    // Three things must hold: a video is ready, there is a network, and enough of the day is left.
    // Exactly MillisToMidnightForExtraEvents before midnight still counts as enough.
    const bool isAvailable = gameStateManager->videoClipManager->VideoReady() && AppPlugin::IsNetworkAvailable() &&
                             MissionTime::Tomorrow(now) - now >= MissionTime::MillisToMidnightForExtraEvents;
    watchVideoButton->SetInteractable(isAvailable);
    if (isAvailable) gameStateManager->Of<EventsState>().ReportVideoOfferShown(Goal());
}

void SpecialEventRunnerCellView::Register() {
    using This = SpecialEventRunnerCellView;
    Class<This, EventCellView>("SpecialEventRunnerCellView")
        .Field("BackgroundForSpecialEvent", &This::backgroundForSpecialEvent)
        .Field("SurpriseIcon", &This::surpriseIcon)
        .Field("TimerText", &This::timerText)
        .Field("GoButton", &This::goButton)
        .Field("ClaimButton", &This::claimButton)
        .Field("WatchVideoButton", &This::watchVideoButton)
        .Field("IsInfoVariant", &This::isInfoVariant)
        .Field("VideoSign", &This::videoSign);
}

}
