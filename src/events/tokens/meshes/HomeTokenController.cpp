/*
 * Gives a token in the hub the look of a token event or a score event. Each update compares the
 * event's id with the last one it saw, and on a change hands the mesh, offset and flare colours to
 * Dress. The two ids are kept apart, but both events dress the same renderers, so the one whose id
 * changed last decides the look.
 */
#include "events/tokens/meshes/HomeTokenController.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "events/common/TokenEventUtils.h"
#include "events/score/ScoreEventConfigurationData.h"
#include "events/score/ScoreEventManager.h"
#include "events/tokens/SeasonalTokenEventManager.h"
#include "events/tokens/TokenEventConfig.h"
#include "ui_toolkit/web/CachedMesh.h"

namespace Brenvik::Velmora {

using namespace Engine;

void HomeTokenController::TryUpdateTokenController(SeasonalTokenEventManager& event) {
    const std::string id = event.GetTokenId();
    // The exchange stores the new id and compares the old one in a single step: after "a", a
    // second "a" returns here and "b" goes on. Without a configuration the token keeps its present
    // look.
    if (std::exchange(currentTokenId, id) == id || !event.Configuration()) return;
    const TokenEventMeshesConfigurationData& meshes = event.Configuration()->meshesConfigurationData;
    Dress(*event.Configuration()->placeableMesh, meshes.homeScenePositionOffset, meshes.homeSceneFlareColorPair);
}

void HomeTokenController::TryUpdateScoreEventMeshController(ScoreEventManager& event) {
    const std::string id = event.GetId();
    if (std::exchange(currentScoreEventId, id) == id || !event.Configuration()) return;
    const EventSkinningConfiguration& skinning = event.Configuration()->skinningConfiguration;
    Dress(*skinning.placeableMesh, skinning.homeScenePositionOffset, skinning.homeSceneFlareColorPair);
}

void HomeTokenController::Dress(CachedMesh& mesh, Vector3 offset, const std::optional<ColorPairData>& flare) {
    using namespace TokenEventUtils;
    meshFilter->mesh = mesh.GetMesh();
    meshFilter->GetTransform().SetLocalPosition(offset);
    // Mesh and offset are already applied by now. The flare needs both of its colours, and if one
    // is missing all three renderers keep the colours they had.
    if (!flare || !flare->foreground || !flare->background) return;
    SetUberShaderMultColors(*backgroundFlare, *flare->foreground, *flare->background, FlareIntensity);
    SetUnlitMaterialColor(*backgroundGlow, *flare->background);
    SetUberShaderMultColors(*coneGlow, *flare->foreground, *flare->background, FlareIntensity);
}

void HomeTokenController::Register() {
    using This = HomeTokenController;
    Class<This, Component>("HomeTokenController")
        .Field("MeshFilter", &This::meshFilter)
        .Field("BackgroundFlare", &This::backgroundFlare)
        .Field("BackgroundGlow", &This::backgroundGlow)
        .Field("ConeGlow", &This::coneGlow);
}

}
