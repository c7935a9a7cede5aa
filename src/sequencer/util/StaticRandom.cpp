/*
 * Draws all its numbers from one static generator behind a mutex. The public functions reach Draw
 * directly or through one another: NextBool calls Next(2), which calls Next(0, 2).
 */
#include "sequencer/util/StaticRandom.h"

#include <limits>
#include <mutex>

#include "engine/base/Error.h"
#include "engine/maths/Random.h"

namespace Pentaro::Orrin::StaticRandom {

/// One draw of the one generator. It starts from the game's, so that a run with a seed repeats.
template <class F> static auto Draw(F draw) {
    // The mutex isn't recursive, so a draw function must not call back into this namespace.
    static std::mutex lock;
    std::lock_guard guard(lock);
    // Built by the first draw, which costs the game's generator one draw. A seed that the game
    // sets later doesn't reach it.
    static Engine::RandomSource source(
        static_cast<uint64_t>(Engine::Random::Range(0, std::numeric_limits<int>::max())));
    return draw(source);
}

int Next(int maxValue) { return Next(0, maxValue); }

int Next(int minValue, int maxValue) {
    // Equal bounds pass this check, while Next(-1) becomes Next(0, -1) and throws.
    if (minValue > maxValue) throw Engine::ArgumentOutOfRangeError("'minValue' cannot be greater than maxValue.");
    return Draw([&](Engine::RandomSource& source) { return source.Range(minValue, maxValue); });
}

bool NextBool() { return Next(2) == 0; }

double NextDouble() {
    return Draw([](Engine::RandomSource& source) { return source.NextDouble(); });
}

// The bounds aren't checked for order: from 5 to 1, a draw of 0.25 gives 5 + (-4) * 0.25 = 4.
double NextDouble(double minValue, double maxValue) { return minValue + (maxValue - minValue) * NextDouble(); }

float NextFloat(float minValue, float maxValue) {
    return minValue + (maxValue - minValue) * static_cast<float>(NextDouble());
}

}
