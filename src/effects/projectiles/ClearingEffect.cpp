/*
 * Runs the look of one blast, made of an optional sequence, particles that take a hero's colour,
 * and an optional burst that may hang on the hero for a while. `TryPlayEffects` starts the parts,
 * `HasFaded` tells when the particles are done, and `Reset` brings the lent parts home so that the
 * look can be used again.
 */
#include "effects/projectiles/ClearingEffect.h"

#include <algorithm>

#include "effects/vfx/ParticleSystemEffect.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

void ClearingEffect::TryPlaySequenceBookmark(std::string_view bookmark) {
    if (orrinSequence && orrinSequence->BookmarkExists(bookmark)) orrinSequence->Play(bookmark, false);
}

// A negative index leaves the colour as it is.
void ClearingEffect::TrySetEffectColor(int index) {
    if (index >= 0) coloredEffect->colourOverLife = orrinSequence->GetGradientParameter(index);
}

void ClearingEffect::TryPlayEffects(Engine::Transform* parent, std::string_view orrinBookmark) {
    if (effect) {
        effect->GetObject().SetActive(true); // particles that are emitted while it is off would be lost
        effect->Play(parent);
    }
    if (orrinSequence && !orrinBookmark.empty())
        orrinSequence->Play(orrinBookmark, false, Pentaro::Orrin::OrrinSequencePlayFlags::kPlayIfDisabled);
}

void ClearingEffect::Reset() {
    const auto takeBack = [this](Engine::Component* part) {
        // A part may sit on this very object, which cannot become its own parent.
        if (part && &part->GetObject() != &GetObject()) part->GetTransform().SetParent(&GetTransform(), false);
    };
    takeBack(effect);
    takeBack(orrinSequence);
}

void ClearingEffect::Enable(bool enable) {
    GetObject().SetActive(enable);
    // Switched by itself, because while it hangs on the hero it does not follow this object.
    if (effect) effect->GetObject().SetActive(enable);
}

// Also true when there are no particles below this object.
bool ClearingEffect::HasFaded() const {
    return std::ranges::none_of(GetObject().GetComponentsInChildren<Engine::Particles>(),
                                [](const Engine::Particles* particles) { return particles->IsAlive(false); });
}

void ClearingEffect::Register() {
    Engine::Class<ClearingEffect, Component>("ClearingEffect")
        .Field("OrrinSequence", &ClearingEffect::orrinSequence)
        .Uses({"Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"})
        .Field("ColoredEffect", &ClearingEffect::coloredEffect)
        .Field("Effect", &ClearingEffect::effect);
}

}
