#pragma once

namespace Brenvik::Velmora {

/// Registers what pictures are made of: skies, lenses, shadows, the home poster and the sample scenes. The second call does
/// nothing.
void RegisterScenery();

}
