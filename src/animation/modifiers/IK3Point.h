#pragma once

#include "animation/modifiers/IKBase.h"
#include "engine/maths/Curve.h"

namespace Brenvik::Velmora {

/// Turns two joints, such as shoulder and elbow, on top of their animated pose. The corrections are kept from frame to
/// frame: they follow the target at one speed, and fade at another without one. Angles are degrees.
class IK3Point : public IKBase {
public:
    enum class IKType : int { Aim /* the effector's axis points at the target */, Reach };

    struct IKTransform {
        Engine::Ref<Engine::Transform> transform;
        Engine::Vector2 limit{-360, 360};
        Engine::Ref<Engine::Transform> transformAxis; // whose axis is meant; none: the joint's own
        IKAxis axis = IKAxis::None;                   // the joint turns about it alone
        float angleScale = 1;
        /// It shapes the angle from the middle of the limits (0) to either of them (1).
        std::shared_ptr<Engine::Curve> angleCurve = Engine::Curve::Line(0, 0, 1, 1);
        float angle = 0; // the last one, within the limits

        Engine::Vector3 GetAxisVector() const;
    };

    IKTransform transformA, transformB, transformEffector; // A and B may be the same joint
    IKType ikType = IKType::Reach;
    bool speedInDegrees = true; // otherwise the speeds are shares of the remaining way in a second
    float blendInSpeed = 10, blendOutSpeed = 10;
    float rotationSmoothingThreshold = 10; // below it, the curve slows the joint down
    std::shared_ptr<Engine::Curve> rotationSmoothingCurve = Engine::Curve::Line(0, 0, 1, 1);
    bool limitReachedA = false, limitReachedB = false;
    Engine::Rotation localRotationA = Engine::NoRotation, localRotationB = Engine::NoRotation;

    void UpdateModifier() override;
    void ResetIK() override { localRotationA = localRotationB = Engine::NoRotation; }

    Engine::Transform* GetTransformA() const { return transformA.transform; }
    Engine::Transform* GetTransformB() const { return transformB.transform; }
    Engine::Transform* GetTransformEffector() const { return transformEffector.transform; }
    Engine::Transform* GetTransformAxisA() const { return transformA.transformAxis; }
    Engine::Transform* GetTransformAxisB() const { return transformB.transformAxis; }
    Engine::Transform* GetTransformAxisEffector() const { return transformEffector.transformAxis; }

    static void Register();

private:
    void Follow();
    Engine::Vector3 GetReachPoint(Engine::Vector3 from, Engine::Vector3 to) const;
    void RotateToMatchPoint(IKTransform& joint, Engine::Vector3 from, Engine::Vector3 to, Engine::Rotation& rotation,
                            bool& limitReached) const;
    static float ApplyLimits(const IKTransform& joint, float angle, bool& limitReached);
    void BlendOut(Engine::Transform& joint, Engine::Rotation& rotation) const;
};

}
