#include "effects/timeline/PlayableTrack.h"

#include "engine/registry/Class.h"

namespace Brenvik {
namespace {

class PlayableMixerBehaviour : public MixerBehaviourBase<PlayableTrack, PlayableClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object*, double step) override {
        lastInputs = inputs;
        const bool wrapped = player.loop && player.Time() < step; // what was active then has been played through
        // Ends come first, so that a clip never undoes what its successor did.
        for (const Engine::TimelineInput& input : inputs)
            if (input.weight <= 0 || wrapped) Leave(input, wrapped ? 1 : input.Progress());
        for (const Engine::TimelineInput& input : inputs) {
            PlayableClip& clip = ClipOf(input);
            if (input.weight > 0 && player.IsPlaying() && !std::exchange(clip.playing, true)) clip.OnPlay(player);
        }
    }

    void OnPause() override {
        for (const Engine::TimelineInput& input : lastInputs) Leave(input, input.Progress());
    }
    void OnDestroyed() override { OnPause(); }

private:
    static void Leave(const Engine::TimelineInput& input, float progress) {
        PlayableClip& clip = ClipOf(input);
        if (std::exchange(clip.playing, false)) clip.OnPause(progress);
    }

    Inputs lastInputs;
};

}

std::unique_ptr<Engine::TimelineMixer> PlayableTrack::MakeMixer(Engine::TimelinePlayer& player) {
    return std::make_unique<PlayableMixerBehaviour>(*this, player);
}

void PlayableTrack::Register() {
    Engine::RecordClass<PlayableTrack>("PlayableTrack").Base<TrackAssetBase>();
    Engine::RecordClass<PlayableClip>("PlayableClip").Base<TimelineClipBase>();
}

}
