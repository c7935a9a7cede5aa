/*
 * Checks that errors are described with their type and that stack traces name the calling
 * function.
 */
#include "engine/base/Trace.h"

#include "engine/base/Error.h"

using namespace Engine;

// Kept out of line, and with work left after the call, so that its own frame is still there to be
// named.
__attribute__((noinline)) std::string WhereTraceTestStands() { return StackTrace() + " "; }

TEST(Trace, NamesTypesAndCalls) {
    EXPECT_EQ(Describe(FormatError("no")), "Engine::FormatError: no");
    EXPECT_NE(WhereTraceTestStands().find("WhereTraceTestStands"), std::string::npos);
}
