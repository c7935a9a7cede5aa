#pragma once

#include "screens/states/GameAction.h"
#include "sound/AudioEventObject.h"
#include "ui_toolkit/AbstractActionButton.h"

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Fires actions at the game's states:
///
///     buttonYes->RegisterClick(*gameStateManager, GameAction::Ok);
class GameActionButton : public AbstractActionButton {
public:
    AudioEventObject audioEventUp, audioEventDown;
    GameAction downGameAction = GameAction::None, cancelGameAction = GameAction::None,
               clickGameAction = GameAction::None;
    bool mustBeMeant = false; // authored for what ends a run, answers a gate or is paid for without a price of the kit
    Engine::Wired<VqGameStateManager> gameStateManager;

    // Without data the button keeps what it has.
    void RegisterDown(VqGameStateManager& manager, GameAction action);
    void RegisterDown(VqGameStateManager& manager, GameAction action, Engine::Value data);
    void RegisterClick(VqGameStateManager& manager, GameAction action);
    void RegisterClick(VqGameStateManager& manager, GameAction action, Engine::Value data);
    void RegisterCancel(GameAction action) { cancelGameAction = action; }
    void RegisterCancel(GameAction action, Engine::Value data);
    void UnregisterDown() { downGameAction = GameAction::None; }
    void UnregisterClick() { clickGameAction = GameAction::None; }
    void UnregisterAll(); // the cancel action stays

    /// No change of state runs, and no other action was handled in this frame.
    static bool AcceptsActions(const VqGameStateManager& manager);

    void OnStartErrorCheck() override {}
    bool IsDownActionSet() const override { return downGameAction != GameAction::None; }
    bool IsClickActionSet() const override { return clickGameAction != GameAction::None; }
    bool IsCancelActionSet() const override { return cancelGameAction != GameAction::None; }
    bool CanTriggerPointerDown() const override;
    bool CanTriggerPointerCancel() const override;
    bool CanTriggerPointerClick() const override;
    bool FireActionDown() override;
    bool FireActionCancel() override;
    bool FireActionClick() override;
    /// One that content marks as delayed never reacts.
    bool DelayTouch() const override { return delayedTouch; }

    void WhenCreated() override;
    void WhenPointerDown(Engine::PointerEvent& event) override;
    void WhenClicked(Engine::PointerEvent& event) override;

    static void Register();

private:
    bool MustBeMeant() const;
    void PlayAudioEventDown();
    void PlayAudioEventUp();
    Engine::Routine PlayUpInNextFrame();

    bool isPressHasty = false;
    double pressedAt = 0, hastySince = 0; // on the game's clock
};

}
