#pragma once

namespace Brenvik::Velmora {

/// Registers every class of this folder. A second call does nothing.
void RegisterSettings();

}
