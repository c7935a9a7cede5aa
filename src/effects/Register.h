#pragma once

namespace Brenvik::Velmora {

/// Makes the classes of this folder known to content. `RegisterGame` calls it once.
/// Comes before the folders whose classes derive from it; the other effects derive from theirs.
void RegisterScenery();
void RegisterEffects();

}
