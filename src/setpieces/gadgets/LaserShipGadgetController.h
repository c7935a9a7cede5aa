#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: the stage of the laser ship.
class LaserShipGadgetController : public Engine::Component {
public:
    /// Returns the position of the turret that fired.
    Engine::Vector3 FireTurret() { return Engine::Zero; }
    Engine::Transform* GetRaccoonAttachParent() const { return nullptr; }
};

}
