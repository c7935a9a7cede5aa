#include "animation/clips/AnimationLocomotionClip.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AnimationLocomotionClip::GetTransformAtTime(Vector3& position, Rotation& rotation, Vector3& scale,
                                                 float time) const {
    const auto at = [&](size_t curve) { return animationCurves[curve] ? animationCurves[curve]->Evaluate(time) : 0; };
    position = {at(0), at(1), at(2)};
    rotation = Rotation(at(6), at(3), at(4), at(5));
    scale = {at(7), at(8), at(9)};
}

void AnimationLocomotionClip::Register() {
    Class<AnimationLocomotionClip, Asset>("AnimationLocomotionClip")
        .Field("animationCurves", &AnimationLocomotionClip::animationCurves)
        .Field("lenght", &AnimationLocomotionClip::lenght);
}

}
