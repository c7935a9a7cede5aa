/*
 * Keeps the name and the query text of each sending mode in one table. ModeQuery takes the query
 * text and ToText the name, both through DescribeSendingMode, which checks the range before it
 * indexes.
 */
#include "core/user/UserStateSendingConfig.h"

#include "engine/base/Error.h"
#include "engine/values/Format.h"

namespace Brenvik {

namespace {

struct SendingMode {
    const char* name;
    const char* query;
};
// The rows follow the order of ESendingMode, whose value is the index: Adjusted is 4 and finds the
// fifth row. A mode added or moved there needs the same change here.
constexpr SendingMode SendingModes[] = {
    {"Normal", ""},
    {"ForcingOverwriteAsNew", "&fOM=NEW"},
    {"ForcingOverwriteAsNewWithRemote", "&fOM=MASTER"},
    {"ForcingOverwriteAsRestored", "&fOM=RESTORED"},
    {"Adjusted", "&fOM=ADJUSTED"},
};

const SendingMode& DescribeSendingMode(UserStateSendingConfig::ESendingMode mode) {
    // A negative mode becomes a huge size_t, so the single comparison below rejects both ends of
    // the range.
    auto index = static_cast<size_t>(mode);
    if (index >= std::size(SendingModes))
        throw Engine::ArgumentOutOfRangeError("Unknown sending mode " + std::to_string(index));
    return SendingModes[index];
}

}

UserStateSendingConfig::UserStateSendingConfig(ESendingMode sendingMode, std::string serverBaseUrl, bool isAgeGatePassed,
                                               Engine::Json queryParams, std::string playerId,
                                               std::string legacyPlayerId)
    : sendingMode(sendingMode), serverBaseUrl(std::move(serverBaseUrl)), isAgeGatePassed(isAgeGatePassed),
      playerId(std::move(playerId)), legacyPlayerId(std::move(legacyPlayerId)), queryParams(std::move(queryParams)) {}

std::string UserStateSendingConfig::ModeQuery() const { return DescribeSendingMode(sendingMode).query; }

// Leaves out queryParams and ignoresRefusal, and throws for a mode outside the table.
std::string UserStateSendingConfig::ToText() const {
    return Engine::Format("[UserStateSendingConfig: SendingMode={0}, ServerBaseUrl={1}, IsAgeGatePassed={2}, "
                          "PlayerId={3}, LegacyPlayerId={4}]",
                          DescribeSendingMode(sendingMode).name, serverBaseUrl, isAgeGatePassed, playerId, legacyPlayerId);
}

}
