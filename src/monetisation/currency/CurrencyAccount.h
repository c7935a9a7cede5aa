#pragma once

#include <string>

namespace Brenvik::Velmora {

/// How many of one countable thing the player owns. The balance stops at the ends of its range instead of running over.
class CurrencyAccount {
public:
    CurrencyAccount(std::string id, int balance) : id(std::move(id)), balance(balance) {}
    virtual ~CurrencyAccount() = default;

    const std::string& Id() const { return id; }
    int Balance() const { return balance; }

    virtual std::string ToString() const;
    virtual void Credit(int amount);
    /// Takes the amount whatever the balance is: ask `CanDebit` first.
    virtual void Debit(int amount);
    /// Throws ArgumentError for an amount below 0.
    bool CanDebit(int amount) const;

private:
    std::string id;
    int balance;
};

struct CurrencyBalanceChangeEvent {
    const CurrencyAccount& account; // has the new balance
    int oldBalance;

    std::string ToString() const;
};

}
