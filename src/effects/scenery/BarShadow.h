#pragma once

#include "engine/drawing/MeshRenderer.h"

namespace Brenvik::Velmora {

/// The plain shadow of a barrier: a bar on the road below it, a little to the right.
class BarShadow : public Engine::MeshRenderer {
public:
    void WhenCreated() override;
    static void Register();
};

}
