/*
 * Runs the token event's screen as a game state: it lists the deals, sells them and offers the
 * video that leads to the wheel. OnEnter takes a shared hold on the configuration, and the list
 * and the purchases work from that copy of the pointer. A tap arrives in OnAction with its deal,
 * passes EnsurePrice and goes on to one of the Buy methods, which pay through the event manager so
 * that analytics can attribute the payment. The list is built from previousVideoOffer, which
 * RefreshVideoOffer brings up to date before it builds the list anew.
 */
#include "events/tokens/SeasonalTokenEventState.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/SkinData.h"
#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/BoxesRewardState.h"
#include "economy/boxes/ProbabilityInfoState.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/RewardDisplay.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "economy/shop/ShopState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "events/LiveOpsManager.h"
#include "events/tokens/TokenEventConfig.h"
#include "events/tokens/screen/SeasonalTokenEventUiController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class HomeState;

using namespace Engine;

SeasonalTokenEventManager& SeasonalTokenEventState::Event() const {
    return gameStateManager->liveOpsManager->GetSeasonalTokenEventManager();
}

// A configuration kept from an earlier visit is enough, as OnEnter falls back on it when the
// manager has none.
bool SeasonalTokenEventState::CanBeEntered() const { return config || Event().Configuration(); }

void SeasonalTokenEventState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    // The cast is to a reference, so a controller of another type throws here instead of leaving a
    // null pointer for later.
    now->seasonalTokenUiController = &dynamic_cast<SeasonalTokenEventUiController&>(*uiController);
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Add(
        this, &SeasonalTokenEventState::OnVideoAvailabilityChanged);
}

void SeasonalTokenEventState::OnUnload() {
    BaseGameState::OnUnload();
    // Undoes the Add in OnLoad, with the same object and method, so that no call reaches this
    // state once it is unloaded.
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Remove(
        this, &SeasonalTokenEventState::OnVideoAvailabilityChanged);
}

void SeasonalTokenEventState::OnEnter(BaseGameState* previousState, Value data) {
    VqGameStateManager& game = *gameStateManager;
    BaseGameState::OnEnter(previousState, data);
    Event().SetForceTokenEventScreenOpen(false); // first, or an error below would bring the player back for ever
    // Replaced only by an existing one, since the next line dereferences it. Sharing it keeps the
    // deals alive if a new remote configuration arrives during the visit.
    if (Event().Configuration()) config = Event().SharedConfiguration();
    now->seasonalTokenUiController->Init(*game.uiManager, *config);
    // Cleared so that an available video is reported as shown again on each visit.
    now->previousVideoOffer = false;
    RefreshVideoOffer();
    // RefreshVideoOffer returns without building the list if this isn't the current state, so it
    // is built here in either case.
    PrepareAndGenerateList();
    // Entering without this record, as a return from another state may do, sends no screen-enter
    // event and leaves the scroll position alone.
    if (const auto entry = data.Record<SeasonalTokenEventData>()) {
        game.bqTracker->CreateBuilder("token-event", "screen-enter", true)
            ->SetP1(entry->previousScreen)
            .SetP4(game.currencyManager->SeasonalTokensBalance())
            .SetP5(entry->isAutoTriggered ? "auto" : "manual")
            .AddAndSend();
        if (entry->scrollToBottom) now->seasonalTokenUiController->ScrollToBottom();
    }
    // Video events after a return from the reward popup carry a new number.
    if (previousState && previousState->GameState() == GameStates::RewardPopup) ++now->videoOfferSequence;
}

void SeasonalTokenEventState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    wheelVideo.OnExit(nextState);
    if (now->seasonalTokenUiController) now->seasonalTokenUiController->DeInit();
}

void SeasonalTokenEventState::OnUpdate() {
    BaseGameState::OnUpdate();
    ShowNextReward(*this);
}

