#pragma once

#include "effects/timeline/TrackAssetBase.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/particles/Particles.h"

namespace Brenvik {

class ParticleClip : public TimelineClipBase {};

/// Runs a particle system in step with its clips, so that the same time always shows the same particles.
class ParticleTrack : public TrackOf<Engine::Particles, ParticleClip> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

class AttachedParticleClip : public TimelineClipBase {
public:
    /// A stored template is copied under `parent`; a system of the scene is used itself.
    SceneReference templateParticle = SceneReference::To<Engine::Particles>();
    Engine::Vector3 offset{0}; // in the world
    SceneReference parent = SceneReference::To<Engine::Transform>();
};

/// Lets a particle system follow the target while a clip is active.
class AttachedParticleTrack : public TrackOf<Engine::Transform, AttachedParticleClip> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

class RendererClip : public TimelineClipBase {};

/// Shows a renderer while any of its clips is active.
class RendererTrack : public TrackOf<Engine::Renderer, RendererClip> {
public:
    enum class PostPlaybackState : int { Active, Inactive, Revert, LeaveAsIs };
    PostPlaybackState postPlaybackState = PostPlaybackState::LeaveAsIs;
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

class AnimationClipAsset : public TimelineClipBase {
public:
    Engine::Ref<Engine::Clip> clip;
    virtual Engine::Clip* Animation(const Engine::TimelinePlayer&) const { return clip; }
};

/// Plays the animation that the player's reference table has under "clip", unless another name is given.
class AnimationClipOverride : public AnimationClipAsset {
public:
    SceneReference overrideClip = SceneReference::To<Engine::Clip>("clip");
    Engine::Clip* Animation(const Engine::TimelinePlayer& player) const override {
        return overrideClip.Resolve<Engine::Clip>(player);
    }
};

/// Poses a model by the time of its first active clip.
class AnimationTrack : public TrackOf<Engine::ClipPlayer, AnimationClipAsset, true> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

class ControlClip : public TimelineClipBase {
public:
    SceneReference sourceObject = SceneReference::To<Engine::SceneObject>();
};

/// Keeps each clip's object on for just the clip's time.
class ControlTrack : public TrackOf<void, ControlClip> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

void RegisterSceneTracks();

}
