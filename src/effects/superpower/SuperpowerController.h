#pragma once

#include "effects/trails/TrailController.h"

namespace Brenvik::Velmora {

/// The look of a hero's superpower. Its object is on while the superpower runs and its last
/// sparks fly. It also owns the hero's trails.
class SuperpowerController : public Engine::Component {
public:
    using Joint = Engine::Transform*;

    Engine::Ref<TrailController> trailController; // a template until `Init` puts an instance in its place
    Engine::List<Engine::Ref<Engine::SceneObject>> vfxForHighOnly, vfxForMidAndHighOnly;
    bool inProgress = false;

    virtual void Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint, Joint rightHandJoint);
    virtual void OnUpdate(float /*deltaTime*/) {}
    /// The animation's root motion was folded into the hero's z by this much.
    virtual void OnOffset(float /*offset*/) {}
    virtual void OnSuperpowerStart();
    virtual void OnSuperpowerIntroEnd() {}
    virtual void OnSuperpowerForwardEnd() {}
    virtual void OnSuperpowerEnd();
    /// The centre of what the superpower clears.
    virtual Engine::Vector3 GetClearPosition() const;

    virtual void OnLateUpdate();
    void EachLateFrame() override;
    void WhenDisabled() override;
    void EnableTrail(bool enable, TrailTypes trailType = TrailTypes::Intro);

    static void Register();

protected:
    /// Moves a piece under a joint, where its authored place counts from now on.
    static void Attach(Engine::SceneObject& piece, Joint joint);

private:
    Engine::Ref<Engine::Transform> body;
};

}
