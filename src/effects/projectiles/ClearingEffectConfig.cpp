/*
 * Gives the copy of a blast's settings its own instance of the look, and keeps the two in step.
 * `Init` has to come first; after that `Reset` brings a copy back to its starting state for
 * another flight. Every step also works without an instance, so a blast with no template still has
 * its positions and flags.
 */
#include "effects/projectiles/ClearingEffectConfig.h"

#include "effects/projectiles/ClearingEffect.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void ClearingEffectConfig::Init(Engine::Transform& parent) {
    // A second call changes nothing, not even a flight that is under way.
    if (inited) return;
    if (ClearingEffect* look = Template()) instance = &Engine::Instantiate(*look, &parent);
    inited = true;
    Reset();
}

void ClearingEffectConfig::Reset() {
    if (instance) {
        // Lent parts come back first, so that they move along with the instance.
        instance->Reset();
        instance->GetTransform().SetPosition(offset);
    }
    Enable(false);
    fadedOut = false;
    startPosition = offset;
}

void ClearingEffectConfig::Enable(bool enable) {
    if (instance) instance->Enable(enable);
    inProgress = enable;
}

void ClearingEffectConfig::OffsetWorld(Engine::Vector3 shift) {
    if (instance) instance->GetTransform().SetPosition(instance->GetTransform().Position() + shift);
    // Moves by the same amount as the instance, so the way covered so far stays the same when the
    // whole world is shifted.
    startPosition += shift;
}

void ProjectileConfig::OffsetWorld(Engine::Vector3 shift) {
    ClearingEffectConfig::OffsetWorld(shift);
    // The end has to move with the start: a shift of -100 applied to only one of them would change
    // the path by 100.
    endPosition += shift;
}

void ClearingEffectConfig::Register() {
    Engine::RecordClass<ClearingEffectConfig>("ClearingEffectConfig")
        .Field("CurveZ", &ClearingEffectConfig::curveZ)
        .Field("CurveY", &ClearingEffectConfig::curveY)
        .Field("Offset", &ClearingEffectConfig::offset)
        .Field("Speed", &ClearingEffectConfig::speed)
        .Field("Distance", &ClearingEffectConfig::distance);
    Engine::RecordClass<ProjectileConfig>("ProjectileConfig")
        .Base<ClearingEffectConfig>()
        .Field("ProjectileReference", &ProjectileConfig::projectileReference)
        .Field("SetColor", &ProjectileConfig::setColor);
    Engine::RecordClass<ExplosionConfig>("ExplosionConfig")
        .Base<ClearingEffectConfig>()
        .Field("ExplosionReference", &ExplosionConfig::explosionReference);
}

}
