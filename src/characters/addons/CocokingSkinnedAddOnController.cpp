/*
 * Shows and hides a costume together with a second group of renderers, which can also be switched
 * alone.
 */
#include "characters/addons/CocokingSkinnedAddOnController.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Switching the whole costume also overrides whatever EnableCocos set before, so a caller that
// wants the second group hidden must do that afterwards.
void CocokingSkinnedAddOnController::EnableAddOns(bool enable) {
    SkinnedAddOnController::EnableAddOns(enable);
    EnableCocos(enable);
}

void CocokingSkinnedAddOnController::EnableCocos(bool enable) {
    for (const auto& renderer : cocoRenderers) renderer->SetShown(enable);
}

void CocokingSkinnedAddOnController::Register() {
    using Self = CocokingSkinnedAddOnController;
    Class<Self, SkinnedAddOnController>("CocokingSkinnedAddOnController")
        .Field("cocoRenderers", &Self::cocoRenderers)
        .Field("coconutsAnimator", &Self::coconutsAnimator)
        .Field("coconutsGO", &Self::coconutsGO)
        .Call("EnableCocos", &Self::EnableCocos);
}

}
