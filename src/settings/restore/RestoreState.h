#pragma once

#include "screens/states/Visit.h"
#include "settings/restore/RestoreData.h"

namespace Brenvik::Velmora {

/// Shows the backend's saved game beside the one on this phone, until the player has chosen one. It is opened with a
/// RestoreData, and leads home.
class RestoreState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    /// For the offer that waits now.
    std::shared_ptr<RestoreData> WaitingOffer() const;

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnUnload() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

private:
    std::string SkinIdOf(const BeUser& user) const;

    struct Progress {
        std::shared_ptr<RestoreData> restoreData;
    };
    Visit<Progress> now{*this};
};

}
