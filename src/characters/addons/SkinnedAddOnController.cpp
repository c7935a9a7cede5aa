/*
 * Extends the rigid add-on to bending meshes: each override runs the base method for the rigid
 * ones, then does the same for skinnedMeshRenderers.
 */
#include "characters/addons/SkinnedAddOnController.h"

#include "characters/addons/JointsController.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SkinnedAddOnController::OnAwake() {
    AddOnController::OnAwake();
    // Added to the same pairs, so the inherited colour, queue and shadow methods cover these
    // meshes too.
    for (SkinnedRenderer* renderer : skinnedMeshRenderers) rendererMaterialPairs.Add(renderer);
}

void SkinnedAddOnController::Init(JointsController& jointsController, bool force) {
    // Passes false so that `force` never moves the rigid meshes. The base call also resets the
    // defeat sequence, even when nothing gets attached.
    AddOnController::Init(jointsController, false);
    if (!shouldAttach && !force) return;
    for (const auto& renderer : skinnedMeshRenderers) jointsController.AttachSkinnedMeshToJoints(*renderer);
}

void SkinnedAddOnController::EnableAddOns(bool enable) {
    AddOnController::EnableAddOns(enable);
    for (const auto& renderer : skinnedMeshRenderers) renderer->SetShown(enable);
}

void SkinnedAddOnController::Register() {
    Class<SkinnedAddOnController, AddOnController>("SkinnedAddOnController")
        .Field("skinnedMeshRenderers", &SkinnedAddOnController::skinnedMeshRenderers);
}

}
