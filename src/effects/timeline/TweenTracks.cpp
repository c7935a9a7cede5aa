/*
 * Works out positions, scales and values from clips and applies them to the object bound to a
 * track. Each track makes its own mixer, whose Mix gets the clip inputs. The position and scale
 * mixers note the original state at their first Mix and restore it in OnGraphStop; the value mixer
 * keeps no state and passes an eased progress to its TweenTrack.
 */
#include "effects/timeline/TweenTracks.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using Engine::TimelinePlayer;
using Engine::Transform;
using Engine::Vector3;

namespace {

// The fallback makes curves optional: a position component without one stays fixed, and a bend
// without one is 0.
float CurveOr(const std::shared_ptr<Engine::Curve>& curve, float time, float otherwise) {
    return curve ? curve->Evaluate(time) : otherwise;
}

Vector3 PositionOf(const Transform& transform, bool isLocal) {
    return isLocal ? transform.LocalPosition() : transform.Position();
}

class PositionTweenMixerBehaviour : public MixerBehaviourBase<TweenPositionTrack, PositionClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double) override {
        auto* transform = dynamic_cast<Transform*>(bound);
        if (!transform) return;
        // Must happen before the first write, or a moved position would count as the original.
        if (!target) Capture(*transform);
        // Starts from the original each time and hands the result from clip to clip, so nothing
        // accumulates between calls. From (1, 0, 0), an offset of (2, 0, 0) at progress 1 gives
        // (3, 0, 0), and a following (0, 3, 0) at 0.5 on a straight line gives (3, 1.5, 0).
        Vector3 position = originalPosition;
        for (const Engine::TimelineInput& input : inputs) {
            position = ClipOf(input).EvaluateInput(player, position, track.isLocal, input.Progress());
            // Later clips don't count once an active one is found. If none is active, nothing is
            // written and the object stays where it is.
            if (input.weight > 0) return SetTrackBindingPosition(position);
        }
    }

    void OnGraphStop() override {
        // Has to precede the reset, because without a target this call does nothing.
        SetTrackBindingPosition(originalPosition);
        target = nullptr;
    }

private:
    void Capture(Transform& transform) {
        target = &transform;
        originalPosition = PositionOf(transform, track.isLocal);
        // Compares the exact class, so a class derived from Rectangle is treated as a plain
        // transform.
        const bool isRectangle = typeid(transform) == typeid(Engine::Rectangle);
        rectTransform = isRectangle ? static_cast<Engine::Rectangle*>(&transform) : nullptr;
        if (rectTransform) originalZPos = rectTransform->AnchoredPosition3D().z;
    }

    void SetTrackBindingPosition(Vector3 position) {
        if (!target) return;
        if (track.isLocal)
            target->SetLocalPosition(position);
        else
            target->SetPosition(position);
        // Keeps the x and y that were just set and puts back the captured z, so a rectangle moves
        // only within its plane.
        if (rectTransform) rectTransform->SetAnchoredPosition3D({rectTransform->AnchoredPosition(), originalZPos});
    }

    Vector3 originalPosition{0};
    float originalZPos = 0;
    Engine::Ref<Transform> target;
    Engine::Ref<Engine::Rectangle> rectTransform;
};

class ScaleTweenMixerBehaviour : public MixerBehaviourBase<TweenScaleTrack, ScaleTweenClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double) override {
        auto* transform = dynamic_cast<Transform*>(bound);
        if (!transform) return;
        if (!targetTransform) {
            targetTransform = transform;
            // Keeps just x and y, which is why the restored scale has a z of 0.
            defaultScale = transform->LocalScale();
        }
        const Engine::TimelineInput* input = FirstActive(inputs);
        // Nothing is scaled while the player isn't playing, even if a clip is active.
        if (!input || !player.IsPlaying()) return;
        const ScaleTweenClip& clip = ClipOf(*input);
        const Engine::Vector2 eased(clip.xInterpolation->Evaluate(input->Progress()),
                                    clip.yInterpolation->Evaluate(input->Progress()));
        // Each axis has its own easing: from (1, 1) to (3, 2) with eased (0.5, 0.25) the scale is
        // (2, 1.25).
        targetTransform->SetLocalScale({clip.startScale + (clip.endScale - clip.startScale) * eased, 0});
    }

    void OnGraphStop() override {
        if (targetTransform) targetTransform->SetLocalScale({defaultScale, 0});
    }

private:
    Engine::Vector2 defaultScale{1};
    Engine::Ref<Transform> targetTransform;
};

class TweenValueTrackMixerBehaviour : public MixerBehaviourBase<TweenValueTrack, TweenValueTrackClip> {
public:
    using MixerBehaviourBase::MixerBehaviourBase;

