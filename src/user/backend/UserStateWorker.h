#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class StoreManager;
class UserManager;
class UserStateSender;
class VqBigQueryTracker;

/// Not built yet: queues the uploads of the player's state.
class UserStateWorker : public Engine::Object {
public:
    Engine::Wired<UserManager> userManager;
    Engine::Wired<StoreManager> storeManager;
    Engine::Wired<UserStateSender> userStateSender;
    Engine::Wired<VqBigQueryTracker> bqTracker;

    void Init() {}
    void OnAppStart() {}
};

}
