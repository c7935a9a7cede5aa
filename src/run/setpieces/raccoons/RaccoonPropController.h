#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {
class Renderer;
}

namespace Brenvik::Velmora {

class BuilderPropEffectController;

/// Something that a raccoon holds or wears.
class RaccoonPropController : public Engine::Component {
public:
    Engine::Ref<Engine::Renderer> meshRenderer;
    Engine::Ref<BuilderPropEffectController> propEffect; // may be none; only the builder plays it

    void SetColorValues(Engine::Colour light, Engine::Colour wrap);

    static void Register();
};

enum class PropHandleType : int { Undefined, CharacterRootJoint, CharacterAddonJoint };

struct RaccoonPropData {
    Engine::Ref<RaccoonPropController> prop;               // a template
    Engine::Ref<Engine::Transform> propHandle;             // the joint that holds it in a run
    PropHandleType handleType = PropHandleType::Undefined; // and in the builder
};

}
