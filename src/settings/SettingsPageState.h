#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

class SettingsPageUIController;

/// The base of the settings and the legal pages. It closes, and serves the footer.
class SettingsPageState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

protected:
    /// Throws if the state's screen is of another class.
    SettingsPageUIController& Page() const;
    /// The seal of a page that has one was tapped.
    virtual void OpenSeal() {}

private:
    void SetUdidText();
};

}
