#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Scales and moves one element by the shape of the screen, between values for five shapes.
class UiAspectRatioFitter : public Engine::Component {
public:
    // Width by height.
    static constexpr float aspectX = 0.4618f, aspect916 = 0.5625f, aspect23 = 0.6666667f, aspect34 = 0.75f,
                           aspect45 = 0.8f;

    bool scalingEnabled = true, positionOffset = true;
    Engine::Vector3 scale23{1}, scale34{1}, scale45{1}, scale916{1}, scaleX{1};
    Engine::Vector3 offset23{0}, offset34{0}, offset45{0}, offset916{0}, offsetX{0};

    /// Called by its screen; again after the screen has another shape.
    void Init();

    static void Register();

private:
    void Fit(float aspect);
    Engine::Vector3 startPosition{0};
    bool startPositionSet = false;
};

}
