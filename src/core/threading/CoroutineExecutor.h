#pragma once

#include "core/threading/EnumeratorLooper.h"
#include "engine/objects/Component.h"

namespace Brenvik {

/// Spreads long work over frames: routines run one after another, a step each frame, the first in the frame after
/// `Post`.
class CoroutineExecutor {
public:
    /// The work pauses for good when the component's object is switched off; the next `Post` takes it up again.
    explicit CoroutineExecutor(Engine::Component* component) : component(component) {}
    ~CoroutineExecutor() { running.Stop(); }
    CoroutineExecutor(const CoroutineExecutor&) = delete;

    void Post(Engine::Routine routine, double delay = 0); // seconds
    void Post(Engine::Routine routine, const Engine::DateTime& time);

private:
    Engine::Routine Run();

    Engine::Ref<Engine::Component> component;
    EnumeratorLooper looper;
    Engine::RoutineHandle running;
};

}
