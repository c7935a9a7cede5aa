#pragma once

#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

struct RewardItem;
class RewardPopupUIController;

struct RewardPopupData {
    std::shared_ptr<RewardItem> reward;
    Engine::Ref<BaseGameState> nextState; // none: the state below
    Engine::Value data;                   // for the next state
    bool isOfQueue = false;               // the queue's next rewards follow in its place
};

/// Shows a reward that is credited already, and then its secondary reward if it has one, and the queue's next. Entered
/// with a RewardPopupData; without a reward it leaves at once.
class RewardPopupState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUpdate() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    RewardPopupUIController& Screen() const;
    void ShowReward(std::shared_ptr<RewardItem> reward);
    void Close();

    struct Progress {
        std::shared_ptr<RewardPopupData> rewardPopupData;
    };
    Visit<Progress> now{*this};
};

}
