#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

/// Why home is entered.
enum class HomeStateScenario : int {
    None,
    GoDirectlyToRunner,
    GoDirectlyToBuilder,
    FromTryIt,
    PerformanceChangedInSettings,
    GoDirectlyToCharacterSelection,
    GoDirectlyToSpecialEvent
};

struct HomeStateData {
    HomeStateScenario scenario = HomeStateScenario::None;
    Engine::Value data;
};

/// Which world the builder opens at.
enum class ToBuilderScenario : int { StartTransitionToCurrentWorld, StartTransitionToSelectedWorld };

/// Where the game starts and comes back to. Its hub is not built yet: for now it shows the poster, and starts runs.
class HomeState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    bool CanLoadGrid() const override { return true; }
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    /// Not built yet.
    bool TryShowUpdateBanner() { return false; }

private:
    void StartRun();
};

}
