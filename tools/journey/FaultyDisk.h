#pragma once

#include <atomic>
#include <cstdint>

namespace Journey {

/// The disk below the game's data folder, with accidents. The phone's own files there are spared: its store must know
/// what it has sold.
namespace FaultyDisk {

/// While true, nothing can be written.
extern std::atomic<bool> isFull;
/// From 0 on, the next write ends the game by SIGKILL after so many bytes.
extern std::atomic<int64_t> bytesUntilKill;

}

}
