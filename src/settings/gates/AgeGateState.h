#pragma once

#include <string_view>

#include "screens/states/BaseGameState.h"

namespace Engine {
class Json;
}

namespace Brenvik::Velmora {

/// Asks for the year of birth, at most once in each start of the game.
class AgeGateState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    bool CanOpen() const;
    /// The age at which the picker begins: that of the remote configuration, else the age of consent in its country
    /// or, without one, in the phone's.
    static int DetermineDefaultAge(const Engine::Json& grid, const std::string& deviceCountryCode);

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    static int DetermineDefaultAgeFromLocale(std::string_view countryCode);
    void ExitState();

    bool shown = false;
};

}
