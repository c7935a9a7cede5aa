/*
 * Fills and wires three small notices: the banner of a goal and two panels with buttons. None of
 * them closes itself; they fire actions and leave the rest to the game's states. The banner does
 * so when its sequence calls CloseState, the panels when a button is clicked. The banner and the
 * panel that counts runs need Init for their text, while the info panel has no text to fill in.
 */
#include "events/missions/screens/MissionNotices.h"

#include "core/localisation/L10n.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "kinds/GoalState.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The goal brings both the key of its text and the number that is put into it.
void EventsBannerUIController::Init(const GoalState& goal) {
    distriptionText->SetText(L10n::GetText(goal.goalL10N, goal.goalNumber));
}

// Does nothing unless the banner is the current state, so a late call cannot fire the action while
// another state is in charge.
void EventsBannerUIController::CloseState() {
    // The sequence plays on while the banner is covered, and for the rest of the frame in which it has closed.
    if (gameStateManager->CurrentState()->GameState() == GameStates::Banner)
        gameStateManager->FireAction(GameAction::CloseEventBanner);
}

void EventsBannerUIController::Register() {
    using This = EventsBannerUIController;
    Class<This, OffsetedUIController>("EventsBannerUIController")
        .Field("DistriptionText", &This::distriptionText)
        .Call("CloseState", &This::CloseState, 10218051373441101269u)
        .MustBeCalled();
}

void EventsInfoUIController::OnAwake() {
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    buttonSkip->RegisterClick(*gameStateManager, GameAction::Close);
    // Ok fires an action of its own, so it can lead elsewhere than the other two buttons.
    buttonOk->RegisterClick(*gameStateManager, GameAction::Ok);
}

void EventsInfoUIController::Register() {
    using This = EventsInfoUIController;
    Class<This, UIController>("EventsInfoUIController")
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonOK", &This::buttonOk)
        .Field("ButtonSkip", &This::buttonSkip);
}

void UnlockSpecialEventsUIController::OnAwake() {
    // Here Ok closes as well, unlike in EventsInfoUIController, so one loop serves the three
    // buttons.
    for (const auto& button : {buttonClose, buttonOk, buttonSkip})
        button->RegisterClick(*gameStateManager, GameAction::Close);
}

// The number goes into the text as it is given; there is no case of its own for 0 or 1.
void UnlockSpecialEventsUIController::Init(int runsNeeded) {
    localizerDis->SetText(L10n::GetText("events.unlock_earlier", runsNeeded));
}

void UnlockSpecialEventsUIController::Register() {
    using This = UnlockSpecialEventsUIController;
    Class<This, UIController>("UnlockSpecialEventsUIController")
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonOk", &This::buttonOk)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("localizerDis", &This::localizerDis);
}

}
