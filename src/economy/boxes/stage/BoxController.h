#pragma once

#include "economy/boxes/BoxType.h"
#include "engine/objects/Component.h"
#include "sound/AudioEventObject.h"

namespace Engine {
class Animator;
class Particles;
}

namespace Brenvik::Velmora {

/// A box on a stage: the models of all four kinds, which share one animator, and its lights and effects.
class BoxController : public Engine::Component {
public:
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::SceneObject> freeBox, raccoonBox, premiumBox, gadgetBox;
    Engine::Ref<Engine::SceneObject> raccoonBoxGlow, premiumBoxGlow, gadgetBoxGlow;
    Engine::Ref<Engine::SceneObject> pile, shadow, boxLight;
    Engine::Ref<Engine::SceneObject> laserBeam; // cracks the box
    Engine::Ref<Engine::Particles> flash, idleShine, idleShinePremium;
    AudioEventObject knockSound, openSound;

    /// Shows the model of that kind alone; none for `None`.
    void SetType(BoxType type);
    static bool IsPremium(BoxType type) { return type == BoxType::Premium || type == BoxType::Gadget; }
    /// Free boxes have no glow.
    void EnableGlow(bool enable, BoxType type);

    // The clips call these too.
    void PlayFlash();
    void PLayIdleShine();
    void PLayIdleShinePremium();
    void PlayKnockSound() { knockSound.Play(); }
    void PlayOpenSound() { openSound.Play(); }

    static void Register();
};

}
