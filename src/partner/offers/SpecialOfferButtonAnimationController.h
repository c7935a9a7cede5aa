#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: lets the tab of an offer breathe.
class SpecialOfferButtonAnimationController : public Engine::Component {
public:
    void EnableSeq(bool /*enable*/) {}
};

}
