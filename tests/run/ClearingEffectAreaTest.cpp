/*
 * Checks, case by case, how an effect of each listed type judges one obstacle: inside, outside, in
 * the cleared lane, or a stop to the lane clear. A single unit cube is moved and given its type
 * anew for every row of the table, and a fresh area at the origin then judges it.
 */
#include <gtest/gtest.h>

#include "run/effects/ClearingEffectArea.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"

using namespace Brenvik::Velmora;

namespace {

TEST(ClearingEffectArea, ReachesWhatItsTypeSays) {
    using enum ClearType;
    using enum ClearingEffectArea::Verdict;
    // Bits, so that one case can combine them, as the ramp in a cleared lane does.
    enum Flags { Plain = 0, Ramp = 1, OnRoof = 2, LaneClear = 4 };
    struct Case {
        const char* what;
        ClearType type;
        Engine::Vector3 place; // of a unit cube's front edge; the effect is at the origin and reaches 4
        int flags;
        ClearingEffectArea::Verdict verdict;
    };
    // The cube reaches 1 further along z than its place. At 1.1 its near edge lies beyond the 1
    // that a blast covers ahead; at -4.9 its far edge is at -3.9, still within the 4 behind.
    const Case cases[] = {
        {"soft, at its height", Shockwave, {1.25f, 0, 0}, Plain, Inside},
        {"soft, above", Shockwave, {0, 0.6f, 0}, Plain, Outside},
        {"hard, above", Shield, {0, 5, 0}, Plain, Inside},
        {"single lane, beside", SnowballHit, {1.25f, 0, 1}, Plain, Outside},
        {"all lanes, beside", SuperpowerHit, {1.25f, 0, 3.9f}, Plain, Inside},
        {"a blast reaches 1 ahead", Shield, {0, 0, 1.1f}, Plain, Outside},
        {"and its distance behind", Shield, {0, 0, -4.9f}, Plain, Inside},
        {"lane clear", SaveMe, {0, 0, 30}, LaneClear, InClearedLane},
        {"lane clear, other lane", SaveMe, {1.25f, 0, 30}, LaneClear, Outside},
        {"lane clear, next block", SaveMe, {0, 0, 50}, LaneClear, Outside},
        {"lane clear, ramp", SaveMe, {0, 0, 30}, LaneClear | Ramp, StopsLaneClear},
        {"a type without lane clear", Shockwave, {0, 0, 30}, LaneClear, Outside},
        {"a ramp seen from a roof", Shield, {0, 0, 0}, Ramp | OnRoof, Outside},
        {"explosion, near edge", ExplosionBlast, {0, 0, -4.5f}, Plain, Inside},
        {"explosion, far edge", ExplosionBlast, {0, 0, 3.5f}, Plain, Outside},
        {"explosion, corner", ExplosionBlast, {3, 0, 2.5f}, Plain, Outside},
    };
    auto& object = Engine::SceneObject::Create("Obstacle").AddComponent<CollidableObject>();
    object.obstacleSize = Engine::One;
    for (const Case& each : cases) {
        object.GetTransform().SetPosition(each.place);
        // Set in both directions, since the object still has the type of the case before.
        object.collidableType = each.flags & Ramp ? CollidableTypes::Ramp : CollidableTypes::Barrier;
        const ClearingEffectArea area{.type = each.type,
                                      .distance = 4,
                                      .blockEndZ = 50,
                                      .onRoof = (each.flags & OnRoof) != 0,
                                      .clearLane = (each.flags & LaneClear) != 0};
        EXPECT_EQ(area.Judge(object), each.verdict) << each.what;
    }
    // The obstacle belongs to the scene and would otherwise stay there for later tests.
    Engine::Scene::Clear();
}

}
