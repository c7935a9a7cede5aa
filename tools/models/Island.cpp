#include "Island.h"

#include <iostream>

#include "Scenery.h"
#include "Track.h"

namespace Models {
namespace {

constexpr float IslandRadius = 5.7f;

Shape Shifted(Shape shape, Vector3 by) {
    for (Shape::Vertex& vertex : shape.vertices) vertex.position += by;
    return shape;
}

/// What is left below a jagged edge, with rubble round it.
Shape RuinOf(const Shape& whole, const WorldPalette& world) {
    float top = 0;
    for (const Shape::Vertex& vertex : whole.vertices) top = std::max(top, vertex.position.y);
    const auto edgeAt = [&](Vector3 place) {
        const float cell = std::round(place.x * 3.5f) * 1.7f + std::round(place.z * 2) * 5.3f;
        return std::max(top * 0.42f, 1.3f) + 0.7f * Chance(cell);
    };
    const auto stands = [&](uint32_t index) {
        const Vector3 place = whole.vertices[index].position;
        return place.y < edgeAt(place) - 0.3f;
    };

    Shape ruin;
    ruin.vertices = whole.vertices;
    for (Shape::Vertex& vertex : ruin.vertices)
        vertex.position.y = std::min(vertex.position.y, edgeAt(vertex.position));
    for (auto corner = whole.triangles.begin(); corner != whole.triangles.end(); corner += 3)
        if (std::any_of(corner, corner + 3, stands)) ruin.triangles.insert(ruin.triangles.end(), corner, corner + 3);
    for (int i = 0; i < 5; ++i) {
        const float chance = Chance(top + static_cast<float>(i));
        const float size = 0.14f + 0.16f * chance;
        const Vector3 place = Round(Pi + 0.75f * static_cast<float>(i), 1.15f + 0.25f * chance);
        ruin.colour = i % 2 ? world.building : world.rock;
        ruin.place = Place(place + Vector3(0, size * 0.6f, 0), FromEuler(30 * chance, 200 * chance, 20), One);
        ruin.Box(Zero, {size * 1.3f, size, size}, 0);
    }
    return ruin;
}

void AddStripedBoard(Shape& shape, Vector3 middle, float half, float degrees) {
    constexpr float Height = 0.19f;
    shape.place = Place(middle, AngleAxis(degrees, {0, 0, 1}), One);
    shape.colour = Paper;
    shape.Box(Zero, {half, Height, 0.03f}, 0);
    shape.colour = Unlit(Danger);
    for (float x = -half + 0.04f; x + 0.38f < half; x += 0.42f)
        shape.Flat({{x, -Height}, {x + 0.2f, -Height}, {x + 0.38f, Height}, {x + 0.18f, Height}}, -0.05f, true);
    shape.place = Matrix(1);
}

/// Boards across its front, and a pot that has been kicked over.
Shape Daubs(float half, float height, float front) {
    Shape shape;
    AddStripedBoard(shape, {0, height, front}, half, 20);
    AddStripedBoard(shape, {0, height, front - 0.1f}, half, -17);
    shape.colour = Ink;
    for (const float x : {-0.62f, 0.62f})
        shape.Box({x * half, height * 0.62f, front + 0.1f}, {0.045f, height * 0.62f, 0.045f}, 0);
    shape.colour = Unlit(Danger);
    shape.Ball({0.25f, 0, front - 0.5f}, {0.62f, 0.03f, 0.5f}, 10, 3);
    shape.Ball({-0.5f, 0, front - 0.75f}, {0.24f, 0.03f, 0.22f}, 8, 3);
    shape.place = Place({0.95f, 0.2f, front - 0.4f}, FromEuler(0, -25, 78), One);
    shape.colour = Paper;
    shape.Lathe(Zero, {{0, 0}, {0.15f, 0}, {0.21f, 0.36f}}, 8, true);
    shape.colour = Danger;
    shape.Lathe(Zero, {{0.23f, 0.3f}, {0.23f, 0.4f}, {0, 0.38f}}, 8, true);
    return shape;
}

/// Bushes in bloom round a finished attraction.
Shape Flowers(const WorldPalette& world) {
    Shape shape;
    for (const float turn : {3.35f, 3.85f, 5.6f, 6.05f}) {
        const Vector3 foot = Round(turn, 1.4f);
        const float size = 0.22f + 0.12f * Chance(turn);
        shape.colour = world.leaf;
        shape.Ball(foot + Vector3(0, size * 0.5f, 0), {size * 1.2f, size, size}, 7, 4);
        shape.colour = Unlit(Chance(turn * 3) < 0.5f ? world.accent : Paper);
        for (const Vector2 at : {Vector2(-0.5f, 0.7f), Vector2(0.15f, 1.15f), Vector2(0.6f, 0.55f)})
            shape.Flat(Oval(Vector2(foot) + at * size, Vector2(0.075f), 6), foot.z - size * 1.05f, true);
    }
    return shape;
}

/// A plot's share of the island's top, with its piece of the path. The origin is the island's.
Shape Ground(const Plot& plot, const WorldPalette& world) {
    constexpr int Steps = 8;
    const ColumnRing rings[]{{0, 0, world.rockTop},
                             {0, 4.35f, world.kerb},
                             {0, 4.9f, world.rockTop},
                             {0, IslandRadius - 0.1f, Lerp(world.rockTop, world.rock, 0.3f)},
                             {-0.15f, IslandRadius, Lerp(world.rockTop, world.rock, 0.55f)},
                             {-0.5f, IslandRadius - 0.05f}};
    const auto at = [&](const ColumnRing& ring, int step) {
        const float degrees = Engine::Lerp(plot.groundFrom, plot.groundTo, static_cast<float>(step) / Steps);
        return Round(Pi - degrees * Pi / 180, ring.radius) + Vector3(0, ring.height, 0); // the game mirrors x
    };
    Shape shape;
    for (size_t ring = 0; ring + 1 < std::size(rings); ++ring) {
        const ColumnRing& inner = rings[ring];
        const ColumnRing& outer = rings[ring + 1];
        shape.colour = inner.colour;
        for (int step = 0; step < Steps; ++step)
            shape.Quad(at(inner, step), at(outer, step), at(outer, step + 1), at(inner, step + 1), Up);
    }
    return shape;
}

Shape IslandRock(const WorldPalette& world) {
    Shape shape;
    AddColumn(shape, Zero, {{RockFoot, 2.6f, world.rock}, {-2.4f, 4.5f, world.rock}, {-0.45f, 5.15f}}, 13, 3);
    return shape;
}

Attraction SunGate(const WorldPalette& world, const WorldPalette& beyond) {
    Attraction gate{.body = Shifted(MakePortal(beyond).parts[0].shape, {0, 0.08f, 0}), .moving = Shape()};
    gate.body.place = Matrix(1);
    gate.body.colour = world.roof;
    gate.body.Box({0, 0.12f, 0}, {1.1f, 0.12f, 0.4f}, 0.05f);
    return gate;
}

Model IslandModel(const Island& island, const WorldPalette& beyond) {
    const WorldPalette& world = *island.world;
    const Attraction attractions[]{island.grove, island.building, SunGate(world, beyond), island.landmark};
    Model model{.name = world.name};
    model.parts.push_back({"rock", IslandRock(world)});
    model.parts.push_back({"flowers", Flowers(world)});
    for (size_t i = 0; i < std::size(Plots); ++i) {
        const std::string name = Plots[i].name;
        const Attraction& attraction = attractions[i];
        model.parts.push_back({name + "_ground", Ground(Plots[i], world)});
        model.parts.push_back({name + "_ruin", RuinOf(attraction.body, world)});
        model.parts.push_back(
            {name + "_paint", name == "Gate" ? Daubs(1.35f, 1.15f, -0.3f) : Daubs(0.85f, 0.75f, -1.3f)});
        model.parts.push_back({name + "_body", attraction.body});
        if (!attraction.motion.empty())
            model.parts.push_back({name + "_moving", Shifted(attraction.moving, -attraction.pivot)});
    }
    return model;
}

Model Cloud() {
    Shape shape;
    shape.colour = Unlit(Hex(0xFFFFFF));
    for (const Vector3 puff :
         {Vector3(-2, 0.25f, 0.9f), Vector3(-0.7f, 0.7f, 1.35f), Vector3(0.9f, 0.5f, 1.15f), Vector3(2.1f, 0.2f, 0.8f)})
        shape.Ball({puff.x, puff.y, 0}, Vector3(1.1f, 0.9f, 0.7f) * puff.z, 14, 7);
    for (Shape::Vertex& vertex : shape.vertices) vertex.position.y = std::max(vertex.position.y, -0.15f);
    return {.name = "cloud", .parts = {{"cloud", shape}}};
}

}

void WriteIslands(const std::filesystem::path& content) {
    const std::vector<Island> islands{SaffronIsland(), FrostIsland(), HeatherIsland(), KilnIsland(), WillowIsland()};
    std::vector<Model> models{Cloud()};
    for (size_t i = 0; i < islands.size(); ++i)
        models.push_back(IslandModel(islands[i], *islands[(i + 1) % islands.size()].world));
    for (const Model& model : models)
        std::cout << model.name << ": " << WriteModel(model, content / "models/builder" / (model.name + ".glb")) / 1024
                  << " KB\n";
    WriteIslandTemplates(islands, content / "builder");
}

}
