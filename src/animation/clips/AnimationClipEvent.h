#pragma once

#include <string>

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "engine/registry/Value.h"

namespace Engine {
class Component;
class FieldReader;
class Json;
}

namespace Brenvik::Velmora {

/// The components that hear the events of clips and states.
using Receivers = Engine::List<Engine::Ref<Engine::Component>>;

/// A call by name that a clip, a state or a transition makes.
struct AnimationEvent {
    float time = 0; // seconds from the start of the clip; timed events only
    std::string method;
    Engine::List<Engine::Value> parameterObjects;

    /// Calls every receiver that has the method and skips the others.
    void Invoke(const Receivers& receivers) const;
};
using AnimationEvents = Engine::List<AnimationEvent>;

void InvokeEvents(const AnimationEvents& events, const Receivers& receivers);

/// Reads `"Method"` or `["Method", arguments...]`, alone or as a list; timed ones are `[seconds, "Method", ...]`.
/// Arguments are read as the types that the call takes. The call is looked for among the receivers, or in all classes
/// when there are none; one that nobody has is a mistake.
AnimationEvents ReadEvents(const Engine::Json& json, bool timed, const Receivers& receivers,
                           Engine::FieldReader& reader);

/// The events of one clip. A file named like the clip with ".animevent" behind it holds them.
class AnimationClipEvent : public Engine::Asset {
public:
    using Event = AnimationEvent;

    AnimationEvents events, enterEvents, exitEvents;

    void OnEnter(const Receivers& receivers) const { InvokeEvents(enterEvents, receivers); }
    void OnExit(const Receivers& receivers) const { InvokeEvents(exitEvents, receivers); }
    void UpdateEvents(float startTime, float endTime, float minTime, const Receivers& receivers) const;

    static void Register();
};

/// Invokes, in the order of the list, the events with `start <= max(time, minTime) < end`.
void InvokeEventsBetween(const AnimationEvents& events, float start, float end, float minTime,
                         const Receivers& receivers);

}
