#include "economy/shop/NotEnoughCurrencyUIController.h"

#include "core/localisation/L10n.h"
#include "economy/shop/cells/IapItemImageSetter.h"
#include "engine/registry/Class.h"
#include "screens/RewardType.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

void NotEnoughCurrencyUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonBuy->RegisterClick(*gameStateManager, GameAction::Buy);
    buttonToken->RegisterClick(*gameStateManager, GameAction::Shop);
    for (auto& button : {buttonClose, buttonSkip, buttonDecline})
        button->RegisterClick(*gameStateManager, GameAction::Close);
}

void NotEnoughCurrencyUIController::Init(int amount, CurrencyType currencyType) {
    const bool isCoins = currencyType == CurrencyType::Coins;
    coinsPanel->SetActive(isCoins);
    tokenPanel->SetActive(!isCoins);
    tokensAmountText->SetText("+" + std::to_string(amount));
    titleText->SetText(L10n::GetText(isCoins ? "not_enough.coins" : "not_enough.credits"));
    noteText->SetText(L10n::GetText(isCoins ? "not_enough.coins_note" : "not_enough.credits_note"));
    priceText->SetIcon(isCoins ? gameStateManager->uiManager->GetSpriteForRewardType(RewardType::Tokens) : nullptr);
    currencyUIController->Init(*gameStateManager->currencyManager, *gameStateManager->uiManager);
}

void NotEnoughCurrencyUIController::SetTokenImage(std::string_view iapId) { iapItemImageSetter->SetImage(iapId); }

void NotEnoughCurrencyUIController::Register() {
    using This = NotEnoughCurrencyUIController;
    Engine::Class<This, OffsetedUIController>("NotEnoughCurrencyUIController")
        .Field("ButtonBuy", &This::buttonBuy)
        .Field("ButtonToken", &This::buttonToken)
        .Field("ButtonClose", &This::buttonClose)
        .Field("ButtonSkip", &This::buttonSkip)
        .Field("ButtonDecline", &This::buttonDecline)
        .Field("TitleText", &This::titleText)
        .Field("NoteText", &This::noteText)
        .Field("TokensAmountText", &This::tokensAmountText)
        .Field("PriceText", &This::priceText)
        .Field("CurrencyUIController", &This::currencyUIController)
        .Field("TokenPanel", &This::tokenPanel)
        .Field("CoinsPanel", &This::coinsPanel)
        .Field("IapItemImageSetter", &This::iapItemImageSetter);
}

}
