#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: an effect in the builder world.
class BuilderEffectController : public Engine::Component {
public:
    virtual void OnSpawn() {}
};

}
