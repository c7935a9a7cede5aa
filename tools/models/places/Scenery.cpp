/*
 * Holds the tools that each world's scenery is built with: repeatable chance, flat floors, rough
 * columns, and the wrapping of a finished Shape in a named Model. SceneryModel hands an empty
 * Shape to the caller's function, then moves the filled Shape into the model. Nothing is kept
 * between calls, so the same arguments draw the same column again.
 */
#include "places/Scenery.h"

namespace Models {

std::string NameIn(const WorldPalette& world, const std::string& name) { return world.name + ("/" + name); }

Vector3 Round(float turn, float radius) { return {std::cos(turn) * radius, 0, std::sin(turn) * radius}; }

float Chance(float number) {
    const float wild = std::sin(number * 127.1f + 311.7f) * 43758.547f;
    return wild - std::floor(wild);
}

void AddFloor(Shape& shape, float left, float right, float height, float from, float to) {
    shape.Quad({left, height, to}, {right, height, to}, {right, height, from}, {left, height, from});
}

void AddColumn(Shape& shape, Vector3 origin, const std::vector<ColumnRing>& rings, int sides, int seed) {
    // The roughness, 0.9 to 1.1, hangs on seed and corner but not on the ring, so the corners line
    // up from bottom to top. The modulo puts side `sides` exactly on corner 0, which closes the
    // column.
    const auto at = [&](const ColumnRing& ring, int side) {
        const float corner = static_cast<float>(side % sides);
        const float rough = 1 + 0.2f * (Chance(static_cast<float>(seed) * 7.3f + corner * 1.7f) - 0.5f);
        const float turn = 2 * Pi * (corner + 0.35f) / static_cast<float>(sides);
        return origin + Vector3(0, ring.height, 0) + Round(turn, ring.radius * rough);
    };
    for (size_t i = 0; i + 1 < rings.size(); ++i) {
        const ColumnRing& low = rings[i];
        const ColumnRing& high = rings[i + 1];
        shape.colour = low.colour;
        for (int side = 0; side < sides; ++side) {
            // A ring of radius 0 has all its corners in one point, so a quad there would have an
            // edge without length.
            if (high.radius == 0)
                shape.Triangle(at(low, side + 1), at(low, side), at(high, side));
            else if (low.radius == 0)
                shape.Triangle(at(low, side), at(high, side), at(high, side + 1));
            else
                shape.Quad(at(low, side + 1), at(low, side), at(high, side), at(high, side + 1));
        }
    }
}

Model SceneryModel(const WorldPalette& world, const std::string& name, const std::function<void(Shape&)>& add) {
    Shape shape;
    add(shape);
    return RigidModel(NameIn(world, name), std::move(shape));
}

void AddLowAndHigh(std::vector<Model>& models, const WorldPalette& world, const std::string& name,
                   const std::function<void(Shape&, float top)>& add) {
    models.push_back(SceneryModel(world, name, [&](Shape& shape) { add(shape, 0.3f); }));
    models.push_back(SceneryModel(world, "high_" + name, [&](Shape& shape) { add(shape, 7.8f); }));
}

}
