#include <algorithm>

#include "places/Island.h"
#include "places/Scenery.h"
#include "places/Viaduct.h"

namespace Models {
namespace {

// ---------------------------------------------------------------- rocks

/// A rock that rises out of the mist, its long flank towards the wind. Its middle is over the origin at road height.
struct Rock {
    float width, top, lean;
    int seed;
};

void AddRock(Shape& shape, const Rock& rock, const WorldPalette& world) {
    constexpr int sides = 7;
    constexpr float heights[]{0, 0.35f, 0.62f, 0.8f, 0.9f, 1};
    constexpr int last = 5;
    const float height = rock.top - RockFoot;
    const auto at = [&](int ring, int side) {
        const float up = heights[ring], turn = 2 * Pi * (side % sides + 0.35f) / sides;
        const float rough = 1 + 0.26f * (Chance(rock.seed * 7.3f + (side % sides) * 1.7f) - 0.5f);
        const float radius = rock.width * (1 - 0.42f * std::pow(up, 1.6f)) * (ring == last ? 0.86f : 1) * rough;
        return Vector3(rock.lean * height * 0.42f * (std::pow(up, 1.9f) - 1), RockFoot + up * height, 0) +
               Round(turn, radius) * Vector3(1, 1, 0.85f);
    };
    Vector3 middle{0};
    for (int side = 0; side < sides; ++side) {
        const Vector3 normal =
            Round(2 * Pi * (side + 0.85f) / sides, 1) + Vector3(0, 0.12f, 0); // one tone for a whole side
        for (int ring = 0; ring < last; ++ring) {
            shape.colour = ring >= last - 2 ? world.rockTop : world.rock;
            shape.Quad(at(ring, side + 1), at(ring, side), at(ring + 1, side), at(ring + 1, side + 1), normal);
        }
        middle += at(last, side) / float(sides);
    }
    shape.colour = world.rockTop;
    middle.y += rock.width * 0.05f;
    for (int side = 0; side < sides; ++side) shape.Triangle(middle, at(last, side + 1), at(last, side));
}

// ---------------------------------------------------------------- trees

/// A bent stem with flat crowns.
void AddPine(Shape& shape, Vector3 foot, float height, float lean, const WorldPalette& world, bool third) {
    const Vector3 top = foot + Vector3(lean * height * 0.35f, height, 0);
    shape.colour = world.stem;
    shape.Tube(
        Path({foot, foot + Vector3(lean * height * 0.06f, height * 0.5f, 0), top}, 3),
        [&](float t) { return Vector2(height * (0.035f - 0.015f * t)); }, 5);
    shape.colour = world.leaf;
    const auto crown = [&](Vector3 centre, float r) {
        shape.Lathe(centre,
                    {{0, -0.1f * r},
                     {0.62f * r, -0.13f * r},
                     {0.97f * r, 0},
                     {r, 0.08f * r},
                     {0.78f * r, 0.26f * r},
                     {0.4f * r, 0.37f * r},
                     {0, 0.4f * r}},
                    12);
    };
    crown(top, height * 0.4f);
    crown(top + Vector3(lean * height * 0.26f + height * 0.12f, -height * 0.17f, 0.1f * height), height * 0.24f);
    if (third) crown(top + Vector3(-height * 0.26f, -height * 0.24f, -0.05f * height), height * 0.2f);
}

void AddCypress(Shape& shape, Vector3 foot, float height, float lean, const WorldPalette& world) {
    shape.colour = world.leaf;
    std::vector<Vector3> path;
    for (const Vector2 step :
         {Vector2(0, 0), Vector2(0.02f, 0.2f), Vector2(0.06f, 0.5f), Vector2(0.13f, 0.78f), Vector2(0.24f, 1)})
        path.push_back(foot + Vector3(lean * step.x, step.y, 0) * height);
    shape.Tube(
        path,
        [&](float t) {
            constexpr float sizes[]{0.05f, 0.13f, 0.138f, 0.085f, 0};
            return Vector2(height * sizes[RoundToInt(t * 4)]);
        },
        8);
}

// ---------------------------------------------------------------- buildings

void AddHouse(Shape& shape, Vector3 foot, Vector3 half, const WorldPalette& world) {
    shape.colour = world.building;
    shape.Box(foot + Vector3(0, half.y, 0), half, 0.03f);
    shape.colour = world.accent;
    shape.Lathe(foot + Vector3(0, half.y * 2, 0),
                {{half.x * 1.22f, -0.03f},
                 {half.x * 1.1f, half.x * 0.3f},
                 {half.x * 0.66f, half.x * 0.72f},
                 {0, half.x * 0.92f}},
                12);
    shape.colour = Ink;
    shape.Box(foot + Vector3(-half.x * 0.3f, half.y * 0.62f, -half.z), {half.x * 0.19f, half.y * 0.6f, 0.02f}, 0);
    shape.colour = Unlit(world.skyHorizon);
    shape.Box(foot + Vector3(half.x * 0.4f, half.y * 1.2f, -half.z), {half.x * 0.15f, half.y * 0.24f, 0.02f}, 0);
}

/// Banded like a sail, with a lamp that ignores the light.
void AddLighthouse(Shape& shape, Vector3 foot, const WorldPalette& world) {
    constexpr float Band = 0.8f;
    const auto radiusAt = [](float height) { return 0.62f - 0.065f * height; };
    for (int i = 0; i < 4; ++i) {
        const float from = Band * static_cast<float>(i);
        shape.colour = i % 2 ? world.kerb : world.building;
        shape.Lathe(foot, {{radiusAt(from), from}, {radiusAt(from + Band), from + Band}}, 10);
    }
    const Vector3 gallery = foot + Vector3(0, 4 * Band, 0);
    shape.colour = world.roof;
    shape.Lathe(gallery, {{0.38f, -0.12f}, {0.62f, 0.04f}, {0.62f, 0.14f}, {0, 0.14f}}, 10, true);
    shape.colour = Unlit(world.sun);
    shape.Lathe(gallery, {{0.32f, 0.14f}, {0.32f, 0.62f}}, 8);
    shape.colour = world.accent;
    shape.Lathe(gallery, {{0.5f, 0.6f}, {0.4f, 0.86f}, {0.16f, 1.06f}, {0, 1.3f}}, 10);
    shape.colour = Ink;
    shape.Box(foot + Vector3(0, 0.3f, -0.58f), {0.13f, 0.3f, 0.04f}, 0);
}

/// It sails on the mist, broadside to whoever comes. Its waterline is at the origin.
Model Boat(const WorldPalette& world) {
    Shape shape;
    shape.colour = world.roof;
    shape.place = Place(Zero, Rotation(1, 0, 0, 0), {1, 1, 0.36f});
    shape.Lathe(Zero, {{0, -0.2f}, {0.8f, -0.12f}, {1.15f, 0.3f}}, 10);
    shape.colour = world.kerb;
    shape.Lathe(Zero, {{1.15f, 0.3f}, {0, 0.3f}}, 10);
    shape.place = Matrix(1);
    shape.colour = Ink;
    shape.Box({0, 1.5f, 0}, {0.03f, 1.25f, 0.03f}, 0);
    const auto addSail = [&](float width, float height, Colour32 colour) {
        const float mast = std::copysign(0.08f, width);
        Outline sail{{mast, 0.5f}};
        for (int i = 0; i <= 6; ++i) {
            const float up = static_cast<float>(i) / 6;
            sail.emplace_back(mast + width * std::cos(up * Pi / 2), 0.5f + height * up);
        }
        shape.colour = colour;
        shape.Flat(sail, 0, true);
    };
    addSail(1.05f, 2.2f, world.accent);
    addSail(-0.7f, 1.6f, Paper);
    return RigidModel(NameIn(world, "boat"), std::move(shape));
}

}

Vector3 AddWindmill(Shape& tower, Shape& cloth, Vector3 foot, float size, const WorldPalette& world) {
    const Vector3 hub = foot + Vector3(0, 1.92f, -0.66f) * size;
    tower.colour = world.building;
    tower.Lathe(foot, {{0.62f * size, 0}, {0.46f * size, 2 * size}}, 10);
    tower.colour = world.roof;
    tower.Lathe(foot + Vector3(0, 2 * size, 0),
                {{0.58f * size, -0.02f}, {0.5f * size, 0.12f * size}, {0, 0.72f * size}}, 10, true);
    tower.colour = Ink;
    tower.RoundLimb(hub + Vector3(0, 0, 0.35f * size), hub - Vector3(0, 0, 0.06f * size), 0.06f * size, 0.06f * size,
                    6);
    tower.Ball(foot + Vector3(0, 0.95f, -0.52f) * size, Vector3(0.13f, 0.17f, 0.05f) * size, 8, 5);

    for (int arm = 0; arm < 4; ++arm) {
        cloth.place = Place(hub, AngleAxis(90.0f * arm + 20, {0, 0, 1}), Vector3(size));
        cloth.colour = Ink;
        cloth.Box({0, 0.85f, 0}, {0.025f, 0.85f, 0.02f}, 0);
        Outline sail;
        for (int i = 0; i <= 5; ++i)
            sail.emplace_back(0.05f + 0.5f * std::sin(i / 5.0f * Pi / 2), 0.22f + 1.42f * (1 - i / 5.0f));
        sail.emplace_back(0.05f, 0.22f);
        cloth.colour = world.accent;
        cloth.Flat(sail, -0.022f, true);
        cloth.Flat(sail, -0.02f);
    }
    return hub;
}

namespace {

/// The cloth turns on its own node, so that the clip `turn` moves nothing else.
Model Windmill(const WorldPalette& world) {
    const Rock rock{2, 0.4f, -0.15f, 4};
    const Vector3 foot(0, rock.top - 0.1f, 0);
    Shape tower;
    Shape cloth;
    AddRock(tower, rock, world);
    AddCypress(tower, foot + Vector3(-0.95f, -0.1f, -0.2f), 1.9f, 0.5f, world);
    const Vector3 hub = AddWindmill(tower, cloth, foot, 1.3f, world);

    Model model{.name = NameIn(world, "pillar_windmill")};
    const int axle = model.skeleton.Add("cloth", -1, hub);
    model.parts.push_back({"body", std::move(tower)});
    model.parts.push_back({"cloth", std::move(cloth), axle});
    Clip turn{"turn", {}, true};
    constexpr int frames = 480;
    for (int i = 0; i <= frames; ++i)
        turn.frames.push_back({{Vector3(0), AngleAxis(360.0f * i / frames, {0, 0, 1}), Vector3(1)}});
    model.clips.push_back(std::move(turn));
    return model;
}

/// A rock with something on it.
template <class Add> Model Pillar(const WorldPalette& world, const char* name, const Rock& rock, Add add) {
    Shape shape;
    AddRock(shape, rock, world);
    add(shape, Vector3(0, rock.top - 0.1f, 0));
    return RigidModel(NameIn(world, name), std::move(shape));
}

// ---------------------------------------------------------------- the sky

Model Balloon(const WorldPalette& world) {
    Shape shape; // its middle is the origin
    constexpr int gores = 12;
    const std::vector<Vector2> profile{{0.12f, -0.95f}, {0.45f, -0.6f}, {0.82f, -0.1f}, {0.86f, 0.3f},
                                       {0.62f, 0.72f},  {0.28f, 0.92f}, {0, 0.96f}};
    shape.colour = Paper;
    shape.Lathe({0, 0, 0}, profile, gores);
    // Every other gore in the world's colour: the lathe shares its vertices, so these get their own.
    const std::vector<uint32_t> triangles = std::move(shape.triangles);
    shape.triangles.clear();
    for (size_t i = 0; i < triangles.size(); i += 3) {
        Vector3 middle{0};
        for (size_t k = 0; k < 3; ++k) middle += shape.vertices[triangles[i + k]].position;
        const int gore = static_cast<int>(std::floor((std::atan2(middle.z, middle.x) / (2 * Pi) + 1) * gores - 0.5f));
        for (size_t k = 0; k < 3; ++k) {
            if (gore % 2 == 0) {
                shape.triangles.push_back(triangles[i + k]);
                continue;
            }
            Shape::Vertex vertex = shape.vertices[triangles[i + k]];
            vertex.colour = world.building;
            shape.triangles.push_back(static_cast<uint32_t>(shape.vertices.size()));
            shape.vertices.push_back(vertex);
        }
    }
    shape.colour = Ink;
    shape.Box({0, -1.35f, 0}, {0.13f, 0.1f, 0.13f}, 0.02f);
    for (float side : {-1.0f, 1.0f}) shape.Box({side * 0.1f, -1.1f, 0}, {0.008f, 0.2f, 0.008f}, 0);
    return RigidModel(NameIn(world, "balloon"), std::move(shape));
}

/// Three birds that beat their wings, each in its own time.
Model Birds(const WorldPalette& world) {
    Model model{.name = NameIn(world, "birds")};
    struct Bird {
        Vector3 place;
        float size;
        int beats;
        float late;
    };
    const Bird birds[]{
        {{0, 0, 0}, 1, 3, 0}, {{1.7f, 0.7f, 0.3f}, 0.8f, 4, 1.2f}, {{2.9f, -0.35f, -0.2f}, 0.66f, 4, 2.9f}};
    for (const Bird& bird : birds)
        for (float side : {-1.0f, 1.0f}) {
            const int joint =
                model.skeleton.Add("wing" + std::to_string(model.skeleton.joints.size() + 1), -1, bird.place);
            Shape wing; // a sail: straight in front, curved behind
            wing.colour = Unlit(Paper);
            const auto at = [&](float x, float y, float z) { return bird.place + Vector3(side * x, y, z) * bird.size; };
            const Vector3 a = at(0, 0, 0.2f), b = at(0.45f, 0.12f, 0.16f), tip = at(1, 0.05f, -0.06f),
                          c = at(0.4f, 0.1f, -0.08f), d = at(0, 0, -0.16f);
            wing.Quad(a, b, c, d);
            wing.Quad(d, c, b, a);
            wing.Triangle(b, tip, c);
            wing.Triangle(c, tip, b);
            model.parts.push_back({model.skeleton.joints[joint].name, std::move(wing), joint});
        }
    constexpr int frames = 180;
    Clip fly{"fly", {}, true};
    for (int i = 0; i <= frames; ++i) {
        Frame frame(model.skeleton.joints.size());
        for (size_t wing = 0; wing < frame.size(); ++wing) {
            const Bird& bird = birds[wing / 2];
            const float turn = 2 * Pi * i / frames * bird.beats + bird.late,
                        beat = std::sin(turn) * (0.6f + 0.4f * std::sin(2 * Pi * i / frames + bird.late));
            frame[wing].turn = AngleAxis((wing % 2 ? 1.0f : -1.0f) * (12 + 30 * beat), {0, 0, 1});
            frame[wing].shift.y = -0.06f * beat * bird.size;
        }
        fly.frames.push_back(std::move(frame));
    }
    model.clips.push_back(std::move(fly));
    return model;
}

/// A child's windmill on a post, and a bollard for boats.
void AddQuayTrim(Shape& shape, Vector3 foot, float /*side*/) {
    constexpr int Arms = 4;
    const WorldPalette& world = SaffronBay;
    shape.colour = world.stem;
    shape.Lathe(foot, {{0.045f, 0}, {0.03f, 1.35f}}, 4);
    for (int arm = 0; arm < Arms; ++arm) {
        shape.place =
            Place(foot + Vector3(0, 1.3f, -0.05f), AngleAxis(90.0f * static_cast<float>(arm) + 20, {0, 0, 1}), One);
        shape.colour = Unlit(arm % 2 ? world.building : world.accent);
        shape.Flat({{0, 0}, {0.2f, 0.08f}, {0.22f, 0.22f}, {0.14f, 0.36f}, {0, 0.44f}}, 0, true);
    }
    shape.place = Matrix(1);
    shape.colour = world.roof;
    shape.Lathe(foot + Vector3(0, 0, -2.5f), {{0.09f, 0}, {0.07f, 0.26f}, {0.13f, 0.32f}, {0.11f, 0.42f}, {0, 0.46f}},
                6);
}

/// Waves across the road, with a crest on each lane.
void AddWaves(Shape& shape, float height, float length) {
    constexpr int Steps = 12;
    constexpr float Lane = 1.25f;
    constexpr float Spacing = 5.0f / 3;
    const auto at = [&](int step, float z) {
        const float lanes = 3 * static_cast<float>(step) / Steps - 1.5f;
        return Vector3(lanes * Lane, height, z + 0.2f * std::cos(2 * Pi * lanes));
    };
    for (float z = Spacing / 2; z < length; z += Spacing)
        for (int i = 0; i < Steps; ++i)
            shape.Quad(at(i, z - 0.2f), at(i, z + 0.2f), at(i + 1, z + 0.2f), at(i + 1, z - 0.2f));
}

}

std::vector<Model> SaffronScenery() {
    const WorldPalette& world = SaffronBay;
    std::vector<Model> models = Viaducts(world, {.addPaving = AddWaves, .addTrim = AddQuayTrim});
    models.push_back(Pillar(world, "pillar_pine", {1.7f, 0.2f, 0.25f, 1}, [&](Shape& shape, Vector3 top) {
        AddPine(shape, top, 3.6f, 0.5f, world, true);
        AddCypress(shape, top + Vector3(0.55f, 0, 0.25f), 1.5f, 0.5f, world);
    }));
    models.push_back(Pillar(world, "pillar_cypress", {1.9f, 0.6f, 0.3f, 9}, [&](Shape& shape, Vector3 top) {
        AddCypress(shape, top, 3.4f, 0.5f, world);
        AddCypress(shape, top + Vector3(0.75f, -0.05f, 0.35f), 2.3f, 0.5f, world);
        AddCypress(shape, top + Vector3(-0.65f, 0, 0.2f), 1.6f, 0.5f, world);
    }));
    models.push_back(Pillar(world, "pillar_house", {2.4f, 0.8f, 0.3f, 7}, [&](Shape& shape, Vector3 top) {
        AddHouse(shape, top + Vector3(0.3f, 0, 0), {0.72f, 0.7f, 0.62f}, world);
        AddCypress(shape, top + Vector3(-0.95f, 0, 0), 2.7f, 0.5f, world);
        AddCypress(shape, top + Vector3(-0.5f, 0, 0.5f), 1.9f, 0.5f, world);
    }));
    models.push_back(Pillar(world, "pillar_lighthouse", {1.9f, 0.1f, 0.2f, 12},
                            [&](Shape& shape, Vector3 top) { AddLighthouse(shape, top, world); }));
    // These two reach up to the upper viaduct.
    models.push_back(Pillar(world, "spire_pine", {2.1f, 7.6f, 0.12f, 3},
                            [&](Shape& shape, Vector3 top) { AddPine(shape, top, 3.4f, 0.5f, world, true); }));
    models.push_back(Pillar(world, "spire_house", {2.5f, 6.8f, 0.15f, 6}, [&](Shape& shape, Vector3 top) {
        AddHouse(shape, top + Vector3(0.3f, 0, 0), {0.66f, 0.8f, 0.6f}, world);
        AddCypress(shape, top + Vector3(-0.85f, 0, 0), 3.2f, 0.5f, world);
    }));
    models.push_back(Boat(world));
    models.push_back(Windmill(world));
    models.push_back(Balloon(world));
    models.push_back(Birds(world));
    return models;
}

Island SaffronIsland() {
    const WorldPalette& world = SaffronBay;
    Island island{&world};
    AddPine(island.grove.body, {0.1f, 0, 0}, 4.1f, 0.3f, world, true);
    AddCypress(island.grove.body, {-0.9f, 0, 0.2f}, 2.6f, 0.5f, world);
    AddCypress(island.grove.body, {0.9f, 0, -0.4f}, 1.8f, 0.5f, world);

    Attraction& mill = island.building;
    mill.pivot = AddWindmill(mill.body, mill.moving, Zero, 1.2f, world);
    for (Shape::Vertex& vertex : mill.moving.vertices) // so that they stay in the picture
        vertex.position = mill.pivot + (vertex.position - mill.pivot) * 0.8f;
    mill.motion = "spin";

    Attraction& lighthouse = island.landmark;
    AddLighthouse(lighthouse.body, Zero, world);
    lighthouse.pivot = {0, 3.58f, 0};
    lighthouse.motion = "turn";
    lighthouse.moving.colour = Unlit(GoldCentre);
    for (const float side : {-1.0f, 1.0f})
        for (const Vector3 spread : {Vector3(0, 0.3f, 0), Vector3(0, 0, 0.3f)}) {
            const Vector3 end = lighthouse.pivot + Vector3(side * 1.6f, 0, 0);
            lighthouse.moving.Triangle(lighthouse.pivot, end - spread, end + spread);
        }
    return island;
}

}
