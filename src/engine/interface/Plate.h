#pragma once

#include "engine/interface/Graphic.h"

namespace Engine {

/// A plain box with round corners, smooth at any size: discs, pills, panels.
class Plate : public Graphic {
public:
    float round = 1000; // radius of the corners; as round as it can be unless set
    bool IsHit(Vector2 point) const override;
    void BuildMesh(InterfaceMesh& mesh) override;

private:
    float Round() const;
};

}
