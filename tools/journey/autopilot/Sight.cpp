/*
 * Turns the running game into a plain `View`: the hero's state, and one box along the world's axes
 * for each collider within sight. `Follow` keeps what takes two frames to know, such as the speed
 * of rising and the time spent ducking, and `Look` copies that into the view beside what it reads
 * directly. The speeds of things come from comparing each collider's z with the one noted at the
 * previous `Look`, so the notes carry over from call to call.
 */
#include "Sight.h"

#include "Lessons.h"
#include "animation/GameTime.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/base/CollidableObject.h"

namespace Journey {
namespace {

using namespace Engine;
using namespace Brenvik::Velmora;

constexpr float FastestThing = 60; // what seems faster was placed anew, or shifted with the world
constexpr float LongestStep = 10;  // of the hero in a frame; a longer one is a teleport

void Measure(Thing& thing, const KvBoxCollider& collider, const Transform& place) {
    const glm::mat3 axes = glm::mat3_cast(place.WorldRotation());
    const Vector3 centre = place.Position() + axes * collider.center;
    const Vector3 half = collider.size * 0.5f;
    const Vector3 extents = glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z;
    thing.min = centre - extents;
    thing.max = centre + extents;
    thing.nearTop = thing.max.y;

    const bool isRamp = axes[2].y > 0.02f && axes[2].z > 0.5f;
    if (!isRamp) return;
    // The span along z becomes that of the top face alone, so that `TopAt` climbs from `nearTop`
    // to `max.y` along the slope itself.
    const Vector3 top = centre + axes[1] * half.y;
    const Vector3 nearEdge = top - axes[2] * half.z;
    thing.nearTop = nearEdge.y;
    thing.min.z = nearEdge.z;
    thing.max.z = (top + axes[2] * half.z).z;
    thing.isLedOnto = true;
}

// The piece before must start nearer, reach to within `Seam` of the near edge, and end at about
// its height. One that ends at z 20 and height 3 leads onto one that starts at z 20.2 and height
// 3.1. As the first z must be strictly smaller, nothing leads onto itself.
bool LeadsOnto(const Thing& before, const Thing& thing) {
    constexpr float Seam = 0.3f;
    const float middle = (thing.min.x + thing.max.x) / 2;
    return before.kind == Thing::Kind::Solid && before.min.x < middle && middle < before.max.x &&
           before.min.z < thing.min.z && before.max.z > thing.min.z - Seam &&
           std::abs(before.max.y - thing.nearTop) < Seam;
}

}

// With `nearTop` 0, `max.y` 3 and a span from z 10 to 16, the top at z 12 is 1. Before and behind
// the span the height of the nearer edge holds.
float Thing::TopAt(float z) const {
    return nearTop + (max.y - nearTop) * std::clamp((z - min.z) / (max.z - min.z), 0.0f, 1.0f);
}

void Sight::Follow(const Run& run) {
    const CharacterPathKinematics& hero = *run.characterPathKinematics;
    const Vector3 step = hero.worldSpacePosition - feet;
    feet = hero.worldSpacePosition;
    if (step.z > 0 && step.z < LongestStep) distance += step.z;
    // A frame in which no time passes keeps the last speed, as there is nothing to divide by.
    if (GameTime::deltaTime > 0) riseSpeed = hero.isOnGround ? 0 : step.y / GameTime::deltaTime;
    // The -1 of an upright hero is lifted to 0 first, so the first ducking frame counts in full.
    duckedFor = hero.isDucking ? std::max(duckedFor, 0.0f) + GameTime::deltaTime : -1;
}

const View& Sight::Look(const Run& run, float seconds) {
    // The hero comes first, because the track is cut by the view's feet, size and speed.
    LookAtHero(run);
    LookAtTrack(run, seconds);
    return view;
}

void Sight::LookAtHero(const Run& run) {
    const CharacterPathKinematics& hero = *run.characterPathKinematics;
    view.gait = GaitOf(hero);
    view.feet = hero.worldSpacePosition;
    view.size = run.collisionController->boxExtents * 2.0f;
    view.lane = hero.currentLane;
    view.laneWidth = hero.laneWidth;
    view.speed = std::max(hero.currentSpeed, 1.0f);
    view.timeScale = GameTime::TimeScaling();
    view.riseSpeed = riseSpeed;
    view.slamSpeed = hero.slamDownSpeed;
    view.duckedFor = duckedFor;
    view.isJumping = hero.animateJump;
    view.abyss = hero.rooftopHeight > 0 ? hero.rooftopHeight - 0.5f : -1;
    // Where a long flight comes down is hard to tell, so the lane is chosen as if on foot.
    if (hero.animateSuperJump || hero.animateCraneJump) view.feet.y = hero.rooftopHeight;

    using Trigger = DynamicTrigger::DynamicTriggerTypes;
    view.end = view.feet.z + std::min(hero.DistanceToDynamicTrigger(Trigger::StartTransitionUp),
                                      hero.DistanceToDynamicTrigger(Trigger::StartTransitionDown));
}

void Sight::LookAtTrack(const Run& run, float seconds) {
    const float sinceLastLook = GameTime::time - std::exchange(timeOfLastLook, GameTime::time);
    // The last look's notes become the old ones, and the older ones are dropped. A collider that
    // was not there last time finds no note and keeps a speed of 0.
    std::swap(places, placesBefore);
    places.clear();
    view.things.clear();

    const StaticColliderField& field = run.collisionController->collidersByPrefabBase;
    for (const PlaceableList* placeables : {&run.placeables->nearObstacles, &run.placeables->farObstacles}) {
        for (const PlaceableObject* placeable : *placeables) {
            const auto* object = dynamic_cast<const CollidableObject*>(placeable);
            const auto colliders = object ? field.find(object->hashId) : field.end();
            if (colliders == field.end()) continue;
            for (int i = 0; i < colliders->second.Count(); ++i) {
                const KvBoxCollider& collider = *colliders->second[i];
                // Colliders are looked up by prefab and transforms belong to the object, so both
                // lists must run in the same order.
                const Transform& place = *object->colliderTransforms[i];
                Thing thing = Judge(*object, collider, *run.characterPathKinematics);
                if (thing.kind == Thing::Kind::Prize && thing.worth == 0) continue;
                Measure(thing, collider, place);
                if (thing.kind != Thing::Kind::Prize) {
                    // The transform is the key, since objects of one prefab share their colliders.
                    // The note is made before the cut by sight, so a thing has its speed as soon
                    // as it comes into view.
                    places[&place] = thing.min.z;
                    const auto before = placesBefore.find(&place);
                    if (before != placesBefore.end() && sinceLastLook > 0)
                        thing.speed = (thing.min.z - before->second) / sinceLastLook;
                    if (std::abs(thing.speed) > FastestThing) thing.speed = 0;
                }
                // What counts is how fast the two close in. A hero at 10 and a thing coming at -5
                // meet within 2 seconds if it starts less than 30 ahead.
                const bool isInSight = thing.min.z < view.feet.z + (view.speed - thing.speed) * seconds;
                if (isInSight && thing.max.z > view.feet.z - view.size.z) view.things.push_back(thing);
            }
        }
    }
    // This waits until all things are gathered, because the piece before may stand later in the
    // list. That piece may be flat too, so a row of level boxes passes it on.
    for (Thing& thing : view.things)
        if (thing.kind == Thing::Kind::Solid && !thing.isLedOnto)
            thing.isLedOnto = std::ranges::any_of(view.things, [&](auto& before) { return LeadsOnto(before, thing); });
}

}
