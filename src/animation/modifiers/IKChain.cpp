/*
 * Solves the chain on its own copy of the joints and writes the transforms at the end of the
 * update. WhenCreated records the rest pose, the joint offsets and where the effector sits on the
 * last joint. Each update derives world values from the local rotations, lets Solve turn the
 * joints one axis at a time, and with reset blends from rest to the solution. World values are
 * stale once a local rotation changes, so UpdateWorld has to follow before they are read again.
 */
#include "animation/modifiers/IKChain.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Turns the swung axis back until it is within the limit of where it started: a swing of 50
// degrees with a limit of 30 loses 20.
Rotation ApplySwingRotationLimit(Rotation rotation, Vector3 axis, float limit) {
    const Vector3 swung = Rotate(rotation, axis);
    const Rotation limited = RotateTowards(NoRotation, FromTo(axis, swung), limit);
    return FromTo(swung, Rotate(limited, axis)) * rotation;
}

// Turns only about the axis as it now points, so the swing limited before stays as it is. The
// twist is taken out whole and then given back up to the limit.
Rotation ApplyTwistRotationLimit(Rotation rotation, Vector3 axis, Vector3 orthoAxis, float limit) {
    const Vector3 normal = Normalised(Rotate(rotation, axis));
    const auto across = [&](Vector3 direction) { return Normalised(direction - normal * Dot(direction, normal)); };
    const Rotation untwisted = FromTo(across(Rotate(rotation, orthoAxis)), across(orthoAxis)) * rotation;
    return limit <= 0 ? untwisted : RotateTowards(untwisted, rotation, limit);
}

}

void IKChain::WhenCreated() {
    for (IKJoint& joint : joints) {
        joint.baseLocalRotation = joint.localRotation = joint.transform->LocalRotation();
        joint.localPosition = joint.transform->LocalPosition();
        joint.deltaRotation = NoRotation;
    }
    if (joints.empty() || !transformEffector) return;
    const Transform& last = *joints.back().transform;
    effectorLocalPosition = last.PointToLocal(transformEffector->Position());
    effectorLocalRotation = Inverse(last.WorldRotation()) * transformEffector->WorldRotation();
}

void IKChain::UpdateModifier() {
    if (joints.empty() || !transformEffector) return;
    // Without a target the joints stay at rest here, and UpdateBlend carries the shown pose back
    // to it. Without reset, the last solution stays.
    if (reset)
        for (IKJoint& joint : joints) joint.localRotation = joint.baseLocalRotation;
    UpdateWorld(0);
    if (Enabled() && transformTarget) Solve(transformTarget->Position());
    if (reset) UpdateBlend();
    UpdateTransformWorld();
}

void IKChain::Solve(Vector3 target) {
    const auto visit = [&](int index) {
        for (IKAxis axis : {IKAxis::X, IKAxis::Y, IKAxis::Z}) {
            UpdateJoint(index, axis, target);
            // Joints before this one do not depend on it, so their world values stay valid.
            UpdateWorld(index);
        }
    };
    for (int pass = 0; iterateBackward && pass < iterationCount; ++pass)
        for (int index = joints.Count() - 1; index >= 0; --index) visit(index);
    for (int pass = 0; iterateForward && pass < iterationCount; ++pass)
        for (int index = 0; index < joints.Count(); ++index) visit(index);
}

Rotation IKChain::ParentRotation(int index) const {
    if (index > 0) return joints[index - 1].rotation;
    const Transform* parent = joints[0].transform->Parent();
    return parent ? parent->WorldRotation() : NoRotation;
}

void IKChain::UpdateWorld(int start) {
    const Transform* parent = joints[0].transform->Parent();
    const Vector3 origin = parent ? parent->Position() : Vector3(0);
    for (int index = start; index < joints.Count(); ++index) {
        IKJoint& joint = joints[index];
        const Rotation above = ParentRotation(index);
        joint.position = (index > 0 ? joints[index - 1].position : origin) + Rotate(above, joint.localPosition);
        joint.rotation = above * joint.localRotation;
    }
    effectorPosition = joints.back().position + Rotate(joints.back().rotation, effectorLocalPosition);
    effectorRotation = joints.back().rotation * effectorLocalRotation;
}

