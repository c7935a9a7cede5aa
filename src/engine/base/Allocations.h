#pragma once

#include <cstdint>

namespace Engine {

/// How often this thread has taken heap memory so far. A steady frame takes none.
uint64_t AllocationCount();

}
