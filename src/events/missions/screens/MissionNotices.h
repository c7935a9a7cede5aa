#pragma once

#include "screens/fitting/OffsetedUIController.h"

namespace Brenvik::Velmora {

class GameActionButton;
class Piece;
struct GoalState;

/// The banner that announces a finished mission of the hub.
class EventsBannerUIController : public OffsetedUIController {
public:
    void Init(const GoalState& goal);
    /// For its sequence.
    void CloseState();
    static void Register();

private:
    Engine::Ref<Piece> distriptionText;
};

/// Tells that missions come with the second island.
class EventsInfoUIController : public UIController {
public:
    void OnAwake() override;
    static void Register();

private:
    Engine::Ref<GameActionButton> buttonClose, buttonOk, buttonSkip;
};

/// Tells how many runs are missing before missions come.
class UnlockSpecialEventsUIController : public UIController {
public:
    void OnAwake() override;
    void Init(int runsNeeded);
    static void Register();

private:
    Engine::Ref<GameActionButton> buttonClose, buttonOk, buttonSkip;
    Engine::Ref<Piece> localizerDis;
};

}
