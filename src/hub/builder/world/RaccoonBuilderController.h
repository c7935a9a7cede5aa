#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Engine {
class ClipPlayer;
class SkinnedRenderer;
}

namespace Brenvik::Velmora {

class BuilderPropEffectController;
struct RaccoonPropData;

/// The figure of a raccoon that loiters at an attraction.
class RaccoonBuilderController : public Engine::Component {
public:
    Engine::Ref<Engine::ClipPlayer> raccoonAnimation;
    Engine::Ref<Engine::SceneObject> raccoonShadow; // may be none
    Engine::List<Engine::Ref<Engine::SkinnedRenderer>> renderers;
    // What props hang on.
    Engine::Ref<Engine::Transform> characterRootJoint;
    Engine::Ref<Engine::Transform> characterAddonJoint;

    /// Throws if the data names no joint.
    void AddProp(const RaccoonPropData& data, bool withEffect);
    void StopPropEffect();
    void ToggleShadow(bool visible);
    /// Keeps what isn't its body from being left out when the intro's camera comes close.
    void SetBoundsForIntroAnimation();

    // Clip events. Each goes to the effects of all props.
    void PlayPropEffect();
    void PlayPropEffectSequence(const std::string& bookmark);
    void FreezeRotation();
    void UnFreezeRotation();

    static void Register();

private:
    Engine::List<Engine::Ref<BuilderPropEffectController>> propEffects;
};

}
