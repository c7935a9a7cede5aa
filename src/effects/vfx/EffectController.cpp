/*
 * Switches a power-up's objects on, plays its sequences and writes its glow into global shader
 * values. The state goes from Init to Start, on to Expiring when little time is left, and to Stop;
 * StartEffect leads back to Start from any of them. On the way out, a count of playing "End"
 * bookmarks decides when the objects go off. Init has to run first, since it subscribes to the
 * sequence ends that lower this count. Effects share the glow values, so the last one to write
 * them wins.
 */
#include "effects/vfx/EffectController.h"

#include "engine/drawing/Shader.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {
namespace {

// A curve without keys counts as 0 seconds long, so it doesn't hold up the end of the animation.
float LastKeyTime(const Engine::Curve& curve) { return curve.Keys().empty() ? 0 : curve.Keys().back().time; }

void SetGlowColours(Engine::Colour one, Engine::Colour two, Engine::Colour three) {
    static const Engine::ValueId first("_GlowColor0"), second("_GlowColor1"), third("_GlowColor2");
    Engine::ShaderGlobals::SetColour(first, one);
    Engine::ShaderGlobals::SetColour(second, two);
    Engine::ShaderGlobals::SetColour(third, three);
}

void SetGlowStrengths(float x, float y) {
    static const Engine::ValueId idX("_GlobalGlowParametersX"), idY("_GlobalGlowParametersY");
    Engine::ShaderGlobals::SetFloat(idX, x);
    Engine::ShaderGlobals::SetFloat(idY, y);
}

}

void EffectController::Init() {
    SetObjectsActive(false);
    for (auto& sequence : sequences) sequence->onEndDelegate.Add(this, &EffectController::OnSequenceEnd);
    // On the first call the state is still Init, so this only clears the glow.
    DisableEffect(false);
}

void EffectController::SetObjectsActive(bool active) {
    for (auto& object : objects) object->SetActive(active);
}

void EffectController::StartEffect(bool /*unpause*/) {
    const bool showsAlready = state == State::Start || state == State::Expiring; // then it stays as it is
    state = State::Start;
    SetObjectsActive(true);
    if (expireSequence) expireSequence->Stop();
    for (auto& sequence : sequences) sequence->Play("Start", showsAlready);
}

void EffectController::OnUpdate(float /*deltaTime*/, float durationLeft) {
    // With an offset of 1, 1.0 seconds left is still too early and 0.98 starts the warning; the
    // new state keeps it from starting again every frame.
    if (state != State::Start || !expireSequence || durationLeft >= expireOffsetFromEnd) return;
    expireSequence->Play(true, false);
    state = State::Expiring;
}

void EffectController::DisableEffect(bool immediate) {
    // An effect that is off already has no end to play: its sequences may not even run.
    const bool playsEnd = !immediate && state != State::Stop;
    if (state != State::Init && (playsEnd || immediate)) {
        stopSequencesPlaying = 0;
        state = State::Stop;
        if (expireSequence) expireSequence->Stop();
        for (auto& sequence : sequences) {
            if (!playsEnd || !sequence->BookmarkExists("End")) continue;
            // Counted before it plays, since OnSequenceEnd ignores an end that comes while the
            // count is 0.
            ++stopSequencesPlaying;
            sequence->Play("End", false);
        }
        // If no sequence has an "End", or the stop is immediate, the count is 0 and the objects go
        // off at once.
        CheckForStop();
    }
    ResetShaderParameters();
}

void EffectController::CheckForStop() {
    if (stopSequencesPlaying == 0) SetObjectsActive(false);
}

void EffectController::OnSequenceEnd(Sequence&) {
    // The end of a "Start", or one that comes after an immediate stop, mustn't lower the count.
    if (state != State::Stop || stopSequencesPlaying == 0) return;
    --stopSequencesPlaying;
    CheckForStop();
}

void EffectController::SetShaderColors() {
    SetGlowColours(shaderConfiguration.glowColorOne, shaderConfiguration.glowColorTwo,
                   shaderConfiguration.glowColorThree);
}

void EffectController::SetShaderParameters() {
    // Until the lengths are read here both are 0, so the first update would already complete the
    // animation.
    curveLengthX = LastKeyTime(*shaderConfiguration.glowCurveX);
    curveLengthY = LastKeyTime(*shaderConfiguration.glowCurveY);
    curveTime = 0;
    curveComplete = false;
}

void EffectController::UpdateShaderAnimation(float deltaTime) {
    if (curveComplete) return;
    curveTime += deltaTime;
    // The longer curve decides: with lengths of 0.5 and 2 seconds it goes on until 2.
    curveComplete = curveTime >= curveLengthX && curveTime >= curveLengthY;
    if (curveComplete) ResetShaderParameters();
    SetGlowStrengths(shaderConfiguration.glowCurveX->Evaluate(curveTime),
                     shaderConfiguration.glowCurveY->Evaluate(curveTime));
}

void EffectController::ResetShaderParameters() {
    const Engine::Colour none{0, 0, 0, 0};
    SetGlowStrengths(0, 0);
    SetGlowColours(none, none, none);
}

void MagnetEffectController::StartEffect(bool isPickup, bool /*unpause*/) {
    // Set before the start, so that the sequences already have it when "Start" plays.
    for (auto& sequence : sequences) sequence->SetBoolParameter("IsPickup", isPickup);
    EffectController::StartEffect(false);
}

void EffectController::Register() {
    Engine::RecordClass<ShaderConfiguration>("ShaderConfiguration")
        .Field("GlowColorOne", &ShaderConfiguration::glowColorOne)
        .Field("GlowColorTwo", &ShaderConfiguration::glowColorTwo)
        .Field("GlowColorThree", &ShaderConfiguration::glowColorThree)
        .Field("GlowCurveX", &ShaderConfiguration::glowCurveX)
        .Field("GlowCurveY", &ShaderConfiguration::glowCurveY);
    Engine::Class<EffectController, Component>("EffectController")
        .Field("ShaderConfiguration", &EffectController::shaderConfiguration)
        .Field("Objects", &EffectController::objects)
        .Field("Sequences", &EffectController::sequences)
        .Uses({"Start"})
        .Field("ExpireSequence", &EffectController::expireSequence)
        .Field("ExpireOffsetFromEnd", &EffectController::expireOffsetFromEnd);
    Engine::Class<MagnetEffectController, EffectController>("MagnetEffectController");
}

}
