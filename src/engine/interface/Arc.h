#pragma once

#include "engine/interface/Graphic.h"

namespace Engine {

/// A piece of a ring that lies in its rectangle, with round ends: bars that go round something.
class Arc : public Graphic {
public:
    float thickness = 9, from = -65, to = 65; // degrees, clockwise from the top
    float GetAmount() const { return amount; }
    void SetAmount(float value); // how much of it shows, 0 to 1, from its beginning on
    void BuildMesh(InterfaceMesh& mesh) override;

private:
    friend void RegisterInterface();
    float amount = 1;
};

}
