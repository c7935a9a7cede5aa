#pragma once

#include "engine/maths/Vectors.h"

/// A place `bc` in a triangle is v0 + bc.x * (v1 - v0) + bc.y * (v2 - v0).
namespace Brenvik::Velmora::Animation::Geometry {

Engine::Vector3 GetClosestPointOnTriangle(Engine::Vector3 v0, Engine::Vector3 v1, Engine::Vector3 v2,
                                          Engine::Vector3 point, Engine::Vector2& bc);
Engine::Vector3 GetPositionFromBarycentric(Engine::Vector3 v0, Engine::Vector3 v1, Engine::Vector3 v2,
                                           Engine::Vector2 bc);

}