void SeasonalTokenEventState::PrepareAndGenerateList() {
    SeasonalTokenEventUiController& screen = *now->seasonalTokenUiController;
    DealSegments segments;
    for (const auto& deal : config->deals) {
        if (deal->type == SeasonalTokenEvent::TokenDealType::Video) {
            // A video deal becomes a flag instead of a cell, and without such a deal in the
            // configuration no video is offered in the list.
            segments.hasVideo = now->previousVideoOffer;
            continue;
        }
        DealCellData cell{deal};
        cell.checkmarkActive = Event().IsOwned(*deal);
        // The two marks exclude each other, because CallsFor is false for a deal that is owned.
        cell.exclamationMarkActive = Event().CallsFor(*deal);
        // Deals that give tokens go to the bottom, where EnsurePrice scrolls to. Other deals go to
        // the top if they have a trigger id, and get no cell if they have none.
        if (deal->GivesSeasonalTokens())
            segments.bottom.push_back(cell);
        else if (!deal->TriggerId().empty())
            segments.top.push_back(cell);
    }
    screen.SetGradientsColor(config->headerColor, config->bottomGradientAndDotsColor);
    screen.GenerateList(*config, Event().PersonalisedEndDate(), segments);
}

void SeasonalTokenEventState::OnAction(GameAction gameAction, Value data) {
    VqGameStateManager& game = *gameStateManager;
    // Null if the data holds no deal, in which case the purchase actions below do nothing.
    const auto deal = data.Record<Deal>();
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        return Close();
    case GameAction::Shop:
        return OpenShop();
    case GameAction::Buy:
        if (deal && EnsurePrice(*deal)) BuyCurrencies(*deal);
        return;
    case GameAction::Box:
        if (deal && EnsurePrice(*deal)) BuyBox(*deal);
        return;
    case GameAction::Character:
        if (deal && EnsurePrice(*deal)) BuySkin(*deal);
        return;
    case GameAction::WatchVideo:
        return ActionWatchVideo();
    case GameAction::Info:
        return ProbabilityInfoState::OpenFor(game, ProbabilityInfoType::Boxes);
    default:
        BaseGameState::OnAction(gameAction, std::move(data));
    }
}

void SeasonalTokenEventState::Close() {
    // After a box's stage nothing may be left below.
    ChangeState(gameStateManager->IsOverlayPresent() ? nullptr : gameStateManager->Find<HomeState>());
}

void SeasonalTokenEventState::OpenShop() {
    gameStateManager->Open<ShopState>(std::make_shared<ShopStateData>(ShopStateData{.scrollToTokens = true}));
}

// Deals

bool SeasonalTokenEventState::EnsurePrice(const Deal& deal) {
    // The Buy methods don't look at the balance themselves, so this has to come before them. A
    // balance equal to the price passes. Otherwise the screen moves to the token deals, and if the
    // deal that failed is one of those, the shop opens too.
    if (gameStateManager->currencyManager->GetBalanceForCurrency(deal.priceCurrencyId) >= deal.priceAmount) return true;
    now->seasonalTokenUiController->ScrollToBottom(); // where leaves can be had
    if (deal.GivesSeasonalTokens()) OpenShop();
    return false;
}

void SeasonalTokenEventState::BuyCurrencies(const Deal& deal) {
    VqGameStateManager& game = *gameStateManager;
    // Covers the payment and all that it buys, so that the price isn't saved without the goods.
    const UserPrefs::OneSave oneSave;
    Event().TakeCurrencyConversion(deal.priceCurrencyId, deal.TriggerId(), deal.priceAmount);
    for (const auto& [currencyId, amount] : deal.rewardData.currencies) {
        Event().GiveCurrencyConversion(currencyId, deal.TriggerId(), amount);
        game.rewardsManager->QueueReward(currencyId, amount);
        // Currencies that aren't gadgets give None and need no further step.
        if (const GadgetType gadget = GadgetsManager::GetGadgetTypeByGadgetName(currencyId); gadget != GadgetType::None)
            game.gadgetsManager->OnGadgetObtained(gadget);
    }
    UserPrefs::Save();
}

