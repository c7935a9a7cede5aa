#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// The base of effects that last until they are ended.
class FXController : public Engine::Component {
public:
    virtual void EndEffect() {}
};

}
