#pragma once

#include "engine/objects/Object.h"

namespace Pentaro::Orrin {

/// Several properties may change the materials of one renderer or graphic at the same time. The tracker keeps the
/// materials that it had when it was first registered, and gives them back with the end of the last change.
class OrrinMaterialTracker {
public:
    static void RegisterRenderer(Engine::Object& renderer);
    static void BeginMaterialModification(Engine::Object& renderer);
    static void EndMaterialModification(Engine::Object& renderer);
};

}
