/*
 * Measures basic costs of scene objects: a frame with many idle components, a moved root whose
 * leaf is read, a tree switched on and off, and a callback list with eight listeners. The scene
 * benchmarks start from an empty scene, build their objects untimed and clear up after the count
 * has ended. Busy and Quiet are the components they share.
 */
#include "Allocations.h"
#include "engine/frame/Frame.h"
#include "engine/objects/SceneObject.h"

using namespace Engine;

namespace {

struct Quiet : Component {
    int value = 0;
};
// Each one uses three kinds of per-frame work: an early step, a late step that moves its
// transform, and a routine that resumes in every frame and never ends by itself.
struct Busy : Component {
    int frames = 0;
    void EachFrame() override { ++frames; }
    void EachLateFrame() override { GetTransform().SetLocalPosition({static_cast<float>(frames), 0, 0}); }
    void WhenStarted() override { StartRoutine(Wait()); }
    Routine Wait() {
        while (true) co_await NextFrame();
    }
};

/// A frame with 100 busy components, and that many beside them that have no frame step: those cost nothing.
void FrameWithQuietComponents(benchmark::State& state) {
    Scene::Clear();
    for (int i = 0; i < 100; ++i) SceneObject::Create("busy").AddComponent<Busy>();
    // The argument counts components, ten to an object: 100,000 makes 10,000 objects.
    for (int i = 0; i < state.range(0) / 10; ++i) {
        SceneObject& object = SceneObject::Create("quiet");
        for (int k = 0; k < 10; ++k) object.AddComponent<Quiet>();
    }
    // Starting a Busy creates its routine, which should not fall into the count.
    for (int i = 0; i < 3; ++i) Frame::Run();
    {
        CountAllocations count(state);
        for (auto _ : state) Frame::Run();
    }
    Scene::Clear();
}
BENCHMARK(FrameWithQuietComponents)->Arg(0)->Arg(100'000);

// Adds width + width² and so on up to width^depth transforms: 10 wide and 4 deep gives 10 + 100 +
// 1,000 + 10,000. A width of 1 gives a plain chain of 4.
void Grow(Transform& parent, int depth, int64_t width) {
    if (depth == 0) return;
    for (int64_t i = 0; i < width; ++i) Grow(SceneObject::Create("t", &parent).GetTransform(), depth - 1, width);
}

/// The root of a tree of depth 4 moves and one leaf is read; with 10 children each there are 11,110 transforms below
/// it.
void MoveRootReadLeaf(benchmark::State& state) {
    Scene::Clear();
    Transform& root = SceneObject::Create("root").GetTransform();
    Grow(root, 4, state.range(0));
    // Follows the last child down until a transform has none.
    Transform* leaf = &root;
    while (leaf->ChildCount()) leaf = &leaf->Child(leaf->ChildCount() - 1);
    float x = 0;
    {
        CountAllocations count(state);
        for (auto _ : state) {
            // A new x in each round, so that no write repeats the value before it. The read that
            // follows then needs a fresh world position.
            root.SetLocalPosition({++x, 0, 0});
            benchmark::DoNotOptimize(leaf->Position());
        }
    }
    Scene::Clear();
}
BENCHMARK(MoveRootReadLeaf)->Arg(1)->Arg(10);

/// Switching a pooled tree of 100 objects with 300 components on and off again.
void SwitchPooledTree(benchmark::State& state) {
    Scene::Clear();
    SceneObject& root = SceneObject::Create("root");
    for (int i = 0; i < 100; ++i) {
        SceneObject& object = SceneObject::Create("part", &root.GetTransform());
        object.AddComponent<Quiet>();
        object.AddComponent<Busy>();
    }
    // The components live through a frame while active, so the rounds switch parts that have
    // already been in use.
    Frame::Run();
    // Each round begins and ends with the tree off.
    root.SetActive(false);
    {
        CountAllocations count(state);
        for (auto _ : state) {
            root.SetActive(true);
            root.SetActive(false);
        }
    }
    Scene::Clear();
}
BENCHMARK(SwitchPooledTree);

// Hear is called on the object through a member pointer, not through a lambda.
struct Listener : Object {
    int heard = 0;
    void Hear(int amount) { heard += amount; }
};

void RaiseCallbackList(benchmark::State& state) {
    std::array<Listener, 8> listeners;
    CallbackList<int> list;
    for (Listener& listener : listeners) list.Add(&listener, &Listener::Hear);
    CountAllocations count(state);
    for (auto _ : state) {
        // One round is eight calls, one for each listener.
        list(1);
        // Makes the compiler treat the sums as written to memory, so rounds can't be merged into
        // one addition.
        benchmark::ClobberMemory();
    }
}
BENCHMARK(RaiseCallbackList);

}
