#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: a raccoon that loiters at an attraction.
class RaccoonBuilderController : public Engine::Component {
public:
    void SetBoundsForIntroAnimation() {}
};

}
