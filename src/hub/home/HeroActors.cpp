/*
 * Gathers the objects of a hero's renderers as actors for a sequence, appending to what the list
 * already holds.
 */
#include "hub/home/HeroActors.h"

#include "characters/VqCharacterController.h"
#include "characters/roster/SkinData.h"
#include "engine/drawing/MeshRenderer.h"

namespace Brenvik::Velmora {

void AddCharacterRenderers(const VqCharacterController& model, Pentaro::Orrin::ActorList& actors) {
    const auto add = [&](Engine::Renderer* renderer) {
        if (renderer && renderer->GetObject().ActiveSelf()) actors.push_back(&renderer->GetObject());
    };
    add(model.bodyRenderer);
    add(model.eyeRendererL);
    add(model.eyeRendererR);
    add(model.headRenderer);
    // Without add-ons the gear is passed over even if its renderers are set. The model must have
    // its skin data by now.
    if (!model.skinData->HasAddons()) return;
    add(model.gearBodyRenderer);
    for (Engine::Renderer* renderer : model.gearHeadRenderers) add(renderer);
}

}
