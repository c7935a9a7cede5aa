/*
 * Finds the read-only mappings of loaded LLVM libraries once and tells the kernel to drop their
 * pages on each call. The ranges are kept from the first call, so the library has to be loaded by
 * then.
 */
#include "engine/drawing/CompilerCode.h"

#include <cstdint>
#include <string_view>
#include <vector>

#include <link.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Engine {
namespace {

struct CodeRange {
    void* start;
    size_t size;
};

/// What is only read: the rest of a library is changed while it loads, and stands in no file.
std::vector<CodeRange> FindCompilerCode() {
    std::vector<CodeRange> ranges;
    const auto addLibrary = [](dl_phdr_info* library, size_t, void* found) {
        if (std::string_view(library->dlpi_name).find("libLLVM") == std::string_view::npos) return 0;
        const uintptr_t page = static_cast<uintptr_t>(sysconf(_SC_PAGESIZE));
        for (int i = 0; i < library->dlpi_phnum; ++i) {
            const auto& part = library->dlpi_phdr[i];
            if (part.p_type != PT_LOAD || part.p_flags & PF_W) continue;
            const uintptr_t start = (library->dlpi_addr + part.p_vaddr) / page * page;
            // Rounded down, so the last partly filled page stays: with pages of 4096, an end at
            // 10000 becomes 8192.
            const uintptr_t end = (library->dlpi_addr + part.p_vaddr + part.p_filesz) / page * page;
            static_cast<std::vector<CodeRange>*>(found)->push_back({reinterpret_cast<void*>(start), end - start});
        }
        // 0 goes on to the next library; anything else would end the walk.
        return 0;
    };
    dl_iterate_phdr(addLibrary, &ranges);
    return ranges;
}

}

void ReleaseCompilerCode() {
    static const std::vector<CodeRange> ranges = FindCompilerCode(); // drivers stay loaded
    for (const CodeRange& range : ranges) madvise(range.start, range.size, MADV_DONTNEED);
}

}
