#pragma once

#include "screens/states/Visit.h"
#include "settings/SettingsPageState.h"
#include "settings/cells/SettingsCellData.h"

namespace Brenvik::Velmora {

/// The list of legal pages, and the player's country where the phone asks for it.
class LegalTermsState : public SettingsPageState {
public:
    using SettingsPageState::SettingsPageState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void HandleButtonPressed(SettingsCellType type);

    struct Progress {
        std::optional<std::string> countryCode; // none unless the phone asks for it; empty while nobody knows it
    };
    Visit<Progress> now{*this};
};

}
