#pragma once

#include <memory>
#include <vector>

#include "engine/values/Json.h"
#include "monetisation/currency/CurrencyAccount.h"

namespace Brenvik::Velmora {

/// All of the player's accounts. A copy shares the accounts with its original.
class CurrencyState {
public:
    using Accounts = std::vector<std::shared_ptr<CurrencyAccount>>;

    bool youTubeSubscribeRewarded = false; // only carried along in the saved form

    /// Of two accounts with one id the later counts.
    explicit CurrencyState(const Accounts& initial = Accounts(), bool youTubeSubscribeRewarded = false);
    explicit CurrencyState(const Engine::Json& json);
    virtual ~CurrencyState() = default;

    const Accounts& AllAccounts() const { return accounts; }
    CurrencyAccount* FindAccount(std::string_view id) const;
    /// Throws ArgumentError for an id without an account.
    CurrencyAccount& GetAccount(std::string_view id) const;
    int GetBalance(std::string_view id) const { return GetAccount(id).Balance(); }

    Engine::Json ToJson() const;
    virtual std::string ToString() const;

protected:
    virtual std::shared_ptr<CurrencyAccount> JsonToAccount(const Engine::Json& node) const;
    virtual Engine::Json AccountToJson(const CurrencyAccount& account) const;
    /// A subclass calls it from its own constructor, where its `JsonToAccount` counts.
    void Read(const Engine::Json& json);
    void Put(std::shared_ptr<CurrencyAccount> account);

private:
    Accounts accounts; // in the order in which they came
};

/// Where the state is kept between starts.
class CurrencyStateStore {
public:
    virtual ~CurrencyStateStore() = default;
    virtual std::shared_ptr<CurrencyState> LoadCurrencyState() = 0;
    virtual void SaveCurrencyState(const CurrencyState& state) = 0;
};

}
