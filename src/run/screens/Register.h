#pragma once

namespace Brenvik::Velmora {

/// Registers the screens over a run, and those of game over.
void RegisterRunScreens();

}
