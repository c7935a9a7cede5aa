/*
 * Builds the Heather world's models: HeatherScenery lists what stands along its road, and
 * HeatherIsland fills an Island with disc trees, bell arches and a swinging bell. Pieces are
 * stacked by passing heights and points on: a tor is built down from a given top, plants and
 * arches stand near that top, and each arch returns the hook for its bell. The great bell is made
 * apart from the other models, because it needs a joint and a clip.
 */
#include "places/Island.h"
#include "places/Scenery.h"
#include "places/Viaduct.h"

namespace Models {
namespace {

constexpr Colour32 Blossom = Hex(0xE87FC8);

/// Round boulders on one another, the topmost under a cushion of heather.
void AddTor(Shape& shape, float width, float top, int seed) {
    shape.colour = Heather.rockTop;
    shape.Lathe(
        {0, top, 0},
        {{width * 0.9f, -0.62f}, {width * 1.04f, -0.42f}, {width * 0.86f, -0.1f}, {width * 0.45f, 0.06f}, {0, 0.1f}},
        10);
    shape.colour = Heather.rock;
    float height = top - 0.35f;
    // Works downwards until the next boulder would start at -6 or lower. Each step is 1.72 halves
    // where a boulder is two halves tall, so neighbours overlap and no light shows between them.
    // Sizes depend on the seed and on i, counted from the top, so the low and high versions of a
    // tor look the same near the road and the high one just has more boulders.
    for (int i = 0; height > RockFoot + 2; ++i) {
        const float chance = Chance(static_cast<float>(seed * 5 + i));
        const float half = 0.6f + 0.14f * static_cast<float>(std::min(i, 4)) + 0.15f * chance;
        const float radius = width * (i % 2 ? 0.68f : 0.9f) + 0.2f * chance;
        const float aside = i == 0 ? 0 : (i % 2 ? 0.25f : -0.12f);
        shape.Ball({aside, height - half, 0}, {radius, half, radius}, 9, 5, 0.75f);
        height -= half * 1.72f;
    }
}

void AddHeatherTuft(Shape& shape, Vector3 foot, float size) {
    for (int i = -1; i <= 1; ++i) {
        const auto aside = static_cast<float>(i);
        // The middle sprig has the full height and the outer two 70 percent of it. The sine below
        // makes each sprig thin at both ends and widest halfway.
        const float tall = size * (1 - 0.3f * std::abs(aside));
        shape.colour = i == 0 ? Blossom : Heather.leaf;
        shape.Tube(
            {foot, foot + Vector3(aside * 0.2f, 0.4f, 0) * tall, foot + Vector3(aside * 0.5f - 0.2f, 1, 0) * tall},
            [&](float t) { return Vector2(0.18f * tall * std::sin(t * Pi)); }, 5);
    }
}

/// A wind-bent stem that holds up discs.
void AddDiscTree(Shape& shape, Vector3 foot, float height) {
    const auto at = [&](float x, float y) { return foot + Vector3(x, y, 0) * height; };
    const auto branch = [&](const std::vector<Vector3>& through, float radius, Colour32 colour) {
        shape.colour = Heather.stem;
        shape.Tube(Path(through, 2), [&](float t) { return Vector2(height * (0.03f - 0.016f * t)); }, 4);
        const Vector3 middle = through.back();
        // Puts the disc on the -z side of its stem, clear of the stem's thickness. The radius term
        // gives each disc a depth of its own: 0.025, 0.014 and 0.011 for the three branches, so
        // overlapping discs don't lie in one plane. The paler spot goes 0.01 further out, which
        // still leaves the small discs' spots behind the large disc.
        const float depth = middle.z - 0.04f * height - radius * 0.1f;
        shape.colour = Unlit(colour);
        shape.Flat(Oval(Vector2(middle), Vector2(radius * height), 18), depth, true);
        shape.colour = Unlit(Lerp(colour, Heather.kerb, 0.35f));
        shape.Flat(Oval(Vector2(middle) + Vector2(0.2f, 0.2f) * radius * height, Vector2(radius * height * 0.6f), 14),
                   depth - 0.01f, true);
    };
    branch({at(0, 0), at(0.02f, 0.4f), at(-0.1f, 0.8f)}, 0.25f, Heather.leaf);
    branch({at(0, 0.2f), at(-0.18f, 0.3f), at(-0.31f, 0.47f)}, 0.14f, Blossom);
    branch({at(0, 0.3f), at(0.15f, 0.38f), at(0.22f, 0.52f)}, 0.11f, Blossom);
}

/// It hangs from `hook`.
void AddHangingBell(Shape& shape, Vector3 hook, float size) {
    // The bell is drawn at size 1 with its hook at the origin and its mouth at -1, so `size` is
    // also how far it hangs down. The place is reset at the end because the next arch may go into
    // the same shape.
    shape.place = Place(hook, Rotation(1, 0, 0, 0), Vector3(size));
    shape.colour = Heather.accent;
    shape.Lathe(Zero, {{0.56f, -1}, {0.4f, -0.8f}, {0.33f, -0.4f}, {0.2f, -0.16f}, {0.04f, -0.1f}, {0.04f, 0}}, 9);
    shape.colour = Heather.stem;
    shape.Ball({0, -1.04f, 0}, Vector3(0.12f), 5, 3);
    shape.place = Matrix(1);
}

/// Two posts joined by a half circle. Returns where a bell hangs.
Vector3 AddBellArch(Shape& shape, Vector3 foot, float half, float height) {
    std::vector<Vector3> path{foot + Vector3(half, 0, 0)};
    for (int i = 0; i <= 8; ++i) {
        // The half circle starts and ends where the posts stop, at height - half, so its two ends
        // finish the posts. With half 0.6 and height 3.2 the posts rise to 2.6 and the crown is at
        // 3.2. The height must not be less than half.
        const float turn = Pi * static_cast<float>(i) / 8;
        path.push_back(foot + Vector3(std::cos(turn) * half, height - half + std::sin(turn) * half, 0));
    }
    path.push_back(foot + Vector3(-half, 0, 0));
    shape.colour = Heather.building;
    shape.Tube(path, [&](float) { return Vector2(0.1f + half * 0.12f); }, 5);
    // The hook lies 0.12 below the middle of the tube, less than the tube's radius for the arches
    // made here (0.154 for the narrowest), so the bell's stem starts inside the arch.
    return foot + Vector3(0, height - 0.12f, 0);
}

void AddPennant(Shape& shape, Vector3 foot, float height, float length) {
    shape.colour = Heather.stem;
    shape.Lathe(foot, {{0.035f, 0}, {0.025f, height}}, 4);
    const Vector2 top(foot.x, foot.y + height);
    shape.colour = Unlit(Heather.accent);
    shape.Flat({top, top + Vector2(-0.5f, -0.06f) * length, top + Vector2(-1, -0.3f) * length,
                top + Vector2(-0.45f, -0.36f) * length, top + Vector2(0, -0.5f) * length},
               foot.z, true);
}

/// The great bell swings on its own node, in the clip `move`.
Model GreatBell() {
    Shape body;
    AddTor(body, 1.75f, 0.2f, 6);
    const Vector3 hook = AddBellArch(body, Zero, 1.2f, 3.7f);
    AddPennant(body, {0, 3.8f, 0}, 0.9f, 1);
    Shape bell;
    AddHangingBell(bell, hook, 1.6f);

    Model model{.name = NameIn(Heather, "landmark")};
    // The joint sits at the same hook that the bell was drawn at, so the bell turns about the
    // point it hangs from. The body is given no joint.
    const int joint = model.skeleton.Add("bell", -1, hook);
    model.parts.push_back({"body", std::move(body)});
    model.parts.push_back({"bell", std::move(bell), joint});
    Clip swing{"move", {}, true};
    constexpr int Frames = 120;
    // Frames 0 and 120 are both included and both hang straight, so the clip can repeat without a
    // jump. The bell reaches 16 degrees at frame 30 and -16 at frame 90.
    for (int i = 0; i <= Frames; ++i) {
        const float degrees = 16 * std::sin(2 * Pi * static_cast<float>(i) / Frames);
        swing.frames.push_back({{Vector3(0), AngleAxis(degrees, {0, 0, 1}), Vector3(1)}});
    }
    model.clips.push_back(std::move(swing));
    return model;
}

/// A paper diamond with a tail of bows. Its middle is the origin.
void AddPaperKite(Shape& shape) {
    shape.place = Place(Zero, AngleAxis(-24, {0, 0, 1}), One);
    for (float side : {-1.0f, 1.0f}) {
        // The colours swap between the upper and lower triangles, so the four fields of the kite
        // alternate.
        shape.colour = Unlit(side < 0 ? Paper : Heather.leaf);
        shape.Flat({{0, 0.2f}, {side * 0.6f, 0.2f}, {0, 0.75f}}, 0, true);
        shape.colour = Unlit(side < 0 ? Heather.leaf : Paper);
        shape.Flat({{0, 0.2f}, {side * 0.6f, 0.2f}, {0, -0.9f}}, 0, true);
    }
    for (int i = 1; i <= 4; ++i) {
        const auto along = static_cast<float>(i);
        shape.colour = Unlit(i % 2 ? Paper : Heather.leaf);
        shape.Flat(Oval({0.2f * std::sin(along * 1.4f), -0.85f - 0.33f * along}, Vector2(0.13f - 0.014f * along), 8), 0,
                   true);
    }
    shape.place = Matrix(1);
}

void AddHeatherTrim(Shape& shape, Vector3 foot, float /*side*/) {
    AddPennant(shape, foot, 1.5f, 0.5f);
    AddHeatherTuft(shape, foot + Vector3(0, -0.05f, -2.2f), 0.55f);
}

/// Stepping stones down each lane.
void AddSteppingStones(Shape& shape, float height, float length) {
    for (int lane = -1; lane <= 1; ++lane)
        for (float z = lane == 0 ? 0.625f : 1.875f; z < length; z += 2.5f) {
            const Vector3 middle(static_cast<float>(lane) * 1.25f, height, z);
            const auto rim = [&](float step) { return middle + Round(2 * Pi * step / 12, 0.4f) * Vector3(1, 1, 1.4f); };
            // Each quad spans the middle and three points of the rim, so six of them fill the
            // twelve-sided stone.
            for (float step = 0; step < 12; step += 2) shape.Quad(middle, rim(step + 2), rim(step + 1), rim(step));
        }
}

}

std::vector<Model> HeatherScenery() {
    std::vector<Model> models = Viaducts(Heather, {.addPaving = AddSteppingStones, .addTrim = AddHeatherTrim});
    AddLowAndHigh(models, Heather, "tree", [](Shape& shape, float top) {
        AddTor(shape, 1.25f, top, 1);
        AddDiscTree(shape, {0.1f, top, 0}, 3.9f);
        AddHeatherTuft(shape, {0.7f, top - 0.15f, -0.4f}, 0.9f);
    });
    AddLowAndHigh(models, Heather, "building", [](Shape& shape, float top) {
        AddTor(shape, 1.5f, top, 3);
        // The arch is drawn first, since its result is needed as the bell's hook; only then does
        // the bell change the shape's place.
        AddHangingBell(shape, AddBellArch(shape, {0.45f, top - 0.2f, 0}, 0.6f, 3.2f), 0.8f);
        AddHangingBell(shape, AddBellArch(shape, {-0.6f, top - 0.2f, 0}, 0.45f, 2.1f), 0.58f);
        // The larger arch stands at top - 0.2 and is 3.2 high, so top + 3 is its crown. A change
        // to either number has to be made here too.
        AddPennant(shape, {0.45f, top + 3, 0}, 0.8f, 0.8f);
    });
    models.push_back(GreatBell());
    models.push_back(SceneryModel(Heather, "rock", [](Shape& shape) {
        AddTor(shape, 1.1f, 0.6f, 8);
        AddHeatherTuft(shape, {0.3f, 0.5f, 0}, 1.9f);
        AddHeatherTuft(shape, {-0.5f, 0.45f, -0.3f}, 1.2f);
    }));
    models.push_back(SceneryModel(Heather, "drifter", AddPaperKite));
    return models;
}

Island HeatherIsland() {
    Island island{&Heather};
    AddDiscTree(island.grove.body, {-0.2f, 0, 0}, 4.3f);
    AddDiscTree(island.grove.body, {0.9f, 0, -0.6f}, 2.3f);
    AddHeatherTuft(island.grove.body, {-1.1f, 0, -0.4f}, 1.3f);

    Shape& arches = island.building.body;
    AddHangingBell(arches, AddBellArch(arches, {0.45f, 0, 0}, 0.6f, 3), 0.8f);
    AddHangingBell(arches, AddBellArch(arches, {-0.6f, 0, 0}, 0.45f, 2), 0.58f);
    AddPennant(arches, {0.45f, 3, 0}, 0.8f, 0.8f);

    Attraction& bell = island.landmark;
    // The pivot must be set before the bell is drawn, because the bell is placed at it. It goes
    // into `moving`, while the arch and pennant stay in `body` and keep still.
    bell.pivot = AddBellArch(bell.body, Zero, 1.1f, 3.3f);
    bell.motion = "swing";
    AddPennant(bell.body, {0, 3.4f, 0}, 0.7f, 0.9f);
    AddHangingBell(bell.moving, bell.pivot, 1.5f);
    return island;
}

}
