/*
 * Fills a card with one deal: picture, title, price, marks and the action of its button. Init
 * stores the deal first, because the title and later price overrides read it from the card. A
 * deal's skins and trigger id decide both the button's action and the look of the title. A second
 * component gathers a sprite and two offsets one by one and passes them to the card as one
 * override, which lasts until the next Init.
 */
#include "events/tokens/screen/CellController.h"

#include "economy/rewards/RewardsManager.h"
#include "engine/interface/Image.h"
#include "engine/interface/RawImage.h"
#include "engine/interface/Text.h"
#include "engine/interface/VertexEffect.h"
#include "engine/registry/Class.h"
#include "events/common/RewardPicture.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;
using SeasonalTokenEvent::Deal;

namespace {

// A deal with skins never matches, whatever its trigger id.
bool SellsOneOf(const Deal& deal, std::initializer_list<std::string_view> currencyIds) {
    return deal.rewardData.skins.empty() && std::ranges::count(currencyIds, deal.TriggerId()) > 0;
}

bool SellsPlainCurrency(const Deal& deal) {
    return SellsOneOf(deal, {"coins", "gems", "tokens", "seasonal-tokens", "headstart-boost"});
}

GameAction ActionOfDeal(const Deal& deal) {
    if (!deal.rewardData.skins.empty()) return GameAction::Character;
    if (SellsOneOf(deal, {"raccoons-box", "free-box", "premium-box", "gadget-box"})) return GameAction::Box;
    if (SellsOneOf(deal, {"jet-bike", "laser-ship", "supersonic-board"})) return GameAction::Buy;
    // A deal without skins whose id is in none of the lists ends as None.
    return SellsPlainCurrency(deal) ? GameAction::Buy : GameAction::None;
}

// An untitled deal without skins shows its amount, so 500 coins give "500". Its trigger id must
// then be a key of the reward's currencies.
std::string TitleOfDeal(const Deal& deal) {
    if (!deal.title.empty() || !deal.rewardData.skins.empty()) return deal.title;
    return std::to_string(deal.rewardData.currencies.at(deal.TriggerId()));
}

}

// Kept before the first SetColour overwrites it, so that a card whose next deal brings no colours
// can return to it.
void CellController::WhenCreated() { titleColour = titleText->label->GetColour(); }

void CellController::Init(const DealCellData& cell, const ColorPairData& priceColors, Vector2 spriteOffset,
                          VqGameStateManager& game) {
    dealData = cell.deal;
    const Deal& deal = *dealData;
    GetObject().SetName(deal.TriggerId());
    mainIcon->GetObject().SetActive(deal.icon != nullptr);
    if (deal.icon) ShowRewardPicture(*mainIcon, *deal.icon, deal.rewardData, *game.uiManager);
    ShowTitle(priceColors);
    ToggleExclamationMark(cell.exclamationMarkActive);

    buttonCheckmark->SetActive(cell.checkmarkActive);
    cellButton->GetObject().SetActive(!cell.checkmarkActive);
    cellButton->RegisterClick(game, ActionOfDeal(deal), dealData);
    priceText->SetPrice(*game.currencyManager, deal.priceCurrencyId, deal.priceAmount);
    const RewardType priceType = RewardsManager::CurrencyIdToType(deal.priceCurrencyId);
    // Other currencies get a zero offset, which also undoes the shift left by an earlier deal.
    ShowPriceIcon(game.uiManager->GetSpriteForRewardType(priceType),
                  priceType == RewardType::SeasonalTokens ? spriteOffset : Vector2(0));
}

void CellController::ShowTitle(const ColorPairData& colours) {
    const bool isAmount = SellsPlainCurrency(*dealData);
    titleText->SetText(TitleOfDeal(*dealData));
    titleText->SetTextSize(isAmount ? amountSize : titleSize);
    Text& label = *titleText->label;
    // A plain amount is filled with the background colour and has a clear outline; other titles
    // take the foreground and are outlined with the background. Without a background, an amount
    // falls back to the foreground and then to the template's colour.
    const Colour colour = colours.foreground.value_or(titleColour);
    label.SetColour(isAmount ? colours.background.value_or(colour) : colour);
    label.GetComponent<Outline>()->SetColour(isAmount ? Colour(0) : colours.background.value_or(Colour(0)));
}

void CellController::ShowPriceIcon(Sprite* sprite, Vector2 offset) {
    priceIcon->SetSprite(sprite);
    Rectangle& place = *priceIcon->GetComponent<Rectangle>();
    // An offset of (0.1, 0) gives the pivot (0.4, 0.5), and zero gives the centre.
    place.SetPivot(Vector2(0.5f) - offset);
}

void CellController::OverrideData(Sprite* token, Vector2 offset) {
    // Before the first Init there is no deal to compare, and the call does nothing.
    if (dealData && dealData->priceCurrencyId == VqCurrencyManager::SeasonalTokensCurrencyId)
        ShowPriceIcon(token, offset);
}

void CellController::ActivateWobble() { wobbleAnimator->Play("Wobble", false); }

void CellController::ToggleExclamationMark(bool shows) { exclamationMark->SetActive(shows); }

void CellController::Register() {
    using This = CellController;
    Class<This, Component>("CellController")
        .Field("CellButton", &This::cellButton)
        .Field("ExclamationMark", &This::exclamationMark)
        .Field("ButtonCheckmark", &This::buttonCheckmark)
        .Field("MainIcon", &This::mainIcon)
        .Field("PriceIcon", &This::priceIcon)
        .Field("TitleText", &This::titleText)
        .Field("PriceText", &This::priceText)
        .Field("TitleSize", &This::titleSize)
        .Field("AmountSize", &This::amountSize)
        .Field("WobbleAnimator", &This::wobbleAnimator)
        .Uses({"Wobble"});
}

void CellControllerHelper::SetTokenIcon(Sprite* sprite) {
    token = Ref<Sprite>(sprite);
    TryOverride();
}

void CellControllerHelper::SetOffsetX(float x) {
    offsetX = x;
    TryOverride();
}

void CellControllerHelper::SetOffsetY(float y) {
    offsetY = y;
    TryOverride();
}

void CellControllerHelper::TryOverride() {
    // Tests whether a sprite was given, not whether it is null, so a null sprite counts too.
    if (!token || !offsetX || !offsetY) return;
    cellController->OverrideData(*token, {*offsetX, *offsetY});
    // Cleared even if the card ignored the override, so the next one needs all three values again.
    token.reset();
    offsetX.reset();
    offsetY.reset();
}

void CellControllerHelper::Register() {
    using This = CellControllerHelper;
    Class<This, Component>("CellControllerHelper")
        .Field("CellController", &This::cellController)
        .Call("SetTokenIcon", &This::SetTokenIcon)
        .Call("SetOffsetX", &This::SetOffsetX)
        .Call("SetOffsetY", &This::SetOffsetY);
}

}
