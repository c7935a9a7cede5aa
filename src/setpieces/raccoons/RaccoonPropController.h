#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Engine {
class Renderer;
}

namespace Brenvik::Velmora {

/// Something that a raccoon holds. Not built yet: the material and the effects that the builder's workers give it.
class RaccoonPropController : public Engine::Component {
public:
    Engine::Ref<Engine::Renderer> meshRenderer;

    void SetColorValues(Engine::Colour light, Engine::Colour wrap);

    static void Register();
};

struct RaccoonPropData {
    Engine::Ref<RaccoonPropController> prop;   // a template
    Engine::Ref<Engine::Transform> propHandle; // the joint that holds it
};

}
