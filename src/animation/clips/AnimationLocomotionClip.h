#pragma once

#include <memory>

#include "engine/maths/Curve.h"
#include "engine/maths/Vectors.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// Where a clip carries its figure. A file named like the clip with ".animlocomotion" behind it holds it.
class AnimationLocomotionClip : public Engine::Asset {
public:
    /// Ten curves: position x, y, z; rotation x, y, z, w; scale x, y, z.
    Engine::List<std::shared_ptr<Engine::Curve>> animationCurves;
    float lenght = 0; // seconds

    /// Throws if there are fewer than ten curves.
    void GetTransformAtTime(Engine::Vector3& position, Engine::Rotation& rotation, Engine::Vector3& scale,
                            float time) const;

    static void Register();
};

}
