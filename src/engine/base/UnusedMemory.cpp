#include "engine/base/UnusedMemory.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstdio>
#include <string_view>

#include <fcntl.h>
#include <link.h>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Engine::UnusedMemory {
namespace {

constexpr long Mb = 1024 * 1024;

/// The file's beginning, read without taking memory from the heap; empty where the system doesn't tell.
template <size_t Size> std::string_view ReadInto(std::array<char, Size>& text, const char* file) {
    const int opened = open(file, O_RDONLY | O_CLOEXEC);
    if (opened < 0) return {};
    const ssize_t length = read(opened, text.data(), Size);
    close(opened);
    return {text.data(), static_cast<size_t>(std::max<ssize_t>(length, 0))};
}

/// In bytes; 0 where the system doesn't tell.
struct Held {
    long own = 0;
    long fromFiles = 0;

    static Held Now() {
        std::array<char, 100> text{}; // it ends with a 0
        long all = 0, fromFiles = 0;
        ReadInto(text, "/proc/self/statm");
        if (std::sscanf(text.data(), "%*d %ld %ld", &all, &fromFiles) != 2) return {};
        const long page = sysconf(_SC_PAGESIZE);
        return {(all - fromFiles) * page, fromFiles * page};
    }
};

/// False when something was written there, which then stands in no file: a debugger's breakpoint, an overlay's way into
/// the driver, or code that was moved to larger pages.
bool CanBeReadAgain(uintptr_t start, uintptr_t end, uintptr_t page) {
    constexpr uint64_t InMemory = uint64_t(1) << 63, Swapped = uint64_t(1) << 62, OfItsFile = uint64_t(1) << 61;
    std::array<uint64_t, 1024> states{}; // of pages
    const int opened = open("/proc/self/pagemap", O_RDONLY | O_CLOEXEC);
    bool can = opened >= 0;
    for (uintptr_t at = start; can && at < end; at += states.size() * page) {
        const size_t count = std::min(states.size(), (end - at) / page), size = count * sizeof states[0];
        const auto place = static_cast<off_t>(at / page * sizeof states[0]);
        can = pread(opened, states.data(), size, place) == static_cast<ssize_t>(size);
        for (size_t i = 0; can && i < count; ++i) can = !(states[i] & (InMemory | Swapped)) || states[i] & OfItsFile;
    }
    if (opened >= 0) close(opened);
    return can;
}

/// Gives back what is only read: the rest of a library is changed while it loads.
void GiveBack(const dl_phdr_info& library) {
    // Each range stops all threads for a moment, so that a hundred small libraries would cost a frame 20 ms.
    constexpr uintptr_t SmallestRange = Mb / 2;
    const uintptr_t page = static_cast<uintptr_t>(sysconf(_SC_PAGESIZE));
    for (int i = 0; i < library.dlpi_phnum; ++i) {
        const auto& part = library.dlpi_phdr[i];
        if (part.p_type != PT_LOAD || part.p_flags & PF_W) continue;
        const uintptr_t start = (library.dlpi_addr + part.p_vaddr) / page * page;
        const uintptr_t end = (library.dlpi_addr + part.p_vaddr + part.p_filesz) / page * page;
        if (start + SmallestRange <= end && CanBeReadAgain(start, end, page))
            madvise(reinterpret_cast<void*>(start), end - start, MADV_DONTNEED);
    }
}

}

void GiveCodeBack() {
    constexpr long NeededByARunningGame = 24 * Mb, Much = Mb;
    constexpr int FramesBetween = 10;
    constexpr int FramesOfTheStart = 150; // later, a change of screen would wait for code that has just gone
    static int frames = 0;
    static long least = 0; // since the last time
    if (frames++ % FramesBetween != 0) return;
    const long held = Held::Now().fromFiles;
    least = std::min(least, held);
    if (held < std::max(NeededByARunningGame, least + Much)) return;
    // Asked anew each time, since libraries come and go; none goes while this lasts.
    const auto giveBack = [](dl_phdr_info* library, size_t, void*) {
        const bool isCompiler = std::string_view(library->dlpi_name).find("libLLVM") != std::string_view::npos;
        if (isCompiler || frames < FramesOfTheStart) GiveBack(*library);
        return 0;
    };
    dl_iterate_phdr(giveBack, nullptr);
    least = Held::Now().fromFiles;
}

void GiveHeapBack() {
    constexpr long Much = 8 * Mb;
    static long least = 0; // since the last time
    const long held = Held::Now().own;
    least = std::min(least, held);
    if (held < least + Much) return;
    malloc_trim(0);
    least = Held::Now().own;
}

}
