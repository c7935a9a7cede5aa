#pragma once

#include "engine/objects/List.h"
#include "engine/values/Json.h"
#include "events/common/ColorPairData.h"

namespace Brenvik::Velmora {

enum class Worlds : int;

struct WorldGlowColorPairData {
    Worlds world{};
    std::optional<ColorPairData> flareColorPair;
};

/// Where an event's token stands, and the colours of its flare.
struct TokenEventMeshesConfigurationData {
    std::optional<ColorPairData> homeSceneFlareColorPair;
    Engine::Vector3 homeScenePositionOffset{0};
    Engine::List<WorldGlowColorPairData> runnerFlareColorPairsPerWorld;
    Engine::Vector3 runnerPlaceablePositionOffset{0};

    static TokenEventMeshesConfigurationData ParseFromJsonNode(const Engine::Json& node);
    /// The first entry for exactly that world, or else the last for all worlds, or else no colours.
    ColorPairData GetRunnerFlareColorPairForWorld(Worlds world) const;
};

}
