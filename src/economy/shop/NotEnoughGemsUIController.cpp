#include "economy/shop/NotEnoughGemsUIController.h"

#include "core/localisation/L10n.h"
#include "economy/boxes/BoxesManager.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void NotEnoughGemsUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    VqGameStateManager& game = *gameStateManager;
    buttonBoxes->RegisterClick(game, GameAction::Box);
    buttonClose->RegisterClick(game, GameAction::Close);
    buttonSkip->RegisterClick(game, GameAction::Close);

    currencyUIController->Init(*game.currencyManager, *game.uiManager);
    const bool hasBox = game.currencyManager->RaccoonsBoxBalance() > 0 || game.boxesManager->HasFreeBoxes();
    boxesText->SetText(L10n::GetText(hasBox ? "character.locked_open_btn" : "not_enough.buy_chest"));
}

void NotEnoughGemsUIController::Register() {
    using This = NotEnoughGemsUIController;
    Engine::Class<This, OffsetedUIController>("NotEnoughGemsUIController")
        .Field("ButtonBoxes", &This::buttonBoxes)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("BoxesText", &This::boxesText)
        .Field("CurrencyUIController", &This::currencyUIController);
}

}
