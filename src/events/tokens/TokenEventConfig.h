#pragma once

#include <optional>

#include "engine/maths/Vectors.h"
#include "engine/objects/Ref.h"
#include "engine/values/DateTime.h"
#include "events/common/ColorPairData.h"

namespace Engine {
class Mesh;
}

namespace Brenvik::Velmora {

enum class Worlds : int;

/// Not built yet: where an event's token stands, and the colours of its flare.
struct TokenEventMeshesConfigurationData {
    Engine::Vector3 runnerPlaceablePositionOffset{0};

    ColorPairData GetRunnerFlareColorPairForWorld(Worlds) const { return {}; }
};

/// Not built yet: one seasonal token event as the remote configuration describes it.
struct TokenEventConfig {
    std::string id;
    Engine::DateTime startTime;
    Engine::Ref<Engine::Mesh> placeableMesh;
    Engine::Ref<Engine::Mesh> rewardBoxMesh;
    std::optional<Engine::Colour> rouletteRewardGrayScaleColor, rouletteRewardTextOutlineColor;
    TokenEventMeshesConfigurationData meshesConfigurationData;
};

}
