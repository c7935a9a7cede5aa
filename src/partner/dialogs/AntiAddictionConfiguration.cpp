#include "partner/dialogs/AntiAddictionConfiguration.h"

#include "core/logging/KvLog.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void AntiAddictionConfiguration::Init() {
    const auto name = [this](GameStates id) { return gameStateManager->stateData->Find(id)->name; };
    using enum GameStates;
    const auto table = std::make_shared<AntiAddictionStringStateTransitions>();
    table->AddInterruptibleTransition("*", name(Home));
    table->AddInterruptibleTransition(name(Home), name(Runner));
    table->AddInterruptibleTransition(name(GameOver), name(GameStates::BuilderState));
    table->AddInterruptibleTransition(name(GameOver), name(BountyBoxes));
    table->AddInterruptibleTransition(name(GameOver), name(Runner));
    table->AddInterruptibleTransition(name(RewardPopup), name(Reward));
    table->AddTransitionToIgnore("*", name(Interstitial));
    table->AddTransitionToIgnore("*", name(Nembo));
    table->AddTransitionToIgnore(name(Nembo), "*");
    antiAddictionManager.Init(table);
    gameStateManager->onStateEnter.Add(this, &AntiAddictionConfiguration::CheckAntiAddictionStateTransition);
}

void AntiAddictionConfiguration::CheckAntiAddictionStateTransition(BaseGameState* previousState, Engine::Value) {
    const BaseGameState* current = gameStateManager->CurrentState();
    if (!current) return KvLog::ErrorT("CheckAntiAddictionStateTransition", "Transition to null state");
    antiAddictionManager.OnStateTransition(previousState ? previousState->Tag() : "*", current->Tag());
}

}
