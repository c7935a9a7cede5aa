#pragma once

#include "effects/timeline/TrackAssetBase.h"
#include "engine/maths/Maths.h"

namespace Brenvik {

/// A clip of a position track. Each starts where the one before it has got to.
class PositionClip : public TimelineClipBase {
public:
    virtual Engine::Vector3 EvaluateInput(const Engine::TimelinePlayer& player, Engine::Vector3 lastPosition,
                                          bool isLocal, float time) const = 0;
};

/// A position whose components may follow curves over the clip's progress.
class PositionCurvesClip : public PositionClip {
public:
    Engine::Vector3 position{0};
    std::shared_ptr<Engine::Curve> x, y, z;
    Engine::Vector3 EvaluateInput(const Engine::TimelinePlayer&, Engine::Vector3, bool, float time) const override;
};

class PositionOffsetClip : public PositionClip {
public:
    Engine::Vector3 offset{0};
    std::shared_ptr<Engine::Curve> interpolation = StraightLine();
    Engine::Vector3 EvaluateInput(const Engine::TimelinePlayer&, Engine::Vector3 lastPosition, bool,
                                  float time) const override;
};

/// Moves something from one object to another. The three curves bend the way; a missing end is the position handed on.
class PositionTweenClip : public PositionClip {
public:
    SceneReference start = SceneReference::To<Engine::Transform>(), end = SceneReference::To<Engine::Transform>();
    std::shared_ptr<Engine::Curve> xExtrapolation, yExtrapolation, zExtrapolation;
    std::shared_ptr<Engine::Curve> interpolation = StraightLine();
    Engine::Vector3 EvaluateInput(const Engine::TimelinePlayer& player, Engine::Vector3 lastPosition, bool isLocal,
                                  float time) const override;
};

/// Moves an object, and puts it back when the timeline stops.
class TweenPositionTrack : public TrackOf<Engine::Transform, PositionClip, true> {
public:
    bool isLocal = false;
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

class ScaleTweenClip : public TimelineClipBase {
public:
    Engine::Vector2 endScale{0}, startScale{0};
    std::shared_ptr<Engine::Curve> xInterpolation = StraightLine(), yInterpolation = StraightLine();
};

/// Scales a flat object while the timeline plays, and restores x and y when it stops. The z scale becomes 0.
class TweenScaleTrack : public TrackOf<Engine::Transform, ScaleTweenClip, true> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

/// What a value track drives: it turns a progress into a value for a callback.
class TweenTrack : public Engine::Asset {
public:
    virtual void InterpolateValue(float progress) = 0;
};

template <class T> class TypedTweenTrack : public TweenTrack {
public:
    Engine::Callback<T> updateDelegate;
    T finalValue{}, startValue{};

    void InterpolateValue(float progress) override {
        updateDelegate(startValue + (finalValue - startValue) * progress);
    }
};
using FloatTweenTrack = TypedTweenTrack<float>;
using ColorTweenTrack = TypedTweenTrack<Engine::Colour>;
using Vector2TweenTrack = TypedTweenTrack<Engine::Vector2>;
using Vector3TweenTrack = TypedTweenTrack<Engine::Vector3>;

class TweenValueTrackClip : public TimelineClipBase {
public:
    std::shared_ptr<Engine::Curve> interpolationCurve = StraightLine();
};

/// Code binds it by its name, with `TimelinePlayerExtensions::GetTweenTrack`.
class TweenValueTrack : public TrackOf<TweenTrack, TweenValueTrackClip, true> {
public:
    std::unique_ptr<Engine::TimelineMixer> MakeMixer(Engine::TimelinePlayer& player) override;
};

void RegisterTweenTracks();

}
