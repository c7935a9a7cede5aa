/*
 * Moves the character's box past obstacles in separate passes: up, forward, sideways and down,
 * with the triggers last. `Collide` refills the cache and clears the results of the call before;
 * the passes then share one `Passes` record and go on from the centre it holds. The forward and
 * sideways passes can try again from `maxStepHeight` higher, and `stepped` remembers the lift for
 * `MoveToGround`. `collideType` changes along the way and helps to choose the next pass, so the
 * order of the passes matters.
 */
#include "run/movement/collision/CollisionController.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/pools/PrefabPoolManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr float LeastPass = 0.0001f; // a shorter part of the move gets no pass of its own
constexpr float LeastSlide = 0.000001f;
constexpr float SkinWidth = 0.02f; // the box stops this far short of what it hits
// Normals within about 11.5 degrees of level belong to walls; steeper ones to slopes, floors and
// ceilings.
constexpr float MostWallNormalY = 0.2f;
constexpr int MostSlidesOverStep = 10;

}

/// What the passes of one `Collide` share. All places are centres of the box.
struct CollisionController::Passes {
    Vector3 start;
    Vector3 wanted;
    Vector3 delta;
    // The lane's place already includes the box's offset, so it compares directly with the
    // centres.
    float targetLaneX;

    // The initialisers read `start`, which must therefore stay declared above them.
    Vector3 centre = start;
    // Follows the upward and forward passes only; steps, dodges and sideways moves leave it alone.
    Vector3 lastSafe = start;
    float dodged = 0;  // how far it was pushed along x, against the direction of the push
    float stepped = 0; // minus the height that it was lifted and hasn't come down yet
};

void CollisionController::OnAwake() {
    onCollideInternalInstance = [this](auto&&... contact) { return OnCollideCallback(contact...); };
    onTriggerCollideInternalInstance = [this](CollidableObject* object, KvBoxCollider* collider, KvHitInfo&, Vector3,
                                              Vector3, CollideDelegateType contactType) {
        return OnTriggerCollideCallback(object, collider, contactType);
    };
    // The slots are set up once: on a second call those in use must not be listed as empty again.
    if (!colliderPositions.empty()) return;
    colliderPositions.resize(ColiderCapacity);
    for (int slot = 0; slot < ColiderCapacity; ++slot) emptyColliderIndices.push_back(slot);
}

CollideType CollisionController::Collide(const PlaceableList& collisionActiveObjects, Vector3 targetPosition,
                                         Vector3& position, Vector3& lastSafePosition, Vector3 previousPosition,
                                         Vector3 triggerCenterPosition, bool& onGround, Vector3& offset,
                                         const OnCollideDelegate& onCollide, bool& isOnRamp) {
    collisionCache.Initialize(collisionActiveObjects, collidersByPrefabBase);
    newOnGround = false;
    lastCollidableObjectHit = nullptr;
    lastGroundCollidableObjectHit = nullptr;
    collideType = CollideType::None;
    // Kept in a member because the sweeps call `OnCollideCallback`, which passes each contact on
    // to it.
    onCollideExternalInstance = onCollide;

    const Vector3 start = previousPosition + boxOffset;
    const Vector3 wanted = position + boxOffset;
    Passes passes{start, wanted, wanted - start, targetPosition.x + boxOffset.x};

    const bool rises = passes.delta.y > LeastPass;
    // Rising comes first, so that the forward pass runs at the height reached and a jump can clear
    // what stands ahead.
    if (rises) {
        const Stop up = MoveBox(passes.centre, passes.centre + Up * passes.delta.y);
        if (up.stopped) collideType = CollideType::ClipUp;
        passes.centre = up.centre;
        passes.lastSafe = up.centre;
    }
    const bool blocked = std::abs(passes.delta.z) > LeastPass && MoveForward(passes);
    if (std::abs(passes.delta.x) > LeastPass) {
        // A slope ahead also blocks, but sets no type of its own; if none is set, the normal
        // sideways move follows instead of a dodge.
        if (blocked && collideType != CollideType::None)
            DodgeToTargetLane(passes);
        else
            MoveSideways(passes, blocked);
    }
    // A rising box needs no ground pass unless a step has lifted it. When the pass is skipped,
    // `isOnRamp` keeps the caller's value and the character counts as off the ground.
    if (!rises || std::abs(passes.stepped) > LeastPass) MoveToGround(passes, isOnRamp);

    // Added to what the caller's offset already holds, and only if something was met.
    if (collideType != CollideType::None) offset += Vector3(passes.dodged, passes.stepped, 0);
    onGround = newOnGround;
    position = passes.centre - boxOffset;
    lastSafePosition = passes.lastSafe - boxOffset;

    // Last, since a trigger may move the character on from here.
    CollideTriggers(nullptr, previousPosition, triggerCenterPosition);
    return collideType;
}

bool CollisionController::MoveForward(Passes& passes) {
    // Stops at a slope don't count as a wall, so they leave `collideType` as it was, but they lead
    // to the raised try as well.
    const Stop ahead = MoveBox(passes.centre, passes.centre + Forward * passes.delta.z);
    passes.centre = ahead.centre;
    passes.lastSafe = ahead.centre;
    if (!ahead.stopped) return false;
    if (ahead.atWall) collideType = CollideType::ClipFront;

    // A slope or a low wall is passed one step higher; the ground pass brings the box down onto it.
    const Vector3 raised = ahead.centre + Up * maxStepHeight;
    // The x comes from the first try, so a slide made there is kept, while the z is again the full
    // goal. More stops are allowed here, as the box may slide over several surfaces.
    const Stop above = MoveBox(raised, {raised.x, raised.y, passes.wanted.z}, MostSlidesOverStep);
    if (above.atWall) {
        collideType = CollideType::Front;
    } else {
        passes.stepped = -maxStepHeight;
        passes.centre = above.centre;
    }
    return true;
}

