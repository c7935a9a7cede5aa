#pragma once

#include "engine/maths/Vectors.h"

/// Parameters carry four floats; these read them as other kinds of value, component by component.
namespace Pentaro::Orrin::VectorConversionExtensions {

inline Engine::Rotation ToQuaternion(Engine::Vector4 v) { return Engine::Rotation(v.w, v.x, v.y, v.z); }
inline Engine::Colour ToColour(Engine::Vector4 v) { return {v.x, v.y, v.z, v.w}; }
inline Engine::Vector4 ToVector4(Engine::Rect r) { return {r.x, r.y, r.width, r.height}; }
inline Engine::Rect ToRect(Engine::Vector4 v) { return {v.x, v.y, v.z, v.w}; }

}
