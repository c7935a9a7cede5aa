/*
 * Names the currencies, answers questions about balances and declares the changes that report more
 * to analytics. Balances live in the state that CurrencyManager holds, and the getters read it on
 * each call, so no second copy can fall out of step. UserManager takes that state from
 * GetVqCurrencyState after a restore and checks its default accounts against the id lists. The
 * event helpers describe a change already made, so whoever made it passes in the balance.
 */
#pragma once

#include <array>

#include "monetisation/currency/CurrencyManager.h"
#include "screens/numbers/Balances.h"
#include "user/VqCurrencyState.h"

namespace Brenvik::Velmora {

// Declared with its underlying type, so it can be passed by value without its header; naming its
// values needs the header.
enum class GadgetType : int;
class VqBigQueryTracker;

/// The game's currencies, and the changes of balance whose analytics events say more. Each change is announced on the
/// event bus, so that what shows a balance always shows the one that is held.
class VqCurrencyManager : public CurrencyManager, public Balances {
public:
    // Accounts are looked up by these texts, and UserManager's default accounts spell them out
    // again. A changed text no longer finds an account kept under the old one.
    static constexpr const char* GoldCoinCurrencyId = "coins";
    static constexpr const char* GemCurrencyId = "gems";
    static constexpr const char* RaccoonCurrencyId = "raccoons";
    static constexpr const char* TokenCurrencyId = "tokens";
    static constexpr const char* FreeBoxCurrencyId = "free-box";
    static constexpr const char* RaccoonBoxCurrencyId = "raccoons-box";
    static constexpr const char* PremiumBoxCurrencyId = "premium-box";
    static constexpr const char* GadgetBoxCurrencyId = "gadget-box";
    static constexpr const char* HeadStartBoostCurrencyId = "headstart-boost";
    static constexpr const char* JetBikeCurrencyId = "jet-bike";
    static constexpr const char* LaserShipCurrencyId = "laser-ship";
    static constexpr const char* SeasonalTokensCurrencyId = "seasonal-tokens";
    static constexpr const char* SupersonicBoardCurrencyId = "supersonic-board";
    static constexpr const char* ScoreCurrencyId = "score";
    static constexpr const char* VideoCurrencyId = "video";
    static constexpr const char* TimesCurrencyId = "times";
    static constexpr const char* DMSkinPartCurrencyId = "skin-chips";

    // Lacks video and times, which are in GadgetCurrencies. BackendCurrencies has the same ids
    // except score, in another order. The size is part of the type: more ids than that don't
    // compile, and fewer leave empty entries at the end.
    static constexpr std::array<std::string_view, 15> AllCurrencies{
        GoldCoinCurrencyId,        GemCurrencyId,        RaccoonCurrencyId,    TokenCurrencyId,
        FreeBoxCurrencyId,         RaccoonBoxCurrencyId, PremiumBoxCurrencyId, HeadStartBoostCurrencyId,
        JetBikeCurrencyId,         GadgetBoxCurrencyId,  LaserShipCurrencyId,  SeasonalTokensCurrencyId,
        SupersonicBoardCurrencyId, ScoreCurrencyId,      DMSkinPartCurrencyId};
    // Shares four ids with AllCurrencies: jet-bike, laser-ship, supersonic-board and skin-chips. A
    // check for a known id therefore has to search both lists, as UserManager does.
    static constexpr std::array<std::string_view, 6> GadgetCurrencies{JetBikeCurrencyId,         LaserShipCurrencyId,
                                                                      SupersonicBoardCurrencyId, VideoCurrencyId,
                                                                      TimesCurrencyId,           DMSkinPartCurrencyId};
    /// Those that the backend keeps, in the order of an upload.
    static constexpr std::array<std::string_view, 14> BackendCurrencies{
        GoldCoinCurrencyId,        GemCurrencyId,        RaccoonCurrencyId,    TokenCurrencyId,
        FreeBoxCurrencyId,         RaccoonBoxCurrencyId, PremiumBoxCurrencyId, GadgetBoxCurrencyId,
        HeadStartBoostCurrencyId,  JetBikeCurrencyId,    LaserShipCurrencyId,  SeasonalTokensCurrencyId,
        SupersonicBoardCurrencyId, DMSkinPartCurrencyId};

    VqCurrencyManager();

    // Convert reads the world and the token event through it, so it has to be wired before a
    // conversion.
    Engine::Wired<VqBigQueryTracker> vqBqTracker;
    Engine::Wired<VqEventBus> eventBus;
    int dmSkinPartCurrencyMaxNum = 999; // whoever grants skin chips keeps to it

