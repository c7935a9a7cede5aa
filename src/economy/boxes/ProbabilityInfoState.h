#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

enum class ProbabilityInfoType : int { Boxes, Roullete };

struct ProbabilityInfoData {
    ProbabilityInfoType type = ProbabilityInfoType::Boxes;
    std::string url;                      // of the page that publishes the chances
    Engine::Ref<BaseGameState> nextState; // none: the state below
    Engine::Value nextStateData;
};

/// Leads to the page that publishes the chances of rewards. Entered with a ProbabilityInfoData.
class ProbabilityInfoState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    static void OpenFor(VqGameStateManager& game, ProbabilityInfoType type);

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    struct Progress {
        std::shared_ptr<ProbabilityInfoData> stateData;
    };
    Visit<Progress> now{*this};
};

}
