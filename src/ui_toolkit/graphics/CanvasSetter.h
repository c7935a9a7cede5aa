#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {

/// Chooses by the screen's shape whether the canvas beside it matches the width (0) or the height (1).
class CanvasSetter : public Engine::Component {
public:
    float fatMatch = 1; // for screens wider than 2:3
    float tallMatch = 0;

    void UpdateCanvas();
    void WhenCreated() override { UpdateCanvas(); }

    static void Register();
};

}
