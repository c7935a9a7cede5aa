#pragma once

#include <string>

#include "engine/objects/SceneObject.h"

namespace Brenvik::Velmora::DMVqUtil {

/// A copy of a template of the pack, at its parent's origin and in its own size. Without such a template an error.
Engine::SceneObject& Clone(const std::string& path, Engine::Transform* parent);
Engine::SceneObject& CloneObj(const Engine::SceneObject& original, Engine::Transform* parent);

}
