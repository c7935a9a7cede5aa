/*
 * Declares the one call that registers the game-over components and states.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterGameOver();

}
