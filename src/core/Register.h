#pragma once

namespace Brenvik {

/// Registers the classes of this layer that content and the phone's messages reach.
void RegisterCore();

}
