#include "run/states/GiveUpState.h"

#include "events/missions/SpecialEventsManager.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "run/screens/GiveUpUIController.h"
#include "run/states/RunnerEntryData.h"
#include "run/states/RunnerState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void GiveUpState::OnEnter(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnEnter(previousState, data);
    if (const auto given = data.Record<GiveUpData>()) now->data = *given;
    now->screen = &dynamic_cast<GiveUpUIController&>(*uiController);

    hush.Begin(*gameStateManager->gameAudioEventManager);
    const auto goal = gameStateManager->specialEventsManager->GetGoalOfThisRun();
    now->screen->Init(goal && goal->oneRun && !goal->IsGoalDone());
}

void GiveUpState::OnAction(GameAction gameAction, Engine::Value data) {
    if (now->data.isDebug) {
        ChangeState(nullptr);
        return;
    }
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
    case GameAction::Go:
        gameStateManager->Open<RunnerState>(std::make_shared<RunnerEntryData>(RunnerEntryData{.resume = true}));
        break;
    case GameAction::Ok:
        gameStateManager->runnerManager->runnerStateData->finishType = "cancel";
        gameStateManager->Of<RunnerState>().TryToEndRun();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void GiveUpState::OnExit(BaseGameState* nextState, Engine::Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    hush.End(*gameStateManager->gameAudioEventManager);
    if (now->screen) now->screen->OnExit();
}

void GiveUpState::OnUnload() {
    hush.End(*gameStateManager->gameAudioEventManager); // it may be closed without being left
    BaseGameState::OnUnload();
}

}
