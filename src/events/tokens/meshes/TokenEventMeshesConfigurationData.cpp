/*
 * Reads the flare colours and offsets of an event's token from JSON, and finds the colours for a
 * world among the parsed entries.
 */
#include "events/tokens/meshes/TokenEventMeshesConfigurationData.h"

#include "events/common/TokenEventUtils.h"
#include "kinds/Worlds.h"

namespace Brenvik::Velmora {

using namespace Engine;

TokenEventMeshesConfigurationData TokenEventMeshesConfigurationData::ParseFromJsonNode(const Json& node) {
    TokenEventMeshesConfigurationData data;
    data.homeSceneFlareColorPair = TokenEventUtils::ParseColorPairData(node["hSFCPD"]);
    data.homeScenePositionOffset = TokenEventUtils::JsonToVector3(node["hSPO"]);
    for (const Json& entry : TokenEventUtils::AsList(node["rFCPs"]))
        data.runnerFlareColorPairsPerWorld.push_back(
            {static_cast<Worlds>(entry["wIdF"].AsInt()), TokenEventUtils::ParseColorPairData(entry["cP"])});
    data.runnerPlaceablePositionOffset = TokenEventUtils::JsonToVector3(node["rPPO"]);
    return data;
}

ColorPairData TokenEventMeshesConfigurationData::GetRunnerFlareColorPairForWorld(Worlds world) const {
    ColorPairData fallback;
    for (const WorldGlowColorPairData& entry : runnerFlareColorPairsPerWorld) {
        // An entry without colours still counts as a match, so a world listed that way gets an
        // empty pair and not the fallback.
        const ColorPairData colours = entry.flareColorPair.value_or(ColorPairData());
        if (entry.world == world) return colours;
        // No return here, as an exact entry may still follow.
        if (entry.world == Worlds::AllWorlds) fallback = colours;
    }
    return fallback;
}

}
