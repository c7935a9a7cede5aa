/*
 * Keeps the player's currency accounts in one list and turns it into JSON and back. Both
 * constructors add accounts through Put, which keeps one entry per id. Lookups walk the list and
 * hand out the live account, not a copy, so a change made through the result shows in the saved
 * form.
 */
#include "monetisation/currency/CurrencyState.h"

#include "core/util/Assert.h"

namespace Brenvik::Velmora {

using Engine::Json;

CurrencyState::CurrencyState(const Accounts& initial, bool youTubeSubscribeRewarded)
    : youTubeSubscribeRewarded(youTubeSubscribeRewarded) {
    for (const auto& account : initial) Put(account);
}

// While this constructor runs, virtual calls stop at this class, so a subclass's JsonToAccount
// isn't used here. Such a subclass starts from the other constructor and calls Read itself.
CurrencyState::CurrencyState(const Json& json) { Read(json); }

CurrencyAccount* CurrencyState::FindAccount(std::string_view id) const {
    const auto found = std::ranges::find(accounts, id, &CurrencyAccount::Id);
    return found == accounts.end() ? nullptr : found->get();
}

CurrencyAccount& CurrencyState::GetAccount(std::string_view id) const {
    CurrencyAccount* account = FindAccount(id);
    if (!account) throw Engine::ArgumentError("there is no account for the currency " + Engine::QuoteJson(id));
    return *account;
}

// A later account takes the place of the one with its id: coins 5, gems 1, then coins 9 leaves
// coins 9, gems 1. Pointers got earlier for that id don't follow the exchange. The account must
// not be null.
void CurrencyState::Put(std::shared_ptr<CurrencyAccount> account) {
    const auto found = std::ranges::find(accounts, account->Id(), &CurrencyAccount::Id);
    if (found == accounts.end())
        accounts.push_back(std::move(account));
    else
        *found = std::move(account);
}

// Accounts already in the list stay unless the JSON names their id, whereas the flag is
// overwritten in any case.
void CurrencyState::Read(const Json& json) {
    for (const Json& node : json["accounts"].Items()) Put(JsonToAccount(node));
    youTubeSubscribeRewarded = json["youtubeRewarded"].AsBool();
}

Json CurrencyState::ToJson() const {
    Json nodes = Json::Array();
    for (const auto& account : accounts) nodes.Add(AccountToJson(*account));
    return Json::Object({{"accounts", nodes}, {"youtubeRewarded", youTubeSubscribeRewarded}});
}

std::shared_ptr<CurrencyAccount> CurrencyState::JsonToAccount(const Json& node) const {
    return std::make_shared<CurrencyAccount>(node["id"].AsText(), node["balance"].AsInt());
}

Json CurrencyState::AccountToJson(const CurrencyAccount& account) const {
    return Json::Object({{"id", account.Id()}, {"balance", account.Balance()}});
}

std::string CurrencyState::ToString() const {
    std::string list;
    for (const auto& account : accounts) list += (list.empty() ? "" : ",") + account->ToString();
    return Engine::Format("[CurrencyState: Accounts={0}, YouTubeSubscribeRewarded={1}]", list,
                          youTubeSubscribeRewarded);
}

}
