#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class EventsScrollViewController;
class GameActionButton;
struct GoalState;

/// The list of the active missions.
class EventsUIController : public OffsetedUIController {
public:
    void OnAwake() override;
    void OnUnload() override;
    /// Each time its state is entered. The first time it plays its entrance.
    void Init(const std::string& screenName);
    /// Brings the timers up to date once a second.
    void UpdateCells();
    /// Builds the rows anew.
    void HardRefresh();
    void StartAtLastCell();
    /// Returns the goal of the mission that a video has opened, or null if that is gone.
    std::shared_ptr<GoalState> UnlockMission();
    void RefreshVideoOffer();
    /// Its end fires `Close` with true. Further calls do nothing.
    void StartExitAnimation();
    bool IsClosing() const { return isClosing; }

    // For its sequence.
    void OnExit();
    void ScrollToFirstCell();
    void ShowBuilder();

    static void Register();

private:
    static constexpr float RefreshTreshold = 1; // seconds
    void OnVideoAvailabilityChanged(bool) { RefreshVideoOffer(); }

    Engine::Ref<GameActionButton> buttonClose;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> openAndCloseAnimaton;
    Engine::Ref<EventsScrollViewController> eventsScrollViewController;
    Engine::Ref<Engine::SceneObject> nothingLeft; // shown in place of an empty list
    float refreshTime = RefreshTreshold;
    bool inited = false;
    bool isClosing = false;
    bool isClosePending = false; // the action has yet to be taken
};

}
