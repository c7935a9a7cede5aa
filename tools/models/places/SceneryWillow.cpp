#include "places/Island.h"
#include "places/Scenery.h"
#include "places/Viaduct.h"

namespace Models {
namespace {

constexpr Colour32 Frond = Hex(0x4F8A5C), Lotus = Hex(0xFFF0F6);
constexpr Colour32 Lamplight = Hex(0xFFFBD0); // the palette's accent is lost against the pink mist
constexpr float Waterline = -1.3f;

void AddLevelDisc(Shape& shape, Vector3 middle, float radius, int notch = 0) {
    constexpr int Sides = 12;
    const auto rim = [&](int side) { return middle + Round(2 * Pi * static_cast<float>(side) / Sides - 1.2f, radius); };
    for (int side = notch; side < Sides; ++side) shape.Triangle(middle, rim(side + 1), rim(side));
}

/// The rings that something standing in the lake makes.
void AddRipples(Shape& shape, Vector3 middle, float radius) {
    shape.colour = Unlit(Willow.kerb);
    shape.Lathe(middle, {{radius + 0.75f, -0.02f}, {radius + 0.58f, -0.02f}}, 14);
    shape.colour = Unlit(Hex(0xC07AB6));
    AddLevelDisc(shape, middle + Vector3(0, -0.02f, 0), radius + 0.25f);
}

/// A hummock of moss. A low one lies in the lake, and a high one stands on roots.
void AddHummock(Shape& shape, float width, float top) {
    const bool afloat = top < 2;
    const float foot = afloat ? Waterline - top : -1.3f;
    shape.colour = Willow.rock;
    shape.Lathe({0, top, 0}, {{width * (afloat ? 1.12f : 0.6f), foot}, {width, -0.6f}}, 10);
    shape.colour = Willow.rockTop;
    shape.Lathe({0, top, 0}, {{width * 1.05f, -0.65f}, {width * 0.86f, -0.22f}, {width * 0.45f, 0}, {0, 0.06f}}, 10);
    if (afloat) return AddRipples(shape, {0, Waterline, 0}, width * 1.12f);
    shape.colour = Willow.stem;
    for (int i = 0; i < 5; ++i) {
        const Vector3 out = Round(2 * Pi * static_cast<float>(i) / 5, width);
        const std::vector<Vector3> through{out * 0.4f + Vector3(0, top - 1.1f, 0), out * 0.25f + Vector3(0, top - 3, 0),
                                           out * 0.8f + Vector3(0, top - 6, 0), out * 1.2f + Vector3(0, -5, 0)};
        shape.Tube(Path(through, 2), [](float) { return Vector2(0.17f); }, 4);
    }
}

void AddPaperLantern(Shape& shape, Vector3 hook, float size) {
    shape.colour = Willow.stem;
    shape.Lathe(hook, {{size * 0.45f, -size * 0.75f}, {size * 0.08f, -size * 0.5f}, {size * 0.08f, 0}}, 4);
    shape.Lathe(hook, {{0, -size * 3.3f}, {size * 0.4f, -size * 2.45f}}, 4);
    shape.colour = Unlit(Lamplight);
    shape.Ball(hook - Vector3(0, size * 1.6f, 0), Vector3(size), 8, 5);
}

/// A round crown from which a curtain of strands hangs.
void AddWillowCrown(Shape& shape, Vector3 middle, float radius, float fall) {
    constexpr int Strands = 11;
    shape.colour = Frond;
    shape.Lathe(middle,
                {{radius, -0.1f * radius},
                 {0.92f * radius, 0.35f * radius},
                 {0.58f * radius, 0.72f * radius},
                 {0, 0.85f * radius}},
                Strands);
    for (int i = 0; i < Strands; ++i) {
        const Vector3 out = Round(2 * Pi * static_cast<float>(i) / Strands, radius * 0.84f);
        const float length =
            fall * (out.z < -0.6f * radius ? 0.5f : 0.75f) * (1 + 0.5f * Chance(static_cast<float>(i) + radius));
        const Vector3 root = middle + out;
        shape.colour = out.z > 0 || i % 2 ? Willow.leaf : Frond;
        shape.Tube(
            {root + Vector3(0, 0.15f * radius, 0), root + out * 0.1f - Vector3(0, length * 0.45f, 0),
             root - Vector3(0.04f, 0.88f, 0) * length, root - Vector3(0.07f, 1, 0) * length},
            [&](float t) {
                constexpr float Sizes[]{0.22f, 0.2f, 0.1f, 0};
                return Vector2(radius * Sizes[RoundToInt(t * 3)]);
            },
            4);
    }
}

}

void AddWillowTree(Shape& shape, Vector3 foot, float height) {
    const auto at = [&](float x, float y, float z = 0) { return foot + Vector3(x, y, z) * height; };
    shape.colour = Willow.stem;
    shape.Tube(
        Path({foot, at(0.05f, 0.35f), at(-0.05f, 0.8f)}, 2),
        [&](float t) { return Vector2(height * (0.065f - 0.035f * t)); }, 5);
    AddWillowCrown(shape, at(-0.07f, 0.76f), height * 0.29f, height * 0.62f);
    AddWillowCrown(shape, at(0.22f, 0.56f, -0.06f), height * 0.18f, height * 0.46f);
}

namespace {

/// Its stilts go from `water` up to `floor`.
void AddStiltHouse(Shape& shape, float floor, float water) {
    shape.colour = Willow.stem;
    for (float x : {-1.0f, 1.0f})
        for (float z : {-0.6f, 0.6f})
            shape.Tube({{x * 1.15f, water, z}, {x * 0.8f, floor, z}}, [](float) { return Vector2(0.08f); }, 4);
    for (float height = floor - 0.3f; height > std::max(water, -2.0f) + 1.4f; height -= 1.7f)
        for (float x : {-0.9f, 0.9f})
            shape.Tube({{x, height - 1.3f, -0.6f}, {-x, height, -0.6f}}, [](float) { return Vector2(0.045f); }, 3);
    shape.Box({0, floor, 0}, {1.25f, 0.07f, 0.9f}, 0);
    shape.colour = Willow.building;
    shape.Box({0, floor + 0.65f, 0}, {0.85f, 0.6f, 0.65f}, 0);
    shape.colour = Willow.roof;
    shape.Lathe({0, floor + 1.2f, 0}, {{0, 0}, {1.3f, 0}, {1.6f, 0.16f}, {0.85f, 0.42f}, {0.32f, 0.95f}, {0, 1.7f}}, 8,
                true);
    shape.colour = Unlit(Lamplight);
    shape.Flat(Oval({0, floor + 0.65f}, Vector2(0.33f), 12), -0.67f, true);
    for (float x : {-1.35f, 1.35f}) AddPaperLantern(shape, {x, floor + 1.25f, -0.5f}, 0.19f);
}

void AddReeds(Shape& shape, Vector3 foot, float height) {
    for (int i = -1; i <= 1; ++i) {
        const auto aside = static_cast<float>(i);
        const Vector3 reach = Vector3(0.17f * aside - 0.05f, 1 - 0.15f * std::abs(aside + 0.3f), 0) * height;
        shape.colour = Frond;
        shape.Tube({foot, foot + reach}, [&](float t) { return Vector2(height * 0.024f * (1.2f - t)); }, 3);
        shape.colour = Willow.stem;
        shape.Tube({foot + reach * 0.68f, foot + reach * 0.92f}, [&](float) { return Vector2(height * 0.04f); }, 4);
    }
}

/// Leaves on the water, and a flower with a light in it.
void AddLilies(Shape& shape, Vector3 middle) {
    shape.colour = Willow.rockTop;
    AddLevelDisc(shape, middle, 1.05f, 1);
    shape.colour = Frond;
    AddLevelDisc(shape, middle + Vector3(1.2f, 0, -1.9f), 0.7f, 1);
    AddLevelDisc(shape, middle + Vector3(-1, 0, 2.2f), 0.8f, 1);
    for (int i = -2; i <= 2; ++i) {
        const float turn = static_cast<float>(i) * 0.55f;
        const Vector3 tip(std::sin(turn) * 0.75f, std::cos(turn) * 0.8f, i % 2 ? -0.25f : 0);
        shape.colour = Unlit(i % 2 ? Lotus : Hex(0xCF68AE));
        shape.Tube(
            {middle, middle + tip * 0.5f, middle + tip}, [](float t) { return Vector2(0.17f * std::sin(t * Pi)); }, 4);
    }
}

/// A crescent of a boat with lanterns strung from bow to stern.
void AddLanternFerry(Shape& shape) {
    const auto at = [](float x, float y) { return Vector3(x, Waterline + y, 0); };
    shape.colour = Willow.roof;
    shape.Tube(
        Path({at(-2, 1.3f), at(-1.3f, 0.35f), at(0, 0.1f), at(1.3f, 0.35f), at(2, 1.3f)}, 2),
        [](float t) { return Vector2(0.45f, 0.6f) * std::sin(t * Pi); }, 6);
    shape.colour = Willow.stem;
    shape.Lathe(at(0, 0), {{0.07f, 0}, {0.04f, 4.6f}}, 4);
    for (float side : {-1.0f, 1.0f}) {
        const auto onLine = [&](float t) { return at(side * 2 * t, 1.3f + 3.2f * std::pow(1 - t, 1.4f)); };
        shape.colour = Willow.stem;
        shape.Tube({onLine(0), onLine(0.33f), onLine(0.66f), onLine(1)}, [](float) { return Vector2(0.025f); }, 3);
        for (float t : {0.2f, 0.45f, 0.72f}) AddPaperLantern(shape, onLine(t), 0.21f);
    }
    shape.colour = Unlit(Hex(0x8E4A9A));
    shape.Flat(Sail(Vector2(at(0, 2.1f)), 2.2f), 0.1f, true);
}

void AddWillowTrim(Shape& shape, Vector3 foot, float side) {
    const Vector3 hook = foot + Vector3(side * 0.3f, 1.6f, 0);
    shape.colour = Willow.stem;
    shape.Tube(
        {foot, foot + Vector3(0, 1.35f, 0), foot + Vector3(side * 0.1f, 1.58f, 0), hook},
        [](float) { return Vector2(0.03f); }, 4);
    AddPaperLantern(shape, hook, 0.16f);
    AddReeds(shape, foot + Vector3(side * 0.25f, -0.4f, -2.3f), 1.2f);
}

/// The joints between the planks of a boardwalk.
void AddPlanks(Shape& shape, float height, float length) {
    shape.colour = Lerp(shape.colour, Ink, 0.3f);
    for (float z = 0.2f; z < length; z += 1.25f) AddFloor(shape, -2, 2, height, z, z + 0.13f);
}

}

std::vector<Model> WillowScenery() {
    std::vector<Model> models = Viaducts(Willow, {.addPaving = AddPlanks, .addTrim = AddWillowTrim});
    AddLowAndHigh(models, Willow, "tree", [](Shape& shape, float top) {
        AddHummock(shape, 1.45f, top - 0.4f);
        AddWillowTree(shape, {0.1f, top - 0.5f, 0}, 4.2f);
    });
    AddLowAndHigh(models, Willow, "building", [](Shape& shape, float top) {
        AddStiltHouse(shape, top + 0.8f, Waterline);
        AddRipples(shape, {0, Waterline, 0}, 1.3f);
    });
    models.push_back(SceneryModel(Willow, "landmark", [](Shape& shape) {
        AddRipples(shape, {0, Waterline, 0}, 1.3f);
        AddLanternFerry(shape);
    }));
    models.push_back(SceneryModel(Willow, "rock", [](Shape& shape) {
        AddHummock(shape, 1, -0.6f);
        AddReeds(shape, {0.3f, -0.7f, 0}, 3);
        AddReeds(shape, {-0.4f, -0.7f, -0.3f}, 2);
    }));
    models.push_back(SceneryModel(Willow, "drifter", [](Shape& shape) { AddLilies(shape, {0, Waterline, 0}); }));
    return models;
}

Island WillowIsland() {
    Island island{&Willow};
    AddWillowTree(island.grove.body, Zero, 4.5f);
    AddReeds(island.grove.body, {1.2f, 0, -0.6f}, 1.6f);

    Attraction& house = island.building;
    house.body.place = Place(Zero, NoRotation, Vector3(0.88f));
    AddStiltHouse(house.body, 1.4f, 0);

    // The ferry lies in a pond, at a landing stage.
    Attraction& ferry = island.landmark;
    ferry.body.colour = Unlit(Hex(0xC07AB6));
    AddLevelDisc(ferry.body, {0, 0.04f, 0}, 1.45f);
    AddReeds(ferry.body, {0.9f, 0, 0.9f}, 2.2f);
    AddReeds(ferry.body, {-1, 0, 0.7f}, 1.7f);
    ferry.body.colour = Willow.stem;
    ferry.body.Box({-0.9f, 0.25f, -0.8f}, {0.6f, 0.06f, 0.3f}, 0);
    ferry.moving.place = Place({0, 0.3f - Waterline * 0.75f, 0}, NoRotation, Vector3(0.75f));
    AddLanternFerry(ferry.moving);
    ferry.motion = "bob";
    return island;
}

}
