#pragma once

#include "engine/program/Program.h"

namespace Brenvik::Velmora {

/// What the program runs: every class of the game, and the scene it starts with.
Engine::Game VelmoraGame();

}
