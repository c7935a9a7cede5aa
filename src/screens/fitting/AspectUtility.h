#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Gives the camera beside it another field of view on narrow displays.
class AspectUtility : public Engine::Component {
public:
    float wantedAspectRatio = 0.56f;
    float fieldOfViewChangeForNarrowDisplays = 60; // vertical degrees

    void OnAwake();

    static void Register();
};

}
