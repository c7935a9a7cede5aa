#pragma once

#include "screens/states/Visit.h"
#include "settings/SettingsData.h"
#include "settings/SettingsPageState.h"
#include "settings/cells/SettingsCellData.h"

namespace Brenvik::Velmora {

class SettingsUIController;

/// The settings, over home. Each change takes effect and is stored at once.
class SettingsState : public SettingsPageState {
public:
    using SettingsPageState::SettingsPageState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    SettingsData ReadSettings() const;
    void ToggleSetting(SettingsCellType type);
    void HandleButtonPressed(SettingsCellType type);
    void SelectQuality(Quality quality);
    void GoHome();
    /// Without a network it tells the player so, and answers false.
    bool RequireNetwork();

    // The phone's game service.
    bool IsKnownAsAnotherPlayer() const;
    void ConnectWithGameCenter(bool signIn);
    void OpenAchievements();
    void GameCenterSignInChange(bool signedIn);
    void SendStateToBackendAndRefresh();
    void PushRegistrationChange(bool subscribed);

    struct Progress {
        Engine::Ref<SettingsUIController> settingsUIController;
        bool canAutoConnectToBackEnd = false; // the next sign-in or sign-out sends the player's state
        bool isPerformanceChanged = false;    // in this visit
        bool autoOpenAchievements = false;    // once the player is signed in
    };
    Visit<Progress> now{*this};
};

}
