#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik {

/// Puts an object at the position that is listed for the shape nearest to the screen's.
class AspectRatioMove : public Engine::Component {
public:
    struct AspectRatioToPosition {
        float aspectRatio = 0;       // width over height
        Engine::Vector3 position{0}; // in the world
    };

    Engine::Ref<Engine::Transform> objectToMove;
    Engine::List<AspectRatioToPosition> aspectRationToPositions; // an empty list means the origin

    /// Its owner calls this; nothing happens by itself.
    void OnAwake();

    static void Register();
};

}
