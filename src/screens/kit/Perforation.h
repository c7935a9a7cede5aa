#pragma once

#include "engine/interface/Graphic.h"

namespace Brenvik::Velmora {

/// Where a ticket or card tears: dots along the longer side of its rectangle, and a notch at each end.
class Perforation : public Engine::Graphic {
public:
    void BuildMesh(Engine::InterfaceMesh& mesh) override;

    static void Register();
};

}
