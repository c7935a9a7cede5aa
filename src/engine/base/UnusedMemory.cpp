#include "engine/base/UnusedMemory.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <cstdio>
#include <string_view>
#include <vector>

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

struct CodeRange {
    void* start;
    size_t size;
    bool isCompiler;
};

/// Each range stops all threads for a moment, so that a hundred small libraries would cost a frame 20 ms.
constexpr uintptr_t SmallestRange = Mb / 2;

/// What is only read: the rest of a library is changed while it loads, and stands in no file.
std::vector<CodeRange> FindCode() {
    std::vector<CodeRange> ranges;
    const auto addLibrary = [](dl_phdr_info* library, size_t, void* found) {
        const uintptr_t page = static_cast<uintptr_t>(sysconf(_SC_PAGESIZE));
        for (int i = 0; i < library->dlpi_phnum; ++i) {
            const auto& part = library->dlpi_phdr[i];
            if (part.p_type != PT_LOAD || part.p_flags & PF_W) continue;
            const uintptr_t start = (library->dlpi_addr + part.p_vaddr) / page * page;
            const uintptr_t end = (library->dlpi_addr + part.p_vaddr + part.p_filesz) / page * page;
            if (start + SmallestRange > end) continue;
            const bool isCompiler = std::string_view(library->dlpi_name).find("libLLVM") != std::string_view::npos;
            static_cast<std::vector<CodeRange>*>(found)->push_back(
                {reinterpret_cast<void*>(start), end - start, isCompiler});
        }
        return 0;
    };
    dl_iterate_phdr(addLibrary, &ranges);
    return ranges;
}

/// A debugger writes its breakpoints into the code.
bool IsDebugged() {
    std::array<char, 2000> text{};
    const std::string_view status = ReadInto(text, "/proc/self/status");
    return status.find("TracerPid:") != status.npos && status.find("TracerPid:\t0\n") == status.npos;
}

}

void GiveCodeBack() {
    constexpr long NeededByARunningGame = 24 * Mb;
    constexpr int FramesBetween = 10;
    constexpr int FramesOfTheStart = 150; // later, a change of screen would wait for code that has just gone
    static int frames = 0;
    if (frames++ % FramesBetween != 0 || Held::Now().fromFiles <= NeededByARunningGame || IsDebugged()) return;
    static const std::vector<CodeRange> ranges = FindCode(); // drivers stay loaded
    for (const CodeRange& range : ranges)
        if (range.isCompiler || frames < FramesOfTheStart) madvise(range.start, range.size, MADV_DONTNEED);
}

void GiveHeapBack() {
    constexpr long Much = 8 * Mb;
    static long least = 0; // since the last time
    const long held = Held::Now().own;
    if (held < least + Much) {
        least = std::min(least, held);
        return;
    }
    malloc_trim(0);
    least = Held::Now().own;
}

}
