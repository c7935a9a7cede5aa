#pragma once

#include "characters/addons/SkinnedAddOnController.h"

namespace Engine {
class Animator;
}

namespace Brenvik::Velmora {

/// The Pot King's costume, with the pots that he juggles and throws.
class CocokingSkinnedAddOnController : public SkinnedAddOnController {
public:
    Engine::List<Engine::Ref<Engine::Renderer>> cocoRenderers;
    Engine::Ref<Engine::Animator> coconutsAnimator;
    Engine::Ref<Engine::SceneObject> coconutsGO;

    void EnableAddOns(bool enable) override;
    void EnableCocos(bool enable);

    static void Register();
};

}
