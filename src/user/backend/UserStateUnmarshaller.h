#pragma once

#include "user/LocalUser.h"

namespace Brenvik::Velmora {

namespace UserStateUnmarshaller {

/// For a value that it doesn't have, the backend leaves the key out, or writes null or an empty text.
bool IsAbsent(const Engine::Json& node);

/// The saved game in a reply of the backend. None if there is none, or if any part of it has a wrong shape, type or id:
/// whatever this gives can be restored whole.
std::shared_ptr<BeUser> Unmarshal(const Engine::Json& reply);

}

}
