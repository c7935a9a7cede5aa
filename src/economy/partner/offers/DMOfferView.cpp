#include "economy/partner/offers/DMOfferView.h"

#include "economy/shop/cells/IapItemController.h"
#include "engine/registry/Class.h"
#include "monetisation/shop/ShopItemHandler.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DMOfferView::Show(VqGameStateManager& game, const std::shared_ptr<IapShopItemHandler>& pack, int originalPrice) {
    const auto showAmount = [&](Piece* label, std::string_view currencyId) {
        if (!label) return false;
        const int amount = pack ? pack->iapShopItem->GetCurrencyRewardAmount(currencyId, 0) : 0;
        label->GetObject().SetActive(amount > 0);
        label->SetText(Format(amountFormat, amount));
        return amount > 0;
    };
    const bool hasTokens = showAmount(txtTokens, "tokens");
    const bool hasGems = showAmount(txtGems, "gems");
    const bool hasCoins = showAmount(txtCoins, "coins");
    if (goAdd1) goAdd1->SetActive(hasTokens && (hasGems || hasCoins));
    if (goAdd2) goAdd2->SetActive(hasGems && hasCoins);

    const auto storePack = pack ? pack->GetStoreIapPack() : nullptr;
    txtPrice->SetText(storePack ? Format(priceFormat, storePack->formattedPrice) : "");
    txtOriginalPrice->SetText(storePack ? Format(originalPriceFormat, originalPrice) : "");
    buyButton->RegisterClick(game, GameAction::Buy, std::make_shared<TokenPackChoice>(TokenPackChoice{pack}));
}

void DMOfferView::Register() {
    using This = DMOfferView;
    Class<This, Component>("DMOfferView")
        .Field("txt_tokens", &This::txtTokens)
        .Field("txt_gems", &This::txtGems)
        .Field("txt_coins", &This::txtCoins)
        .Field("GOAdd1", &This::goAdd1)
        .Field("GOAdd2", &This::goAdd2)
        .Field("txt_price", &This::txtPrice)
        .Field("txt_OriginalPrice", &This::txtOriginalPrice)
        .Field("BuyButton", &This::buyButton)
        .Field("AmountFormat", &This::amountFormat)
        .Field("PriceFormat", &This::priceFormat)
        .Field("OriginalPriceFormat", &This::originalPriceFormat);
}

}