    /// None before `Init`.
    std::shared_ptr<VqCurrencyState> GetVqCurrencyState() const {
        // The cast is unchecked and relies on the held state being a VqCurrencyState, as the
        // default state is. The result shares the manager's object, so changes through it are
        // changes to the held balances.
        return std::static_pointer_cast<VqCurrencyState>(currencyState);
    }

    int GetBalanceForCurrency(std::string_view id) const { return GetCurrencyState().GetBalance(id); }
    int CoinBalance() const { return GetBalanceForCurrency(GoldCoinCurrencyId); }
    int GemsBalance() const { return GetBalanceForCurrency(GemCurrencyId); }
    int RaccoonBalance() const { return GetBalanceForCurrency(RaccoonCurrencyId); }
    int TokensBalance() const { return GetBalanceForCurrency(TokenCurrencyId); }
    int FreeBoxBalance() const { return GetBalanceForCurrency(FreeBoxCurrencyId); }
    int RaccoonsBoxBalance() const { return GetBalanceForCurrency(RaccoonBoxCurrencyId); }
    int PremiumBoxBalance() const { return GetBalanceForCurrency(PremiumBoxCurrencyId); }
    int GadgetBoxBalance() const { return GetBalanceForCurrency(GadgetBoxCurrencyId); }
    int HeadStartBoostBalance() const { return GetBalanceForCurrency(HeadStartBoostCurrencyId); }
    int SeasonalTokensBalance() const { return GetBalanceForCurrency(SeasonalTokensCurrencyId); }
    int AllBoxCount() const;
    /// How many boxes the player has ever opened.
    int64_t AllBoxComulativeDebit() const;
    /// Logs an error and gives an empty text for a type that is no gadget.
    static std::string GetCurrencyIdForGadget(GadgetType gadgetType);

    // The two overrides let a display work with Balances alone: one gives the value, the other the
    // bus that tells when to read it again.
    int Balance(std::string_view currencyId) const override;
    VqEventBus& BalanceEvents() const override { return *eventBus; }

    using CurrencyManager::GotFreeCurrency;
    using CurrencyManager::TakeCurrency;
    // The using lines above are needed because overloads declared here would otherwise hide the
    // base ones, among them the seven-argument call that these methods build on.
    void TakeCurrency(const std::string& currencyId, int amount, const std::string& receiptData,
                      const std::string& eventId, const std::string& eventItemId, const std::string& p5);
    // Returns the balance left. Convert leaves out customData and so calls the base overload, not
    // this one.
    int TakeCurrency(CurrencyAccount& account, int amount, const std::string& receiptData, const std::string& eventId,
                     const std::string& eventItemId, bool writeChanges, bool createEvent,
                     const std::string& customData);
    void TakeCurrency(const std::string& accountId, int amount, const std::string& eventId, bool writeChanges);
    void TakeCurrencyCustomData(const std::string& currencyId, int amount, const std::string& receiptData,
                                const std::string& eventId, const std::string& eventItemId,
                                const std::string& seasonalTokenEventId);
    void GotFreeCurrency(const std::string& currencyId, int amount, const std::string& eventId,
                         const std::string& eventItemId, const std::string& seasonalTokenEventId);
    /// Neither conversion writes: the caller saves.
    void Convert(const std::string& sourceId, int sourceAmount, const std::string& destinationId, int destinationAmount,
                 const std::string& itemId);
    // Leaves both events to the take and give calls, where Convert adds its own with the world and
    // the token event.
    void ConvertFromMission(const std::string& sourceId, int sourceAmount, const std::string& destinationId,
                            int destinationAmount, const std::string& itemId);

    // These add an event and change nothing.
    void CreateVqCurrencyBuilderP5String(const std::string& eventId, const std::string& itemId,
                                         const std::string& currencyId, int64_t amount, int balance,
                                         const std::string& screenId);
    // The amount is signed: negative for a take, positive for a gain. The balance is the one after
    // the change.
    void AddVqCurrencyP5Custom(const std::string& eventId, const std::string& itemId, const std::string& currencyId,
                               int64_t amount, int balance, const std::string& customData, const std::string& screenId);
    void CreateVqCurrencyBuilderCustom(const std::string& eventId, const std::string& itemId,
                                       const std::string& currencyId, int64_t amount, int balance,
                                       const std::string& customData);
    void CreateVqCurrencyBuilderNoP5(const std::string& eventId, const std::string& itemId,
                                     const std::string& currencyId, int64_t amount, int balance);

private:
    void Announce(const CurrencyBalanceChangeEvent& change);
};

}