void IKChain::UpdateJoint(int index, IKAxis axis, Vector3 target) {
    IKJoint& joint = joints[index];
    const bool locks[]{joint.lockX, joint.lockY, joint.lockZ};
    if (locks[static_cast<int>(axis)]) return;

    const Vector3 about = Rotate(ParentRotation(index), GetAxis(axis));
    const Vector3 toEffector = effectorPosition - joint.position, toTarget = Normalised(target - joint.position);
    const Vector3 sideways = Cross(about, Normalised(toEffector));
    // These are the sine and cosine parts of the turn that brings the effector closest: about Z,
    // an effector along X and a target along Y give y = 1, x = 0 and thus 90 degrees.
    const float y = Dot(toTarget, sideways), x = -Dot(toTarget, Cross(about, sideways));
    // When the target lies on the axis of the turn, turning brings the effector no nearer.
    if (x * x + y * y < 0.0000001f) return;

    const float angle = std::atan2(y, x) * ToDegrees;
    const Vector3 moved = joint.position + Rotate(AngleAxis(angle, about), toEffector);
    // An equal distance counts as no gain, so a chain that has arrived stays still.
    if (SquaredLength(target - moved) >= SquaredLength(target - effectorPosition)) return;
    joint.localRotation = ApplyRotationLimits(AngleAxis(angle, GetAxis(axis)) * joint.localRotation, joint);
}

// The limits hold in the rest pose turned by rotationLimitOffset, so the rotation is taken into
// that frame and back. With no offset and both limits 0, the joint stays at rest.
Rotation IKChain::ApplyRotationLimits(Rotation rotation, const IKJoint& joint) {
    const Rotation frame = joint.baseLocalRotation * FromEuler(joint.rotationLimitOffset);
    // Shifting the components gives an axis at right angles: X gives Z.
    const Vector3 axis = GetAxis(joint.upAxis), orthoAxis(axis.y, axis.z, axis.x);
    const Rotation swung = ApplySwingRotationLimit(Inverse(frame) * rotation, axis, joint.swingLimit);
    return Normalised(frame * ApplyTwistRotationLimit(swung, axis, orthoAxis, joint.twistLimit));
}

void IKChain::UpdateBlend() {
    for (IKJoint& joint : joints) {
        const Rotation goal = Inverse(joint.baseLocalRotation) * joint.localRotation; // none when nothing was solved
        // At 360 degrees a second and a frame of 0.02 seconds, this moves at most 7.2 degrees. The
        // progress has to live in deltaRotation, as localRotation restarts from rest in each
        // update.
        joint.deltaRotation = RotateTowards(joint.deltaRotation, goal, joint.rotateSpeed * Clock::FrameStep());
        joint.localRotation = joint.baseLocalRotation * joint.deltaRotation;
    }
    UpdateWorld(0);
}

// Joints are written from the root on, because moving a parent carries its children along. The
// effector comes last, so that no joint moves it afterwards.
void IKChain::UpdateTransformWorld() {
    for (const IKJoint& joint : joints) {
        joint.transform->SetPosition(joint.position);
        joint.transform->SetWorldRotation(joint.rotation);
    }
    transformEffector->SetPosition(effectorPosition);
    transformEffector->SetWorldRotation(effectorRotation);
}

void IKChain::Register() {
    RecordClass<IKJoint>("IKJoint")
        .Field("transform", &IKJoint::transform)
        .Field("upAxis", &IKJoint::upAxis)
        .Field("swingLimit", &IKJoint::swingLimit)
        .Field("twistLimit", &IKJoint::twistLimit)
        .Field("rotateSpeed", &IKJoint::rotateSpeed)
        .Field("lockX", &IKJoint::lockX)
        .Field("lockY", &IKJoint::lockY)
        .Field("lockZ", &IKJoint::lockZ)
        .Field("rotationLimitOffset", &IKJoint::rotationLimitOffset);
    Class<IKChain, IKBase>("IKChain")
        .Field("joints", &IKChain::joints)
        .Field("iterationCount", &IKChain::iterationCount)
        .Field("reset", &IKChain::reset)
        .Field("iterateForward", &IKChain::iterateForward)
        .Field("iterateBackward", &IKChain::iterateBackward)
        .Field("transformEffector", &IKChain::transformEffector);
}

}
