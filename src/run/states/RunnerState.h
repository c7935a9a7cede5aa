#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

class RunnerController;
class RunnerStateData;
class RunnerUIController;
struct RunnerEntryData;

/// The player runs. It stays loaded below the pause, save-me and gadget pop-ups, which return to it. Its data is a
/// `RunnerEntryData`; any other throws InvalidCastError.
class RunnerState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    Engine::Ref<RunnerController> runnerController; // while it is loaded
    Engine::Ref<RunnerUIController> runnerUiController;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;
    void OnUpdate() override;
    void OnAppPause() override;

    /// Ends and settles the run, at most once, and leads on to game over.
    void TryToEndRun();
    void OpenGamePauseDialog();
    /// As soon as the run is back and can rest, for a player who leaves the app on the way there.
    void PauseWhenPossible() { now.isPauseDue = true; }

private:
    RunnerStateData& Record() const;
    void StartFreshRun(const RunnerEntryData& entry);
    void ResumeAfterPause();
    void ResumeWithoutGadget();
    void OnGameOverRestart();
    void StartMusic();
    void ReportContinueRunEvents(const RunnerEntryData& entry);
    void OnCrashEnded();
    void TransitionToGadgetSelection();
    void SettleRun();
    void StopRun();
    void TryShowInterstitialOrGameOver();
    void OnDropSpawned();
    bool CanPause() const;
    void PauseWithoutKeys();

    /// Made anew with each run: "Again" starts one without a new opening.
    struct Progress {
        bool isOver = false;
        bool isSpecialEventOutro = false; // a mission's ending plays, and can't be paused
        bool isPauseDue = false;          // the player has left the app while the run couldn't rest
    };
    Progress now;
    bool hasPausedWithoutKeys = false; // since they went to another window; the player may have gone on, or begun anew
};

}
