#pragma once

#include "effects/timeline/TrackAssetBase.h"
#include "engine/registry/Type.h"
#include "sequencer/animation/OrrinEaseUtility.h"

namespace Brenvik {

class AudioEventData;

/// Moves or sets a number, vector, colour or flag of a component. What it wrote stays when the timeline ends,
/// but a curve that ends as it began is never left half-way.
class MemberClip : public TimelineClipBase {
public:
    static constexpr const char* Active = "active"; // stands for the flag of the object itself

    SceneReference target;
    std::string member;
    std::optional<Engine::Vector4> start; // without one: the value that the target has when the clip begins
    Engine::Vector4 end{0};
    Pentaro::Orrin::EOrrinEaseType ease = Pentaro::Orrin::EOrrinEaseType::Linear;
    std::shared_ptr<Engine::Curve> curve; // in place of the ease

    /// Whether values of this type can be animated, and their conversion from and to four numbers.
    static bool CanAnimate(const Engine::ValueType& type);
    static Engine::Vector4 ToNumbers(const Engine::ValueType& type, const void* value);
    static void FromNumbers(const Engine::ValueType& type, Engine::Vector4 numbers, void* value);
};

/// Makes a call or plays a sound when a playing timeline passes its start, however long the frame was.
class CueClip : public TimelineClipBase {
public:
    SceneReference target;
    std::string call;
    Engine::Value argument;
    Engine::Ref<AudioEventData> sound;
    float volume = 1, pitch = 1;
};

/// The track that content gets when it names no type. Its clips are in order of their start.
class MemberTrack : public TrackOf<void, TimelineClipBase> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
    static void Register();
};

}
