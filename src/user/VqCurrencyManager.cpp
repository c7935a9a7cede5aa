/*
 * Changes balances and builds the analytics events that go with them. Several take and give
 * methods switch off the base class's event, use the balance it returns, and add one event of
 * their own with extra data through the builder helpers at the end. Changes raised on
 * onBalanceChange come back through Announce, which passes them to the event bus. The two
 * conversions change memory and leave the writing to the caller.
 */
#include "user/VqCurrencyManager.h"

#include "core/logging/KvLog.h"
#include "core/util/Assert.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "kinds/GadgetType.h"
#include "kinds/LiveEvents.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

namespace {

// Both box totals run over this list, so a new kind of box added here counts in both.
constexpr const char* BoxCurrencies[] = {VqCurrencyManager::FreeBoxCurrencyId, VqCurrencyManager::RaccoonBoxCurrencyId,
                                         VqCurrencyManager::PremiumBoxCurrencyId,
                                         VqCurrencyManager::GadgetBoxCurrencyId};

std::string EventIdData(const std::string& eventId) { return Engine::Json::Object({{"eventId", eventId}}).ToText(); }

}

// Subscribes to the manager's own event, so that changes made through base-class methods can be
// announced too.
VqCurrencyManager::VqCurrencyManager() { onBalanceChange.Add(this, &VqCurrencyManager::Announce); }

/// A screen that fails must not stop the purchase that it shows.
void VqCurrencyManager::Announce(const CurrencyBalanceChangeEvent& change) {
    // Maps a currency to the listeners of its own display. A gem change from 10 to 15 raises
    // onCurrencyGemsChange with 15 and then onBalanceChange; a jet-bike change matches no row and
    // raises only the latter.
    const struct {
        const char* currencyId;
        Engine::CallbackList<int>& listeners;
    } shown[] = {
        {GoldCoinCurrencyId, eventBus->onCurrencyCoinsChange},
        {GemCurrencyId, eventBus->onCurrencyGemsChange},
        {TokenCurrencyId, eventBus->onCurrencyTokensChange},
        {RaccoonCurrencyId, eventBus->onCurrencyRaccoonsChange},
        {SeasonalTokensCurrencyId, eventBus->onCurrencySeasonalTokensChange},
    };
    for (const auto& [currencyId, listeners] : shown)
        if (change.account.Id() == currencyId) listeners.RaiseGuarded("showing a balance", change.account.Balance());
    eventBus->onBalanceChange.RaiseGuarded("showing a price");
}

int VqCurrencyManager::AllBoxCount() const {
    int count = 0;
    // Saturates: a sum past the largest int stays there instead of wrapping to a negative count.
    for (const char* id : BoxCurrencies) count = Engine::SaturatedSum(count, GetBalanceForCurrency(id));
    return count;
}

int64_t VqCurrencyManager::AllBoxComulativeDebit() const {
    // The cast isn't checked at run time, so the held state has to be a VqCurrencyState.
    const auto& state = static_cast<const VqCurrencyState&>(GetCurrencyState());
    int64_t count = 0;
    // Summing debits rather than balances means that a box still counts after it has been opened
    // and its balance is back at 0.
    for (const char* id : BoxCurrencies) count = Engine::SaturatedSum(count, state.GetVqAccount(id).CumulativeDebit());
    return count;
}

std::string VqCurrencyManager::GetCurrencyIdForGadget(GadgetType gadgetType) {
    if (gadgetType == GadgetType::JetBike) return JetBikeCurrencyId;
    if (gadgetType == GadgetType::LaserShip) return LaserShipCurrencyId;
    if (gadgetType == GadgetType::SupersonicBoard) return SupersonicBoardCurrencyId;
    KvLog::ErrorT("CurrencyManager", "Unsupported gadget type: {0}", Engine::NameOf(gadgetType));
    return {};
}

int VqCurrencyManager::Balance(std::string_view currencyId) const {
    // An id without an account reads as 0 here.
    const CurrencyAccount* account = GetCurrencyState().FindAccount(currencyId);
    return account ? account->Balance() : 0;
}

void VqCurrencyManager::TakeCurrency(const std::string& currencyId, int amount, const std::string& receiptData,
                                     const std::string& eventId, const std::string& eventItemId,
                                     const std::string& p5) {
    // The last two arguments write the change and suppress the base event; otherwise one purchase
    // would be reported twice. With 120 held, taking 50 returns 70, and the event says -50 and 70.
    const int balance = TakeCurrency(currencyId, amount, receiptData, eventId, eventItemId, true, false);
    // Widened before the minus, as negating the smallest int would overflow.
    CreateVqCurrencyBuilderP5String(eventId, eventItemId, currencyId, -int64_t(amount), balance, p5);
}

int VqCurrencyManager::TakeCurrency(CurrencyAccount& account, int amount, const std::string& receiptData,
                                    const std::string& eventId, const std::string& eventItemId, bool writeChanges,
                                    bool createEvent, const std::string& customData) {
    // Handing the event to ChangeBalance ties it to the debit. An eventId is required only when an
    // event is made: a silent take may pass an empty one.
    return ChangeBalance(account, &CurrencyAccount::Debit, amount, writeChanges, [&] {
        if (!createEvent) return;
        Assert::HasText(eventId, "eventId");
        CreateVqCurrencyBuilderCustom(eventId, eventItemId, account.Id(), -int64_t(amount), account.Balance(),
                                      customData);
        AddReceiptEvent(receiptData, eventItemId);
    });
}

