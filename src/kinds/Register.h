#pragma once

namespace Brenvik::Velmora {

/// Gives content the names of what there is in the game. `RegisterGame` calls it once.
void RegisterKinds();

}
