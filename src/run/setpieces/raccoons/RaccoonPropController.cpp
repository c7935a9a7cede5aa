/*
 * Puts the light and wrap colours on the renderer of something that a raccoon holds or wears, and
 * registers that component, its handle kinds and the record that ties a prop to its joint.
 */
#include "run/setpieces/raccoons/RaccoonPropController.h"

#include "effects/vfx/BuilderPropEffectController.h"
#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void RaccoonPropController::SetColorValues(Colour light, Colour wrap) {
    // A prop without a renderer has nothing to colour, so the call does nothing.
    if (!meshRenderer) return;
    // Both colours go into the values of this renderer and not into a material.
    meshRenderer->Values().SetColour("_Light", light);
    meshRenderer->Values().SetColour("_Wrap", wrap);
}

void RaccoonPropController::Register() {
    Class<RaccoonPropController, Component>("RaccoonPropController")
        .Field("meshRenderer", &RaccoonPropController::meshRenderer)
        .Field("propEffect", &RaccoonPropController::propEffect);
    Enumeration<PropHandleType>("PropHandleType", {{"Undefined", PropHandleType::Undefined},
                                                   {"CharacterRootJoint", PropHandleType::CharacterRootJoint},
                                                   {"CharacterAddonJoint", PropHandleType::CharacterAddonJoint}});
    RecordClass<RaccoonPropData>("RaccoonPropData")
        .Field("prop", &RaccoonPropData::prop)
        .Field("propHandle", &RaccoonPropData::propHandle)
        .Field("handleType", &RaccoonPropData::handleType);
}

}
