#pragma once

#include <array>
#include <optional>

#include "engine/maths/Vectors.h"
#include "run/movement/collision/KvHitInfo.h"

namespace Brenvik::Velmora {

struct OrientedBox {
    Engine::Vector3 position{0};
    std::array<Engine::Vector3, 3> axes{Engine::Right, Engine::Up, Engine::Forward}; // of length 1
    Engine::Vector3 extents{0};                                                      // half of its size
};

/// A moving box against a standing one, by separating axes.
namespace KvBoxcast {

void ProjectOBBoxOnAxis_PosExt(Engine::Vector3 axis, const OrientedBox& box, float& pos, float& ext);
void ProjectOBBoxOnAxis_MinMax(Engine::Vector3 axis, const OrientedBox& box, float& min, float& max);
SatInfo OBBOBBCollide_Axis(Engine::Vector3 axis, const OrientedBox& a, const OrientedBox& b, Engine::Vector3 directionB,
                           SatInfo info);
/// The first contact of `b`, moving by `directionB`, with `a`. The normal points from `a` towards `b`.
std::optional<KvHitInfo> OBBOBBCollide(const OrientedBox& a, const OrientedBox& b, Engine::Vector3 directionB);

}

}
