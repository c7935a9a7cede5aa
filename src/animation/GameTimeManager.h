#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Animator;
class ClipPlayer;
class Particles;
class Transform;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

/// Carries the scale of `GameTime` over to animation that runs on the engine's clock.
class GameTimeManager {
public:
    using ParticleSystems = Engine::List<Engine::Ref<Engine::Particles>>;
    using Animations = Engine::List<Engine::Ref<Engine::ClipPlayer>>;
    using Sequences = Engine::List<Engine::Ref<Pentaro::Orrin::OrrinSequence>>;
    using Animators = Engine::List<Engine::Ref<Engine::Animator>>;

    static void Init();
    /// All that is animated on these objects and below them keeps to the run's time, until `ResetAll`.
    static void Follow(Engine::List<Engine::Ref<Engine::Transform>> trees);
    static void SetTimeScale(float scale);
    /// Gives everything its normal speed back and stops it. A sequence with a bookmark "Stop" jumps there instead.
    static void ResetAll();

    // Single ones that stand elsewhere. What is added twice is listed once.
    static void Add(const ParticleSystems& added);
    static void Add(const Animations& added);
    static void Add(const Sequences& added);
    static void Add(const Animators& added);
    static void Remove(const ParticleSystems& removed);
    static void Remove(const Animations& removed);
    static void Remove(const Sequences& removed);
    static void Remove(const Animators& removed);

private:
    inline static ParticleSystems particleSystems;
    inline static Animations animations;
    inline static Sequences sequences;
    inline static Animators animators;
};

/// Lets what it lists pause and slow down with the run, for as long as it exists.
class PausableComponent : public Engine::Component {
public:
    GameTimeManager::ParticleSystems particleSystems;
    GameTimeManager::Animations animations;
    GameTimeManager::Sequences sequences;
    GameTimeManager::Animators animators;

    void WhenCreated() override;
    void WhenDestroyed() override;

    static void Register();
};

}
