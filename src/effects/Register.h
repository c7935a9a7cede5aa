#pragma once

namespace Brenvik::Velmora {

/// Makes the classes of this folder known to content. `RegisterGame` calls it once.
void RegisterEffects();

}
