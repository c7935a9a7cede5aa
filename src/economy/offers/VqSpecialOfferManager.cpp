#include "economy/offers/VqSpecialOfferManager.h"

#include <algorithm>

#include "characters/CharacterManager.h"
#include "core/logging/KvLog.h"
#include "core/prefs/UserPrefs.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/offers/VqSpecialOffers.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "engine/base/Error.h"
#include "monetisation/purchases/ProcessingPurchase.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

namespace {

constexpr std::string_view GeneralOfferTypes[] = {IapSpecialOffer::Type};
constexpr std::string_view ScreenOfferTypes[] = {ScreenIapSpecialOffer::Type};
constexpr const char* StarterSkinId = "Kasimo1";
constexpr const char* OfferRewardSource = "special-offer";

std::string_view IdPrefixOf(const SpecialOffer& offer) { return VqSpecialOfferManager::GetUntilOrEmpty(offer.id, "_"); }

}

void VqSpecialOfferManager::Init() {
    wasJetSkinOfferShown = UserPrefs::GetBool(PrefKeyForJetSkinHack);
    SpecialOfferManager::Init();
}

std::string_view VqSpecialOfferManager::GetUntilOrEmpty(std::string_view text, std::string_view stopAt) {
    const size_t stop = text.find(stopAt);
    return stop == std::string_view::npos ? std::string_view() : text.substr(0, stop);
}

bool VqSpecialOfferManager::IsStarterOffer(const SpecialOffer& offer) { return IdPrefixOf(offer) == JetSkinPrefix; }

// Activating

SpecialOfferManager::HandlerPtr VqSpecialOfferManager::GetActiveGeneralOffer() const {
    return FindFirstActiveOffer(GeneralOfferTypes, false);
}

SpecialOfferManager::HandlerPtr VqSpecialOfferManager::TryActivateGeneralOffer(const std::string& stateName) {
    return TryActivateOffer(stateName, GeneralOfferTypes);
}

bool VqSpecialOfferManager::TryActivateNewScreenIapOffers(const std::string& stateName) {
    bool any = false;
    while (TryActivateOffer(stateName, ScreenOfferTypes)) any = true;
    return any;
}

Engine::List<std::shared_ptr<ScreenIapSpecialOfferHandler>> VqSpecialOfferManager::GetShowableScreenIapOffers() const {
    auto offers = FindActiveOffers<ScreenIapSpecialOfferHandler>(false);
    for (const auto& handler : offers) handler->Invalidate();
    std::erase_if(offers, [](const auto& handler) { return !handler->CanShowActive(); });
    return offers;
}

SpecialOfferManager::HandlerPtr VqSpecialOfferManager::TryActivateOffer(const std::string& stateName, Types types) {
    if (!tutorialManager->IsBuilderTutorialDone()) return nullptr;
    if (!wasJetSkinOfferShown && characterManager->CharacterHasAllParts(StarterSkinId)) SetJetSkinOfferShown();
    const HandlerPtr handler = GetNextAvailableOffer(types);
    if (!handler) return nullptr;
    const SpecialOffer& offer = *handler->specialOffer;
    if (SpecialOfferContainsGadgetRewards(offer) && !tutorialManager->IsFirstGadgetCollectTutorialDone())
        return nullptr;
    if (!wasJetSkinOfferShown && IsStarterOffer(offer)) SetJetSkinOfferShown();
    ActivateOffer(handler, stateName);
    return handler;
}

bool VqSpecialOfferManager::MayActivate(const SpecialOfferHandler& handler) const {
    const bool waits = IsStarterOfferDue() || IsJetSkinSpecialOfferActiveRightNow();
    if (waits && !IsStarterOffer(*handler.specialOffer)) return false;
    return SpecialOfferManager::MayActivate(handler);
}

/// It comes before all others, unless its picture is missing on the server.
bool VqSpecialOfferManager::IsStarterOfferDue() const {
    if (wasJetSkinOfferShown) return false;
    bool isMissing = false;
    for (const HandlerPtr& handler : AvailableOffers()) {
        if (!IsStarterOffer(*handler->specialOffer)) continue;
        if (handler->AreImagesReady() || !handler->DidTryPrepareImages()) return true;
        isMissing = true;
    }
    return !isMissing;
}

