#pragma once

#include "screens/states/BaseGameState.h"

namespace Brenvik::Velmora {

class UserDataDelAffirmUIController;

/// Asks twice, and then deletes the player's account: first on the backend, and only if that succeeds on the phone.
/// The remote configuration may replace the texts of both pages.
class UserDataDelAffirmUIState : public BaseGameState {
public:
    using BaseGameState::BaseGameState;

    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

    /// Has the phone clear the data of an account that was deleted just before the app was killed. False if there is
    /// none.
    static bool FinishDeletion();

private:
    static constexpr const char* DeletedKey = "UserDataDelAffirmUIState.Deleted";

    UserDataDelAffirmUIController& Screen() const;
    void ShowPage();
    void Confirm();
    void Close();
    void OnRefreshResults(Engine::Value succeeded);
    void Report(const char* step) const;

    bool isFirstPop = true;
};

}
