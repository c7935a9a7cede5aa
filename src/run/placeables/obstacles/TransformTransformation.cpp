#include "run/placeables/obstacles/TransformTransformation.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

LocalPose LocalPose::Of(const Transform& transform) {
    return {transform.LocalPosition(), transform.LocalRotation(), transform.LocalScale()};
}

void LocalPose::ApplyTo(Transform& transform) const {
    transform.SetLocalPosition(position);
    transform.SetLocalRotation(rotation);
    transform.SetLocalScale(scale);
}

void TransformTransformation::UpdateTransform(float deltaTime) {
    if (finished) return;
    if (!std::exchange(isFirstFrame, false)) elapsedTime += direction * deltaTime;
    Show(duration > 0 ? Clamp01(elapsedTime / duration) : 1);

    const bool atEnd = elapsedTime >= duration;
    switch (loopType) {
    case LoopType::None:
        finished = atEnd;
        break;
    case LoopType::Loop:
        isFirstFrame = atEnd;
        if (atEnd) elapsedTime = 0;
        break;
    case LoopType::PingPong:
        // Set and not flipped: a short frame after a long one is still beyond the end, and would turn round again.
        if (atEnd) direction = -1;
        if (elapsedTime < 0) direction = 1;
        break;
    }
}

void TransformTransformation::Show(float t) const {
    for (const Transformation& step : transformations) switch (step.transformationType) {
        case TransformationType::Position:
            transform->SetLocalPosition(start.position + step.MoveOrScale(t));
            break;
        case TransformationType::Rotation:
            transform->SetLocalRotation(start.rotation * step.Rotate(t));
            break;
        case TransformationType::Scale:
            transform->SetLocalScale(start.scale + step.MoveOrScale(t));
            break;
        }
}

void TransformTransformation::Reset() {
    isFirstFrame = true;
    elapsedTime = 0;
    finished = false;
    direction = 1;
    UpdateTransform(0);
}

void TransformTransformation::Register() {
    RecordClass<TransformTransformation>("TransformTransformation")
        .Field("transform", &TransformTransformation::transform)
        .Field("loopType", &TransformTransformation::loopType)
        .Field("duration", &TransformTransformation::duration)
        .Field("transformations", &TransformTransformation::transformations);
}

}
