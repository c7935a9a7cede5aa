#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class Particles;
}

namespace Brenvik::Velmora {

/// Fires all bursts of its particle systems at once, as often as it is asked to.
class ParticleSystemEffect : public Engine::Component {
public:
    Engine::List<Engine::Ref<Engine::Particles>> particleSystems;

    /// From now on nothing is emitted by itself.
    void Init();
    /// With a parent, the effect moves to that parent's origin first.
    void Play(Engine::Transform* parent = nullptr);

    static void Register();
};

}
