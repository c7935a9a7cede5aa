#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/values/DateTime.h"

namespace Engine {

/// What the program was asked for on its command line.
struct Options {
    struct Screenshot {
        std::string file;
        int64_t frame = 0; // 0: the last one
    };

    std::string data, content, device, input, report;
    std::string flavour; // "release", "production" or "development"; empty unless it was named
    bool headless = false, fixedStep = false, help = false;
    std::optional<DateTime> date;
    std::optional<uint64_t> seed;
    int64_t frames = 0; // 0: until the player leaves
    int frameRate = 60; // of a run with fixed steps
    std::vector<Screenshot> screenshots;

    /// Throws ArgumentError with one line that says what is wrong.
    static Options Parse(int count, const char* const* arguments);
    static std::string Help();
};

}
