#pragma once

#include "engine/maths/Maths.h"
#include "engine/objects/Component.h"

namespace Engine {
class Particles;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// Particles that come from a raccoon's prop when its clip says so.
class BuilderPropEffectController : public Engine::Component {
public:
    Engine::Ref<Engine::Particles> propEffectParticleSystemPrefab; // may be none
    Engine::Ref<Engine::Transform> propEffectRoot;
    bool reparent = true; // they start at the root, and don't follow the prop from there

    virtual void OnSpawn(Engine::Transform& parent, bool propEffectEnabled);
    void PlayPropEffect();
    virtual void StopPropEffect();
    virtual void PlayPropEffectSequence(const std::string& /*bookmark*/) {}
    virtual void FreezeRotation() {}
    virtual void UnFreezeRotation() {}

    /// Registers the stream too.
    static void Register();

private:
    Engine::Ref<Engine::Particles> propEffectParticleSystem;
};

/// A stream that pours from a prop, and can keep its direction while the prop turns.
class BuilderStreamPropEffectController : public BuilderPropEffectController {
public:
    Engine::Ref<Engine::SceneObject> streamMesh;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> propEffectSequence; // may be none

    void OnSpawn(Engine::Transform& parent, bool propEffectEnabled) override;
    void StopPropEffect() override;
    void PlayPropEffectSequence(const std::string& bookmark) override;
    void FreezeRotation() override;
    void UnFreezeRotation() override;
    void EachLateFrame() override;

private:
    std::optional<Engine::Rotation> frozenRotation;
    Engine::Rotation initialLocalRotation = Engine::NoRotation;
    Engine::Vector3 initialLocalPosition{0};
};

}
