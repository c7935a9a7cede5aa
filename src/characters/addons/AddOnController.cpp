/*
 * Hangs rigid meshes on the wearer's joints, plays the defeat sequence and adjusts how the meshes
 * are drawn. OnAwake fills rendererMaterialPairs, and the colour, queue and shadow methods work on
 * those pairs, so they reach nothing before it has run. Showing and hiding go through
 * meshRenderers directly.
 */
#include "characters/addons/AddOnController.h"

#include "characters/addons/JointsController.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void AddOnController::OnAwake() {
    for (MeshRenderer* renderer : meshRenderers) rendererMaterialPairs.Add(renderer);
}

void AddOnController::Init(JointsController& jointsController, bool force) {
    // Either flag is enough. A missing joint throws, and then the reset below is not reached.
    if (shouldAttach || force)
        for (const auto& renderer : meshRenderers) jointsController.AttachRegularMeshToJoint(*renderer);
    OnReset();
}

void AddOnController::OnDefeat() {
    if (defeatSequence) defeatSequence->Play("Defeat", false);
}

// Init ends with this, so the sequence starts out in its undefeated state.
void AddOnController::OnReset() {
    if (defeatSequence) defeatSequence->Play("Start", false);
}

void AddOnController::EnableAddOns(bool enable) {
    for (const auto& renderer : meshRenderers) renderer->SetShown(enable);
}

void AddOnController::SetLightingColorValues(Colour lightColor, Colour wrapColor) {
    if (shouldChangeColors) rendererMaterialPairs.OverrideLighting(lightColor, wrapColor);
}

// Not tied to shouldChangeColors, so colours can be taken back even if the flag has been cleared
// since.
void AddOnController::ResetLightingColorValues() { rendererMaterialPairs.ResetLighting(); }

void AddOnController::SetColorValue(ValueId colorProperty, Colour color) {
    for (const MaterialValues& pair : rendererMaterialPairs) pair.renderer->Values().SetColour(colorProperty, color);
}

void AddOnController::ChangeRenderQueue(bool enable) {
    // The same numbers as in the figure's ChangeMaterialRenderQueue, which keeps wearer and add-on
    // together in the drawing order.
    for (const MaterialValues& pair : rendererMaterialPairs) pair.material->queue = enable ? 3008 : 2000;
}

void AddOnController::SetShadowMaterial(Material* shadowMaterial) {
    for (const MaterialValues& pair : rendererMaterialPairs)
        pair.renderer->SetSharedMaterials({pair.renderer->SharedMaterial(), shadowMaterial});
}

void AddOnController::Register() {
    Class<AddOnController, Component>("AddOnController")
        .Field("shouldAttach", &AddOnController::shouldAttach)
        .Field("shouldChangeColors", &AddOnController::shouldChangeColors)
        .Field("defeatSequence", &AddOnController::defeatSequence)
        .Uses({"Defeat", "Start"})
        .Field("meshRenderers", &AddOnController::meshRenderers);
}

}
