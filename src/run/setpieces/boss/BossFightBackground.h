#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class ClipPlayer;
class Renderer;
}

namespace Brenvik::Velmora {

/// What moves in the sky behind the tap scene, in a boss's colours.
class BossFightBackground : public Engine::Component {
public:
    Engine::Ref<Engine::Renderer> background;
    Engine::Ref<Engine::ClipPlayer> animation;

    /// Colours the shared material.
    void Init(Engine::Colour top, Engine::Colour bottom);

    static void Register();
};

}
