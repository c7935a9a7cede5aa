/*
 * Builds one model per island from its description, adds the model of the locked clouds, writes
 * them all as .glb files and then has the templates and clips written. An island's model is a rock
 * plus, for each plot, a set of parts whose names start with the plot's name, such as Grove_ruin.
 * The ruin is cut from the finished body, so a change to an attraction alters both. The templates
 * look these parts up by name, so a suffix changed here must change there too. The order of the
 * islands decides their numbers and which world shows in whose gate.
 */
#include "places/Island.h"

#include <iostream>

#include "places/Scenery.h"
#include "things/Track.h"

namespace Models {
namespace {

Shape Shifted(Shape shape, Vector3 by) {
    for (Shape::Vertex& vertex : shape.vertices) vertex.position += by;
    return shape;
}

/// What is left below a jagged edge, with rubble round it.
Shape RuinOf(const Shape& whole, const WorldPalette& world, float lowestEdge) {
    float top = 0;
    for (const Shape::Vertex& vertex : whole.vertices) top = std::max(top, vertex.position.y);
    const auto edgeAt = [&](Vector3 place) {
        // Rounding puts nearby vertices into one cell, about 0.29 wide in x and 0.5 in z, so that
        // they break off at the same height. The height of the place plays no part: a vertex and
        // the one right above it get the same edge.
        const float cell = std::round(place.x * 3.5f) * 1.7f + std::round(place.z * 2) * 5.3f;
        // With a top of 4 and a lowest edge of 1.3 the break lies between 2 and 2.7. With a top of
        // 2 the lowest edge wins, and it lies between 1.3 and 2.
        return std::max(top * 0.5f, lowestEdge) + 0.7f * Chance(cell);
    };
    // Tests the uncut height, with a margin of 0.3, so that a triangle survives if at least one
    // corner was clearly below the break. Those wholly above it would be pressed into flat shreds
    // along the edge.
    const auto stands = [&](uint32_t index) {
        const Vector3 place = whole.vertices[index].position;
        return place.y < edgeAt(place) - 0.3f;
    };

    Shape ruin;
    ruin.vertices = whole.vertices;
    // All vertices stay, even those no triangle uses any more, so that the indices of the whole
    // shape still fit.
    for (Shape::Vertex& vertex : ruin.vertices)
        vertex.position.y = std::min(vertex.position.y, edgeAt(vertex.position));
    for (auto corner = whole.triangles.begin(); corner != whole.triangles.end(); corner += 3)
        if (std::any_of(corner, corner + 3, stands)) ruin.triangles.insert(ruin.triangles.end(), corner, corner + 3);
    // Rubble lies from Pi to Pi + 3 radians round the foot, which is the front half, towards -z.
    // The height of the body seeds it, so ruins of different heights get different rubble.
    for (int i = 0; i < 5; ++i) {
        const float chance = Chance(top + static_cast<float>(i));
        const float size = 0.1f + 0.11f * chance;
        const Vector3 place = Round(Pi + 0.75f * static_cast<float>(i), 1.15f + 0.25f * chance);
        ruin.colour = i % 2 ? world.box : world.rock;
        ruin.place = Place(place + Vector3(0, size * 0.6f, 0), FromEuler(30 * chance, 200 * chance, 20), One);
        ruin.Box(Zero, {size * 1.3f, size, size}, 0);
    }
    return ruin;
}

/// A plot's share of the island's top, with its piece of the path. The origin is the island's.
Shape Ground(const Plot& plot, const WorldPalette& world) {
    constexpr int Steps = 8;
    // Level ground takes the most light, in which snow would lose its colour.
    const Colour32 lawn = Lerp(world.rockTop, world.rock, &world == &Frost ? 0.2f : 0.05f);
    // From the middle to the rim, as height, radius and colour. A band takes the colour of its
    // inner ring, so the last ring needs none. The two rings below zero bend the edge down into a
    // skirt.
    const ColumnRing rings[]{{0, 0, lawn},
                             {0, 4.35f, world.kerb},
                             {0, 4.9f, lawn},
                             {0, IslandRadius - 0.1f, Lerp(world.rockTop, world.rock, 0.3f)},
                             {-0.15f, IslandRadius, Lerp(world.rockTop, world.rock, 0.55f)},
                             {-0.5f, IslandRadius - 0.05f}};
    const auto at = [&](const ColumnRing& ring, int step) {
        // A plot's share is cut into eight steps: the grove's 90 degrees give 11.25 each.
        // Neighbouring plots meet because one's groundTo is the other's groundFrom, give or take a
        // full turn.
        const float degrees = Engine::Lerp(plot.groundFrom, plot.groundTo, static_cast<float>(step) / Steps);
        return OnIsland(degrees, ring.radius) + Vector3(0, ring.height, 0);
    };
    Shape shape;
    for (size_t ring = 0; ring + 1 < std::size(rings); ++ring) {
        const ColumnRing& inner = rings[ring];
        const ColumnRing& outer = rings[ring + 1];
        shape.colour = inner.colour;
        for (int step = 0; step < Steps; ++step)
            shape.Quad(at(inner, step), at(outer, step), at(outer, step + 1), at(inner, step + 1), Up);
    }
    shape.colour = Lerp(world.rockTop, world.rock, 0.35f); // the attraction's shadow
    shape.Ball(Mirror(plot.foot) + Vector3(-0.15f, 0, 0), {1.35f, 0.015f, &plot == &GatePlot ? 0.7f : 1.2f}, 14, 2);
    return shape;
}

// Heights are below the ground, rising from the tip. The top ring at -0.45 ends above the lower
// edge of the ground's skirt at -0.5, so no gap shows from the side.
Shape IslandRock(const WorldPalette& world) {
    Shape shape;
    const Colour32 seam = Lerp(world.rock, world.rockTop, 0.35f);
    AddColumn(shape, Zero,
              {{-5.6f, 0, world.rock},
               {-3.7f, 2.1f, seam},
               {-3.2f, 2.9f, world.rock},
               {-1.75f, 4.3f, seam},
               {-1.35f, 4.8f, world.rock},
               {-0.45f, 5.1f}},
              19, 3);
    for (const float turn : {0.3f, 1.5f, 2.8f, 3.7f, 4.5f, 5.6f}) {
        // At least 2.6, which keeps the tip below the next ring at -1.5. At most 3.8, so the
        // middle column stays the longest at 5.6.
        const float length = 2.6f + 1.2f * Chance(turn);
        AddColumn(shape, Round(turn, 3.9f), {{-length, 0, world.rock}, {-1.5f, 0.95f, world.rock}, {-0.5f, 1.2f}}, 5,
                  1);
    }
    return shape;
}

// The gate shows the palette of the next world and stands on a step in the colours of its own. It
// has no motion, so it gets no moving part.
Attraction SunGate(const WorldPalette& world, const WorldPalette& beyond) {
    Attraction gate{.body = Shifted(MakePortal(beyond).parts[0].shape, {0, 0.08f, 0}), .moving = Shape()};
    // The portal's shape brings its own place along, which would shift the step.
    gate.body.place = Matrix(1);
    gate.body.colour = world.roof;
    gate.body.Box({0, 0.12f, 0}, {1.1f, 0.12f, 0.4f}, 0.05f);
    return gate;
}

Model IslandModel(const Island& island, const WorldPalette& beyond) {
    const WorldPalette& world = *island.world;
    // In the order of Plots, since the loop below pairs the two by index.
    const Attraction attractions[]{island.grove, island.building, SunGate(world, beyond), island.landmark};
    Model model{.name = world.name};
    model.parts.push_back({"rock", IslandRock(world)});
    for (size_t i = 0; i < std::size(Plots); ++i) {
        const std::string name = Plots[i].name;
        const Attraction& attraction = attractions[i];
        model.parts.push_back({name + "_ground", Ground(Plots[i], world)});
        model.parts.push_back({name + "_ruin", RuinOf(attraction.body, world, &Plots[i] == &GatePlot ? 2.05f : 1.3f)});
        model.parts.push_back({name + "_paint", Daubs(Plots[i])});
        model.parts.push_back({name + "_spills", Spills(Plots[i])});
        model.parts.push_back({name + "_works", Works(Plots[i], world)});
        model.parts.push_back({name + "_yard", Yard(Plots[i], world)});
        model.parts.push_back({name + "_garden", Garden(Plots[i], island)});
        model.parts.push_back({name + "_body", attraction.body});
        // Moved so that its pivot is the origin, about which the clips turn it. The template puts
        // the node back at the pivot.
        if (!attraction.motion.empty())
            model.parts.push_back({name + "_moving", Shifted(attraction.moving, -attraction.pivot)});
    }
    return model;
}

Shape Cloud(Engine::Colour32 colour) {
    Shape shape;
    shape.colour = Unlit(colour);
    // The third number is the size of the puff, not a depth: the puffs stand in a row at z 0.
    for (const Vector3 puff :
         {Vector3(-2, 0.25f, 0.9f), Vector3(-0.7f, 0.7f, 1.35f), Vector3(0.9f, 0.5f, 1.15f), Vector3(2.1f, 0.2f, 0.8f)})
        shape.Ball({puff.x, puff.y, 0}, Vector3(1.1f, 0.9f, 0.7f) * puff.z, 28, 12);
    // Whatever hangs below -0.15 is pushed up to it, which gives the cloud a flat foot.
    for (Shape::Vertex& vertex : shape.vertices) vertex.position.y = std::max(vertex.position.y, -0.15f);
    return shape;
}

/// In flat steps, so that a bank of them shows its rows: `cloud` is the nearest.
Model Clouds() {
    return {.name = "cloud",
            .parts = {{"cloud", Cloud(Hex(0xFFFFFF))},
                      {"cloud1", Cloud(Hex(0xF0E4EE))},
                      {"cloud2", Cloud(Hex(0xDFD2EA))},
                      {"cloud3", Cloud(Hex(0xCBC0E2))}}};
}

}

void WriteIslands(const std::filesystem::path& content) {
    const std::vector<Island> islands{SaffronIsland(), FrostIsland(), HeatherIsland(), KilnIsland(), WillowIsland()};
    std::vector<Model> models{Clouds()};
    // Each gate looks into the next world, and the last one's into the first: with five islands,
    // index 4 gives (4 + 1) % 5 = 0. Files are named after the worlds, so two of one name would
    // overwrite each other.
    for (size_t i = 0; i < islands.size(); ++i)
        models.push_back(IslandModel(islands[i], *islands[(i + 1) % islands.size()].world));
    for (const Model& model : models)
        std::cout << model.name << ": " << WriteModel(model, content / "models/builder" / (model.name + ".glb")) / 1024
                  << " KB\n";
    WriteIslandTemplates(islands, content / "builder");
}

}
