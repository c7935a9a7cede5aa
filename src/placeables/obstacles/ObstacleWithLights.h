#pragma once

#include "placeables/base/CollidableObject.h"

namespace Brenvik::Velmora {

/// Not built yet: a vehicle whose lights come on when its group moves it.
class ObstacleWithLights : public CollidableObject {
public:
    void SetMoving(bool /*firstInQueue*/) {}
};

}
