#pragma once

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

class RunnerController;

/// Moves the spot, which arrives as the character's position, to where the character can go on. It fails only among
/// rooftops, when there is no roof to stand on.
bool FindSafePosition(RunnerController& run, Engine::Vector3& safeSpot);

}