void SeasonalTokenEventState::BuyBox(const Deal& deal) {
    VqGameStateManager& game = *gameStateManager;
    auto afterwards = BountyBoxesStateData::Entrance();
    afterwards->fromReward = true;
    auto box = std::make_shared<BoxesRewardStateData>();
    // The trigger id names the box as a currency, which is turned into a reward type and then into
    // a box type.
    box->boxType = BoxesManager::GetBoxTypeFromRewardType(RewardsManager::CurrencyIdToType(deal.TriggerId()));
    box->rewards = game.boxesManager->GetBoxRewards(box->boxType);
    box->exitState = this;
    box->nextStateData = afterwards;
    box->source = "token-event";
    const std::string boxId = BoxesManager::GetBoxIDFromBoxType(box->boxType);

    const UserPrefs::OneSave oneSave; // the stage takes the box and credits what it holds as it is entered
    Event().TakeCurrency(deal.priceCurrencyId, deal.priceAmount);
    // An amount of 0 still gives one box. With 3, two are left after the stage has opened its own.
    const int amount = std::max(deal.rewardData.currencies.at(deal.TriggerId()), 1); // the stage opens the first
    game.purchaseHelper->GiveBoxes(boxId, amount, box->source, Tag(), config->id, false);
    game.bqTracker->AddGCBoxOpen(deal.priceCurrencyId, boxId, deal.priceAmount);
    UserPrefs::Save();
    // Opened while oneSave is still in scope, so that what the stage does on entry falls into the
    // same save as the payment.
    game.Open<BoxesRewardState>(box);
}

void SeasonalTokenEventState::BuySkin(const Deal& deal) {
    VqGameStateManager& game = *gameStateManager;
    const CharacterManager& characters = *game.characterManager;
    const std::string& skinId = deal.rewardData.skins[0];
    const int totalParts = characters.characterCustomizations->GetSkinDataBySkinId(skinId)->SkinPartCount();
    // Counted before the reward is given, which would change the number of unlocked parts. With 5
    // parts of which 2 are unlocked, boughtParts is 3.
    const Json details = Json::Object({{"totalParts", totalParts},
                                       {"boughtParts", totalParts - characters.GetPartUnlockedCount(skinId)},
                                       {"eventId", config->id}});
    {
        // The inner scope ends this save before Close leaves the screen, unlike in BuyBox, where
        // the next state still belongs to the purchase.
        const UserPrefs::OneSave oneSave;
        Event().TakeCurrency(deal.priceCurrencyId, deal.priceAmount);
        game.currencyManager->CreateVqCurrencyBuilderCustom(
            "special-character", skinId, VqCurrencyManager::SeasonalTokensCurrencyId, -deal.priceAmount,
            game.currencyManager->SeasonalTokensBalance(), details.ToText());
        for (const auto& [currencyId, amount] : deal.rewardData.currencies)
            Event().GiveCurrencyConversion(currencyId, skinId, amount);
        game.rewardingHelper->GiveReward(deal.rewardData, "seasonal-token");
    }
    Close(); // the state below shows the skin
}

// The video, which leads to the wheel

void SeasonalTokenEventState::RefreshVideoOffer() {
    VqGameStateManager& game = *gameStateManager;
    // While another state is on top, neither the offer nor the list is touched; OnEnter catches
    // up.
    if (game.CurrentState() != this) return;
    const bool isAvailable = wheelVideo.IsAvailable();
    // Reports the offer only when it turns from unavailable to available, so repeated refreshes
    // during a visit don't count it twice.
    if (!std::exchange(now->previousVideoOffer, isAvailable) && isAvailable)
        game.bqTracker->AddVideoOfferObjectShownEvent(VideoFlow::RandomReward, now->videoOfferSequence);
    PrepareAndGenerateList();
}

void SeasonalTokenEventState::ActionWatchVideo() {
    wheelVideo.WatchForSpin(gameStateManager->dmRouletteManager->Enable(),
                            {this, &SeasonalTokenEventState::VideoClipCompletionCallback}, Tag());
}

// Reports how the video went and gives nothing itself. Whatever isn't completed counts as a
// failure and carries a reason. The sequence number is the one that the shown event uses, which
// lets the two be matched.
void SeasonalTokenEventState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    const VideoEventType type = adData.IsCompleted() ? VideoEventType::COMPLETE : VideoEventType::FAIL;
    Json details = Json::Object({{"RandomRewardType", gameStateManager->dmRouletteManager->GetRandomRewardType(Tag())},
                                 {"ProviderId", adData.provider}});
    if (type == VideoEventType::FAIL) details.Set("FailReason", VqBigQueryTracker::GetFailReason(adData));
    gameStateManager->bqTracker->AddVideoOfferEvent(type, VideoFlow::RandomReward, std::nullopt, "",
                                                    now->videoOfferSequence, std::nullopt, Tag(), details, true);
}

}
