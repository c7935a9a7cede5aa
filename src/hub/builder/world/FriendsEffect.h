#pragma once

#include "effects/vfx/BuilderEffectController.h"

namespace Engine {
class Animator;
}

namespace Brenvik::Velmora {

/// The friends on the last island, who pass the time each in their own way. When the beaten boss comes by, they all get
/// the trigger "Greet".
class FriendsEffect : public BuilderEffectHookController {
public:
    Engine::List<Engine::Ref<Engine::Animator>> friends;

    void WhenEnabled() override;
    void WhenDisabled() override;

    static void Register();

private:
    void Greet();
};

}
