#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Particles;
}

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// An effect that a hero's clip spawns during an upgrade.
class BuilderEffectController : public Engine::Component {
public:
    virtual void OnSpawn() {}

    /// Registers all classes of this file.
    static void Register();
};

class BuilderParticlesEffectController : public BuilderEffectController {
public:
    Engine::List<Engine::Ref<Engine::Particles>> particleSystems;

    void OnSpawn() override;
};

/// What a BuilderEffectHook shows. As it is, it only carries what its template has, such as a model that moves.
class BuilderEffectHookController : public Engine::Component {
public:
    virtual void OnSpawn(bool /*lockedWorld*/) {}
    /// It stays until its hook removes it, so it has time to fade.
    virtual void OnDespawn() {}
};

class GenericParticleBuilderEffect : public BuilderEffectHookController {
public:
    Engine::List<Engine::Ref<Engine::Particles>> particleSystems;

    void OnSpawn(bool lockedWorld) override;
    void OnDespawn() override;
};

class SmokeEffect : public GenericParticleBuilderEffect {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> fadeSequence; // may be none
    int lockedWorldRenderQueue = 3000;
    int unlockedWorldRenderQueue = 3000;

    void OnSpawn(bool lockedWorld) override;
    void OnDespawn() override;
};

}
