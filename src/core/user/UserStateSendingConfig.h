#pragma once

#include <string>

#include "engine/values/Format.h"
#include "engine/values/Json.h"

namespace Brenvik {

/// Settings of one upload of the player's state.
struct UserStateSendingConfig {
    enum class ESendingMode {
        Normal,
        ForcingOverwriteAsNew,           // the backend forgets what it keeps
        ForcingOverwriteAsNewWithRemote, // the same, though that came from another device
        ForcingOverwriteAsRestored,
        Adjusted, // confirms an adjustment that the backend made
    };

    UserStateSendingConfig(ESendingMode sendingMode, std::string serverBaseUrl, bool isAgeGatePassed,
                           Engine::Json queryParams = {}, std::string playerId = {}, std::string legacyPlayerId = {})
        : sendingMode(sendingMode), serverBaseUrl(std::move(serverBaseUrl)), isAgeGatePassed(isAgeGatePassed),
          playerId(std::move(playerId)), legacyPlayerId(std::move(legacyPlayerId)),
          queryParams(std::move(queryParams)) {}

    ESendingMode sendingMode;
    std::string serverBaseUrl;
    bool isAgeGatePassed;
    std::string playerId;        // empty: none
    std::string legacyPlayerId;  // empty: none
    Engine::Json queryParams;    // for the body; the address doesn't use it
    bool ignoresRefusal = false; // goes out though the backend refused the last one, and overwrites nothing

    std::string ToString() const {
        constexpr const char* modes[] = {"Normal", "ForcingOverwriteAsNew", "ForcingOverwriteAsNewWithRemote",
                                         "ForcingOverwriteAsRestored", "Adjusted"};
        return Engine::Format("[UserStateSendingConfig: SendingMode={0}, ServerBaseUrl={1}, IsAgeGatePassed={2}, "
                              "PlayerId={3}, LegacyPlayerId={4}]",
                              modes[static_cast<int>(sendingMode)], serverBaseUrl, isAgeGatePassed, playerId,
                              legacyPlayerId);
    }

    /// The backend is told to take this upload whatever it keeps.
    bool IsForcing() const {
        return sendingMode >= ESendingMode::ForcingOverwriteAsNew &&
               sendingMode <= ESendingMode::ForcingOverwriteAsRestored;
    }
};

}
