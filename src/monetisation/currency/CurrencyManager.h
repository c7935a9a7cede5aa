#pragma once

#include "core/analytics/IBigQueryEventBuilder.h"
#include "engine/objects/Callbacks.h"
#include "monetisation/currency/CurrencyState.h"

namespace Brenvik {
class BigQueryTracker;
}

namespace Brenvik::Velmora {

/// A change of one balance, and the event that tells analytics of it.
struct CurrencyChange {
    std::string currency; // "coins"
    int amount = 0;
    std::string reason = {}; // the event's name; none: nobody reports it, or the caller does
    std::string item = {};   // what the event says was bought or earned
    bool writes = true;      // into the preferences, which the caller saves to the disk
};

/// The only way in which a balance changes. It tells analytics and listeners, and hands the state to its store.
///
/// Every change gives back the new balance. With `writeChanges` the store gets the state at once, and otherwise at the
/// next write. With `createEvent` the change is reported, and its event id must not be blank. An id without an account
/// throws ArgumentError.
class CurrencyManager : public Engine::Object {
public:
    Engine::Wired<CurrencyStateStore> currencyStateStore;
    Engine::Wired<BigQueryTracker> bqTracker;
    Engine::CallbackList<const CurrencyBalanceChangeEvent&> onBalanceChange;

    /// Loads the state, unless there is one.
    void Init();
    /// The same object from `Init` on, also after a restore. Throws before that.
    CurrencyState& GetCurrencyState() const;
    void RestoreState(const std::shared_ptr<CurrencyState>& restored, bool writeChanges);

    bool AreChanges() const { return areChanges; }
    /// False if there was nothing to write.
    bool WriteChanges(bool force);
    void ClearChanges() { areChanges = false; }

    /// Doesn't look at the balance: ask `CanDebit` first.
    int Take(const CurrencyChange& change);
    int Give(const CurrencyChange& change);

    /// Bought with money; `id` is the store's.
    int PurchasedCurrency(const std::string& accountId, int amount, const std::string& id,
                          const std::string& receiptData, bool writeChanges, bool createEvent);
    int PurchasedCurrency(CurrencyAccount& account, int amount, const std::string& id, const std::string& receiptData,
                          bool writeChanges, bool createEvent);
    void PurchasedNonCurrency(const std::string& id, const std::string& receiptData, bool createEvent);
    int GotFreeCurrency(const std::string& accountId, int amount, const std::string& eventId,
                        const std::string& eventItemId, bool writeChanges, bool createEvent);
    int GotFreeCurrency(CurrencyAccount& account, int amount, const std::string& eventId,
                        const std::string& eventItemId, bool writeChanges, bool createEvent);
    /// Doesn't look at the balance: ask `CanDebit` first.
    int TakeCurrency(const std::string& accountId, int amount, const std::string& receiptData,
                     const std::string& eventId, const std::string& eventItemId, bool writeChanges, bool createEvent);
    int TakeCurrency(CurrencyAccount& account, int amount, const std::string& receiptData, const std::string& eventId,
                     const std::string& eventItemId, bool writeChanges, bool createEvent);

    /// An event that is filled in, but not yet added.
    std::shared_ptr<IBigQueryEventBuilder> CreateCurrencyBuilder(const std::string& eventId, const std::string& itemId,
                                                                 const std::string& currencyId, int64_t amount,
                                                                 int balance);
    void AddReceiptEvent(const std::string& receiptData, const std::string& eventItemId);

protected:
    /// The steps of every change. `report` runs after the write, and before the listeners.
    int ChangeBalance(CurrencyAccount& account, void (CurrencyAccount::*change)(int), int amount, bool writeChanges,
                      const std::function<void()>& report);

    std::shared_ptr<CurrencyState> currencyState;

private:
    void CheckAndFireBalanceChangeEvent(const CurrencyAccount& account, int oldBalance);

    bool areChanges = false;
};

}
