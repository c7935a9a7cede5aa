#pragma once

namespace Brenvik::Velmora {

/// Registers the classes of the kit and the names of its colours.
void RegisterKit();

}
