#include "sequencer/animation/OrrinAnimationDataTweenVector3TransformPosition.h"

#include "engine/objects/SceneObject.h"
#include "sequencer/animation/OrrinInterpolation.h"
#include "sequencer/animation/OrrinValueInterpolators.h"
#include "sequencer/properties/OrrinAnimationPropertyBase.h"

namespace Pentaro::Orrin {

using Engine::Vector3;

void OrrinAnimationDataTweenVector3TransformPosition::Initialize(OrrinSequence& sequence,
                                                                 OrrinAnimationPropertyComponentBase& owner) {
    OrrinAnimationDataTweenVector3Transform::Initialize(sequence, owner);
    startTangentParameter = FindParameter(sequence, startTangentParameterIndex);
    endTangentParameter = FindParameter(sequence, endTangentParameterIndex);
    startCameraParameter = FindParameter(sequence, startCameraParameterIndex);
    endCameraParameter = FindParameter(sequence, endCameraParameterIndex);
}

static Vector3 ChooseTangent(const OrrinParameter* parameter, EOrrinValueType type, Vector3 start, Vector3 end) {
    if (parameter) return parameter->valueVector;
    return type == EOrrinValueType::Range ? OrrinValueInterpolatorVector3::Default().Random(start, end) : start;
}

static Engine::Camera* ChooseCamera(const OrrinParameter* parameter, Engine::Camera* camera) {
    return parameter ? dynamic_cast<Engine::Camera*>(parameter->valueObject.Get()) : camera;
}

void OrrinAnimationDataTweenVector3TransformPosition::OnEnterCallback() {
    OrrinAnimationDataTweenVector3Transform::OnEnterCallback();
    startTangentValue = ChooseTangent(startTangentParameter, startTangentValueType, startTangentStart, startTangentEnd);
    endTangentValue = ChooseTangent(endTangentParameter, endTangentValueType, endTangentStart, endTangentEnd);
    startCameraValue = ChooseCamera(startCameraParameter, startCamera);
    endCameraValue = ChooseCamera(endCameraParameter, endCamera);
}

/// Where a point that one camera shows stands in front of the other.
static Vector3 TakeOver(Vector3 point, const Engine::Camera& from, const Engine::Camera& to, float depth) {
    Vector3 pixel = from.WorldToPixel(point);
    return to.PixelToWorld({pixel.x, pixel.y, depth});
}

bool OrrinAnimationDataTweenVector3TransformPosition::PostEvaluateAtTime(const Vector3& startValue,
                                                                         const Vector3& endValue, double t,
                                                                         Vector3& value) {
    Vector3 from = startValue, to = endValue;
    if (startCameraValue && endCameraValue) {
        if (fromPointCasting)
            from = TakeOver(from, *startCameraValue, *endCameraValue, cameraDepthDestination);
        else
            to = TakeOver(to, *endCameraValue, *startCameraValue, cameraDepthDestination);
    }
    const Vector3 leaving = from + startTangentValue, arriving = to + endTangentValue;
    const float part = static_cast<float>(t);
    value = useBezierCurve ? OrrinInterpolation::BezierCubicCurve(from, leaving, arriving, to, part)
                           : interpolator->Interpolate(from, to, t);
    if (rotateWithTangent)
        calculatedTangent = OrrinInterpolation::BezierCubicTangent(from, leaving, arriving, to, part);
    return true;
}

void OrrinAnimationDataTweenVector3TransformPosition::PostprocessFinalValue(const Vector3& value,
                                                                            Engine::Object* targetObject) {
    auto* transform = dynamic_cast<Engine::Transform*>(targetObject);
    if (!rotateWithTangent || !transform) return;
    Vector3 ahead = value + calculatedTangent;
    const Engine::Transform* parent = transform->Parent();
    if (parent && property->memberName == "position") ahead = parent->PointToWorld(ahead); // not "worldPosition"
    // Where it comes to rest, only rounding is left of a direction.
    if (Engine::Distance(ahead, transform->Position()) > 0.01f) transform->LookAt(ahead);
}

}
