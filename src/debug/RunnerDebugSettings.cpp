/*
 * Gives a run its debug controls: buttons for pause, god mode and speed, readouts of the block,
 * goal and boosts, and number keys that start gadgets and boosts. Init wires the buttons once the
 * base class is set up. After that EachLateFrame refreshes the readouts and takes the keys, but
 * only while a run with its data exists. The button handlers and the keys act on the run's own
 * objects, which they reach through Run.
 */
#include "debug/RunnerDebugSettings.h"

#include "characters/CharacterManager.h"
#include "debug/DebugMenus.h"
#include "engine/input/Input.h"
#include "engine/interface/Button.h"
#include "engine/interface/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/GoalState.h"
#include "run/controller/Clearing.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/states/RunnerState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RunnerDebugSettings::Init(VqGameStateManager& manager, GameAudioEventManager& audio, bool show) {
    VqDebugSettings::Init(manager, audio, show);
    // Each button is wired in any case but shown only in full debug.
    const auto connect = [this](Button& button, void (RunnerDebugSettings::*operation)()) {
        button.onClick.AddOnce(this, operation);
        button.GetObject().SetActive(IsFullDebug());
    };
    connect(*debugPauseButton, &RunnerDebugSettings::ToggleDebugPause);
    connect(*godmodeButton, &RunnerDebugSettings::ToggleGodMode);
    connect(*speedUpButton, &RunnerDebugSettings::SetSpeedUp);
    connect(*speedMediumButton, &RunnerDebugSettings::SetSpeedMedium);
    connect(*speedDownButton, &RunnerDebugSettings::SetSpeedDown);
    // The flag is static, so the choice made in one run still holds when the next one creates its
    // controls.
    ShowDebugUI(RunnerDebugMenu::uiShown);
}

void RunnerDebugSettings::ShowDebugUI(bool show) {
    // Either panel may be absent, so both are tested before use.
    if (pnlStageInfo) pnlStageInfo->SetActive(show);
    if (pickupObjects) pickupObjects->SetActive(show);
}

// Dereferences the controller without a check. Callers that may run outside a run, such as
// ToggleDebugPause and EachLateFrame, test for it first.
RunnerController& RunnerDebugSettings::Run() const { return *gameStateManager->Of<RunnerState>().runnerController; }

void RunnerDebugSettings::ToggleDebugPause() {
    const RunnerState& state = gameStateManager->Of<RunnerState>();
    if (!state.isVisible || !state.runnerController) return;
    if (Run().paused)
        Run().Resume(0);
    else
        Run().Pause();
}

void RunnerDebugSettings::ToggleGodMode() {
    // A reference, so that the toggle reaches the flag in the kinematics itself. With a copy only
    // the button's colour would change.
    bool& godMode = Run().characterPathKinematics->godMode;
    godMode = !godMode;
    // Opaque red while god mode is on, black at 30% while it is off.
    godmodeButton->GetComponent<Graphic>()->SetColour(godMode ? Colour{1, 0, 0, 1} : Colour{0, 0, 0, 0.3f});
}

void RunnerDebugSettings::SetSpeedUp() {
    runningSpeedIncrement += SpeedStep;
    ApplySpeedIncrement();
}

void RunnerDebugSettings::SetSpeedMedium() {
    runningSpeedIncrement = 0;
    Run().characterPathKinematics->ResetIncreasedSpeed();
}

void RunnerDebugSettings::SetSpeedDown() {
    // At 0 there is no step left to take back, so this resets the speed like the medium button
    // instead of going below. Up, up, down leaves one step; another down applies an increment of
    // 0, and the next one resets.
    if (runningSpeedIncrement == 0) return SetSpeedMedium();
    runningSpeedIncrement -= SpeedStep;
    ApplySpeedIncrement();
}

void RunnerDebugSettings::ApplySpeedIncrement() {
    // Hands over the whole increment, not the last step: after two presses up from 0 it is twice
    // SpeedStep.
    Run().characterPathKinematics->IncreaseSpeed(static_cast<float>(runningSpeedIncrement), 0, false);
}

void RunnerDebugSettings::EachLateFrame() {
    // The order matters: frames may come before Init, and Run() may be used only once the
    // controller is known to exist.
    if (!gameStateManager || !gameStateManager->Of<RunnerState>().runnerController || !Run().runnerStateData) return;
    // Repeated on each frame because the debug menu can change the flag at any time during the
    // run.
    ShowDebugUI(RunnerDebugMenu::uiShown);
    ShowReadouts();
    TakeKeys();
}