void VqCurrencyManager::TakeCurrency(const std::string& accountId, int amount, const std::string& eventId,
                                     bool writeChanges) {
    // The same id serves as the event's own id and, wrapped in JSON, as its custom data.
    TakeCurrency(GetCurrencyState().GetAccount(accountId), amount, "", eventId, "", writeChanges, true,
                 EventIdData(eventId));
}

void VqCurrencyManager::TakeCurrencyCustomData(const std::string& currencyId, int amount,
                                               const std::string& receiptData, const std::string& eventId,
                                               const std::string& eventItemId,
                                               const std::string& seasonalTokenEventId) {
    const int balance = TakeCurrency(currencyId, amount, receiptData, eventId, eventItemId, true, false);
    CreateVqCurrencyBuilderCustom(eventId, eventItemId, currencyId, -int64_t(amount), balance,
                                  EventIdData(seasonalTokenEventId));
}

void VqCurrencyManager::GotFreeCurrency(const std::string& currencyId, int amount, const std::string& eventId,
                                        const std::string& eventItemId, const std::string& seasonalTokenEventId) {
    // A gain is reported with a positive amount, a take with a negative one.
    const int balance = GotFreeCurrency(currencyId, amount, eventId, eventItemId, true, false);
    CreateVqCurrencyBuilderCustom(eventId, eventItemId, currencyId, amount, balance, EventIdData(seasonalTokenEventId));
}

void VqCurrencyManager::Convert(const std::string& sourceId, int sourceAmount, const std::string& destinationId,
                                int destinationAmount, const std::string& itemId) {
    // Whatever can fail comes first, so that nothing is taken without being given.
    CurrencyAccount& source = GetCurrencyState().GetAccount(sourceId);
    CurrencyAccount& destination = GetCurrencyState().GetAccount(destinationId);
    // Without a token event the id in the data is empty. Data and world are read once, so both
    // events of the pair carry the same.
    const std::string data = EventIdData(vqBqTracker->gameStateManager->tokenEvent->ConfigurationId().value_or(""));
    const std::string world = vqBqTracker->GetWorld();

    // Neither half writes, so that the caller can save both together. Converting 100 of 250 coins
    // into 5 gems beside 10 reports -100 with 150 left, then 5 with 15.
    const int left = TakeCurrency(source, sourceAmount, "", "conversion", itemId, false, false);
    AddVqCurrencyP5Custom("conversion", itemId, sourceId, -int64_t(sourceAmount), left, data, world);
    const int balance = GotFreeCurrency(destination, destinationAmount, "conversion", itemId, false, false);
    AddVqCurrencyP5Custom("conversion", itemId, destinationId, destinationAmount, balance, data, world);
}

void VqCurrencyManager::ConvertFromMission(const std::string& sourceId, int sourceAmount,
                                           const std::string& destinationId, int destinationAmount,
                                           const std::string& itemId) {
    // Looked up before the debit, so an unknown destination fails while the source is still
    // untouched. Here the events are left to the called methods, not made with the builders below.
    CurrencyAccount& destination = GetCurrencyState().GetAccount(destinationId);
    TakeCurrency(sourceId, sourceAmount, "", "conversion", itemId, false, true);
    GotFreeCurrency(destination, destinationAmount, "conversion", itemId, false, true);
}

void VqCurrencyManager::CreateVqCurrencyBuilderP5String(const std::string& eventId, const std::string& itemId,
                                                        const std::string& currencyId, int64_t amount, int balance,
                                                        const std::string& screenId) {
    CreateCurrencyBuilder(eventId, itemId, currencyId, amount, balance)->SetP5(screenId).Add();
}

void VqCurrencyManager::AddVqCurrencyP5Custom(const std::string& eventId, const std::string& itemId,
                                              const std::string& currencyId, int64_t amount, int balance,
                                              const std::string& customData, const std::string& screenId) {
    // Add ends the chain, so the extra fields have to be set before it.
    CreateCurrencyBuilder(eventId, itemId, currencyId, amount, balance)
        ->SetP5(screenId)
        .SetCustomData(customData)
        .Add();
}

void VqCurrencyManager::CreateVqCurrencyBuilderCustom(const std::string& eventId, const std::string& itemId,
                                                      const std::string& currencyId, int64_t amount, int balance,
                                                      const std::string& customData) {
    CreateCurrencyBuilder(eventId, itemId, currencyId, amount, balance)->SetCustomData(customData).Add();
}

void VqCurrencyManager::CreateVqCurrencyBuilderNoP5(const std::string& eventId, const std::string& itemId,
                                                    const std::string& currencyId, int64_t amount, int balance) {
    // Leaves P5 and the custom data unset.
    CreateCurrencyBuilder(eventId, itemId, currencyId, amount, balance)->Add();
}

}
