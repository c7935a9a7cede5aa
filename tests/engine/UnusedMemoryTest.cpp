#include "engine/base/UnusedMemory.h"

#include <fcntl.h>
#include <sys/mman.h>

using namespace Engine;

namespace {

constexpr size_t Page = 4096;
alignas(Page) constinit const char ReadOnly[2 * Page]{1}; // stands among the code

/// Tells whether what was written over code is still there afterwards, as a debugger's breakpoint has to be.
int ExitWithWhatStays() {
    char* written = const_cast<char*>(ReadOnly);
    if (mprotect(written, Page, PROT_READ | PROT_WRITE) != 0) return 2;
    *static_cast<volatile char*>(written) = 7;
    // More of files than a running game needs.
    const int program = open("/proc/self/exe", O_RDONLY | O_CLOEXEC);
    if (mmap(nullptr, 32 << 20, PROT_READ, MAP_PRIVATE | MAP_POPULATE, program, 0) == MAP_FAILED) return 3;
    for (int frame = 0; frame < 10; ++frame) UnusedMemory::GiveCodeBack();
    return *static_cast<volatile char*>(written) == 7 ? 0 : 1;
}

}

TEST(UnusedMemory, KeepsWhatWasWrittenOverCode) {
    GTEST_FLAG_SET(death_test_style, "threadsafe"); // a process of its own, since only its start gives all code back
    EXPECT_EXIT(std::_Exit(ExitWithWhatStays()), testing::ExitedWithCode(0), "");
}
