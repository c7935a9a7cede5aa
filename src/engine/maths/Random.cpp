#include "engine/maths/Random.h"

#include <algorithm>
#include <mutex>
#include <random>

namespace Engine {

// PCG: a linear step, then a permutation of its upper bits (O'Neill, 2014).
RandomSource::RandomSource(uint64_t seed, uint64_t stream) : state(0), stream(stream << 1 | 1) {
    Next();
    state += seed;
    Next();
}

uint32_t RandomSource::Next() {
    uint64_t old = state;
    state = old * 6364136223846793005u + stream;
    uint32_t mixed = static_cast<uint32_t>((old >> 18 ^ old) >> 27), turn = static_cast<uint32_t>(old >> 59);
    return mixed >> turn | mixed << (-turn & 31);
}

int RandomSource::Range(int least, int end) {
    if (end <= least) return least;
    uint64_t count = static_cast<uint64_t>(int64_t(end) - least);
    return static_cast<int>(least + static_cast<int64_t>(Next() * count >> 32));
}

float RandomSource::Range(float least, float most) {
    constexpr uint32_t steps = (1 << 24) - 1;
    uint32_t step = Next() >> 8;
    if (step == steps) return most;
    return least + (most - least) * (static_cast<float>(step) / steps);
}

double RandomSource::NextDouble() {
    uint64_t high = Next() >> 5, low = Next() >> 6;
    return static_cast<double>(high << 26 | low) * 0x1p-53;
}

namespace {

struct SharedRandom {
    std::mutex mutex;
    uint64_t seed = std::random_device{}();
    RandomSource source{seed};
};

SharedRandom& TheSharedRandom() {
    static SharedRandom shared;
    return shared;
}

thread_local RandomSource* ownRandomStream = nullptr;

template <class F> auto DrawRandom(F draw) {
    if (ownRandomStream) return draw(*ownRandomStream);
    SharedRandom& shared = TheSharedRandom();
    std::lock_guard lock(shared.mutex);
    return draw(shared.source);
}

uint64_t SharedSeed() {
    SharedRandom& shared = TheSharedRandom();
    std::lock_guard lock(shared.mutex);
    return shared.seed;
}

}

void Random::Seed(uint64_t seed) {
    SharedRandom& shared = TheSharedRandom();
    std::lock_guard lock(shared.mutex);
    shared.seed = seed;
    shared.source = RandomSource(seed);
}

int Random::Range(int least, int end) {
    return DrawRandom([&](RandomSource& source) { return source.Range(least, end); });
}
float Random::Range(float least, float most) {
    return DrawRandom([&](RandomSource& source) { return source.Range(least, most); });
}
double Random::NextDouble() {
    return DrawRandom([](RandomSource& source) { return source.NextDouble(); });
}
float Random::Value() { return Range(0.0f, 1.0f); }

Random::OwnStream::OwnStream(uint64_t number) : source(SharedSeed(), number + 1), outer(ownRandomStream) {
    ownRandomStream = &source;
}
Random::OwnStream::~OwnStream() { ownRandomStream = outer; }

}
