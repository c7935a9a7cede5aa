/*
 * Takes the place of the C library's `write`, so that two switches can make writes to the game's
 * files fail or break off in a kill, while others pass straight to the kernel.
 */
#include "FaultyDisk.h"

#include <algorithm>
#include <cerrno>
#include <csignal>
#include <filesystem>

#include <sys/syscall.h>
#include <unistd.h>

#include "engine/storage/Files.h"

namespace Journey {

std::atomic<bool> FaultyDisk::isFull = false;
std::atomic<int64_t> FaultyDisk::bytesUntilKill = -1;

static bool IsGameFile(int handle) {
    std::error_code none;
    const std::string path = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(handle), none);
    return path.starts_with(Engine::Files::PathTo("")) && !path.starts_with(Engine::Files::PathTo("phone"));
}

}

/// Stands before the system's own, through which the engine writes its files.
extern "C" ssize_t write(int handle, const void* bytes, size_t count) {
    using namespace Journey;
    const int64_t last = FaultyDisk::bytesUntilKill;
    if ((FaultyDisk::isFull || last >= 0) && IsGameFile(handle)) {
        if (FaultyDisk::isFull) {
            errno = ENOSPC;
            return -1;
        }
        // Calling `write` by name here would recurse. With 100 set, a write of 4096 bytes leaves
        // 100 in the file and one of 40 leaves all 40; the kill follows either way.
        syscall(SYS_write, handle, bytes, std::min(count, static_cast<size_t>(last)));
        kill(getpid(), SIGKILL);
    }
    return syscall(SYS_write, handle, bytes, count);
}
