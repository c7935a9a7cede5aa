#pragma once

namespace Brenvik::Velmora {

/// Registers the game's classes that content and the phone's messages reach, after those of the layers below. The second
/// call does nothing.
void RegisterGame();

}
