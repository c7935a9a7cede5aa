#include "animation/GameTimeManager.h"

#include "animation/GameTime.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/Transform.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

template <class T> void AddEach(List<Ref<T>>& to, const List<Ref<T>>& added) {
    for (const Ref<T>& item : added)
        if (item && !to.Contains(item)) to.push_back(item);
}

template <class T> void RemoveEach(List<Ref<T>>& from, const List<Ref<T>>& removed) {
    std::erase_if(from, [&](const Ref<T>& item) { return !item || removed.Contains(item); });
}

/// What `Follow` slows down already isn't slowed down twice.
float OwnSpeed(const Component& component, float scale) { return ObjectClock::PaceOf(component) == 1 ? scale : 1; }

void SetClipSpeed(const ClipPlayer& player, float speed) {
    if (!player.clip) return;
    if (ClipState* state = player.Find(player.clip->Name())) state->speed = speed;
}

}

void GameTimeManager::Init() {
    static const Callback<float> follow(&GameTimeManager::SetTimeScale);
    GameTime::gameTimeChanged.AddOnce(follow);
}

void GameTimeManager::Follow(List<Ref<Transform>> trees) { ObjectClock::Rule(std::move(trees)); }

void GameTimeManager::SetTimeScale(float scale) {
    ObjectClock::SetPace(scale);
    for (Particles* particles : particleSystems)
        if (particles) particles->simulationSpeed = OwnSpeed(*particles, scale);
    for (ClipPlayer* player : animations)
        if (player) SetClipSpeed(*player, OwnSpeed(*player, scale));
    for (Pentaro::Orrin::OrrinSequence* sequence : sequences)
        if (sequence) sequence->SetTimeScale(OwnSpeed(*sequence, scale));
    for (Animator* animator : animators)
        if (animator) animator->speed = OwnSpeed(*animator, scale);
}

void GameTimeManager::ResetAll() {
    SetTimeScale(1);
    Follow({});
    for (Particles* particles : particleSystems)
        if (particles) particles->Clear();
    for (ClipPlayer* player : animations)
        if (player && player->clip) player->Stop();
    // A copy, since what a sequence calls may make or destroy others.
    for (const auto& sequence : Sequences(sequences)) {
        if (!sequence) continue;
        if (sequence->BookmarkExists("Stop"))
            sequence->Play("Stop", true);
        else
            sequence->Stop();
    }
    for (Animator* animator : animators)
        if (animator) animator->Stop();
}

void GameTimeManager::Add(const ParticleSystems& added) { AddEach(particleSystems, added); }
void GameTimeManager::Add(const Animations& added) { AddEach(animations, added); }
void GameTimeManager::Add(const Sequences& added) { AddEach(sequences, added); }
void GameTimeManager::Add(const Animators& added) { AddEach(animators, added); }
void GameTimeManager::Remove(const ParticleSystems& removed) { RemoveEach(particleSystems, removed); }
void GameTimeManager::Remove(const Animations& removed) { RemoveEach(animations, removed); }
void GameTimeManager::Remove(const Sequences& removed) { RemoveEach(sequences, removed); }
void GameTimeManager::Remove(const Animators& removed) { RemoveEach(animators, removed); }

void PausableComponent::WhenCreated() {
    GameTimeManager::Add(particleSystems);
    GameTimeManager::Add(animations);
    GameTimeManager::Add(sequences);
    GameTimeManager::Add(animators);
}

void PausableComponent::WhenDestroyed() {
    GameTimeManager::Remove(particleSystems);
    GameTimeManager::Remove(animations);
    GameTimeManager::Remove(sequences);
    GameTimeManager::Remove(animators);
}

void PausableComponent::Register() {
    Class<PausableComponent, Component>("PausableComponent")
        .Field("particleSystems", &PausableComponent::particleSystems)
        .Field("animations", &PausableComponent::animations)
        .Field("sequences", &PausableComponent::sequences)
        .Field("animators", &PausableComponent::animators);
}

}
