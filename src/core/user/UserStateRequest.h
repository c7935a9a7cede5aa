#pragma once

#include <string>

#include "core/user/UserStateSendingConfig.h"
#include "engine/values/DateTime.h"

/// An upload of the player's state as the backend takes it.
namespace Brenvik::UserStateRequest {

/// The signed address. What of an id would change the query is escaped there; the plain text is what is signed.
std::string Address(const UserStateSendingConfig& config, const std::string& restPath, const std::string& commonQuery,
                    const std::string& userId, const std::string& signatureMagic);

/// Waits for the reply. The backend's refusals throw: see NotAcceptableRestCallException.
Engine::Json Send(const std::string& url, const std::string& userAgentName, Engine::TimeSpan timeout,
                  const Engine::Json& body);

}
