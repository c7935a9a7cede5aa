#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class BigQueryTracker;
}

namespace Brenvik::Velmora {

class GdprConsentPlugin;

/// Not built yet: which advertisers have the player's consent.
class GdprConsentManager : public Engine::Object {
public:
    Engine::Wired<GdprConsentPlugin> gdprConsentPlugin;
    Engine::Wired<BigQueryTracker> bqTracker;
};

}
