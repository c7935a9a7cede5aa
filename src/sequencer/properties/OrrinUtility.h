#pragma once

#include <cstdint>
#include <string_view>

namespace Pentaro::Orrin {

class OrrinUtility {
public:
    /// The 64-bit key that sequences name a member by.
    static uint64_t HashString(std::string_view text);
    /// The key of a property that no member is bound to: the hash of "INVALID_PROPERTY".
    static constexpr uint64_t invalidHash = 4768967121057957389u;
};

}
