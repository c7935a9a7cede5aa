#include "run/placeables/obstacles/Transformation.h"

#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

Vector3 Transformation::MoveOrScale(float t) const {
    return LerpUnclamped(transformationStart, transformationEnd, Factor(t));
}

Rotation Transformation::Rotate(float t) const {
    return LerpUnclamped(FromEuler(transformationStart), FromEuler(transformationEnd), Factor(t));
}

void Transformation::Register() {
    Enumeration<TransformationType>("TransformationType", {{"Position", TransformationType::Position},
                                                           {"Rotation", TransformationType::Rotation},
                                                           {"Scale", TransformationType::Scale}});
    Enumeration<LoopType>("LoopType",
                          {{"None", LoopType::None}, {"Loop", LoopType::Loop}, {"PingPong", LoopType::PingPong}});
    RecordClass<Transformation>("Transformation")
        .Field("transformationType", &Transformation::transformationType)
        .Field("transformationStart", &Transformation::transformationStart)
        .Field("transformationEnd", &Transformation::transformationEnd)
        .Field("transformationStartTime", &Transformation::transformationStartTime)
        .Field("transformationEndTime", &Transformation::transformationEndTime)
        .Field("transformationCurve", &Transformation::transformationCurve);
}

}
