#pragma once

#include <string>

#include "core/user/UserStateSendingConfig.h"
#include "engine/values/DateTime.h"

/// An upload of the player's state as the backend takes it.
namespace Brenvik::UserStateRequest {

/// An address of the backend with the player's id, the time and their signature. What of an id would change the query
/// is escaped there; the plain text is what is signed.
std::string SignedAddress(const std::string& address, const std::string& commonQuery, const std::string& userId,
                          const std::string& signatureMagic);
/// The signed address of an upload.
std::string Address(const UserStateSendingConfig& config, const std::string& restPath, const std::string& commonQuery,
                    const std::string& userId, const std::string& signatureMagic);

/// Waits for the reply. The backend's refusals throw: see NotAcceptableRestCallException.
Engine::Json Send(const std::string& url, const std::string& userAgentName, Engine::TimeSpan timeout,
                  const Engine::Json& body);

}
