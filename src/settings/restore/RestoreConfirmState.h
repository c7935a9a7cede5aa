#pragma once

#include "screens/states/Visit.h"
#include "settings/restore/RestoreData.h"

namespace Brenvik::Velmora {

/// Warns that one game will be lost, and carries the choice out. It is opened with the offer's RestoreData.
class RestoreConfirmState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    void RestoreOldGame();
    void Resolve(RestoreData::RestoreConfirmResolutions resolution);

    struct Progress {
        std::shared_ptr<RestoreData> restoreData;
    };
    Visit<Progress> now{*this};
};

}
