/*
 * Runs a rolling snowball from start to burst. StartSnowball shows it and enters the normal loop,
 * and OnUpdate turns it and starts the charge and the cracking as the time left runs down.
 * OnAboutToBreakEnd then moves on to the break loop, SnowballExplode bursts the ball, and
 * EndSnowball hides it. Enter is the one place that changes activeState, so state and clip stay in
 * step.
 */
#include "characters/addons/SnowballController.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SnowballController::Init(Pentaro::Orrin::OrrinSequence* sequence) {
    chargeSequence = sequence;
    EnableSnowball(false);
}

void SnowballController::EnableSnowball(bool enable) {
    // Debris is cleared both on showing and on hiding, so a new ball starts bare.
    for (const auto& piece : debris) piece->SetActive(false);
    GetObject().SetActive(enable);
}

void SnowballController::StartSnowball(CharacterType hero) {
    obstaclesHit = 0;
    chargeActive = false;
    EnableSnowball(true);
    // The hero's own label is played first, and then the start on the same sequence.
    snowballEffectsSequence->Play(CharacterTypeUtils::CharacterTypeAsString(hero), true);
    snowballEffectsSequence->Play("Start", false);
    snowballEffectsSequence->CustomUpdate(0); // grows from this picture on
    Enter(SnowballState::NormalLoop, *normalLoopClip);
}

void SnowballController::Enter(SnowballState state, Clip& clip) {
    activeState = state;
    animation->Stop();
    // A clip is added under its name only the first time, so entering a state again doesn't add it
    // twice.
    if (!animation->Find(clip.Name())) animation->Add(clip, clip.Name());
    animation->clip = &clip;
    animation->Play(clip.Name());
}

void SnowballController::OnUpdate(float deltaTime, float durationLeft, float heroSpeed) {
    // Nothing moves or changes state while time stands still.
    if (deltaTime <= 0) return;
    if (durationLeft > 0) {
        // chargeActive lets the charge start once per ball, though this condition holds for many
        // frames.
        if (durationLeft < chargeDuration && !chargeActive) SnowballCharge();
        // Asking for the normal loop keeps the crack clip from restarting each frame, and from
        // cutting into the break loop or the burst.
        if (durationLeft <= BreakingStartTime && activeState == SnowballState::NormalLoop)
            Enter(SnowballState::AboutToBreak, *aboutToBreakClip);
    }
    // With 30 degrees on one axis, a speed of 10 and a step of 0.02 s, the ball turns by 6
    // degrees. It still turns when no time is left, until it bursts.
    if (activeState != SnowballState::Explode) snowballTransform->Turn(rotationVector * (heroSpeed * deltaTime));
}

void SnowballController::SnowballCharge() {
    snowballEffectsSequence->Play("Charge", false);
    chargeActive = true;
}

void SnowballController::OnAboutToBreakEnd() { Enter(SnowballState::BreakLoop, *breakLoopClip); }

void SnowballController::SnowballExplode() {
    // Drops the angle the ball has rolled to, so the burst plays upright; the Explode state then
    // keeps OnUpdate from turning it again.
    snowballTransform->SetLocalRotation(NoRotation);
    snowballEffectsSequence->Play("Explode", false);
    // The charge sequence is optional; without one the ball bursts all the same.
    if (chargeSequence) {
        chargeSequence->SetBoolParameter("FlareOn", true);
        chargeSequence->Play("Start", false);
    }
    Enter(SnowballState::Explode, *explodeClip);
}

void SnowballController::EndSnowball() { EnableSnowball(false); }

void SnowballController::OnObstacleHit() {
    ++obstaclesHit;
    for (int i = 0; i < debris.Count(); ++i)
        if (obstaclesHit % (i + 2) == 0) debris[i]->SetActive(true);
}

void SnowballController::Register() {
    using Self = SnowballController;
    Class<Self, AddOnController>("SnowballController")
        .Field("snowballEffectsSequence", &Self::snowballEffectsSequence)
        .Uses({"Start", "Charge", "Explode", "Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"})
        .Field("debris", &Self::debris)
        .Field("rotationVector", &Self::rotationVector)
        .Field("chargeDuration", &Self::chargeDuration)
        .Field("snowballTransform", &Self::snowballTransform)
        .Field("breakLoopClip", &Self::breakLoopClip)
        .Field("explodeClip", &Self::explodeClip)
        .Field("aboutToBreakClip", &Self::aboutToBreakClip)
        .Field("normalLoopClip", &Self::normalLoopClip)
        .Field("animation", &Self::animation)
        .Call("OnAboutToBreakEnd", &Self::OnAboutToBreakEnd);
}

}
