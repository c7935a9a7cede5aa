/*
 * Builds the Frost world's models: FrostScenery lists what stands along its road, and FrostIsland
 * fills an Island with firs, towers and an observatory. Both draw with the same helpers, which
 * append to a Shape they are given, so several of them can share one model. A Shape keeps its
 * colour and place until they are set again, so each helper sets its own colours, and one that
 * changes the place must put it back.
 */
#include "places/Island.h"
#include "places/Scenery.h"
#include "places/Viaduct.h"

namespace Models {
namespace {

constexpr Colour32 Ice = Hex(0xA9C4FF);

/// Stacked sails that lean with the wind, white above.
void AddFir(Shape& shape, Vector3 foot, float height, float lean, const WorldPalette& world) {
    constexpr int sides = 7;
    shape.colour = world.stem;
    shape.Tube(
        {foot, foot + Vector3(lean * height * 0.03f, height * 0.25f, 0)},
        [&](float) { return Vector2(height * 0.035f); }, 5);
    for (int tier = 0; tier < 3; ++tier) {
        // Each tier starts below the tip of the one under it, so no gap shows. At height 4 the
        // lowest starts at 0.56 and ends at 2.16, while the next starts at 1.56, with its radius
        // down from 1.08 to 0.82.
        const float up = height * (0.14f + 0.25f * tier), radius = height * (0.27f - 0.065f * tier),
                    tall = height * (0.4f - 0.03f * tier);
        const Vector3 middle = foot + Vector3(lean * up * 0.16f, up, 0),
                      tip = middle + Vector3(lean * tall * 0.22f, tall, 0);
        // Runs from a corner of the tier's rim at t = 0 to its tip at t = 1. The leaf colour stops
        // at 0.4 and the white begins there, on the same two points.
        const auto at = [&](int side, float t) {
            return LerpUnclamped(middle + Round(2 * Pi * side / sides, radius), tip, t);
        };
        for (int side = 0; side < sides; ++side) {
            const Vector3 normal = Round(2 * Pi * (side + 0.5f) / sides, 1) + Vector3(0, 0.5f, 0);
            shape.colour = world.leaf;
            shape.Quad(at(side + 1, 0), at(side, 0), at(side, 0.4f), at(side + 1, 0.4f), normal);
            shape.Triangle(middle, at(side, 0), at(side + 1, 0));
            shape.colour = world.rockTop;
            shape.Triangle(at(side + 1, 0.4f), at(side, 0.4f), tip);
        }
    }
}

/// Its roof is a sail, its window is lit.
void AddTower(Shape& shape, Vector3 foot, float size, const WorldPalette& world) {
    shape.colour = world.building;
    shape.Lathe(foot, {{0.5f * size, 0}, {0.4f * size, 2.3f * size}}, 9);
    shape.colour = world.roof;
    std::vector<Vector3> path;
    for (const Vector2 step :
         {Vector2(0, 2.28f), Vector2(0.02f, 2.65f), Vector2(0.08f, 3.1f), Vector2(0.2f, 3.6f), Vector2(0.42f, 4.1f)})
        path.push_back(foot + Vector3(step, 0) * size);
    shape.Tube(
        path,
        [&](float t) {
            // One size for each of the five path points: t = 0.5 gives index 2 and 0.27, and the
            // last 0 draws the roof to a point. A longer path needs another size here and a larger
            // factor than 4.
            constexpr float sizes[]{0.58f, 0.42f, 0.27f, 0.13f, 0};
            return Vector2(size * sizes[RoundToInt(t * 4)]);
        },
        9);
    shape.colour = Unlit(world.accent);
    Outline window;
    for (Vector2 p : Oval({foot.x, foot.y + 1.65f * size}, Vector2(0.19f * size), 14)) window.push_back(p);
    // At the window's height the wall has a radius of about 0.43 * size, so 0.47 holds the window
    // just in front of it.
    shape.Flat(window, foot.z - 0.47f * size, true);
}

/// A shard of ice that leans with the wind.
void AddShard(Shape& shape, Vector3 foot, float width, float height, float lean) {
    // The column is built upright at the origin, and the place then tilts it and moves it to its
    // foot. It must go back to the identity afterwards, or whatever is drawn next into this shape
    // would be tilted too.
    shape.place = Place(foot, AngleAxis(-lean, {0, 0, 1}), One);
    // The widest ring lies two widths below the tip: a shard of height 10.4 and width 0.7 swells
    // from 0.525 to 0.7 at 9, then closes. The height must be more than twice the width to keep
    // the rings in order.
    AddColumn(shape, Zero, {{0, width * 0.75f, Ice}, {height - width * 2, width, Frost.rockTop}, {height, 0}}, 5, 2);
    shape.place = Matrix(1);
}

/// A needle that widens into a shelf of snow, with icicles below it.
void AddIcePillar(Shape& shape, float width, float top, int seed) {
    AddColumn(shape, Zero,
              {{RockFoot, width * 0.42f, Frost.rock},
               {top - 3, width * 0.5f, Frost.rock},
               {top - 0.55f, width * 0.92f, Frost.rockTop},
               {top - 0.5f, width * 1.04f, Frost.rockTop},
               {top - 0.1f, width, Frost.rockTop},
               {top + 0.1f, 0}},
              7, seed);
    for (int i = 0; i < 7; ++i) {
        // From 0.5 to 1.6 long. Seeds are spread by 9 and only seven numbers are used for each, so
        // no two pillars with different seeds share a number.
        const float length = 0.5f + 1.1f * Chance(static_cast<float>(seed * 9 + i));
        // Half a circle, on the -z side only. The upper ends lie at top - 0.45, above the shelf's
        // underside at top - 0.55, so they are hidden in the snow.
        const Vector3 hold = Round(Pi + Pi * static_cast<float>(i) / 6, width * 0.84f) + Vector3(0, top - 0.45f, 0);
        AddColumn(shape, hold, {{-length, 0, Frost.rockTop}, {0, 0.17f}}, 4, i);
    }
}

void AddObservatory(Shape& shape, Vector3 foot) {
    shape.colour = Frost.building;
    shape.Lathe(foot, {{1.15f, 0}, {1.05f, 1.5f}}, 10);
    shape.colour = Frost.roof;
    shape.Lathe(foot, {{1.05f, 1.4f}, {1.28f, 1.5f}, {1.28f, 1.68f}, {1.1f, 1.68f}}, 10, true);
    shape.Tube(
        {foot + Vector3(0, 2, 0), foot + Vector3(1.15f, 3.3f, -0.3f)},
        [](float t) { return Vector2(0.17f + 0.12f * t); }, 7);
    shape.colour = Frost.rockTop;
    // The dome starts at 1.12, a little wider than the rim's inner edge at 1.1, so there is no gap
    // between them.
    shape.Lathe(foot, {{1.12f, 1.68f}, {1.02f, 2.15f}, {0.72f, 2.58f}, {0.3f, 2.8f}, {0, 2.84f}}, 12);
    shape.colour = Unlit(Frost.accent);
    shape.Ball(foot + Vector3(1.15f, 3.3f, -0.3f), Vector3(0.27f), 8, 5);
    for (float x : {-0.5f, 0.0f, 0.5f})
        shape.Flat(Oval({foot.x + x, foot.y + 0.85f}, {0.13f, 0.26f}, 10), foot.z - 1.14f, true);
}

// Viaducts takes this as its addTrim, which is why the unused side stays in the signature.
void AddSnowLamp(Shape& shape, Vector3 foot, float /*side*/) {
    shape.colour = Frost.kerb;
    shape.Lathe(foot, {{0.2f, -0.05f}, {0.13f, 0.1f}, {0, 0.14f}}, 6);
    shape.colour = Frost.roof;
    shape.Lathe(foot, {{0.04f, 0}, {0.03f, 1.15f}}, 4);
    shape.colour = Unlit(Frost.accent);
    shape.Lathe(foot, {{0.06f, 1.15f}, {0.125f, 1.42f}}, 5);
    shape.colour = Frost.kerb;
    shape.Lathe(foot, {{0.18f, 1.4f}, {0, 1.68f}}, 5);
}

/// Long glints, as on ice.
void AddGlints(Shape& shape, float height, float length) {
    for (int i = 0; static_cast<float>(i) * 1.25f < length; ++i) {
        // The remainder deals the glints out to the lanes in the order left, right, middle: i = 0,
        // 1, 2 gives -1, 1, 0. Chance then shifts each by up to 0.3 to either side.
        const float x = static_cast<float>(i * 2 % 3 - 1) * 1.25f + 0.6f * (Chance(static_cast<float>(i)) - 0.5f);
        const float z = static_cast<float>(i) * 1.25f + 0.6f;
        shape.Quad({x - 0.1f, height, z}, {x, height, z + 0.6f}, {x + 0.1f, height, z}, {x, height, z - 0.6f});
    }
}

}

std::vector<Model> FrostScenery() {
    std::vector<Model> models = Viaducts(Frost, {.addPaving = AddGlints, .addTrim = AddSnowLamp});
    const auto firs = [](Shape& shape, float top) {
        AddIcePillar(shape, 1.45f, top, 1);
        // The pillar's snow slopes from top - 0.1 at its edge to top + 0.1 in the middle, so a
        // foot at top - 0.1 is sunk in it and never floats.
        AddFir(shape, {0.2f, top - 0.1f, 0}, 4.1f, 0.5f, Frost);
        AddFir(shape, {-0.75f, top - 0.1f, -0.35f}, 2.2f, 0.5f, Frost);
    };
    const auto tower = [](Shape& shape, float top) {
        AddIcePillar(shape, 1.5f, top, 4);
        AddTower(shape, {-0.2f, top - 0.1f, 0}, 1.1f, Frost);
        AddFir(shape, {0.8f, top - 0.1f, -0.2f}, 2.2f, 0.5f, Frost);
    };
    AddLowAndHigh(models, Frost, "tree", firs);
    AddLowAndHigh(models, Frost, "building", tower);
    models.push_back(SceneryModel(Frost, "landmark", [](Shape& shape) {
        AddIcePillar(shape, 1.75f, 0.5f, 7);
        AddObservatory(shape, {0, 0.4f, 0});
    }));
    models.push_back(SceneryModel(Frost, "rock", [](Shape& shape) {
        AddShard(shape, {-0.5f, -7, 0}, 0.7f, 10.4f, 4);
        AddShard(shape, {0.1f, -6, -0.5f}, 0.5f, 7.2f, 10);
        AddShard(shape, {-0.6f, -6, -0.6f}, 0.42f, 6.4f, -5);
    }));
    models.push_back(SceneryModel(Frost, "drifter", [](Shape& shape) {
        AddColumn(shape, Zero, {{-0.9f, 1.1f, Ice}, {-0.2f, 1.6f, Frost.rockTop}, {0, 1.5f, Frost.rockTop}, {0.1f, 0}},
                  6, 3);
        AddFir(shape, {0.4f, 0, 0}, 2.4f, 0.5f, Frost);
        AddShard(shape, {-0.6f, -0.1f, 0}, 0.3f, 1.5f, 8);
    }));
    return models;
}

Island FrostIsland() {
    Island island{&Frost};
    AddFir(island.grove.body, Zero, 4.6f, 0.4f, Frost);
    AddFir(island.grove.body, {1.1f, 0, -0.5f}, 2.8f, 0.4f, Frost);
    AddFir(island.grove.body, {-1.1f, 0, 0.2f}, 3.3f, 0.4f, Frost);

    AddTower(island.building.body, {0.2f, 0, 0}, 1.05f, Frost);
    AddTower(island.building.body, {-0.65f, 0, -0.4f}, 0.62f, Frost);

    // Stars go round its dome.
    Attraction& observatory = island.landmark;
    AddObservatory(observatory.body, Zero);
    // The stars are placed round the same upright axis as the pivot, 1.3 from it, so turning
    // carries them in a circle. Their angles are nearly even, and Chance gives each a fixed height
    // between 2.9 and 3.7.
    observatory.pivot = {0, 3, 0};
    observatory.motion = "turn";
    observatory.moving.colour = Unlit(Frost.accent);
    for (const float turn : {0.0f, 1.3f, 2.5f, 3.8f, 5.0f})
        observatory.moving.Ball(Round(turn, 1.3f) + Vector3(0, 2.9f + 0.8f * Chance(turn), 0), Vector3(0.12f), 6, 4);
    return island;
}

}
