#pragma once

namespace Brenvik::Velmora {

/// Not built yet: a stored game of another device, offered to the player.
class UserStateRestoreHelper {
public:
    bool IsRestoreReady() const { return false; }
};

}
