#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the player's state, on disk and in the backend.
class UserManager : public Engine::Object {
public:
    void Init() {}
    void SaveState([[maybe_unused]] bool sendToBackend, [[maybe_unused]] bool saveToDisk) {}
    void SendUserStateToBackend([[maybe_unused]] bool force, [[maybe_unused]] bool accountLogin) {}
    void SendNewSessionUserData() {}
};

}