bool VqSpecialOfferManager::CanActivateOfferBesideAlreadyActive(const SpecialOfferHandler& handler,
                                                                const SpecialOfferHandlerList& active) const {
    const std::string& type = handler.specialOffer->type;
    return type == ScreenIapSpecialOffer::Type ||
           std::ranges::none_of(active, [&](const HandlerPtr& other) { return other->IsTypeSupported(type); });
}

bool VqSpecialOfferManager::SpecialOfferContainsGadgetRewards(const SpecialOffer& offer) {
    return std::ranges::any_of(offer.rewards, [](const RewardPack& reward) {
        return GadgetsManager::GetGadgetTypeByGadgetName(reward.id) != GadgetType::None;
    });
}

bool VqSpecialOfferManager::IsJetSkinSpecialOfferActiveRightNow() const {
    return std::ranges::any_of(ActiveOffers(),
                               [](const HandlerPtr& handler) { return IsStarterOffer(*handler->specialOffer); });
}

void VqSpecialOfferManager::SetJetSkinOfferShown() {
    wasJetSkinOfferShown = true;
    UserPrefs::SetBool(PrefKeyForJetSkinHack, true);
}

// Granting

std::shared_ptr<Rewarding::RewardData>
VqSpecialOfferManager::CheckOffersAndGiveRewards(const RewardingPurchase& purchase,
                                                 const Engine::Json& processingData) {
    const auto offer = parserHelper->ParsePersisted(processingData);
    if (!offer) {
        KvLog::ErrorT(Tag, "Special offer for IAP {0} not found. Not confirming purchase", purchase.iapPack.id);
        return nullptr;
    }
    const auto rewards = rewardingHelper->CreateAllRewardData(offer->rewards, false);
    if (!rewards || rewards->Validate()) {
        KvLog::ErrorT(Tag, "Rewards for special offer {0} not found. Not confirming purchase", offer->ToString());
        return nullptr;
    }
    rewardingHelper->GiveBoughtReward(*rewards, OfferRewardSource, purchase);
    for (const auto& handler : FindActiveOffers<IapSpecialOfferHandler>(false))
        if (handler->MatchesIapId(purchase.iapPack.id))
            Engine::Guarded("ending an offer", [&] { OnOfferProcessComplete(handler, FindCurrentStateName()); });
    return rewards;
}

VqSpecialOfferManager::TokenSale
VqSpecialOfferManager::PurchaseSpecialOfferWithVirtualCurrency(HandlerPtr handler, const std::string& stateName) {
    const int price = TokenPriceOf(*handler).value();
    if (handler->Revalidate() || !handler->IsActiveAndValid()) return TokenSale::NoLongerOffered;
    if (currencyManager->TokensBalance() < price) return TokenSale::TooFewTokens;
    const auto rewards = rewardingHelper->CreateAllRewardData(handler->specialOffer->rewards, false);
    OnOfferProcessStart(*handler, stateName);

    const UserPrefs::OneSave oneSave;
    currencyManager->Take({.currency = VqCurrencyManager::TokenCurrencyId, .amount = price, .reason = "box-blast"});
    for (const auto& [currencyId, amount] : rewards->currencies)
        currencyManager->Give(
            {.currency = currencyId, .amount = amount, .reason = OfferRewardSource, .item = handler->specialOffer->id});
    rewardingHelper->GiveReward(*rewards, OfferRewardSource);
    OnOfferProcessComplete(handler, stateName);
    DeactivateSameOfferForVirtualCurrency(*handler);
    UserPrefs::Save();
    return TokenSale::Sold;
}

void VqSpecialOfferManager::DeactivateSameOfferForVirtualCurrency(const SpecialOfferHandler& bought) {
    const std::string_view group = IdPrefixOf(*bought.specialOffer);
    for (const HandlerPtr& handler : FindActiveOffers({}, false)) {
        if (IdPrefixOf(*handler->specialOffer) != group) continue;
        handler->OnProcessComplete(nullptr);
        DeactivateOffer(handler);
    }
}

std::string VqSpecialOfferManager::FindCurrentStateName() const {
    return gameStateManager->IsActive() ? gameStateManager->CurrentState()->Tag() : "";
}

}
