#pragma once

#include "screens/states/VqGameStateManager.h"
#include "settings/SettingsPageState.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

/// The statement on privacy, which leads to the whole policy.
class PrivacyPolicyState : public SettingsPageState {
public:
    using SettingsPageState::SettingsPageState;

private:
    void OpenSeal() override { gameStateManager->gridManager->OpenDefaultPrivacyPolicy(); }
};

}
