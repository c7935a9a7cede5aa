#pragma once

#include "monetisation/currency/CurrencyState.h"

namespace Brenvik::Velmora {

/// Also counts all that was ever credited and debited.
class VqCurrencyAccount : public CurrencyAccount {
public:
    VqCurrencyAccount(std::string id, int balance, int64_t cumulativeCredit = 0, int64_t cumulativeDebit = 0)
        : CurrencyAccount(std::move(id), balance), cumulativeCredit(cumulativeCredit),
          cumulativeDebit(cumulativeDebit) {}

    int64_t CumulativeCredit() const { return cumulativeCredit; }
    int64_t CumulativeDebit() const { return cumulativeDebit; }

    std::string ToString() const override;
    void Credit(int amount) override;
    void Debit(int amount) override;

private:
    int64_t cumulativeCredit;
    int64_t cumulativeDebit;
};

/// The game's accounts. Each of `VqCurrencyManager::AllCurrencies` has one, whatever the state was made from.
class VqCurrencyState : public CurrencyState {
public:
    /// Takes copies of the accounts.
    explicit VqCurrencyState(const std::vector<VqCurrencyAccount>& initial, bool youTubeSubscribeRewarded = false);
    explicit VqCurrencyState(const Engine::Json& json);

    /// A state with accounts of its own, which later changes don't reach.
    std::shared_ptr<VqCurrencyState> Snapshot() const;
    /// Throws ArgumentError for an id without an account.
    VqCurrencyAccount& GetVqAccount(std::string_view id) const {
        return static_cast<VqCurrencyAccount&>(GetAccount(id));
    }

protected:
    std::shared_ptr<CurrencyAccount> JsonToAccount(const Engine::Json& node) const override;
    Engine::Json AccountToJson(const CurrencyAccount& account) const override;

private:
    void TryRepairAccounts();
};

}
