/*
 * Turns the "u" object of a reply into a BeUser, all or nothing. The helpers read absent values as
 * zero or missing, and throw for values that are present but malformed. Unmarshal turns such an
 * error into null, so a half-read user never gets out.
 */
#include "user/backend/UserStateUnmarshaller.h"

#include "characters/roster/CharacterState.h"
#include "core/user/BasicUserData.h"
#include "engine/values/Numbers.h"
#include "user/progress/BuilderStateModel.h"

namespace Brenvik::Velmora {

namespace {

using Engine::Json;
using UserStateUnmarshaller::IsAbsent;

// An absent object comes back as a missing node, whose own keys then read as absent too. This is
// how a reply without "cVs" still yields zeroed accounts.
Json ObjectIn(const Json& parent, std::string_view key) {
    const Json node = parent[key];
    if (IsAbsent(node)) return {};
    if (!node.IsObject()) throw Engine::FormatError(std::string(key) + " is no object");
    return node;
}

// Parses in 64 bits first, so that the range is checked before the cast can cut anything off. As
// an int, 3000000000 throws instead of wrapping, and so does -1 where least is 0.
template <class T> T NumberIn(const Json& parent, std::string_view key, T least = std::numeric_limits<T>::min()) {
    if (IsAbsent(parent[key])) return 0;
    const auto number = Engine::ParseInt64(parent[key].AsText());
    if (!number || *number < least || *number > std::numeric_limits<T>::max())
        throw Engine::FormatError(std::string(key) + " is no number in its range");
    return static_cast<T>(*number);
}

std::shared_ptr<VqCurrencyState> ReadCurrencies(const Json& entries) {
    std::vector<VqCurrencyAccount> accounts;
    // Walks the known currencies, not the reply's keys: each gets an account in this fixed order,
    // and unknown keys are ignored.
    for (const std::string_view id : VqCurrencyManager::BackendCurrencies) {
        const Json entry = ObjectIn(entries, id);
        if (entry.Has("id") && entry["id"].AsText() != id) throw Engine::FormatError("an account has another's id");
        accounts.emplace_back(std::string(id), NumberIn<int>(entry, "b"), NumberIn<int64_t>(entry, "cC"),
                              NumberIn<int64_t>(entry, "cD"));
    }
    return std::make_shared<VqCurrencyState>(accounts);
}

std::shared_ptr<BeUser> ReadUser(const Json& node) {
    auto user = std::make_shared<BeUser>();
    // A negative score is raised to 0, whereas a negative multiplier or counter rejects the whole
    // user.
    user->highScore = std::max<int64_t>(NumberIn<int64_t>(node, "hSV2"), 0);
    user->multiplier = NumberIn<int>(node, "mV2", 0);
    user->currencyState = ReadCurrencies(ObjectIn(node, "cVs"));
    user->tutorialState = NumberIn<int64_t>(node, "tS");
    user->rewardedGadgets = NumberIn<int64_t>(node, "rGs");
    user->numberOfAllHitRaccoons = NumberIn<int>(node, "nRc", 0);
    user->numberOfAllRuns = NumberIn<int>(node, "nORs", 0);
    user->numberOfAllUpgrades = NumberIn<int>(node, "nOUs", 0);
    user->numberOfSpecialEvents = NumberIn<int>(node, "nOSEs", 0);
    if (!IsAbsent(node["rId"]) && !node["rId"].IsText()) throw Engine::FormatError("rId is no text");
    // An id that is text but can't be decoded becomes empty and doesn't reject the user.
    user->playerId = BasicUserData::DecodePlayerId(node["rId"].AsText()).value_or("");
    // An empty object counts as no characters, so characterState stays missing and isn't parsed
    // below.
    if (const Json heroes = ObjectIn(node, "cS"); !heroes.Names().empty()) user->characterState = heroes;
    user->builderState = ObjectIn(node, "bS");
    user->scoreEventData = ObjectIn(node, "sED");

    // Their owners throw for what they can't read.
    if (user->characterState.Exists()) CharacterState().FromBEJson(user->characterState);
    // The parsed object is thrown away, as only its exception matters; the user keeps the raw
    // JSON.
    if (user->builderState.Exists()) Model::BuilderState().FromBEJson(user->builderState);
    return user;
}

}

// Zero, false and an empty object count as present.
bool UserStateUnmarshaller::IsAbsent(const Json& node) {
    return !node.Exists() || node.IsNull() || (node.IsText() && node.AsText().empty());
}

std::shared_ptr<BeUser> UserStateUnmarshaller::Unmarshal(const Json& reply) {
    // The caller can't tell a reply without a user from an unreadable one: both give null.
    if (!reply["u"].IsObject()) return nullptr;
    try {
        return ReadUser(reply["u"]);
    } catch (const Engine::Error&) {
        return nullptr;
    }
}

}
