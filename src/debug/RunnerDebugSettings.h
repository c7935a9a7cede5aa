/*
 * Adds the controls of a run to the screen debug panel. Set-up still comes through the inherited
 * virtual Init and opening through the base class, while EachLateFrame gives this panel a hook of
 * its own in every frame. The toggles and speed methods are public, so other code can call them as
 * well as the panel's buttons.
 */
#pragma once

#include "debug/VqDebugSettings.h"

namespace Engine {
class Text;
}

namespace Brenvik::Velmora {

class RunnerController;

/// The debug controls of a run: pause, god mode, speed, readouts, and the keys 2 to 9 (docs/debug.md).
class RunnerDebugSettings : public VqDebugSettings {
public:
    void Init(VqGameStateManager& manager, GameAudioEventManager& audio, bool show) override;
    void ShowDebugUI(bool show);
    Engine::SceneObject* DebugGetPnlStageInfo() const { return pnlStageInfo; }
    Engine::SceneObject* DebugGetPickupObjects() const { return pickupObjects; }

    void ToggleDebugPause();
    void ToggleGodMode();
    void SetSpeedUp();
    void SetSpeedMedium();
    void SetSpeedDown();

    void EachLateFrame() override;

    static void Register();

private:
    static constexpr int SpeedStep = 10;

    // Hands out a reference, so its callers have no null to test for.
    RunnerController& Run() const;
    void ShowReadouts();
    void TakeKeys();
    void ApplySpeedIncrement();

    Engine::Ref<Engine::Text> doubleCoinsLeftTime, shieldLeftTime, magnetLeftTime, stageInfoText,
        specialEventsDebugText;
    Engine::Ref<Engine::SceneObject> pnlPickup, pnlSpecialEvent, pickupObjects, pnlStageInfo;
    Engine::Ref<Engine::Button> debugPauseButton, godmodeButton, speedUpButton, speedMediumButton, speedDownButton;
    // Starts at 0, so a new panel asks for no change of speed.
    int runningSpeedIncrement = 0;
};

}
