#pragma once

#include <benchmark/benchmark.h>

#include "engine/base/Allocations.h"

/// Shows how often each round of a benchmark took heap memory; 0 is what steady paths promise.
class CountAllocations {
public:
    explicit CountAllocations(benchmark::State& state) : state(state) {}
    ~CountAllocations() {
        state.counters["allocations"] = benchmark::Counter(static_cast<double>(Engine::AllocationCount() - before),
                                                           benchmark::Counter::kAvgIterations);
    }

private:
    benchmark::State& state;
    const uint64_t before = Engine::AllocationCount();
};
