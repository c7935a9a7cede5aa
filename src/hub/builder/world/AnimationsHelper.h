#pragma once

#include "engine/objects/Transform.h"

namespace Brenvik::Velmora {

/// What a marker says. A marker is a transform whose scale an upgrade's clip sets: x is the number of the clip that a
/// figure is to play, counted from 1, and y is 1 while the figure is to be seen.
struct AnimClipDataObj {
    int clipIndex = 0; // -1 for none
    bool isVisible = true;
};

namespace AnimationsHelper {

/// Without a marker it is the first clip, and visible.
inline AnimClipDataObj GetAnimClipData(const Engine::Transform* marker) {
    if (!marker) return {};
    const Engine::Vector3 scale = marker->LocalScale();
    return {std::max(Engine::RoundToInt(scale.x), 0) - 1, Engine::RoundToInt(scale.y) == 1};
}

}

}
