#pragma once

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

struct EnvironmentConfig;

/// The one place where an environment description becomes the values that all shaders read.
namespace EnvironmentShading {

/// Shadows, air and light. From now on `WorldLook::Shown` is the description's look.
void Write(const EnvironmentConfig& config);
/// Only haze and fog.
void WriteAir(const EnvironmentConfig& config);
void WriteShadowColor(Engine::Vector4 colour);
void WriteCharacterShadow(Engine::Vector4 parameters);
void WriteCharacterZ(float z);
void WriteCurvature(Engine::Vector4 factor, float oneOverDistance);

/// How the description bends the road after so many units of running.
Engine::Vector4 CurvatureAt(const EnvironmentConfig& config, float curveTime);

}

}
