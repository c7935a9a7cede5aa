#pragma once

#include <atomic>
#include <string>

#include "engine/values/Json.h"

namespace Journey {

/// What a soak remembers from one start of the game to the next. It lies in memory that all its processes share, and a
/// kill at any moment leaves it as it was last kept.
class Tally {
public:
    Tally();
    ~Tally();
    Tally(const Tally&) = delete;
    Tally& operator=(const Tally&) = delete;

    /// An object of that name, made if need be. Changes to it last once they are kept.
    Engine::Json Page(std::string_view name);
    /// Adds to a number on a page, and keeps.
    void Count(std::string_view page, std::string_view name, int64_t amount = 1);
    void Keep();
    /// Takes over what another process has kept.
    void Fetch();

    /// These are kept with every change.
    std::atomic<int64_t>& Frames() { return shared->frames; }
    std::atomic<int64_t>& UtcTicks() { return shared->utcTicks; }
    std::atomic<int64_t>& PeakMemoryMb() { return shared->peakMemoryMb; }

private:
    struct Shared {
        std::atomic<int64_t> frames, utcTicks, peakMemoryMb;
        std::atomic<int> whole; // the text that isn't being written
        char texts[2][1 << 18];
    };
    Shared* shared;
    Engine::Json pages = Engine::Json::Object();
};

}
