#pragma once

namespace Engine {

/// What the process holds of the system's memory without using it.
namespace UnusedMemory {

/// The code of the program and its libraries comes from their files as it runs, and much of it runs only once: as the
/// game starts, or as a driver without a graphics card compiles, which takes 50 MB. Call this in each frame: when there
/// is more than a running game needs, it gives back all code at the start, and later the compiler's. Libraries of which
/// anything was changed in memory stay whole.
void GiveCodeBack();

/// The heap keeps what was freed. Gives it back if the process has grown since the last time; that costs a frame 10 ms.
void GiveHeapBack();

}

}
