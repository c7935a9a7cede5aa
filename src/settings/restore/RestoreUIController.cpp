/*
 * Fills two cards with the figures of two saved games and ties a button to each choice.
 * RestoreState calls Init() with both games when it loads, and the buttons send it the actions
 * that open the confirmation.
 */
#include "settings/restore/RestoreUIController.h"

#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/numbers/ImageTextController.h"
#include "user/LocalUser.h"

namespace Brenvik::Velmora {

// Reads the balances through currencyState, so the game must have one. The values are set once and
// don't follow later changes.
void SavedGameCard::Show(const BeUser& user) {
    highScore->SetValue(user.highScore);
    coins->SetValue(user.currencyState->GetBalance("coins"));
    gems->SetValue(user.currencyState->GetBalance("gems"));
    tokens->SetValue(user.currencyState->GetBalance("tokens"));
}

void SavedGameCard::Register() {
    Engine::Class<SavedGameCard, Engine::Component>("SavedGameCard")
        .Field("HighScore", &SavedGameCard::highScore)
        .Field("Coins", &SavedGameCard::coins)
        .Field("Gems", &SavedGameCard::gems)
        .Field("Tokens", &SavedGameCard::tokens);
}

void RestoreUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    // The clicks carry no value, since the action alone says which game was chosen.
    restoreGameButton->RegisterClick(*gameStateManager, GameAction::RestoreOldGame);
    keepCurrentGameButton->RegisterClick(*gameStateManager, GameAction::KeepCurrentGame);
}

// The order matters, as both parameters have the same type: the backend's game comes first and
// fills the old card. Swapped arguments would still compile and put each game's figures above the
// wrong button.
void RestoreUIController::Init(const BeUser& beState, const BeUser& currentState) {
    oldGame->Show(beState);
    currentGame->Show(currentState);
}

void RestoreUIController::Register() {
    using This = RestoreUIController;
    Engine::Class<This, OffsetedUIController>("RestoreUIController")
        .Field("RestoreGameButton", &This::restoreGameButton)
        .Field("KeepCurrentGameButton", &This::keepCurrentGameButton)
        .Field("OldGame", &This::oldGame)
        .Field("CurrentGame", &This::currentGame);
}

}
