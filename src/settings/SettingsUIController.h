#pragma once

#include "engine/objects/Routine.h"
#include "settings/SettingsPageUIController.h"

namespace Brenvik::Velmora {

/// The screen of the settings.
class SettingsUIController : public SettingsPageUIController {
public:
    void OnAwake() override;
    void ReloadScrollView(const SettingsData& settings);
    /// Shows the row's present value. Does nothing if the list has no such row.
    void UpdateCell(SettingsCellType type, const SettingsData& settings);

    /// The screen fades and then fires ExitGame.
    void PlayExitSequence();
    bool IsClosing() const { return isClosing; }

    static void Register();

private:
    void ExitDialog();
    Engine::Routine FireExit();

    Engine::Ref<Pentaro::Orrin::OrrinSequence> dialogSequence;
    Engine::Ref<Engine::Transform> debugPlace;
    bool isClosing = false;
};

}
