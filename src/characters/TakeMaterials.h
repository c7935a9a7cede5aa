#pragma once

#include <utility>

#include "engine/drawing/Renderer.h"

namespace Brenvik::Velmora {

/// Moves the list of materials out of a renderer, so that it can be changed and given back without an allocation. The
/// renderer destroys its own copies of materials only while they are in its list.
inline Engine::List<Engine::Ref<Engine::Material>> TakeMaterials(Engine::Renderer& renderer) {
    using Materials = Engine::List<Engine::Ref<Engine::Material>>;
    return std::exchange(const_cast<Materials&>(renderer.SharedMaterials()), Materials());
}

}
