#include "effects/timeline/SceneTracks.h"

#include "engine/registry/Class.h"

namespace Brenvik {

using Engine::Particles;
using Engine::TimelinePlayer;

namespace {

void SimulateWithClip(Particles& particles, const Engine::TimelineInput& input, double step) {
    const bool scrubbed = step <= 0;
    // A timeline that plays at its start may find its emitter not started yet.
    const bool restarts = scrubbed || (!particles.IsPlaying() && particles.Time() == 0);
    particles.Simulate(static_cast<float>(restarts ? input.time : step), true, restarts);
}

class ParticleMixerBehaviour : public MixerBehaviourBase<ParticleTrack, ParticleClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double step) override {
        particle = dynamic_cast<Particles*>(bound);
        if (!particle) return;
        if (const Engine::TimelineInput* input = FirstActive(inputs))
            SimulateWithClip(*particle, *input, step);
        else
            StopParticle();
    }
    void OnGraphStop() override { StopParticle(); }

private:
    void StopParticle() {
        if (particle) particle->Simulate(0, true, true);
    }

    Engine::Ref<Particles> particle;
};

class AttachedParticleMixerBehaviour : public MixerBehaviourBase<AttachedParticleTrack, AttachedParticleClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double step) override {
        const Engine::TimelineInput* input = FirstActive(inputs);
        if (input != std::exchange(playingInput, input)) DestroyObsoleteParticle();
        if (!input) return;
        const AttachedParticleClip& clip = ClipOf(*input);
        if (!particle) BindParticle(clip);
        if (!particle) return;
        const auto* followed = dynamic_cast<Engine::Transform*>(bound);
        particle->GetTransform().SetPosition((followed ? followed->Position() : Engine::Zero) + clip.offset);
        SimulateWithClip(*particle, *input, step);
    }
    void OnDestroyed() override { DestroyObsoleteParticle(); }

private:
    void BindParticle(const AttachedParticleClip& clip) {
        particle = clip.templateParticle.Resolve<Particles>(player);
        if (!particle) return;
        if (particle->GetObject().IsTemplate()) {
            instantiateParticle = &Engine::Instantiate(*particle, clip.parent.Resolve<Engine::Transform>(player));
            particle = instantiateParticle;
        }
        particle->seed = 0;
        particle->Simulate(0, true, true);
    }

    void DestroyObsoleteParticle() {
        if (particle) {
            particle->Stop();
            particle->Clear();
        }
        if (instantiateParticle) Engine::Destroy(&instantiateParticle->GetObject());
        particle = instantiateParticle = nullptr;
    }

    const Engine::TimelineInput* playingInput = nullptr;
    Engine::Ref<Particles> particle, instantiateParticle;
};

class RendererMixerBehaviour : public MixerBehaviourBase<RendererTrack, RendererClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double) override {
        auto* target = dynamic_cast<Engine::Renderer*>(bound);
        if (!target) return;
        if (!renderer) {
            renderer = target;
            defaultState = target->IsShown();
        }
        if (!inputs.empty()) renderer->SetShown(FirstActive(inputs) != nullptr);
    }

    void OnGraphStop() override {
        if (!renderer) return;
        switch (track.postPlaybackState) {
        case RendererTrack::PostPlaybackState::Active:
            return renderer->SetShown(true);
        case RendererTrack::PostPlaybackState::Inactive:
            return renderer->SetShown(false);
        case RendererTrack::PostPlaybackState::Revert:
            return renderer->SetShown(defaultState);
        case RendererTrack::PostPlaybackState::LeaveAsIs:
            return;
        }
        throw Engine::ArgumentOutOfRangeError("postPlaybackState");
    }

private:
    Engine::Ref<Engine::Renderer> renderer;
    bool defaultState = false;
};

class AnimationMixerBehaviour : public MixerBehaviourBase<AnimationTrack, AnimationClipAsset> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double) override {
        auto* model = dynamic_cast<Engine::ClipPlayer*>(bound);
        const Engine::TimelineInput* input = FirstActive(inputs);
        Engine::Clip* animation = model && input ? ClipOf(*input).Animation(player) : nullptr;
        if (!animation) return;
        const auto time = static_cast<float>(input->time);
        const bool loops = animation->wrap == Engine::Clip::Wrap::Loop && animation->length > 0;
        model->Sample(*animation, loops ? Engine::Repeat(time, animation->length) : time);
    }
};

class ControlMixerBehaviour : public MixerBehaviourBase<ControlTrack, ControlClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object*, double) override {
        const auto sourceOf = [&](const Engine::TimelineInput& input) {
            return ClipOf(input).sourceObject.Resolve<Engine::SceneObject>(player);
        };
        for (const Engine::TimelineInput& input : inputs) {
            Engine::SceneObject* source = sourceOf(input);
            const auto showsIt = [&](const auto& each) { return each.weight > 0 && sourceOf(each) == source; };
            if (source) source->SetActive(std::ranges::any_of(inputs, showsIt));
        }
    }
};

}

std::unique_ptr<Engine::TimelineMixer> ParticleTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<ParticleMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> AttachedParticleTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<AttachedParticleMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> RendererTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<RendererMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> AnimationTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<AnimationMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> ControlTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<ControlMixerBehaviour>(*this, player);
}

void RegisterSceneTracks() {
    using Engine::RecordClass;
    RecordClass<ParticleTrack>("ParticleTrack").Base<TrackAssetBase>();
    RecordClass<ParticleClip>("ParticleClip").Base<TimelineClipBase>();
    RecordClass<AttachedParticleTrack>("AttachedParticleTrack").Base<TrackAssetBase>();
    RecordClass<AttachedParticleClip>("AttachedParticleClip")
        .Base<TimelineClipBase>()
        .Field("templateParticle", &AttachedParticleClip::templateParticle)
        .Field("offset", &AttachedParticleClip::offset)
        .Field("parent", &AttachedParticleClip::parent);

    using State = RendererTrack::PostPlaybackState;
    Engine::Enumeration<State>("PostPlaybackState", {{"Active", State::Active},
                                                     {"Inactive", State::Inactive},
                                                     {"Revert", State::Revert},
                                                     {"LeaveAsIs", State::LeaveAsIs}});
    RecordClass<RendererTrack>("RendererTrack")
        .Base<TrackAssetBase>()
        .Field("postPlaybackState", &RendererTrack::postPlaybackState);
    RecordClass<RendererClip>("RendererClip").Base<TimelineClipBase>();

    RecordClass<AnimationTrack>("AnimationTrack").Base<TrackAssetBase>();
    RecordClass<AnimationClipAsset>("AnimationClipAsset")
        .Base<TimelineClipBase>()
        .Field("clip", &AnimationClipAsset::clip);
    RecordClass<AnimationClipOverride>("AnimationClipOverride")
        .Base<AnimationClipAsset>()
        .Field("overrideClip", &AnimationClipOverride::overrideClip);
    RecordClass<ControlTrack>("ControlTrack").Base<TrackAssetBase>();
    RecordClass<ControlClip>("ControlClip").Base<TimelineClipBase>().Field("sourceObject", &ControlClip::sourceObject);
}

}
