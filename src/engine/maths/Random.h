#pragma once

#include <cstdint>

namespace Engine {

/// A generator with a state of its own; the same seed gives the same row on every machine.
class RandomSource {
public:
    explicit RandomSource(uint64_t seed = 0, uint64_t stream = 0);
    uint32_t Next();                      // any 32 bits
    int Range(int least, int end);        // [least, end); least when there is nothing between
    float Range(float least, float most); // both ends can come
    double NextDouble();                  // [0, 1)
    float Value() { return Range(0.0f, 1.0f); }

private:
    uint64_t state, stream;
};

/// The game's shared generator. Safe from any thread. Without a seed it starts differently each time.
namespace Random {

void Seed(uint64_t seed);
int Range(int least, int end);
float Range(float least, float most);
double NextDouble();
float Value();

/// While it lives, this thread draws from a stream of its own, which depends on the seed and the number alone. Pool
/// jobs run inside one, numbered in order of posting: so runs repeat whichever worker is faster.
class OwnStream {
public:
    explicit OwnStream(uint64_t number);
    ~OwnStream();
    OwnStream(const OwnStream&) = delete;
    OwnStream& operator=(const OwnStream&) = delete;

private:
    RandomSource source;
    RandomSource* outer;
};

}

}
