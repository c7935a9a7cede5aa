#pragma once

#include "core/rest/RestCallException.h"
#include "engine/values/Json.h"

namespace Brenvik {

/// The backend refused the player's state: it keeps another one.
struct NotAcceptableRestCallException : RestCallException {
    NotAcceptableRestCallException(const std::string& message, bool isPlayerIdConflict, Engine::Json responseBody)
        : RestCallException(message), isPlayerIdConflict(isPlayerIdConflict), responseBody(std::move(responseBody)) {}

    bool isPlayerIdConflict;
    Engine::Json responseBody;
};

}
