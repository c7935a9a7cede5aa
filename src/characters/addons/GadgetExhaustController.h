#pragma once

#include "engine/maths/Maths.h"
#include "engine/objects/Component.h"

namespace Engine {
class Renderer;
}

namespace Brenvik::Velmora {

/// A gadget's exhaust flame, which takes the colours of its rider.
class GadgetExhaustController : public Engine::Component {
public:
    Engine::Ref<Engine::Renderer> innerFlareRenderer, outerFlareRenderer;

    void SetExhaustColors(Engine::Colour innerFlareColor1, Engine::Colour innerFlareColor2,
                          Engine::Colour outerFlareColor1, Engine::Colour outerFlareColor2);

    static void Register();
};

}
