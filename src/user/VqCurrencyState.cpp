#include "user/VqCurrencyState.h"

#include "engine/maths/Maths.h"
#include "engine/values/Format.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using Engine::Json;

std::string VqCurrencyAccount::ToString() const {
    return Engine::Format("[CurrencyAccount: Id={0}, Balance={1}, CumulativeDebit={2}, CumulativeCredit={3}]", Id(),
                          Balance(), cumulativeDebit, cumulativeCredit);
}

void VqCurrencyAccount::Credit(int amount) {
    CurrencyAccount::Credit(amount);
    cumulativeCredit = Engine::SaturatedSum<int64_t>(cumulativeCredit, amount);
}

void VqCurrencyAccount::Debit(int amount) {
    CurrencyAccount::Debit(amount);
    cumulativeDebit = Engine::SaturatedSum<int64_t>(cumulativeDebit, amount);
}

VqCurrencyState::VqCurrencyState(const std::vector<VqCurrencyAccount>& initial, bool youTubeSubscribeRewarded)
    : CurrencyState(Accounts(), youTubeSubscribeRewarded) {
    for (const VqCurrencyAccount& account : initial) Put(std::make_shared<VqCurrencyAccount>(account));
    TryRepairAccounts();
}

VqCurrencyState::VqCurrencyState(const Json& json) {
    Read(json);
    TryRepairAccounts();
}

std::shared_ptr<VqCurrencyState> VqCurrencyState::Snapshot() const {
    std::vector<VqCurrencyAccount> copies;
    for (const auto& account : AllAccounts()) copies.push_back(static_cast<const VqCurrencyAccount&>(*account));
    return std::make_shared<VqCurrencyState>(copies, youTubeSubscribeRewarded);
}

void VqCurrencyState::TryRepairAccounts() {
    for (const std::string_view id : VqCurrencyManager::AllCurrencies)
        if (!FindAccount(id)) Put(std::make_shared<VqCurrencyAccount>(std::string(id), 0));
}

std::shared_ptr<CurrencyAccount> VqCurrencyState::JsonToAccount(const Json& node) const {
    return std::make_shared<VqCurrencyAccount>(node["id"].AsText(), node["balance"].AsInt(), node["cC"].AsInt64(),
                                               node["cD"].AsInt64());
}

Json VqCurrencyState::AccountToJson(const CurrencyAccount& account) const {
    const auto& counted = static_cast<const VqCurrencyAccount&>(account);
    return CurrencyState::AccountToJson(account)
        .Set("cC", counted.CumulativeCredit())
        .Set("cD", counted.CumulativeDebit());
}

}
