/*
 * Runs the screen that lists the active missions and leaves the rows themselves to
 * EventsScrollViewController. The first Init subscribes to the supply of videos, builds the rows
 * and plays the entrance; later ones rebuild just when the missions have changed. UpdateCells then
 * refreshes the timers and also finishes a close that was refused. Closing runs from
 * StartExitAnimation through the sequence to OnExit.
 */
#include "events/missions/screens/EventsUIController.h"

#include "economy/videos/VqVideoClipManager.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/screens/EventsScrollViewController.h"
#include "kinds/BuilderEvents.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void EventsUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
}

// Undoes the subscription of the first Init, so that news of videos no longer reaches a screen
// that is being unloaded.
void EventsUIController::OnUnload() {
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Remove(
        this, &EventsUIController::OnVideoAvailabilityChanged);
    OffsetedUIController::OnUnload();
}

void EventsUIController::Init(const std::string& screenName) {
    // The exchange returns the old value, so the first call falls through. Later calls must end
    // here, or the listener would be added again and the entrance replayed.
    if (std::exchange(inited, true)) {
        if (!eventsScrollViewController->Shows(gameStateManager->specialEventsManager->GetActiveSpecialEvents()))
            HardRefresh();
        eventsScrollViewController->RefreshScrollView();
        return;
    }
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Add(
        this, &EventsUIController::OnVideoAvailabilityChanged);
    // Has to precede HardRefresh, which uses the manager and the name that are handed over here.
    eventsScrollViewController->Init(*gameStateManager, screenName);
    HardRefresh();
    StartAtLastCell();
    openAndCloseAnimaton->Play("Open", false);
}

void EventsUIController::UpdateCells() {
    // While a close is waiting, each call tries it again and the timers rest.
    if (isClosePending) return OnExit();
    // The time starts at the threshold, so the first call refreshes at once. It goes back to 0 and
    // drops the excess: 0.9 and a step of 0.2 make 1.1, and the next second counts from 0.
    refreshTime += Clock::FrameStep();
    if (refreshTime < RefreshTreshold) return;
    refreshTime = 0;
    eventsScrollViewController->RefreshScrollView();
}

void EventsUIController::HardRefresh() {
    const SpecialEventList& missions = gameStateManager->specialEventsManager->GetActiveSpecialEvents();
    eventsScrollViewController->CreateSpecialEventsUi(missions, false);
    nothingLeft->SetActive(missions.empty());
}

void EventsUIController::StartAtLastCell() { eventsScrollViewController->StartAtLastCell(); }

std::shared_ptr<GoalState> EventsUIController::UnlockMission() { return eventsScrollViewController->UnlockMission(); }

void EventsUIController::RefreshVideoOffer() { eventsScrollViewController->RefreshVideoOffer(); }

void EventsUIController::StartExitAnimation() {
    if (!std::exchange(isClosing, true)) openAndCloseAnimaton->Play("Close", false);
}

// FireAction tells whether the action was taken. If not, the flag stays up and UpdateCells calls
// this again until it is.
void EventsUIController::OnExit() { isClosePending = !gameStateManager->FireAction(GameAction::Close, true); }

void EventsUIController::ScrollToFirstCell() { eventsScrollViewController->ScrollToFirstCell(); }

void EventsUIController::ShowBuilder() { BuilderEvents::onMakeBuilderVisible(); }

void EventsUIController::Register() {
    using This = EventsUIController;
    // The names given to Uses are those that Init and StartExitAnimation play, so they have to
    // change together.
    Class<This, OffsetedUIController>("EventsUIController")
        .Field("ButtonClose", &This::buttonClose)
        .Field("OpenAndCloseAnimaton", &This::openAndCloseAnimaton)
        .Uses({"Open", "Close"})
        .Field("EventsScrollViewController", &This::eventsScrollViewController)
        .Field("NothingLeft", &This::nothingLeft)
        .Call("OnExit", &This::OnExit, {18128087535418065806u, 9866899127701284499u})
        .MustBeCalled()
        .Call("ScrollToFirstCell", &This::ScrollToFirstCell, 16545749859911857680u)
        .Call("ShowBuilder", &This::ShowBuilder, 9688728542517689503u);
}

}
