/*
 * Changes the player's balances, saves them and reports the changes to analytics and to listeners.
 * The public methods for purchases, free currency and spending look up the account if given an id,
 * then pass through `ChangeBalance`, which changes, saves, reports and fires the event in that
 * order. `areChanges` remembers that something is unsaved, so a change made without writing is
 * picked up by the next `WriteChanges`. `Init` or `RestoreState` must have supplied a state before
 * accounts are looked up by id.
 */
#include "monetisation/currency/CurrencyManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/analytics/DummyBigQueryEventBuilder.h"
#include "core/util/Assert.h"

namespace Brenvik::Velmora {

void CurrencyManager::Init() {
    // A state that is already there, loaded or restored, is kept; loading again would throw away
    // its unsaved changes.
    if (currencyState) return;
    currencyState = currencyStateStore->LoadCurrencyState();
    Assert::NotNull(currencyState, "CurrencyState");
}

CurrencyState& CurrencyManager::GetCurrencyState() const {
    if (!currencyState) throw Engine::InvalidOperationError("the currencies are not loaded yet");
    return *currencyState;
}

void CurrencyManager::RestoreState(const std::shared_ptr<CurrencyState>& restored, bool writeChanges) {
    Assert::NotNull(restored, "currencyState");
    // An existing state is overwritten in place, so references from `GetCurrencyState` still point
    // to the current one. Without one, the manager shares the caller's object, and later changes
    // show in both.
    if (currencyState)
        *currencyState = *restored;
    else
        currencyState = restored;
    // Must come before the write, which does nothing unless changes are marked.
    areChanges = true;
    if (writeChanges) WriteChanges(false);
}

bool CurrencyManager::WriteChanges(bool force) {
    if (!force && !areChanges) return false;
    // Even a forced write throws if no state is loaded. The changes are cleared only after the
    // store returns, so if saving throws they still count as unsaved.
    currencyStateStore->SaveCurrencyState(GetCurrencyState());
    ClearChanges();
    return true;
}

// Shared path of all balance changes: `change` is `Credit` or `Debit`, and `report` makes the
// analytics events. The report runs after the change, so it can record the new balance. With 100
// on the account, a debit of 30 records 70, fires the event with an old balance of 100, and
// returns 70.
int CurrencyManager::ChangeBalance(CurrencyAccount& account, void (CurrencyAccount::*change)(int), int amount,
                                   bool writeChanges, const std::function<void()>& report) {
    const int oldBalance = account.Balance();
    // An amount of 0 marks nothing as changed, but the report still runs, and earlier unsaved
    // changes are still written if asked.
    if (amount != 0) {
        (account.*change)(amount);
        areChanges = true;
    }
    if (writeChanges) WriteChanges(false);
    report();
    const int newBalance = account.Balance(); // a listener may replace the account
    CheckAndFireBalanceChangeEvent(account, oldBalance);
    return newBalance;
}

void CurrencyManager::CheckAndFireBalanceChangeEvent(const CurrencyAccount& account, int oldBalance) {
    // Compares balances instead of looking at the amount: a credit to an account that is already
    // at the top of its range fires nothing.
    if (account.Balance() != oldBalance) onBalanceChange(CurrencyBalanceChangeEvent{account, oldBalance});
}

int CurrencyManager::PurchasedCurrency(const std::string& accountId, int amount, const std::string& id,
                                       const std::string& receiptData, bool writeChanges, bool createEvent) {
    return PurchasedCurrency(GetCurrencyState().GetAccount(accountId), amount, id, receiptData, writeChanges,
                             createEvent);
}

int CurrencyManager::PurchasedCurrency(CurrencyAccount& account, int amount, const std::string& id,
                                       const std::string& receiptData, bool writeChanges, bool createEvent) {
    // Capturing by reference is enough, because `ChangeBalance` runs the report before it returns.
    return ChangeBalance(account, &CurrencyAccount::Credit, amount, writeChanges, [&] {
        if (!createEvent) return;
        // The id is needed only for the events, so a caller that wants none may leave it blank.
        Assert::HasText(id, "id");
        CreateCurrencyBuilder("iap", id, account.Id(), amount, account.Balance())->Add();
        AddReceiptEvent(receiptData, id);
    });
}

void CurrencyManager::PurchasedNonCurrency(const std::string& id, const std::string& receiptData, bool createEvent) {
    if (!createEvent) return;
    Assert::HasText(id, "id");
    // No account is involved, so the event carries the amount 0 and the balance -1.
    CreateCurrencyBuilder("iap", id, "", 0, -1)->Add();
    AddReceiptEvent(receiptData, id);
}

int CurrencyManager::GotFreeCurrency(const std::string& accountId, int amount, const std::string& eventId,
                                     const std::string& eventItemId, bool writeChanges, bool createEvent) {
    return GotFreeCurrency(GetCurrencyState().GetAccount(accountId), amount, eventId, eventItemId, writeChanges,
                           createEvent);
}

int CurrencyManager::GotFreeCurrency(CurrencyAccount& account, int amount, const std::string& eventId,
                                     const std::string& eventItemId, bool writeChanges, bool createEvent) {
    return ChangeBalance(account, &CurrencyAccount::Credit, amount, writeChanges, [&] {
        if (!createEvent) return;
        Assert::HasText(eventId, "eventId");
        CreateCurrencyBuilder(eventId, eventItemId, account.Id(), amount, account.Balance())->Add();
    });
}

int CurrencyManager::TakeCurrency(const std::string& accountId, int amount, const std::string& receiptData,
                                  const std::string& eventId, const std::string& eventItemId, bool writeChanges,
                                  bool createEvent) {
    return TakeCurrency(GetCurrencyState().GetAccount(accountId), amount, receiptData, eventId, eventItemId,
                        writeChanges, createEvent);
}

int CurrencyManager::TakeCurrency(CurrencyAccount& account, int amount, const std::string& receiptData,
                                  const std::string& eventId, const std::string& eventItemId, bool writeChanges,
                                  bool createEvent) {
    // `Debit` doesn't look at what the account holds, and neither does this method: callers ask
    // `CanDebit` first, or the balance may go below 0.
    return ChangeBalance(account, &CurrencyAccount::Debit, amount, writeChanges, [&] {
        if (!createEvent) return;
        Assert::HasText(eventId, "eventId");
        // Spending is recorded as a negative amount, so taking 30 gives -30. It is widened before
        // the sign is turned, since the negative of INT32_MIN doesn't fit in an int.
        CreateCurrencyBuilder(eventId, eventItemId, account.Id(), -int64_t(amount), account.Balance())->Add();
        AddReceiptEvent(receiptData, eventItemId);
    });
}

int CurrencyManager::Take(const CurrencyChange& change) {
    // The reason doubles as the event id. Without one the balance still changes, but no analytics
    // event is made.
    return TakeCurrency(change.currency, change.amount, "", change.reason, change.item, change.writes,
                        !change.reason.empty());
}

int CurrencyManager::Give(const CurrencyChange& change) {
    return GotFreeCurrency(change.currency, change.amount, change.reason, change.item, change.writes,
                           !change.reason.empty());
}

std::shared_ptr<IBigQueryEventBuilder> CurrencyManager::CreateCurrencyBuilder(const std::string& eventId,
                                                                              const std::string& itemId,
                                                                              const std::string& currencyId,
                                                                              int64_t amount, int balance) {
    // For this pair the caller gets a dummy builder, not null, so it can call `Add` as usual while
    // `bqTracker` is left out. The balance change itself isn't affected.
    if (eventId == "offers-int" && itemId == "debug") return DummyBigQueryEventBuilder::Instance();
    auto event = bqTracker->CreateBuilder("gc", eventId, true);
    event->SetP1(currencyId).SetP2(itemId).SetP3(amount).SetP4(balance);
    return event;
}

void CurrencyManager::AddReceiptEvent(const std::string& receiptData, const std::string& eventItemId) {
    // A blank receipt is normal, as for currency spent inside the game, and makes no event.
    if (Engine::IsBlank(receiptData)) return;
    bqTracker->CreateBuilder("purchase", "receipt", true)->SetP2(eventItemId).SetCustomData(receiptData).AddAndSend();
}

}
