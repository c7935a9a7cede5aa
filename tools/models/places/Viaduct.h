#pragma once

#include "shapes/ModelFile.h"

namespace Models {

/// Ten units of the three lanes for all worlds. It is white, so that each world's materials can colour it.
Model Lanes();

/// What makes a world's road its own. Both may be left out.
struct RoadDressing {
    /// Lays a pattern on the road from 0 to `length`. The brush has a tone close to the road's.
    void (*addPaving)(Shape& shape, float height, float length) = nullptr;
    /// Puts something on a kerb. `side` is the sign of its x.
    void (*addTrim)(Shape& shape, Vector3 foot, float side) = nullptr;
};

/// What carries the lanes in a world's colours: the viaduct, the upper viaduct, and the gap in that.
std::vector<Model> Viaducts(const WorldPalette& world, const RoadDressing& dressing = {});

}
