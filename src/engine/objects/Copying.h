#pragma once

#include "engine/objects/SceneObject.h"

namespace Engine {

/// A loose copy of a tree with all its fields, in which nothing has run or been told anything yet.
SceneObject& CopyLoose(const SceneObject& original);

}
