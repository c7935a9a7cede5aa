#pragma once

#include "engine/interface/Graphic.h"

namespace Engine {
class Mask;
}

namespace Brenvik::Velmora {

/// A slanted bar, filled from the left.
class SkewedRectangle : public Engine::Graphic {
public:
    float skewAngle = 0; // degrees
    float fillAmount = 1;
    Engine::Ref<Engine::Mask> mask;

    void SetFillAmount(float fraction);
    void SetEnabled(bool enable); // its mask too
    void BuildMesh(Engine::InterfaceMesh& mesh) override;

    static void Register();
};

}
