#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Not built yet: the ring of stars round the star roulette's video box.
class DMRouletteBallController : public Engine::Component {
public:
    void Init(int /*maxBall*/, int /*currectUnlockCount*/) {}

    static void Register();
};

}
