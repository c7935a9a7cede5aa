#include "economy/partner/offers/DMOfferScreens.h"

#include "economy/partner/offers/DMOfferPanels.h"
#include "economy/partner/offers/DMOfferView.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMOfferScreen::OnAwake() {
    OffsetedUIController::OnAwake();
    for (GameActionButton* button : closeButtons) button->RegisterClick(*gameStateManager, GameAction::Close);
}

void DMFirstSpecialOfferUIController::Init() {
    const DMSpecialOfferManager& offers = *gameStateManager->dmSpecialOfferManager;
    offer->Show(*gameStateManager, offers.GetCurrectFirstShopItem(), offers.GetCurrectOriginalPrice());
    offer->buyButton->SetInteractable(offers.CanShowFirstSpeOfferButton());
}

void DMSaveMeFirstSpecialOfferUIController::Init() {
    DMFirstSpecialOfferUIController::Init();
    gemCurrencyTextController->SetValue(gameStateManager->currencyManager->TokensBalance());
}

void DMGemsSpecialOfferUIController::Init() {
    const auto& gems = gameStateManager->dmSpecialOfferManager->gems;
    offer->Show(*gameStateManager, gems.shopItem, gems.originalPrice);
    gemCurrencyTextController->SetValue(gameStateManager->currencyManager->GemsBalance());
}

void DMIapSpecialOfferUIController::ReloadScrollView() {
    VqGameStateManager& game = *gameStateManager;
    scrollViewController->Clear();
    if (game.dmSpecialOfferManager->CanShowCoinsPack())
        scrollViewController->Add(std::make_shared<IapDMSpecialOfferAPanelCellData>(game));
    if (game.dmSpecialOfferManager->CanShowGemsPack())
        scrollViewController->Add(std::make_shared<IapDMSpecialOfferBPanelCellData>(game));
    FitListTo(game.dmSpecialOfferManager->CanShowCoinsPack() + game.dmSpecialOfferManager->CanShowGemsPack());
    scrollViewController->RefreshView();
}

/// The paper closes around the tickets that there are.
void DMIapSpecialOfferUIController::FitListTo(int tickets) {
    constexpr float TicketHeight = 112, Gap = 12;
    auto& list = *scrollViewController->GetComponent<Rectangle>();
    const float height = static_cast<float>(tickets) * (TicketHeight + Gap) - Gap;
    list.SetSizeDelta({list.SizeDelta().x, std::max(height, 0.0f)});
}

void DMIapSpecialOfferUIController::InitCurrencyPanel(bool init) {
    if (init)
        currencyUiController->Init(*gameStateManager->currencyManager, *gameStateManager->uiManager);
    else
        currencyUiController->DeInit();
}

void DMOfferScreen::Register() {
    Class<DMOfferScreen, OffsetedUIController>("DMOfferScreen").Field("CloseButtons", &DMOfferScreen::closeButtons);

    using First = DMFirstSpecialOfferUIController;
    Class<First, DMOfferScreen>("DMFirstSpecialOfferUIController").Field("Offer", &First::offer);

    using SaveMe = DMSaveMeFirstSpecialOfferUIController;
    Class<SaveMe, First>("DMSaveMeFirstSpecialOfferUIController")
        .Field("GemCurrencyTextController", &SaveMe::gemCurrencyTextController);

    using Gems = DMGemsSpecialOfferUIController;
    Class<Gems, DMOfferScreen>("DMGemsSpecialOfferUIController")
        .Field("Offer", &Gems::offer)
        .Field("GemCurrencyTextController", &Gems::gemCurrencyTextController);

    using Daily = DMIapSpecialOfferUIController;
    Class<Daily, DMOfferScreen>("DMIapSpecialOfferUIController")
        .Field("ScrollViewController", &Daily::scrollViewController)
        .Field("CurrencyUiController", &Daily::currencyUiController);
}

}
