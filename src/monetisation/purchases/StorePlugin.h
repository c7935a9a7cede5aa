#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class StoreManager;

/// Not built yet: the phone's side of the store.
class StorePlugin : public Engine::Component {
public:
    Engine::Wired<StoreManager> storeManager;
    /// Whether the player has ever bought anything.
    static bool IsPaidUser();

    static void Register();
};

}
