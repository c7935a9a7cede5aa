#pragma once

namespace Brenvik::Velmora {

/// Registers worlds, stages, level blocks and their notation.
void RegisterTrack();

}
