#pragma once

#include "engine/program/Program.h"

namespace Brenvik::Velmora {

/// What may come by itself between two steps of a test or a tool. Whoever is about one of these asks for it.
struct Interruptions {
    bool tutorials = false;
    bool offers = false;      // the posters that open over home
    bool newMissions = false; // their pop-up
    bool scoreEvent = false;
    bool tokenEvent = false;
};

/// The real game, which knows nothing of being tested: its player has done the tutorials and seen the new missions, and
/// the stand-in phone's configuration has no posters and no events. What a device file adds to it stays.
///
/// `wanted` is read at the start, and must live as long as the game runs. One process may run several games in turn.
Engine::Game QuietGame(const Interruptions& wanted);
/// Without any of the interruptions.
Engine::Game QuietGame();

}
