#pragma once

#include "characters/addons/SkinnedAddOnController.h"

namespace Brenvik::Velmora {

/// Not built yet: the vehicle of a gadget stage.
class GadgetController : public SkinnedAddOnController {
public:
    void SetShadowMaterial([[maybe_unused]] Engine::Material* shadowMaterial) {}
};

}
