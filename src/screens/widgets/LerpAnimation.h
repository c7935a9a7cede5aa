#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Follows its parent softly, across and up.
class LerpAnimation : public Engine::Component {
public:
    float moveSmoothness = 0.1f; // seconds
    float maxSpeed = 1;

    void WhenStarted() override;
    void EachLateFrame() override;

    static void Register();

private:
    Engine::Vector3 localPosition{0}, currentPosition{0};
};

}
