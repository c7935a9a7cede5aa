#pragma once

#include <optional>

#include "engine/objects/Component.h"

namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

enum class TutorialMode : int;

/// The tutorials' hand. `TutorialHelper` drives it.
class TutorialHelperController : public Engine::Component {
public:
    Engine::Ref<Pentaro::Orrin::OrrinSequence> sequence;
    Engine::Ref<Engine::SceneObject> renderersRoot;

    std::optional<float> delayAmount; // seconds until it asks the helper to show it

    void SetVisible(bool visible);
    void SetAnimation(TutorialMode mode);
    void StopAnimation();
    void PlayGOAnimation();
    /// The hand stays on the element's pivot, also while its screen still slides in.
    void Follow(Engine::Transform* element);
    Engine::Transform* Followed() const { return followed; }

    void EachLateFrame() override;
    static void Register();

private:
    Engine::Ref<Engine::Transform> followed;
};

}
