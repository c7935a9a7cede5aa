/*
 * Times one swept move of the collision controller against 5 or 50 crates. Controller, pool and a
 * pattern crate are wired by hand; the crates are then spawned from the pool and laid out in three
 * lanes. Each round repeats the same move from the same start.
 */
#include "Allocations.h"
#include "app/Register.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/pools/PrefabPoolManager.h"

using namespace Brenvik::Velmora;
using namespace Engine;

namespace {

template <class T> T& Make() { return SceneObject::Create("Part").AddComponent<T>(); }

/// One frame's move along a row of crates, forward, sideways and down, with so many crates near.
void SweptMove(benchmark::State& state) {
    RegisterGame();
    Scene::Clear();
    auto& collision = Make<CollisionController>();
    collision.poolManager = &Make<PrefabPoolManager>();
    collision.boxExtents = {0.3f, 0.7f, 0.3f};
    collision.boxOffset = {0, 0.7f, 0};
    // Called by hand, after the pool and the box have been set.
    collision.OnAwake();

    const int count = static_cast<int>(state.range(0));
    auto& crate = Make<CollidableObject>();
    auto& box = crate.GetObject().AddComponent<KvBoxCollider>();
    // The crate reaches from z = 0 to 3, from y = 0 to 1, and 0.58 to either side.
    box.center = {0, 0.5f, 1.5f};
    box.size = {1.16f, 1, 3};
    crate.colliders = {&box};
    crate.colliderTransforms = {&crate.GetTransform()};
    collision.poolManager->CreatePool(&crate, count, false);
    collision.RefreshStaticColliderField();

    PlaceableList near{count};
    for (int i = 0; i < count; ++i) {
        auto* copy = static_cast<CollidableObject*>(collision.poolManager->Spawn(crate.hashId));
        // Whole-number division fills rows of three: crate 4 gets cell (0, 0, 1) and stands at z =
        // 3. Rows are as far apart as a crate is long, so each lane is one unbroken surface.
        const Vector3 cell{i % 3 - 1, 0, i / 3};
        copy->GetTransform().SetPosition(cell * Vector3(1.25f, 0, 3));
        near.Add(copy);
    }

    // The start lies 0.02 above the crates' top, and the step down to 1.017 stays just above it.
    const Vector3 from{0, 1.02f, 1};
    CountAllocations allocations(state);
    for (auto _ : state) {
        // Everything Collide may write to is made anew, so no round starts from the result of
        // another.
        Vector3 position = from + Vector3(0.25f, -0.003f, 0.2f);
        Vector3 lastSafe;
        Vector3 offset = Zero;
        bool onGround = false;
        bool onRamp = false;
        collision.Collide(near, Zero, position, lastSafe, from, from, onGround, offset, nullptr, onRamp);
        benchmark::DoNotOptimize(position);
    }
}
BENCHMARK(SweptMove)->Arg(5)->Arg(50);

}
