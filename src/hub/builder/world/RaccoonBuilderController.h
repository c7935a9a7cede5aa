#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class ClipPlayer;
class SkinnedRenderer;
}

namespace Brenvik::Velmora {

/// The figure of a raccoon that loiters at an attraction.
class RaccoonBuilderController : public Engine::Component {
public:
    Engine::Ref<Engine::ClipPlayer> raccoonAnimation;
    Engine::Ref<Engine::SceneObject> raccoonShadow; // may be none
    Engine::List<Engine::Ref<Engine::SkinnedRenderer>> renderers;
    // What props hang on.
    Engine::Ref<Engine::Transform> characterRootJoint;
    Engine::Ref<Engine::Transform> characterAddonJoint;

    void ToggleShadow(bool visible);
    /// Keeps what isn't its body from being left out when the intro's camera comes close.
    void SetBoundsForIntroAnimation();

    static void Register();
};

}
