#pragma once

#include "engine/maths/Vectors.h"

namespace Brenvik::Velmora {

/// A place on the track at which the running character starts a step of a rooftop stretch. Level blocks make them.
struct DynamicTrigger {
    enum class DynamicTriggerTypes : int {
        StartTransitionUp,
        StartTransitionDown,
        IncomingTransitionDown,
        StartFadingSpecialHorizon,
    };

    DynamicTriggerTypes type = DynamicTriggerTypes::StartTransitionUp;
    Engine::Vector3 position{0};
    Engine::Vector3 targetPosition{0};
};

}