    void Mix(Inputs inputs, Engine::Object* bound, double) override {
        // Null if nothing fitting is bound; the track then does nothing. Weights aren't blended:
        // every active clip calls the target, and the last call stands.
        const Engine::Ref<TweenTrack> target = dynamic_cast<TweenTrack*>(bound);
        for (const Engine::TimelineInput& input : inputs)
            if (target && input.weight > 0)
                target->InterpolateValue(ClipOf(input).interpolationCurve->Evaluate(input.Progress()));
    }
};

}

Vector3 PositionCurvesClip::EvaluateInput(const TimelinePlayer&, Vector3, bool, float time) const {
    return {CurveOr(x, time, position.x), CurveOr(y, time, position.y), CurveOr(z, time, position.z)};
}

Vector3 PositionOffsetClip::EvaluateInput(const TimelinePlayer&, Vector3 lastPosition, bool, float time) const {
    // Relative to the position handed on, so the whole offset is added where the curve reaches 1.
    return lastPosition + offset * interpolation->Evaluate(time);
}

Vector3 PositionTweenClip::EvaluateInput(const TimelinePlayer& player, Vector3 lastPosition, bool isLocal,
                                         float time) const {
    // Looks the object up at each evaluation, so the path follows ends that move.
    const auto placeOf = [&](const SceneReference& reference) {
        const auto* transform = reference.Resolve<Transform>(player);
        return transform ? PositionOf(*transform, isLocal) : lastPosition;
    };
    const float eased = interpolation->Evaluate(time);
    // The bends follow the eased progress and not the time, so the shape of the path doesn't
    // depend on its pace.
    const Vector3 bend(CurveOr(xExtrapolation, eased, 0), CurveOr(yExtrapolation, eased, 0),
                       CurveOr(zExtrapolation, eased, 0));
    // Unclamped, so a curve may overshoot: eased 1.1 between 0 and 10 gives 11.
    return Engine::LerpUnclamped(placeOf(start), placeOf(end), eased) + bend;
}

std::unique_ptr<Engine::TimelineMixer> TweenPositionTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<PositionTweenMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> TweenScaleTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<ScaleTweenMixerBehaviour>(*this, player);
}

std::unique_ptr<Engine::TimelineMixer> TweenValueTrack::MakeMixer(TimelinePlayer& player) {
    return std::make_unique<TweenValueTrackMixerBehaviour>(*this, player);
}

void RegisterTweenTracks() {
    using Engine::RecordClass;
    RecordClass<TweenPositionTrack>("TweenPositionTrack")
        .Base<TrackAssetBase>()
        .Field("isLocal", &TweenPositionTrack::isLocal);
    // This class is abstract, so a clip of a position track has to name one of the three classes
    // below as its "type".
    RecordClass<PositionClip>("PositionClip").Base<TimelineClipBase>();
    RecordClass<PositionCurvesClip>("PositionCurvesClip")
        .Base<PositionClip>()
        .Field("position", &PositionCurvesClip::position)
        .Field("x", &PositionCurvesClip::x)
        .Field("y", &PositionCurvesClip::y)
        .Field("z", &PositionCurvesClip::z);
    RecordClass<PositionOffsetClip>("PositionOffsetClip")
        .Base<PositionClip>()
        .Field("offset", &PositionOffsetClip::offset)
        .Field("interpolation", &PositionOffsetClip::interpolation);
    RecordClass<PositionTweenClip>("PositionTweenClip")
        .Base<PositionClip>()
        .Field("start", &PositionTweenClip::start)
        .Field("end", &PositionTweenClip::end)
        .Field("xExtrapolation", &PositionTweenClip::xExtrapolation)
        .Field("yExtrapolation", &PositionTweenClip::yExtrapolation)
        .Field("zExtrapolation", &PositionTweenClip::zExtrapolation)
        .Field("interpolation", &PositionTweenClip::interpolation);

    RecordClass<TweenScaleTrack>("TweenScaleTrack").Base<TrackAssetBase>();
    RecordClass<ScaleTweenClip>("ScaleTweenClip")
        .Base<TimelineClipBase>()
        .Field("endScale", &ScaleTweenClip::endScale)
        .Field("startScale", &ScaleTweenClip::startScale)
        .Field("xInterpolation", &ScaleTweenClip::xInterpolation)
        .Field("yInterpolation", &ScaleTweenClip::yInterpolation);

    // Has no fields for content, since code supplies the callback and both values.
    Engine::Class<TweenTrack, Engine::Asset>("TweenTrack");
    RecordClass<TweenValueTrack>("TweenValueTrack").Base<TrackAssetBase>();
    RecordClass<TweenValueTrackClip>("TweenValueTrackClip")
        .Base<TimelineClipBase>()
        .Field("interpolationCurve", &TweenValueTrackClip::interpolationCurve);
}

}
