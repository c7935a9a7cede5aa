/*
 * Builds an upload of the player's state, sends it and checks the reply's shape. The URL and the
 * request come from the base class; this code adds a confirmation flag to the one and a check of
 * the reply to the other. The body compares the snapshot with its backendFields, the values last
 * acknowledged, and never changes them. Values of an upload that fails therefore still differ, and
 * go out with the next one.
 */
#include "user/backend/UserStateSender.h"

#include "core/logging/KvLog.h"
#include "core/util/BuildConfig.h"
#include "user/backend/UserStateUnmarshaller.h"

namespace Brenvik::Velmora {

using Engine::Json;

void UserStateSender::Init() { Init("/rest/apps/kv/velmora/v1/users", BuildConfig::SigningSalt()); }

std::string UserStateSender::PrepareUrl(const BeUser& user, const VqUserStateSendingConfig& config,
                                        const std::string& userId, const std::string& commonQuery) {
    const std::string url = AbstractUserStateSender::PrepareUrl(user, config, userId, commonQuery);
    // Joined with "&", so the base's URL must already carry a query.
    return config.confirmAdjustment ? url + "&fOM=ADJUSTED" : url;
}

Json UserStateSender::PrepareBody(const BeUser& user, const VqUserStateSendingConfig&) {
    const BackendFields& last = user.backendFields;
    Json body = Json::Object();
    const auto write = [&](const char* key, int64_t value, int64_t lastValue) {
        // With 500 acknowledged, a score of 500 is left out and 650 is written; a forced snapshot
        // writes both.
        if (user.forceSendEverything || value != lastValue) body.Set(key, value);
    };
    write("hSV2", user.highScore, last.lastHighScore);
    write("mV2", user.multiplier, last.lastMultiplier);
    write("tS", user.tutorialState, last.lastTutorialState);
    write("rGs", user.rewardedGadgets, last.lastRewardedGadgets);
    write("nORs", user.numberOfAllRuns, last.numberOfAllRuns);
    write("nOUs", user.numberOfAllUpgrades, last.numberOfAllUpgrades);
    write("nOSEs", user.numberOfSpecialEvents, last.numberOfSpecialEvents);

    Json currencies = Json::Object();
    // One index serves both lists, so lastBalances must keep the order of BackendCurrencies.
    for (size_t i = 0; i < last.lastBalances.size(); ++i) {
        const std::string_view id = VqCurrencyManager::BackendCurrencies[i];
        currencies.Set(id, GetCurrencyJson(*user.currencyState, id, last.lastBalances[i], user.forceSendEverything));
    }
    if (currencies.Count() > 0) body.Set("cVs", currencies);

    body.Set("rId", user.playerId);
    // Both states go into every body without a comparison, and a missing one as an explicit null.
    body.Set("cS", user.characterState.Exists() ? user.characterState : nullptr);
    body.Set("bS", user.builderState.Exists() ? user.builderState : nullptr);
    if (user.scoreEventData.Exists())
        body.Set("sED", user.scoreEventData);
    else
        KvLog::ErrorT(Tag, "Score Event Data cannot be null!");
    return body;
}

Json UserStateSender::GetCurrencyJson(const VqCurrencyState& state, std::string_view id, int lastBalance, bool force) {
    const VqCurrencyAccount& account = state.GetVqAccount(id);
    // The balance alone decides; the two totals only travel along with it.
    if (!force && account.Balance() == lastBalance) return {};
    return Json::Object(
        {{"id", id}, {"b", account.Balance()}, {"cC", account.CumulativeCredit()}, {"cD", account.CumulativeDebit()}});
}

Json UserStateSender::SendToBackend(const std::string& url, const Json& body) {
    Json reply = AbstractUserStateSender::SendToBackend(url, body);
    if (BuildConfig::IsDevel() && Engine::Trim(reply["responseCode"].AsText()) == "304")
        KvLog::ErrorT(Tag, "304 Not Modified");
    // An absent user is a valid reply. An array, a number or a text with content throws before the
    // caller gets the reply.
    const Json user = reply["u"];
    if (!user.IsObject() && !UserStateUnmarshaller::IsAbsent(user))
        throw RestCallException("The backend's user is no object");
    return reply;
}

}
