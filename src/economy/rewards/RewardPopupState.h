#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

struct RewardItem;
class RewardPopupUIController;

struct RewardPopupData {
    std::shared_ptr<RewardItem> reward;
    Engine::Ref<BaseGameState> nextState; // none: the state below
    Engine::Value data;                   // for the next state
};

/// Shows a reward that is credited already, and then its secondary reward if it has one. Entered with a
/// RewardPopupData; without a reward it leaves at once.
class RewardPopupState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    RewardPopupUIController& Screen() const;
    void Close();

    struct Progress {
        std::shared_ptr<RewardPopupData> rewardPopupData;
    };
    Visit<Progress> now{*this};
};

}
