/*
 * Turns joint A and then joint B so that the effector comes to the target or points at it. Each
 * turn is measured from the animated pose, limited, and approached by a correction that
 * localRotationA and localRotationB keep between updates. The correction is multiplied onto the
 * local rotation, so the pose has to be written anew before each update. Without a target, or
 * while disabled, the same corrections fade out.
 */
#include "animation/modifiers/IK3Point.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Rounding can push the dot product of two unit vectors past 1, where acos gives NaN.
float DegreesOfCosine(float cosine) { return std::acos(Clamp(cosine, -1.0f, 1.0f)) * ToDegrees; }

/// The direction as it looks along the axis.
Vector3 GetAlignedVector(Vector3 axis, Vector3 direction) {
    // Takes out the part along the axis: for the axis (0, 1, 0), (0.6, 0.8, 0) becomes (1, 0, 0).
    // The cross product of two such vectors lies on the axis, which keeps the joint turning about
    // it.
    return Normalised(Cross(Normalised(Cross(axis, direction)), axis));
}

}

Vector3 IK3Point::IKTransform::GetAxisVector() const {
    return (transformAxis ? transformAxis : transform)->DirectionToWorld(GetAxis(axis));
}

void IK3Point::UpdateModifier() {
    // ApplyLimits only sets these flags, so each update has to clear them first.
    limitReachedA = limitReachedB = false;
    onPreUpdateEvent(*this);
    if (Enabled() && transformTarget) {
        Follow();
    } else {
        BlendOut(*transformA.transform, localRotationA);
        if (GetTransformB() != GetTransformA()) BlendOut(*transformB.transform, localRotationB);
    }
    onPostUpdateEvent(*this);
}

void IK3Point::Follow() {
    Vector3 target = transformTarget->Position();
    Vector3 effector = transformEffector.transform->Position();
    onPreUpdateTargetPositionEvent(*this, effector, target);
    // With the target 2 away, the point to move lies 1.9 out along the axis; turning it towards
    // the target turns the axis there.
    if (ikType == IKType::Aim) effector += transformEffector.GetAxisVector() * Distance(target, effector) * 0.95f;

    const Vector3 reachPoint = GetReachPoint(effector, target);
    // Turning A carries this point along. It is kept in A's space because the point used for Aim
    // is no transform's position and could not be read back.
    const Vector3 effectorInA = transformA.transform->PointToLocal(effector);
    RotateToMatchPoint(transformA, effector, reachPoint, localRotationA, limitReachedA);
    if (GetTransformB() == GetTransformA()) return;
    const Vector3 movedEffector = transformA.transform->PointToWorld(effectorInA);
    RotateToMatchPoint(transformB, movedEffector, reachPoint, localRotationB, limitReachedB);
}

Vector3 IK3Point::GetReachPoint(Vector3 from, Vector3 to) const {
    const Vector3 a = transformA.transform->Position(), b = transformB.transform->Position();
    // Bones of 0.3 and 0.25 reach 0.5499; a target beyond that is replaced by the point at that
    // distance in its direction.
    const float maxReach = std::max(Distance(a, b) + Distance(b, from) - 0.0001f, 0.0f);
    return SquaredLength(to - a) >= maxReach * maxReach ? a + Normalised(to - a) * maxReach : to;
}

void IK3Point::RotateToMatchPoint(IKTransform& joint, Vector3 from, Vector3 to, Rotation& rotation,
                                  bool& limitReached) const {
    if (SquaredLength(from - to) < 0.000001f) return;
    Transform& bone = *joint.transform;
    const auto localDirection = [&](Vector3 point) {
        const Vector3 direction = Normalised(bone.DirectionToLocal(point - bone.Position()));
        if (joint.axis == IKAxis::None) return direction;
        return GetAlignedVector(bone.DirectionToLocal(joint.GetAxisVector()), direction);
    };
    const Vector3 u = localDirection(from), v = localDirection(to), normal = Normalised(Cross(u, v));
    if (SquaredLength(normal) < 0.001f) return;

    joint.angle = ApplyLimits(joint, DegreesOfCosine(Dot(u, v)), limitReached);
    if (std::abs(joint.angle) >= 359) return;
    const Rotation goal = AngleAxis(joint.angle, normal);
    const float step = blendInSpeed * Clock::FrameStep();
    if (speedInDegrees) {
        const float remaining = DegreesOfCosine(glm::dot(rotation, goal));
        // With a threshold of 10, a remaining of 5 reads the curve at 0.5; on a straight curve the
        // joint then takes half the step.
        const float share = rotationSmoothingCurve->Evaluate(std::min(1.0f, remaining / rotationSmoothingThreshold));
        rotation = RotateTowards(rotation, goal, share * step);
    } else {
        rotation = Slerp(rotation, goal, step);
    }
    // The turn was measured in the bone's own space, so it goes on the right.
    bone.SetLocalRotation(bone.LocalRotation() * rotation);
}

// The curve works on the share of the way from the middle to a limit, mirrored below the middle.
// Limits of -30 and 90 have the middle 30 and the half 60: a wanted 60 is 0.5, and a curve value
// of 0.25 there gives 45.
float IK3Point::ApplyLimits(const IKTransform& joint, float angle, bool& limitReached) {
    const float wanted = angle * joint.angleScale;
    const float limited = std::min(std::max(wanted, joint.limit.x), joint.limit.y);
    if (limited != wanted) limitReached = true;
    const float half = (joint.limit.y - joint.limit.x) / 2, middle = joint.limit.x + half;
    // Equal limits fix the angle, and would divide by zero below.
    if (half == 0) return middle;
    const float x = (limited - middle) / half;
    return middle + half * (x >= 0 ? joint.angleCurve->Evaluate(x) : -joint.angleCurve->Evaluate(-x));
}

void IK3Point::BlendOut(Transform& joint, Rotation& rotation) const {
    const float step = blendOutSpeed * Clock::FrameStep();
    rotation = speedInDegrees ? RotateTowards(rotation, NoRotation, step) : Slerp(rotation, NoRotation, step);
    joint.SetLocalRotation(joint.LocalRotation() * rotation);
}

void IK3Point::Register() {
    Enumeration<IKType>("IKType", {{"Aim", IKType::Aim}, {"Reach", IKType::Reach}});
    RecordClass<IKTransform>("IKTransform")
        .Field("transform", &IKTransform::transform)
        .Field("limit", &IKTransform::limit)
        .Field("transformAxis", &IKTransform::transformAxis)
        .Field("axis", &IKTransform::axis)
        .Field("angleScale", &IKTransform::angleScale)
        .Field("angleCurve", &IKTransform::angleCurve);
    Class<IK3Point, IKBase>("IK3Point")
        .Field("transformA", &IK3Point::transformA)
        .Field("transformB", &IK3Point::transformB)
        .Field("transformEffector", &IK3Point::transformEffector)
        .Field("ikType", &IK3Point::ikType)
        .Field("speedInDegrees", &IK3Point::speedInDegrees)
        .Field("blendInSpeed", &IK3Point::blendInSpeed)
        .Field("blendOutSpeed", &IK3Point::blendOutSpeed)
        .Field("rotationSmoothingThreshold", &IK3Point::rotationSmoothingThreshold)
        .Field("rotationSmoothingCurve", &IK3Point::rotationSmoothingCurve);
}

}
