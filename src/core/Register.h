#pragma once

namespace Brenvik {

/// Registers the classes of this layer that content and the phone's messages reach, after those of the engine. The
/// second call does nothing.
void RegisterCore();

}
