#pragma once

namespace Engine {

/// Registers every class of the engine that content, sequences and tools reach, and sets up the modules' part in the
/// frame. The second call does nothing. The other layers have such a function too, called after this one.
void RegisterEngine();

}
