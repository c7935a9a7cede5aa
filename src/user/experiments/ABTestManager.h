#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class GadgetsManager;
class SpecialEventsManager;

/// Not built yet: the test groups that the player belongs to.
class ABTestManager : public Engine::Object {
public:
    void ApplyProperties(ConfigDispatcher&, GadgetsManager&, SpecialEventsManager*) {}
    void Init() {}
};

}
