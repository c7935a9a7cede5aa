/*
 * Shows the missions that have just begun and sends their tickets off when it closes. Init builds
 * the rows, makes the panel higher to fit them and then clears the marks of the new missions.
 * StartCloseAnimation plays the tickets' sequences one after another and calls back through the
 * last one.
 */
#include "events/missions/screens/NewSpecialEventsUIController.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "events/missions/screens/EventsScrollViewController.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void NewSpecialEventsUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    buttonCloseTopRight->RegisterClick(*gameStateManager, GameAction::Close);
}

void NewSpecialEventsUIController::Init(const std::string& screenName) {
    SpecialEventsManager& missions = *gameStateManager->specialEventsManager;
    eventsScrollViewController->Init(*gameStateManager, screenName);
    eventsScrollViewController->CreateSpecialEventsUi(missions.GetNewEvents(), true);
    // The height is known once the rows exist. It is added to the present size, so a second Init
    // on the same panel would make it grow again.
    panel->SetSizeDelta(panel->SizeDelta() + Vector2(0, eventsScrollViewController->Height()));
    // The rows were loaded while the panel was still low, so the list is filled again at its new
    // height.
    eventsScrollViewController->FillView();
    // Comes last, because the new missions had to be fetched before their marks are taken off.
    missions.ClearNewEvents();
}

void NewSpecialEventsUIController::StartCloseAnimation(Callback<> onClosed) {
    constexpr double DelayBetweenPanels = 0.1;
    const List<EventCellView*> views = eventsScrollViewController->GetCellViews();
    // With no ticket in view there is no sequence to wait for, so the callback is made at once.
    if (views.empty()) return onClosed();
    // Set before anything plays, on the ticket that starts last: four views start at 0, 0.1, 0.2
    // and 0.3 seconds.
    views.back()->callBackForStateEnd->SetCloseCallbackForLastSpecialEventPanel(onClosed);
    double delay = 0;
    for (EventCellView* view : views) {
        // The target is read at closing time, from where the globe then is.
        view->hidePanelSequence->SetVectorParameter("EndPosition", Vector4(globePosition->Position(), 0));
        view->hidePanelSequence->Play(true, false, Pentaro::Orrin::OrrinSequencePlayFlags::kNone, delay);
        delay += DelayBetweenPanels;
    }
    // Starts along with the first ticket and does not wait for the others.
    closeAnimation->Play(true, false);
}

void NewSpecialEventsUIController::Register() {
    using This = NewSpecialEventsUIController;
    Class<This, OffsetedUIController>("NewSpecialEventsUIController")
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonCloseTopRight", &This::buttonCloseTopRight)
        .Field("EventsScrollViewController", &This::eventsScrollViewController)
        .Field("Panel", &This::panel)
        .Field("GlobePosition", &This::globePosition)
        .Field("CloseAnimation", &This::closeAnimation);
}

}
