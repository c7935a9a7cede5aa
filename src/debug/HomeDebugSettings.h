#pragma once

#include "debug/VqDebugSettings.h"

namespace Brenvik::Velmora {

class DebugSpecialEventUiController;

/// The debug controls at home. It also mails the logs once after a crash.
class HomeDebugSettings : public VqDebugSettings {
public:
    void Init(VqGameStateManager& manager, GameAudioEventManager& audio, bool show) override;
    void ShowDebugMenu() override;
    /// The few shortcuts for people who test the game, without the tabs.
    void ShowUserTestDebugMenu() override;
    void CloseGUIDebug() override;

    void SendLogs();
    /// Builds every attraction of every world.
    void UnlockUpdate();
    /// Lists the missions that wait for their day.
    void CreateCachedSpecialEventsUi();
    void HideSpecialEventUi();

    void EachFrame() override;

    static void Register();

private:
    void OnDebugButton() override { ShowUserTestDebugMenu(); }

    Engine::Ref<Engine::SceneObject> specialEventsDebug, dbgUserTestPanel;
    Engine::Ref<Engine::Transform> specialEventsParent;
    Engine::Ref<DebugSpecialEventUiController> specialEventPrefab;
    Engine::Ref<Engine::Button> goToNormalDebug;
    Engine::List<Engine::Ref<DebugSpecialEventUiController>> specialEventRows;
    bool isSendCrashLogCheckDone = false;
};

}
