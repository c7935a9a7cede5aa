/*
 * Finds the definition of a token by its id, and within a definition the flare colours for a
 * world. Both are plain searches from the front of a list, so the first of several equal entries
 * counts. The Register methods expose the fields of the assets and of the small records inside
 * them by name.
 */
#include "events/tokens/meshes/TokenEventDatabase.h"

#include "engine/registry/Class.h"
#include "kinds/Worlds.h"

namespace Brenvik::Velmora {

using namespace Engine;

GlowColorPair TokenEventDefinition::GetFlareColorPairForWorld(Worlds world) const {
    // Only an exact match counts: an entry for AllWorlds isn't used for other worlds here, unlike
    // in MeshConfigurationModuleHelper. A world without an entry gets a default GlowColorPair.
    const auto found = std::ranges::find(flareColorPairsPerWorld, world, &WorldGlowColorPair::world);
    return found == flareColorPairsPerWorld.end() ? GlowColorPair() : found->flareColorPair;
}

TokenEventDefinition* TokenEventDatabase::GetDefinitionByTokenId(std::string_view tokenId) const {
    // The result is the listed definition itself, so a change made through it is seen by everyone
    // who uses that asset. Callers must check for null, which means an unknown id.
    for (TokenEventDefinition* definition : definitions)
        if (definition->tokenId == tokenId) return definition;
    return nullptr;
}

void TokenEventDefinition::Register() {
    using This = TokenEventDefinition;
    // The two records are registered here as well, the inner pair ahead of the record that holds
    // it.
    RecordClass<GlowColorPair>("GlowColorPair")
        .Field("ColorOne", &GlowColorPair::colorOne)
        .Field("ColorTwo", &GlowColorPair::colorTwo);
    RecordClass<WorldGlowColorPair>("WorldGlowColorPair")
        .Field("World", &WorldGlowColorPair::world)
        .Field("FlareColorPair", &WorldGlowColorPair::flareColorPair);
    Class<This, Asset>("TokenEventDefinition")
        .Field("EventId", &This::eventId)
        .Field("TokenId", &This::tokenId)
        .Field("CdnFolderName", &This::cdnFolderName)
        .Field("TokenEventPlaceableMesh", &This::tokenEventPlaceableMesh)
        .Field("TokenEventRewardBoxMesh", &This::tokenEventRewardBoxMesh)
        .Field("FlareColorPair", &This::flareColorPair)
        .Field("PositionOffset", &This::positionOffset)
        .Field("FlareColorPairsPerWorld", &This::flareColorPairsPerWorld)
        .Field("PlaceablePositionOffset", &This::placeablePositionOffset);
}

void TokenEventDatabase::Register() {
    Class<TokenEventDatabase, Asset>("TokenEventDatabase")
        .Field("Definitions", &TokenEventDatabase::definitions)
        .Field("CdnBaseUrl", &TokenEventDatabase::cdnBaseUrl);
}

}
