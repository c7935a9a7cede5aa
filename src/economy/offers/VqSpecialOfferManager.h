#pragma once

#include "monetisation/offers/SpecialOfferManager.h"

namespace Brenvik::Velmora {

class CharacterManager;
class ScreenIapSpecialOfferHandler;
class SpecialOffer;
class TutorialManager;
class VqCurrencyManager;
class VqGameStateManager;
class VqRewardingHelper;
struct RewardingPurchase;

namespace Rewarding {
struct RewardData;
}

/// The game's rules for offers, and their granting.
///
/// One *general* offer at a time is a pop-up and a tab at home; any number of *screen* offers are rows of the shop.
/// Offers whose ids are alike up to the first "_" belong together, and those called "starter" come before all others.
class VqSpecialOfferManager : public SpecialOfferManager {
public:
    static constexpr const char* PrefKeyForJetSkinHack = "JetSkinHackPrefKey";
    static constexpr const char* JetSkinPrefix = "starter";

    enum class TokenSale { Sold, TooFewTokens, NoLongerOffered };

    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<CharacterManager> characterManager;

    void Init() override;

    /// Also one whose time is over.
    HandlerPtr GetActiveGeneralOffer() const;
    HandlerPtr TryActivateGeneralOffer(const std::string& stateName);
    /// Activates all that it can, and says whether there was one.
    bool TryActivateNewScreenIapOffers(const std::string& stateName);
    Engine::List<std::shared_ptr<ScreenIapSpecialOfferHandler>> GetShowableScreenIapOffers() const;
    /// Nothing before the builder's tutorial. One with a gadget holds back the others until the player has met a
    /// gadget.
    HandlerPtr TryActivateOffer(const std::string& stateName, Types types) override;

    /// Grants the offer as it was when it was bought in the store, and ends it. If it holds nothing that can be
    /// granted, that is logged and the answer is none.
    std::shared_ptr<Rewarding::RewardData> CheckOffersAndGiveRewards(const RewardingPurchase& purchase,
                                                                     const Engine::Json& processingData);
    /// Takes the tokens, grants the rewards and ends the offer with those that belong to it, all in one save. Throws
    /// for an offer that has no price in tokens.
    TokenSale PurchaseSpecialOfferWithVirtualCurrency(HandlerPtr handler, const std::string& stateName);

    static bool IsStarterOffer(const SpecialOffer& offer);
    /// What stands before the first `stopAt`; empty if there is none.
    static std::string_view GetUntilOrEmpty(std::string_view text, std::string_view stopAt);

protected:
    /// Nothing but starters before the first, and while one is active.
    bool MayActivate(const SpecialOfferHandler& handler) const override;
    bool CanActivateOfferBesideAlreadyActive(const SpecialOfferHandler& handler,
                                             const SpecialOfferHandlerList& active) const override;

private:
    static bool SpecialOfferContainsGadgetRewards(const SpecialOffer& offer);
    bool IsJetSkinSpecialOfferActiveRightNow() const;
    bool IsStarterOfferDue() const;
    void SetJetSkinOfferShown();
    void DeactivateSameOfferForVirtualCurrency(const SpecialOfferHandler& bought);
    std::string FindCurrentStateName() const;

    bool wasJetSkinOfferShown = false; // a starter offer was activated, or the player has its skin anyway
};

}
