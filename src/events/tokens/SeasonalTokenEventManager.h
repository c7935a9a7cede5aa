#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the seasonal token event.
class SeasonalTokenEventManager : public Engine::Object {};

}
