#pragma once

#include <string_view>

#include "engine/objects/Component.h"

namespace Engine {
class Particles;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class ParticleSystemEffect;

/// The look of one projectile or explosion.
class ClearingEffect : public Engine::Component {
public:
    /// Optional. It has a bookmark for each hero, and "End"; its parameters are the heroes' gradients.
    Engine::Ref<Pentaro::Orrin::OrrinSequence> orrinSequence;
    Engine::Ref<Engine::Particles> coloredEffect;
    Engine::Ref<ParticleSystemEffect> effect; // optional: the burst on the hero

    void TryPlaySequenceBookmark(std::string_view bookmark);
    void TrySetEffectColor(int index);
    void TryPlayEffects(Engine::Transform* parent, std::string_view orrinBookmark);
    /// Takes back the parts that were lent to the hero.
    void Reset();
    void Enable(bool enable);
    /// Whether none of its particles live any more.
    bool HasFaded() const;

    static void Register();
};

}
