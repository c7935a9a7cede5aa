#pragma once

#include "animation/clips/AnimationClipEvent.h"

namespace Brenvik::Velmora {
class AnimationStateMachine;
}

namespace Brenvik::Velmora::Animation {

/// Fills a machine from the short form that docs/animation.md describes. Mistakes go to the reader.
void ReadStateMachine(const Engine::Json& json, AnimationStateMachine& machine, Engine::FieldReader& reader);

/// Who hears the machine's events: the components of its object, then those that it names.
Receivers FindReceivers(const AnimationStateMachine& machine);

}
