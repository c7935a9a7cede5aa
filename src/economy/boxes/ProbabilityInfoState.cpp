#include "economy/boxes/ProbabilityInfoState.h"

#include "core/util/Assert.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/screens/ProbabilityInfoUIController.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

void ProbabilityInfoState::OnLoad(BaseGameState* previousState, Engine::Value data) {
    BaseGameState::OnLoad(previousState, data);
    stateData = data.Record<ProbabilityInfoData>();
    Assert::IsTrue(stateData != nullptr, "Data should be passed to state.");

    auto& screen = dynamic_cast<ProbabilityInfoUIController&>(*uiController);
    screen.Init(stateData->type);
    if (stateData->type == ProbabilityInfoType::Roullete) {
        screen.AddChances("chances.wheel", stateData->chances);
        return;
    }
    for (const BoxType type : AllBoxTypes)
        screen.AddChances("reward." + BoxesManager::GetBoxIDFromBoxType(type),
                          gameStateManager->boxesManager->GetBoxChances(type));
}

void ProbabilityInfoState::OnAction(GameAction gameAction, Engine::Value data) {
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
    case GameAction::Ok:
        if (stateData && stateData->nextState)
            gameStateManager->CloseAndChangeState(stateData->nextState, stateData->nextStateData);
        else
            ChangeState(nullptr);
        break;
    case GameAction::OpenUrl:
        if (stateData && !stateData->url.empty()) OpenUrl(stateData->url, true);
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

}
