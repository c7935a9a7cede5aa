#pragma once

#include "animation/modifiers/IKBase.h"

namespace Brenvik::Velmora {

/// Bends a chain of joints, such as a tail, towards the target: each joint turns about one axis after the other,
/// whenever that brings the effector nearer. It replaces the animated pose of its joints. Angles are degrees.
class IKChain : public IKBase {
public:
    struct IKJoint {
        Engine::Ref<Engine::Transform> transform;         // a child of the joint before
        IKAxis upAxis = IKAxis::X;                        // the bone's direction
        float swingLimit = 0, twistLimit = 0;             // away from that direction, and about it
        float rotateSpeed = 360;                          // in a second; counts with `reset` only
        bool lockX = false, lockY = false, lockZ = false; // axes of its parent
        Engine::Vector3 rotationLimitOffset{0};           // turns the frame in which the limits hold

        // The solver works on these, and writes the transforms once at the end.
        Engine::Rotation baseLocalRotation = Engine::NoRotation;
        Engine::Rotation localRotation = Engine::NoRotation, rotation = Engine::NoRotation;
        Engine::Vector3 localPosition{0}, position{0};
        Engine::Rotation deltaRotation = Engine::NoRotation; // how much of the solution is shown
    };

    Engine::List<IKJoint> joints; // from the root to the end
    int iterationCount = 10;      // passes in each direction
    /// Every update starts from the pose at rest and blends towards its solution. Otherwise it refines the last one.
    bool reset = true;
    bool iterateForward = true, iterateBackward = true;
    Engine::Ref<Engine::Transform> transformEffector;

    void WhenCreated() override;
    void UpdateModifier() override;

    static void Register();

private:
    void Solve(Engine::Vector3 target);
    void UpdateWorld(int start);
    void UpdateJoint(int index, IKAxis axis, Engine::Vector3 target);
    Engine::Rotation ParentRotation(int index) const;
    static Engine::Rotation ApplyRotationLimits(Engine::Rotation rotation, const IKJoint& joint);
    void UpdateBlend();
    void UpdateTransformWorld();

    Engine::Vector3 effectorLocalPosition{0}, effectorPosition{0};
    Engine::Rotation effectorLocalRotation = Engine::NoRotation, effectorRotation = Engine::NoRotation;
};

}
