#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Engine {
class Rectangle;
}

namespace Brenvik::Velmora {

class EventsScrollViewController;
class GameActionButton;

/// The tickets of the missions that have just begun. When it closes they fly to where the player finds them again.
class NewSpecialEventsUIController : public OffsetedUIController {
public:
    void OnAwake() override;
    /// Takes the marks off the new missions.
    void Init(const std::string& screenName);
    /// The callback comes when the last ticket has arrived.
    void StartCloseAnimation(Engine::Callback<> onClosed);

    static void Register();

private:
    Engine::Ref<GameActionButton> buttonClose, buttonCloseTopRight;
    Engine::Ref<EventsScrollViewController> eventsScrollViewController;
    Engine::Ref<Engine::Rectangle> panel; // grows by the height of the rows
    Engine::Ref<Engine::Rectangle> globePosition;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> closeAnimation;
};

}