void RunnerDebugSettings::ShowReadouts() {
    if (RunnerDebugMenu::uiShown) stageInfoText->SetText(Run().runnerStateData->currentBlockId);

    PickUpsController& pickUps = *Run().pickUpsController;
    // UiShown switches on both panels; the flags belong to the pick-ups controller, which can also
    // have them on without it.
    if (RunnerDebugMenu::uiShown) pickUps.dbgPickUpUi = pickUps.dbgSpecialEventUi = true;
    pnlSpecialEvent->SetActive(pickUps.dbgSpecialEventUi);
    if (pickUps.dbgSpecialEventUi) {
        // There may be no goal for this run. With one, a progress of 3 out of 10 reads 3/10.
        const auto goal = gameStateManager->specialEventsManager->GetGoalOfThisRun();
        specialEventsDebugText->SetText(goal ? Format("{0}/{1}", goal->progress, goal->goalNumber) : "No active goal");
    }
    pnlPickup->SetActive(pickUps.dbgPickUpUi);
    if (pickUps.dbgPickUpUi) {
        doubleCoinsLeftTime->SetText(Format("DoubleCoins:\n{0:0.#}", pickUps.doubleCoinsCurrentDurationLeft));
        shieldLeftTime->SetText(Format("Shield:\n{0:0.#}", pickUps.shieldDurationLeft));
        magnetLeftTime->SetText(Format("Magnet:\n{0:0.#}", pickUps.magnetCurrentDurationLeft));
    }
}

void RunnerDebugSettings::TakeKeys() {
    RunnerController& run = Run();
    // Readies a gadget for the selected character without starting its stage. Mount adds that
    // second step, which takes no gadget itself and so has to follow the preparation.
    const auto prepare = [&](GadgetType gadget) {
        run.runnerGadgetsController->PrepareGadget(*gameStateManager->characterManager->selectedCharacter, gadget);
    };
    const auto mount = [&](GadgetType gadget) {
        prepare(gadget);
        run.runnerGadgetsController->OnWhiteScreenToGadgetStage();
    };
    // Stands apart from the chain below, so 2 can act in the same frame as another key. Within the
    // chain the first match wins: 3 and 5 pressed together only mount the LaserShip.
    if (Input::Pressed(Key::Digit2)) mount(GadgetType::SupersonicBoard);

    if (Input::Pressed(Key::Digit3))
        mount(GadgetType::LaserShip);
    else if (Input::Pressed(Key::Digit4))
        prepare(GadgetType::JetBike);
    else if (Input::Pressed(Key::Digit5))
        run.clearing->ClearObstaclesWithShield();
    else if (Input::Pressed(Key::Digit6))
        run.interludes->superpower.Begin();
    else if (Input::Pressed(Key::Digit7))
        run.pickUpsController->ShieldDebugToggle();
    else if (Input::Pressed(Key::Digit8))
        run.pickUpsController->VacuumDebugToggle();
    else if (Input::Pressed(Key::Digit9))
        run.pickUpsController->DoubleCoinsDebugToggle();
}

// The registered names are strings of their own, so renaming a member in C++ leaves them
// unchanged.
void RunnerDebugSettings::Register() {
    using Self = RunnerDebugSettings;
    Class<Self, VqDebugSettings>("RunnerDebugSettings")
        .Field("DoubleCoinsLeftTime", &Self::doubleCoinsLeftTime)
        .Field("ShieldLeftTime", &Self::shieldLeftTime)
        .Field("MagnetLeftTime", &Self::magnetLeftTime)
        .Field("StageInfoText", &Self::stageInfoText)
        .Field("PnlPickup", &Self::pnlPickup)
        .Field("PnlSpecialEvent", &Self::pnlSpecialEvent)
        .Field("SpecialEventsDebugText", &Self::specialEventsDebugText)
        .Field("PickupObjects", &Self::pickupObjects)
        .Field("DebugPauseButton", &Self::debugPauseButton)
        .Field("GodmodeButton", &Self::godmodeButton)
        .Field("PnlStageInfo", &Self::pnlStageInfo)
        .Field("SpeedUpButton", &Self::speedUpButton)
        .Field("SpeedMediumButton", &Self::speedMediumButton)
        .Field("SpeedDownButton", &Self::speedDownButton);
}

}
