#pragma once

#include "characters/addons/AddOnController.h"

namespace Engine {
class SkinnedRenderer;
}

namespace Brenvik::Velmora {

/// An add-on with meshes that bend with the wearer's joints. `force` attaches only these, not the rigid ones.
class SkinnedAddOnController : public AddOnController {
public:
    Engine::List<Engine::Ref<Engine::SkinnedRenderer>> skinnedMeshRenderers;

    void OnAwake() override;
    void Init(JointsController& jointsController, bool force) override;
    void EnableAddOns(bool enable) override;

    static void Register();
};

}
