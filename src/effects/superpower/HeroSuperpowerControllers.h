#pragma once

#include "effects/superpower/SuperpowerController.h"

namespace Engine {
class Particles;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// A flare in the right hand while he winds up.
class KasimoSuperpowerController : public SuperpowerController {
public:
    Engine::Ref<Engine::SceneObject> handFlare;

    void Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint, Joint rightHandJoint) override;
    void OnSuperpowerStart() override;
    void OnSuperpowerIntroEnd() override;
    void OnSuperpowerForwardEnd() override;
    void OnSuperpowerEnd() override;
};

class MirenaSuperpowerController : public SuperpowerController {};

/// A ring that smashes the floor ahead of him.
class DorvoSuperpowerController : public SuperpowerController {
public:
    Engine::Ref<Engine::SceneObject> donutTrail, donut, spiralTrails;
    Engine::Ref<Engine::Particles> shockwave, splash, puff;

    void Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint, Joint rightHandJoint) override;
    void OnOffset(float offset) override;
    void OnSuperpowerStart() override;
    void OnSuperpowerEnd() override;
    Engine::Vector3 GetClearPosition() const override;
    void OnDonutFloorSmash(bool last);

    void WhenDestroyed() override;
};

/// A glowing board under the feet, which he otherwise carries on his back.
class TibboSuperpowerController : public SuperpowerController {
public:
    Engine::Ref<Engine::SceneObject> board; // the model's special item
    Engine::Ref<Engine::SceneObject> boardGlow;

    void Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint, Joint rightHandJoint) override;
    void SetBoard(Engine::SceneObject* specialItem);
    void OnSuperpowerStart() override;
    void OnSuperpowerEnd() override;

private:
    struct BoardPlace {
        Engine::Vector3 position{0};
        Engine::Rotation rotation = Engine::NoRotation;
        Engine::Vector3 scale{1};
    };
    void PutBoard(const BoardPlace& place);

    BoardPlace onHisBack;
};

/// Lightning from the left hand.
class OskerSuperpowerController : public SuperpowerController {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> electricityAttackSequence; // optional
    Engine::Ref<Engine::SceneObject> electricityBlast, electricityHand;

    void Init(Joint rootJoint, Joint bodyJoint, Joint addonJoint, Joint leftHandJoint, Joint rightHandJoint) override;
    void OnSuperpowerIntroEnd() override;
    void OnSuperpowerForwardEnd() override;
    void OnSuperpowerEnd() override;
};

void RegisterHeroSuperpowerControllers();

}
