#include "places/Viaduct.h"

#include "places/Scenery.h"

namespace Models {
namespace {

// Every piece starts at the origin and repeats without a seam.
constexpr float RoadLength = 10;
constexpr float BayLength = 5; // one arch, and one piece of the upper viaduct
constexpr float RoadHalf = 2;
constexpr float KerbOutside = 2.26f;
constexpr float SurfaceHalf = 2.15f; // it reaches below the kerbs: where the world bends, they part from its edge
constexpr float KerbHeight = 0.2f;
constexpr float DeckDepth = 1.1f;
constexpr float PierLength = 0.7f;
constexpr float ViaductFoot = -8;
constexpr float UpperHeight = 8.14f;

/// A face along the road that looks to the side of `towards`.
void AddSideFace(Shape& shape, float x, float towards, float top, float bottom, float from, float to) {
    if (towards < 0) std::swap(from, to);
    shape.Quad({x, bottom, to}, {x, bottom, from}, {x, top, from}, {x, top, to});
}

/// A face across the road that looks at whoever comes.
void AddFrontFace(Shape& shape, float left, float right, float top, float bottom, float z) {
    shape.Quad({right, bottom, z}, {left, bottom, z}, {left, top, z}, {right, top, z});
}

/// Two close tones by turns, which show the speed.
void AddSurface(Shape& shape, float height, float length, Colour32 first, Colour32 second) {
    shape.colour = first;
    AddFloor(shape, -SurfaceHalf, SurfaceHalf, height, 0, length / 2);
    shape.colour = second;
    AddFloor(shape, -SurfaceHalf, SurfaceHalf, height, length / 2, length);
}

void AddDashes(Shape& shape, float height, float length, Colour32 colour) {
    shape.colour = colour;
    for (float z = 0; z < length; z += 2.5f)
        for (float x : {-0.625f, 0.625f}) AddFloor(shape, x - 0.028f, x + 0.028f, height + 0.006f, z + 0.5f, z + 2);
}

void AddKerbs(Shape& shape, float height, float length, const WorldPalette& world) {
    for (float side : {-1.0f, 1.0f}) {
        const float inside = side * RoadHalf;
        const float outside = side * KerbOutside;
        shape.colour = world.kerb;
        AddFloor(shape, std::min(inside, outside), std::max(inside, outside), height + KerbHeight, 0, length);
        AddSideFace(shape, inside, -side, height + KerbHeight, height, 0, length);
        shape.colour = world.roadWall;
        AddSideFace(shape, outside, side, height + KerbHeight, height - DeckDepth, 0, length);
    }
}

/// The wall between one arch and the deck above it.
void AddArch(Shape& shape, float x, float towards, float deck, float from) {
    constexpr int Steps = 6;
    constexpr float Radius = (BayLength - PierLength) / 2;
    const auto onArch = [&](int step) {
        const float turn = Pi * static_cast<float>(step) / Steps;
        return Vector3(x, deck - 0.25f - Radius * (1 - std::sin(turn)), from + BayLength / 2 - std::cos(turn) * Radius);
    };
    for (int i = 0; i < Steps; ++i) {
        const Vector3 a = onArch(towards > 0 ? i + 1 : i);
        const Vector3 b = onArch(towards > 0 ? i : i + 1);
        shape.Quad(a, b, {x, deck, b.z}, {x, deck, a.z});
    }
}

/// Kerbs, and arches on piers that sink into the mist.
void AddViaduct(Shape& shape, const WorldPalette& world) {
    AddKerbs(shape, 0, RoadLength, world);
    shape.colour = world.roadWall;
    for (float side : {-1.0f, 1.0f})
        for (float from = 0; from < RoadLength; from += BayLength) {
            const float x = side * KerbOutside;
            const float to = from + BayLength;
            AddSideFace(shape, x, side, -DeckDepth, ViaductFoot, from, from + PierLength / 2);
            AddSideFace(shape, x, side, -DeckDepth, ViaductFoot, to - PierLength / 2, to);
            AddArch(shape, x, side, -DeckDepth, from);
        }
}

/// One bay of the upper viaduct. It stands on the kerbs of the lower one, whose road goes on below it.
Shape UpperViaduct(const WorldPalette& world) {
    constexpr float Deck = UpperHeight - DeckDepth;
    Shape shape;
    AddSurface(shape, UpperHeight, BayLength, Lerp(world.upperRoad, world.kerb, 0.04f), world.upperRoad);
    AddDashes(shape, UpperHeight, BayLength, Lerp(world.upperRoad, world.kerb, 0.6f));
    AddKerbs(shape, UpperHeight, BayLength, world);
    shape.colour = world.roadWall;
    AddFloor(shape, KerbOutside, -KerbOutside, Deck, 0, BayLength); // seen from below
    AddFrontFace(shape, -KerbOutside, KerbOutside, UpperHeight - 0.3f, Deck, 0);
    for (float side : {-1.0f, 1.0f}) {
        shape.Box({side * (KerbOutside + 0.1f), Deck / 2 - 0.5f, 0}, {0.22f, Deck / 2 + 0.5f, PierLength / 2}, 0);
        AddArch(shape, side * KerbOutside, -side, Deck, 0);
    }
    shape.colour = world.kerb;
    AddFrontFace(shape, -KerbOutside, KerbOutside, UpperHeight - 0.05f, UpperHeight - 0.3f, 0);
    return shape;
}

/// Where one bay is missing. The raccoons have painted both edges, and below the far one a wall sinks into the mist: it
/// hides the road below, which would show through in the same colour.
Model GapInUpperViaduct(const WorldPalette& world) {
    constexpr int Stripes = 13;
    constexpr float Band = 0.7f;
    constexpr float Width = 2 * RoadHalf / Stripes;
    constexpr float Paint = UpperHeight + 0.015f;
    Shape shape;
    for (int i = 0; i < Stripes; ++i) {
        const float left = -RoadHalf + static_cast<float>(i) * Width;
        const bool red = i % 2 == 0;
        shape.colour = Unlit(red ? Danger : Paper);
        AddFloor(shape, left, left + Width, Paint, -Band, 0);
        AddFloor(shape, left, left + Width, Paint, BayLength - 0.03f, BayLength + Band);
        AddFrontFace(shape, left, left + Width, Paint, UpperHeight - (i % 4 == 0 ? 0.62f : 0.42f), BayLength - 0.03f);
    }
    constexpr float WallTop = UpperHeight - DeckDepth, WallFoot = WallTop - 1.6f;
    shape.colour = Unlit(world.mist);
    AddFrontFace(shape, -KerbOutside, KerbOutside, WallFoot, 0, BayLength);
    AddFrontFace(shape, -KerbOutside, KerbOutside, WallTop, WallFoot, BayLength);
    for (size_t upper : {1, 2}) shape.vertices[shape.vertices.size() - upper].colour = Unlit(world.roadWall);
    // Posts make it readable from far away, where the road is seen too flat.
    for (float side : {-1.0f, 1.0f})
        for (int ring = 0; ring < 4; ++ring) {
            shape.colour = ring % 2 ? Danger : Paper;
            const float height = UpperHeight + KerbHeight + 0.16f + 0.32f * static_cast<float>(ring);
            shape.Box({side * (RoadHalf + 0.13f), height, -0.35f}, {0.12f, 0.16f, 0.12f}, 0);
        }
    Shape lid; // unseen: it keeps shadows out of the opening
    AddFloor(lid, -KerbOutside, KerbOutside, UpperHeight + 0.03f, 0, BayLength - 0.03f);
    Model model = RigidModel(NameIn(world, "gap"), std::move(shape));
    model.parts.push_back({"lid", std::move(lid)});
    return model;
}

}

Model Lanes() {
    Shape surface;
    AddSurface(surface, 0, RoadLength, Hex(0xFFFFFF), Hex(0xEBF0F0));
    Shape lines;
    AddDashes(lines, 0, RoadLength, Hex(0xFFFFFF));
    Model model{.name = "lanes"};
    model.parts.push_back({"surface", std::move(surface)});
    model.parts.push_back({"lines", std::move(lines)});
    return model;
}

std::vector<Model> Viaducts(const WorldPalette& world, const RoadDressing& dressing) {
    Shape sides;
    AddViaduct(sides, world);
    Shape roof = UpperViaduct(world);
    if (dressing.addTrim)
        for (float side : {-1.0f, 1.0f}) {
            const float x = side * (RoadHalf + KerbOutside) / 2;
            dressing.addTrim(sides, {x, KerbHeight, (RoadLength + side * BayLength) / 2}, side);
            dressing.addTrim(roof, {x, UpperHeight + KerbHeight, BayLength / 2}, side);
        }
    Shape whole = sides; // with its lanes, for where no level block lays any
    AddSurface(whole, 0, RoadLength, world.roadOther, world.road);
    AddDashes(whole, 0, RoadLength, world.laneDash);

    Model viaduct = RigidModel(NameIn(world, "viaduct"), sides);
    if (dressing.addPaving) {
        const auto pave = [&](Shape& shape, float height, float length, Colour32 colour) {
            shape.colour = colour;
            dressing.addPaving(shape, height + 0.004f, length);
        };
        const Colour32 onStreet = Lerp(world.roadOther, world.laneDash, 0.1f);
        Shape paving; // a part of its own, because it is drawn after the lanes
        pave(paving, 0, RoadLength, onStreet);
        viaduct.parts.push_back({"paving", std::move(paving)});
        pave(whole, 0, RoadLength, onStreet);
        pave(roof, UpperHeight, BayLength, Lerp(world.upperRoad, world.kerb, 0.1f));
    }
    return {viaduct, RigidModel(NameIn(world, "road"), whole), RigidModel(NameIn(world, "roof"), roof),
            GapInUpperViaduct(world)};
}

}
