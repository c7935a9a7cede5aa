#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class GridManager;
}

namespace Brenvik::Velmora {

/// Not built yet: the phone's side of consent.
class GdprConsentPlugin : public Engine::Object {
public:
    Engine::Wired<GridManager> gridManager;
};

}
