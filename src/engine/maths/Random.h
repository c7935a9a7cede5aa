#pragma once

#include <cstdint>

namespace Engine {

/// A generator with a state of its own; the same seed gives the same row on every machine.
class RandomSource {
public:
    explicit RandomSource(uint64_t seed = 0);
    uint32_t Next();                          // any 32 bits
    int Range(int least, int end);            // [least, end); least when there is nothing between
    float Range(float least, float most);     // both ends can come
    double NextDouble();                      // [0, 1)
    float Value() { return Range(0.0f, 1.0f); }

private:
    uint64_t state, stream;
};

/// The game's shared generator. Safe from any thread; with fixed steps a worker draws from a stream of its own.
namespace Random {
void Seed(uint64_t seed);
int Range(int least, int end);
float Range(float least, float most);
double NextDouble();
float Value();
}

}
