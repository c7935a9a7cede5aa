/*
 * Compares three ways to change a float in an object: a plain virtual call, the same method called
 * through the registry, and a read and write of the field through the registry. AddMember
 * registers the classes and must run before either lookup by key.
 */
#include "Allocations.h"
#include "engine/Register.h"
#include "engine/registry/Class.h"

using namespace Engine;

namespace {

class Counter : public Component {
public:
    virtual void Add(float value) { sum += value; }
    float sum = 0;
};
class LoudCounter : public Counter {
public:
    // Doubles the value, so a call through Counter has an override to reach.
    void Add(float value) override { sum += 2 * value; }
};

const Member& AddMember() {
    // A static local, so the classes are registered once however often the benchmarks run.
    static const Member& member = [&]() -> const Member& {
        RegisterEngine();
        Class<Counter, Component>("Counter").Field("sum", &Counter::sum).Call("Add", &Counter::Add);
        Class<LoudCounter, Counter>("LoudCounter");
        // The key is the hash of class, method and parameter type. It must match the names
        // registered above, as the result is dereferenced at once.
        return *Registry::FindByKey(HashOf("Counter.Add(float)"));
    }();
    return member;
}

void VirtualCall(benchmark::State& state) {
    AddMember();
    LoudCounter loud;
    Counter* counter = &loud;
    for (auto _ : state) {
        // Hides the object's real type from the compiler, which could otherwise call the override
        // directly.
        benchmark::DoNotOptimize(counter);
        counter->Add(1);
    }
}
BENCHMARK(VirtualCall);

void TypedRegistryCall(benchmark::State& state) {
    // Built ahead of the loop, so the lookup is not part of the time.
    TypedCall<float> add(AddMember());
    LoudCounter loud;
    Object* counter = &loud;
    CountAllocations allocations(state);
    for (auto _ : state) {
        benchmark::DoNotOptimize(counter);
        add(counter, 1);
    }
}
BENCHMARK(TypedRegistryCall);

void TypedRegistryValue(benchmark::State& state) {
    AddMember();
    TypedValue<float> sum(*Registry::FindByKey(HashOf("Counter.sum")));
    LoudCounter loud;
    Object* counter = &loud;
    CountAllocations allocations(state);
    for (auto _ : state) {
        benchmark::DoNotOptimize(counter);
        sum.Set(counter, sum.Get(counter) + 1);
    }
}
BENCHMARK(TypedRegistryValue);

}
