#pragma once

#include "engine/objects/Component.h"
#include "events/common/ColorPairData.h"

namespace Engine {
class MeshRenderer;
}

namespace Brenvik {
class CachedMesh;
}

namespace Brenvik::Velmora {

class ScoreEventManager;
class SeasonalTokenEventManager;

/// Dresses a token in the hub with the mesh and the colours of an event. Both updates do nothing while the event's id
/// stays the same, so they may be called in every frame.
class HomeTokenController : public Engine::Component {
public:
    Engine::Ref<Engine::MeshRenderer> meshFilter, backgroundFlare, backgroundGlow, coneGlow;

    void TryUpdateTokenController(SeasonalTokenEventManager& event);
    void TryUpdateScoreEventMeshController(ScoreEventManager& event);

    static void Register();

private:
    void Dress(CachedMesh& mesh, Engine::Vector3 offset, const std::optional<ColorPairData>& flare);

    std::string currentTokenId, currentScoreEventId;
};

}
