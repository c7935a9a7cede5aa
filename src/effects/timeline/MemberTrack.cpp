#include "effects/timeline/MemberTrack.h"

#include <cstring>

#include "engine/content/AuthoredCall.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "sound/AudioEventObject.h"

namespace Brenvik {

using Engine::Kind;
using Engine::TimelineInput;
using Engine::Vector4;

bool MemberClip::CanAnimate(const Engine::ValueType& type) {
    constexpr Kind kinds[] = {Kind::Bool, Kind::Float, Kind::Vector2, Kind::Vector3, Kind::Vector4, Kind::Colour};
    return std::ranges::count(kinds, type.kind) > 0;
}

Vector4 MemberClip::ToNumbers(const Engine::ValueType& type, const void* value) {
    Vector4 numbers(0);
    if (type.kind == Kind::Bool)
        numbers.x = *static_cast<const bool*>(value) ? 1 : 0;
    else
        std::memcpy(&numbers.x, value, type.size);
    return numbers;
}

void MemberClip::FromNumbers(const Engine::ValueType& type, Vector4 numbers, void* value) {
    if (type.kind == Kind::Bool)
        *static_cast<bool*>(value) = numbers.x >= 0.5f;
    else
        std::memcpy(value, &numbers.x, type.size);
}

namespace {

class MemberMixerBehaviour : public MixerBehaviourBase<MemberTrack, TimelineClipBase> {
public:
    MemberMixerBehaviour(MemberTrack& track, Engine::TimelinePlayer& player)
        : MixerBehaviourBase(track, player), written(track.clips.size(), Unwritten) {}

    void Mix(Inputs inputs, Engine::Object*, double step) override {
        const double now = player.Time();
        if (now < shownTime) std::ranges::fill(written, Unwritten);
        shownTime = now;
        for (size_t i = 0; i < inputs.size(); ++i)
            if (auto* clip = dynamic_cast<MemberClip*>(inputs[i].data)) Animate(inputs, i, *clip, now);
        if (player.IsPlaying()) FireCues(inputs, now, step);
    }

    /// What only pulses is back where it was, also when it is cut short: nothing else would bring it back.
    void OnGraphStop() override {
        for (size_t i = 0; i < written.size(); ++i) {
            auto* clip = dynamic_cast<MemberClip*>(track.clips[i].data.get());
            const bool isCutShort = written[i] > 0 && written[i] < 1;
            if (clip && clip->start && clip->curve && isCutShort &&
                clip->curve->Evaluate(0) == clip->curve->Evaluate(1))
                Write(*clip, clip->curve->Evaluate(1));
        }
    }

private:
    static constexpr float Unwritten = -1;

    /// A clip writes only while its value changes, so code may take the member over afterwards.
    void Animate(Inputs inputs, size_t index, MemberClip& clip, double now) {
        const TimelineInput& input = inputs[index];
        if (now < input.start && !ShowsStartEarly(inputs.first(index), clip)) return;
        const float progress = now >= input.start + input.length ? 1 : input.Progress();
        if (progress == std::exchange(written[index], progress)) return;

        const float eased =
            clip.curve ? clip.curve->Evaluate(progress)
                       : static_cast<float>(Pentaro::Orrin::OrrinEaseUtility::Evaluate(clip.ease, progress, 1));
        Write(clip, eased);
    }

    void Write(MemberClip& clip, float eased) const {
        Engine::Object* target = player.Reference(clip.target.name);
        if (!target) return;
        const Engine::Member* member = target->GetType().FindField(clip.member);
        if (!member) {
            dynamic_cast<Engine::SceneObject&>(*target).SetActive(clip.end.x > 0);
            return;
        }
        Engine::Holder value(*member->value);
        if (!clip.start) {
            member->Read(*target, value.Get());
            clip.start = MemberClip::ToNumbers(*member->value, value.Get());
        }
        const Vector4 numbers = eased == 1 ? clip.end : Engine::LerpUnclamped(*clip.start, clip.end, eased);
        MemberClip::FromNumbers(*member->value, numbers, value.Get());
        member->Write(*target, value.Get());
    }

    /// The first tween of a member shows its start value from the beginning: what fades in late is hidden until then.
    bool ShowsStartEarly(Inputs earlier, const MemberClip& clip) const {
        const auto& authored = static_cast<const MemberClip&>(*track.clips[earlier.size()].data);
        return authored.start && std::ranges::none_of(earlier, [&](const TimelineInput& input) {
                   const auto* other = dynamic_cast<const MemberClip*>(input.data);
                   return other && other->member == clip.member && other->target.name == clip.target.name;
               });
    }

    void FireCues(Inputs inputs, double now, double step) {
        const std::optional<double> before = std::exchange(cuedTime, now);
        const bool goesOn = before && *before <= now;
        const bool wrapped = before && !goesOn && player.loop && now < step;
        for (const TimelineInput& input : inputs) {
            auto* cue = dynamic_cast<CueClip*>(input.data);
            const bool reached = goesOn ? input.start > *before : input.start >= now - step - 1e-9;
            const bool due = (reached && input.start <= now) || (wrapped && input.start > *before);
            if (cue && due) Engine::Guarded("timeline cue", [&] { Fire(*cue); });
        }
    }

    void Fire(const CueClip& cue) const {
        AudioEventObject sound;
        sound.audioEventData = cue.sound;
        sound.InternalPlay(cue.volume, cue.pitch, nullptr, nullptr);
        if (!cue.call.empty()) Engine::AuthoredCall{player.Reference(cue.target.name), cue.call, cue.argument}.Invoke();
    }

    std::vector<float> written; // each clip's progress when it last wrote
    double shownTime = 0;
    std::optional<double> cuedTime;
};

}

std::unique_ptr<Engine::TimelineMixer> MemberTrack::MakeMixer(Engine::TimelinePlayer& player) {
    return std::make_unique<MemberMixerBehaviour>(*this, player);
}

void MemberTrack::Register() {
    Engine::RecordClass<MemberTrack>("MemberTrack").Base<TrackAssetBase>();
    Engine::RecordClass<MemberClip>("MemberClip")
        .Base<TimelineClipBase>()
        .Field("target", &MemberClip::target)
        .Field("member", &MemberClip::member)
        .Field("start", &MemberClip::start)
        .Field("end", &MemberClip::end)
        .Field("ease", &MemberClip::ease)
        .Field("curve", &MemberClip::curve);
    Engine::RecordClass<CueClip>("CueClip")
        .Base<TimelineClipBase>()
        .Field("target", &CueClip::target)
        .Field("call", &CueClip::call)
        .Field("argument", &CueClip::argument)
        .Field("sound", &CueClip::sound)
        .Field("volume", &CueClip::volume)
        .Field("pitch", &CueClip::pitch);
}

}
