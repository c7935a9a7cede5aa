#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Shows the home poster, a scene with cameras of its own, behind the interface for as long as it is enabled. Whoever
/// wants it hangs "home/poster" under a screen that leaves the picture free.
class HomePoster : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> picture; // the template

    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;

    static void Register();

private:
    Engine::Ref<Engine::SceneObject> shown;
};

}
