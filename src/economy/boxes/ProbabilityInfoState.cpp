/*
 * Shows the page on probabilities for boxes or the roulette: OpenFor gathers the data, OnLoad
 * hands it to the screen, and OnAction closes the page or opens its link.
 */
#include "economy/boxes/ProbabilityInfoState.h"

#include "core/util/Assert.h"
#include "economy/boxes/screens/ProbabilityInfoUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

void ProbabilityInfoState::OpenFor(VqGameStateManager& game, ProbabilityInfoType type) {
    const auto page = std::make_shared<ProbabilityInfoData>();
    page->type = type;
    // For a type without an address here the url stays empty. The screen is then told that there
    // is no link, and the OpenUrl action does nothing.
    if (type == ProbabilityInfoType::Boxes) page->url = game.gridManager->GetLootboxProbabilitiesUrl();
    if (type == ProbabilityInfoType::Roullete) page->url = game.gridManager->GetRouletteProbabilitiesUrl();
    game.Open<ProbabilityInfoState>(page);
}

void ProbabilityInfoState::OnLoad(BaseGameState* previousState, Engine::Value data) {
    // Not moved, because the data is read again right below.
    BaseGameState::OnLoad(previousState, data);
    now->stateData = data.Record<ProbabilityInfoData>();
    Assert::IsTrue(now->stateData != nullptr, "Data should be passed to state.");

    dynamic_cast<ProbabilityInfoUIController&>(*uiController).Init(now->stateData->type, !now->stateData->url.empty());
}

void ProbabilityInfoState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
    case GameAction::Ok:
        // A caller that named a next state has it replace this page; otherwise the page just
        // closes.
        if (now->stateData && now->stateData->nextState)
            gameStateManager->CloseAndChangeState(now->stateData->nextState, now->stateData->nextStateData);
        else
            ChangeState(nullptr);
        break;
    case GameAction::OpenUrl:
        if (now->stateData && !now->stateData->url.empty()) OpenUrl(now->stateData->url, true);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
