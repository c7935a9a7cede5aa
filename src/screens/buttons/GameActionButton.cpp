#include "screens/buttons/GameActionButton.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/touch/HastyTaps.h"

namespace Brenvik::Velmora {

void GameActionButton::RegisterDown(VqGameStateManager& manager, GameAction action) {
    gameStateManager = &manager;
    downGameAction = action;
}
void GameActionButton::RegisterDown(VqGameStateManager& manager, GameAction action, Engine::Value data) {
    RegisterDown(manager, action);
    userActionData = std::move(data);
}

void GameActionButton::RegisterClick(VqGameStateManager& manager, GameAction action) {
    gameStateManager = &manager;
    clickGameAction = action;
}
void GameActionButton::RegisterClick(VqGameStateManager& manager, GameAction action, Engine::Value data) {
    RegisterClick(manager, action);
    userActionData = std::move(data);
}

void GameActionButton::RegisterCancel(GameAction action, Engine::Value data) {
    RegisterCancel(action);
    userActionData = std::move(data);
}

void GameActionButton::UnregisterAll() {
    UnregisterClick();
    UnregisterDown();
    userActionData = {};
}

bool GameActionButton::AcceptsActions(const VqGameStateManager& manager) {
    return !StateManager<>::stateChanging && !StateManager<>::actionTriggeredInUpdate && manager.CurrentState();
}

bool GameActionButton::CanTriggerPointerDown() const {
    return (IsDownActionSet() || IsClickActionSet()) && CanTouch() && AcceptsActions(*gameStateManager);
}
bool GameActionButton::CanTriggerPointerCancel() const {
    return IsCancelActionSet() && CanTouch() && AcceptsActions(*gameStateManager);
}
bool GameActionButton::CanTriggerPointerClick() const {
    return IsClickActionSet() && CanTouch() && AcceptsActions(*gameStateManager);
}

bool GameActionButton::FireActionDown() { return gameStateManager->FireAction(downGameAction, userActionData); }
bool GameActionButton::FireActionCancel() { return gameStateManager->FireAction(cancelGameAction, userActionData); }
bool GameActionButton::FireActionClick() { return gameStateManager->FireAction(clickGameAction, userActionData); }

// Hasty taps

/// Whether it pays, starts a video, ends a run or answers a gate. Its piece tells of a price, and of a video by being
/// teal.
bool GameActionButton::MustBeMeant() const {
    if (mustBeMeant || clickGameAction == GameAction::Buy || clickGameAction == GameAction::WatchVideo) return true;
    const auto* piece = GetComponent<Piece>();
    return piece && (piece->HasPrice() || piece->GetTone() == Tone::Teal);
}

void GameActionButton::WhenPointerDown(Engine::PointerEvent& event) {
    constexpr double LongestRow = 2; // seconds: who still taps then means it
    const double now = Engine::Clock::SinceStart();
    const bool goesOn = isPressHasty && now - pressedAt <= HastyTaps::SecondsToRest;
    if (!goesOn) hastySince = now;
    pressedAt = now;
    isPressHasty = MustBeMeant() && HastyTaps::Include(event.position) && now - hastySince < LongestRow;
    if (!isPressHasty) AbstractActionButton::WhenPointerDown(event);
}

void GameActionButton::WhenClicked(Engine::PointerEvent& event) {
    if (!isPressHasty) AbstractActionButton::WhenClicked(event);
}

// Sounds, whether the action was accepted or not

void GameActionButton::WhenCreated() {
    AbstractActionButton::WhenCreated();
    onPointerDownSuccess.Add(this, &GameActionButton::PlayAudioEventDown);
    onPointerDownFailed.Add(this, &GameActionButton::PlayAudioEventDown);
    onPointerUpSuccess.Add(this, &GameActionButton::PlayAudioEventUp);
    onPointerUpFailed.Add(this, &GameActionButton::PlayAudioEventUp);
}

void GameActionButton::PlayAudioEventDown() {
    if (ActiveAndEnabled() && IsInteractable()) audioEventDown.Play();
}

void GameActionButton::PlayAudioEventUp() {
    if (ActiveAndEnabled() && IsInteractable()) StartRoutine(PlayUpInNextFrame());
}

Engine::Routine GameActionButton::PlayUpInNextFrame() {
    co_await Engine::NextFrame();
    audioEventUp.Play();
}

void GameActionButton::Register() {
    Engine::Class<GameActionButton, AbstractActionButton>("GameActionButton")
        .Field("AudioEventUp", &GameActionButton::audioEventUp)
        .Field("AudioEventDown", &GameActionButton::audioEventDown)
        .Field("MustBeMeant", &GameActionButton::mustBeMeant);
}

}
