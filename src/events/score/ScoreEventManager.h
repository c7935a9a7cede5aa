#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

/// Not built yet: the score event.
class ScoreEventManager : public Engine::Object {};

}