void CollisionController::MoveSideways(Passes& passes, bool stepped) {
    const Vector3 from = passes.centre;
    const Stop beside = MoveBox(from, from + Right * passes.delta.x);
    passes.centre = beside.centre;
    if (!beside.atWall) return;
    collideType = CollideType::Side;
    // The forward pass has already tried its step, so no second one is added.
    if (stepped) return;

    // The raised try begins at the place before the sideways move, not where the wall stopped it.
    const Vector3 raised = from + Up * maxStepHeight;
    const Stop above = MoveBox(raised, {passes.wanted.x, raised.y, raised.z});
    passes.centre = above.centre;
    if (above.atWall) return;
    collideType = CollideType::ClipSideStep;
    // Marks the lift as still to be taken back, which makes `Collide` run the ground pass even
    // while rising.
    passes.stepped -= maxStepHeight;
}

void CollisionController::DodgeToTargetLane(Passes& passes) {
    // Goes the whole way to the target lane at once, not just this move's share of x.
    const Stop beside = MoveBox(passes.centre, {passes.targetLaneX, passes.centre.y, passes.centre.z});
    if (beside.atWall) {
        // The box stays where it was. A wall too high to step onto remains the graver result; a
        // step taken ahead gives way to `Side`.
        if (collideType != CollideType::Front) collideType = CollideType::Side;
        return;
    }
    const Stop ahead = MoveBox(beside.centre, {beside.centre.x, beside.centre.y, passes.wanted.z});
    // From x = 0 to a lane at 2 this gives -2, the way back to where the box was.
    passes.dodged = passes.centre.x - beside.centre.x;
    passes.centre = ahead.centre;
    // Asks first whether the new lane is blocked too. If it is free, a former `Front` has turned
    // into a dodge, named by the side on which the target lane lies from the start.
    if (ahead.atWall)
        collideType = CollideType::Front;
    else if (collideType != CollideType::Front)
        collideType = CollideType::SlideSide;
    else
        collideType = passes.targetLaneX > passes.start.x ? CollideType::ClipSideRight : CollideType::ClipSideLeft;
}

void CollisionController::MoveToGround(Passes& passes, bool& isOnRamp) {
    const Vector3 from = passes.centre;
    Stop ground = MoveBox(from, {from.x, from.y + passes.delta.y + passes.stepped, from.z});
    // The character's own height is the centre less `boxOffset.y`, so the lowest ground lies at
    // height 0 and needs no box.
    newOnGround = ground.stopped || ground.centre.y <= boxOffset.y;
    ground.centre.y = std::max(ground.centre.y, boxOffset.y);

    // Tells of this pass alone, since each move clears the record; on the bare ground there is no
    // object and so no ramp.
    lastGroundCollidableObjectHit = firstCollideHitInfo.collidableObject;
    isOnRamp = lastGroundCollidableObjectHit && lastGroundCollidableObjectHit->collidableType == CollidableTypes::Ramp;
    // What the box came down is taken off the lift. Lifted by 0.5 and lowered by 0.2 onto a step,
    // it keeps -0.3, the height really gained; a drop of 0.7 would end at 0, never above.
    passes.stepped = std::min(0.0f, passes.stepped + (from.y - ground.centre.y));
    passes.centre = ground.centre;
}

CollisionController::Stop CollisionController::MoveBox(Vector3 from, Vector3 to, int maxIterations) {
    // `to` goes in as the goal and comes back as the place reached. The wall test uses the normal
    // of the last stop, after the callbacks have had their say.
    const int stops = CollisionCache::CollideMove(collisionCache.collidableColliderCache, to, from, boxExtents, hit,
                                                  firstCollideHitInfo, currentCollideHitInfo, onCollideInternalInstance,
                                                  maxIterations, LeastSlide, SkinWidth);
    return {to, stops > 0, stops > 0 && std::abs(firstCollideHitInfo.normal.y) < MostWallNormalY};
}

bool CollisionController::OnCollideCallback(CollidableObject* collidableObject, KvBoxCollider* collider,
                                            KvHitInfo& contact, Vector3 position, Vector3 movementDirection,
                                            CollideDelegateType contactType) {
    // Boxes that overlapped from the start have no normal: they oppose the move.
    if (contactType == CollideDelegateType::ClosestContact && SquaredLength(contact.normal) < 0.01f)
        contact.normal = -movementDirection;
    // Asked after the normal has been filled in, so the outer callback sees the opposing one. Its
    // refusal also keeps the object from being recorded below.
    if (onCollideExternalInstance &&
        !onCollideExternalInstance(collidableObject, collider, contact, position, movementDirection, contactType))
        return false;
    // The first stop of the whole `Collide` wins, whichever pass it came from; boxes that were
    // merely touched don't count.
    if (contactType == CollideDelegateType::Resolve && !lastCollidableObjectHit)
        lastCollidableObjectHit = collidableObject;
    return true;
}

void CollisionController::Register() {
    using This = CollisionController;
    Class<This, Component>("CollisionController")
        .Field("PoolManager", &This::poolManager)
        .Field("BoxExtents", &This::boxExtents)
        .Field("BoxOffset", &This::boxOffset)
        .Field("MaxStepHeight", &This::maxStepHeight);
}

}
