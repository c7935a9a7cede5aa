#pragma once

#include "settings/SettingsPageState.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

/// The statement on the safety of children.
class ChildSafeState : public SettingsPageState {
public:
    using SettingsPageState::SettingsPageState;

private:
    void OpenSeal() override { VqGridManager::OpenPrivoPrivacyPolicy(); }
};

}
