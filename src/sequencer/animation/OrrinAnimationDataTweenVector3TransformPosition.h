#pragma once

#include "engine/drawing/Camera.h"
#include "sequencer/animation/OrrinAnimationDataTweens.h"

namespace Pentaro::Orrin {

/// For three numbers of a transform.
class OrrinAnimationDataTweenVector3Transform : public OrrinAnimationDataTweenVector3 {};

/// Moves a position, straight or along a curve, facing along it if wanted. Between two cameras one end of the way is
/// taken over from where the other camera shows it: so a coin flies from the world into the interface.
class OrrinAnimationDataTweenVector3TransformPosition : public OrrinAnimationDataTweenVector3Transform {
public:
    int startTangentParameterIndex = -1;
    EOrrinValueType startTangentValueType = EOrrinValueType::Constant;
    Engine::Vector3 startTangentStart{0}, startTangentEnd{0}; // the constant, or the bounds of the range
    int endTangentParameterIndex = -1;
    EOrrinValueType endTangentValueType = EOrrinValueType::Constant;
    Engine::Vector3 endTangentStart{0}, endTangentEnd{0};
    bool useBezierCurve = false;
    bool rotateWithTangent = false;
    Engine::Ref<Engine::Camera> startCamera;
    int startCameraParameterIndex = -1;
    Engine::Ref<Engine::Camera> endCamera;
    int endCameraParameterIndex = -1;
    float cameraDepthDestination = 10; // in front of the camera that takes the point over
    bool fromPointCasting = false;     // takes the start over, else the end

    void Initialize(OrrinSequence& sequence, OrrinAnimationPropertyComponentBase& property) override;
    void PostprocessFinalValue(const Engine::Vector3& value, Engine::Object* targetObject) override;

protected:
    void OnEnterCallback() override;
    bool PostEvaluateAtTime(const Engine::Vector3& startValue, const Engine::Vector3& endValue, double t,
                            Engine::Vector3& value) override;

private:
    OrrinParameter* startTangentParameter = nullptr;
    OrrinParameter* endTangentParameter = nullptr;
    OrrinParameter* startCameraParameter = nullptr;
    OrrinParameter* endCameraParameter = nullptr;
    Engine::Vector3 startTangentValue{0}, endTangentValue{0}; // chosen at entry, like the cameras
    Engine::Ref<Engine::Camera> startCameraValue, endCameraValue;
    Engine::Vector3 calculatedTangent{0};
};

class OrrinAnimationDataTweenVector3RectTransformPosition final
    : public OrrinAnimationDataTweenVector3TransformPosition {};

}
