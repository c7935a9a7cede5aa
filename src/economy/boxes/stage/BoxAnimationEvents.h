#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// What the animation of any box announces.
struct BoxAnimationEvents {
    static inline Engine::CallbackList<> onOpenEnd; // its lid is open
    static inline Engine::CallbackList<> onGoUpEnd; // it has left the picture
};

/// Stands beside a box's animator, for the events of its clips.
class BoxAnimationEventsController : public Engine::Component {
public:
    void OnOpenEnd() { BoxAnimationEvents::onOpenEnd(); }
    void OnGoUpEnd() { BoxAnimationEvents::onGoUpEnd(); }

    static void Register();
};

/// Stands beside a box's animator, and announces the end of opening when that enters the state.
class BoxOpenStateBehaviour : public Engine::Component {
public:
    std::string state;

    void WhenCreated() override;

    static void Register();

private:
    void OnStateEnter(const std::string& entered);
};

}
