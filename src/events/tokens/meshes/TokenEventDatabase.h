#pragma once

#include "engine/drawing/Mesh.h"
#include "events/tokens/meshes/TokenEventMeshesConfigurationData.h"

namespace Brenvik::Velmora {

struct GlowColorPair {
    Engine::Colour colorOne{0}, colorTwo{0};
};

struct WorldGlowColorPair {
    Worlds world{};
    GlowColorPair flareColorPair;
};

/// One token event as its authors keep it. The game itself reads events from the remote configuration.
class TokenEventDefinition : public Engine::Asset {
public:
    std::string eventId, tokenId, cdnFolderName;
    Engine::Ref<Engine::Mesh> tokenEventPlaceableMesh, tokenEventRewardBoxMesh;
    GlowColorPair flareColorPair;
    Engine::Vector3 positionOffset{0};
    Engine::List<WorldGlowColorPair> flareColorPairsPerWorld;
    Engine::Vector3 placeablePositionOffset{0};

    /// Two transparent colours unless exactly that world is listed.
    GlowColorPair GetFlareColorPairForWorld(Worlds world) const;

    static void Register();
};

class TokenEventDatabase : public Engine::Asset {
public:
    Engine::List<Engine::Ref<TokenEventDefinition>> definitions;
    std::string cdnBaseUrl;

    /// The first with that token, or null.
    TokenEventDefinition* GetDefinitionByTokenId(std::string_view tokenId) const;

    static void Register();
};

}
