#include "places/Island.h"
#include "places/Scenery.h"
#include "places/Viaduct.h"

namespace Models {
namespace {

constexpr Colour32 Stratum = Hex(0xCF8659), Glaze = Hex(0x3FB5A4);

/// A table of rock, in layers that step inward as they rise.
void AddButte(Shape& shape, float width, float top, int seed) {
    AddColumn(shape, {0, top, 0},
              {{RockFoot - top, width * 1.5f, Kiln.rock},
               {-3.7f, width * 1.2f, Stratum},
               {-3.2f, width * 1.17f, Kiln.rockTop},
               {-3.1f, width * 0.95f, Kiln.rock},
               {-2, width * 0.86f, Stratum},
               {-1.6f, width * 0.84f, Kiln.rock},
               {-0.6f, width * 0.8f, Kiln.rock},
               {-0.5f, width, Kiln.rockTop},
               {0, width, Kiln.rockTop},
               {0.01f, 0}},
              6, seed);
}

/// A fan of thick leaves; with `stalk`, the flower that is so much higher.
void AddAgave(Shape& shape, Vector3 foot, float size, float stalk) {
    for (int i = -4; i <= 4; ++i) {
        const float turn = static_cast<float>(i) * 0.31f;
        const Vector3 tip(std::sin(turn) * 1.05f, std::cos(turn) * 1.1f, i % 2 ? 0.2f : -0.3f);
        const Vector3 bend = tip * 0.45f + Vector3(std::sin(turn) * 0.08f, -0.04f, 0);
        shape.colour = i % 2 ? Kiln.leaf : Lerp(Kiln.leaf, Glaze, 0.4f);
        shape.Tube(
            {foot, foot + bend * size, foot + tip * size},
            [&](float t) { return Vector2(0.13f, 0.06f) * size * (t < 0.9f ? 0.6f + t : 0); }, 4);
    }
    if (stalk == 0) return;
    const auto along = [&](float t) { return foot + Vector3(0.12f * t * t, t, 0.05f) * stalk; };
    shape.colour = Kiln.stem;
    shape.Tube({along(0), along(0.5f), along(0.75f), along(1)}, [](float t) { return Vector2(0.07f - 0.04f * t); }, 4);
    for (int i = 0; i < 5; ++i) {
        const float t = 0.56f + 0.11f * static_cast<float>(i);
        const Vector3 bloom = along(t) + Vector3((i % 2 ? 1.3f : -1.3f) * (1 - t), 0.12f, 0);
        shape.colour = Kiln.stem;
        shape.Tube({along(t - 0.06f), bloom}, [](float) { return Vector2(0.03f); }, 3);
        shape.colour = Kiln.leaf;
        shape.Lathe(bloom, {{0, -0.08f}, {0.5f - 0.28f * t, 0.04f}, {0, 0.17f}}, 6);
    }
}

/// Returns the middle of its chimney's mouth.
Vector3 AddBottleKiln(Shape& shape, Vector3 foot, float size) {
    shape.place = Place(foot, Rotation(1, 0, 0, 0), Vector3(size));
    shape.colour = Kiln.building;
    shape.Lathe(Zero, {{0.84f, 0}, {0.95f, 0.6f}, {0.88f, 1.15f}}, 11);
    shape.Lathe(Zero, {{0.79f, 1.38f}, {0.5f, 1.85f}, {0.3f, 2.3f}, {0.26f, 2.85f}}, 11);
    shape.colour = Glaze;
    shape.Lathe(Zero, {{0.88f, 1.15f}, {0.79f, 1.38f}}, 11);
    shape.colour = Kiln.roof;
    shape.Lathe(Zero, {{0.26f, 2.8f}, {0.37f, 2.86f}, {0.37f, 3.04f}, {0, 3.04f}}, 9, true);
    shape.Flat(Oval({0, 0.42f}, {0.38f, 0.46f}, 12), -0.96f, true);
    shape.colour = Unlit(Kiln.accent);
    shape.Flat(Oval({0, 0.4f}, {0.26f, 0.33f}, 12), -0.98f, true);
    shape.place = Matrix(1);
    return foot + Vector3(0, 3.04f * size, 0);
}

void AddGlazedJar(Shape& shape, Vector3 foot, float size, Colour32 body, int sides = 9) {
    shape.place = Place(foot, Rotation(1, 0, 0, 0), Vector3(size));
    shape.colour = body;
    shape.Lathe(Zero, {{0.18f, 0}, {0.38f, 0.4f}, {0.38f, 0.58f}}, sides);
    shape.colour = Kiln.kerb;
    shape.Lathe(Zero, {{0.38f, 0.58f}, {0.32f, 0.7f}}, sides);
    shape.colour = body;
    shape.Lathe(Zero, {{0.32f, 0.7f}, {0.14f, 0.86f}, {0.23f, 1}, {0, 0.97f}}, sides);
    shape.place = Matrix(1);
}

/// The paintworks' two kilns. Smoke rings rise from the larger on their own nodes, in the clip `move`.
Model Paintworks() {
    constexpr int Rings = 3;
    constexpr int Frames = 180;
    Shape body;
    AddButte(body, 2, 0, 7);
    AddBottleKiln(body, {1, 0, 0.5f}, 0.72f);
    const Vector3 mouth = AddBottleKiln(body, {-0.45f, 0, -0.1f}, 1.15f);

    Model model{.name = NameIn(Kiln, "landmark")};
    model.parts.push_back({"body", std::move(body)});
    for (int i = 1; i <= Rings; ++i) {
        std::vector<Vector3> path;
        for (const Vector2 point : Oval(Vector2(mouth), {0.5f, 0.2f}, 12)) path.emplace_back(point, mouth.z);
        path.push_back(path.front());
        Shape ring;
        ring.colour = Unlit(Paper);
        ring.Tube(path, [](float) { return Vector2(0.08f); }, 4);
        const std::string name = "smoke" + std::to_string(i);
        model.parts.push_back({name, std::move(ring), model.skeleton.Add(name, -1, mouth)});
    }
    Clip rise{"move", {}, true};
    for (int i = 0; i <= Frames; ++i) {
        Frame frame;
        for (int ring = 0; ring < Rings; ++ring) {
            const float age = static_cast<float>((i + ring * Frames / Rings) % Frames) / Frames;
            const float size = std::min({age * 8, 0.6f + age * 0.9f, (1 - age) * 9});
            frame.push_back({Vector3(0.5f * age * age, 1.7f * age, 0), Rotation(1, 0, 0, 0), Vector3(size + 0.001f)});
        }
        rise.frames.push_back(std::move(frame));
    }
    model.clips.push_back(std::move(rise));
    return model;
}

void AddKilnTrim(Shape& shape, Vector3 foot, float side) {
    AddGlazedJar(shape, foot + Vector3(side * 0.07f, 0, 0), 0.55f, Glaze, 7);
    shape.colour = Glaze;
    for (float z : {-1.9f, 1.3f})
        AddFloor(shape, foot.x - 0.13f, foot.x + 0.13f, foot.y + 0.006f, foot.z + z, foot.z + z + 0.6f);
}

/// Bricks, of which only some stand out.
void AddBricks(Shape& shape, float height, float length) {
    constexpr float Course = 0.625f;
    for (int row = 0; static_cast<float>(row) * Course < length; ++row)
        for (int brick = 0; brick < 6; ++brick) {
            if (Chance(static_cast<float>(row * 6 + brick)) > 0.4f) continue;
            const float left = -1.875f + static_cast<float>(brick) * Course;
            const float z = static_cast<float>(row) * Course;
            AddFloor(shape, left + 0.05f, left + Course - 0.05f, height, z + 0.06f, z + Course - 0.06f);
        }
}

}

std::vector<Model> KilnScenery() {
    std::vector<Model> models = Viaducts(Kiln, {.addPaving = AddBricks, .addTrim = AddKilnTrim});
    AddLowAndHigh(models, Kiln, "tree", [](Shape& shape, float top) {
        AddButte(shape, 1.25f, top, 1);
        AddAgave(shape, {0, top, 0}, 1.5f, 4.1f);
    });
    AddLowAndHigh(models, Kiln, "building", [](Shape& shape, float top) {
        AddButte(shape, 1.55f, top, 4);
        AddBottleKiln(shape, {0.25f, top, 0}, 1);
        AddGlazedJar(shape, {-0.95f, top, -0.5f}, 0.9f, Glaze);
    });
    models.push_back(Paintworks());
    models.push_back(SceneryModel(Kiln, "rock", [](Shape& shape) {
        AddButte(shape, 1.4f, -0.2f, 9);
        AddGlazedJar(shape, {0.3f, -0.2f, 0.2f}, 2.3f, Glaze);
        AddGlazedJar(shape, {-0.7f, -0.2f, -0.4f}, 1.3f, Kiln.building);
    }));
    models.push_back(SceneryModel(Kiln, "drifter", [](Shape& shape) {
        AddButte(shape, 1.9f, 0, 12);
        AddAgave(shape, {0.6f, 0, 0}, 1.2f, 0);
        AddAgave(shape, {-0.8f, 0, 0}, 0.8f, 2.6f);
    }));
    return models;
}

Island KilnIsland() {
    Island island{&Kiln};
    AddAgave(island.grove.body, Zero, 1.6f, 4.4f);
    AddAgave(island.grove.body, {1.1f, 0, -0.6f}, 1, 2.6f);

    AddBottleKiln(island.building.body, Zero, 1.15f);
    AddGlazedJar(island.building.body, {1.1f, 0, -0.6f}, 0.9f, Glaze);

    Attraction& wheel = island.landmark;
    wheel.body.colour = Kiln.building;
    wheel.body.Lathe(Zero, {{1.05f, 0}, {1.05f, 0.3f}, {0.3f, 0.4f}, {0.25f, 1.1f}}, 12, true);
    wheel.body.colour = Kiln.roof;
    wheel.body.Lathe(Zero, {{0.25f, 1.05f}, {1.2f, 1.15f}, {1.2f, 1.35f}, {0, 1.35f}}, 14, true);
    wheel.pivot = {0, 1.35f, 0};
    wheel.motion = "turn";
    AddGlazedJar(wheel.moving, wheel.pivot, 2.2f, Glaze, 12);
    wheel.moving.colour = Kiln.kerb;
    for (const float side : {-1.0f, 1.0f})
        wheel.moving.Tube(
            Path({{side * 0.75f, 2.7f, 0}, {side * 1.05f, 3.1f, 0}, {side * 0.4f, 3.3f, 0}}, 3),
            [](float) { return Vector2(0.08f); }, 5);
    return island;
}

}
