/*
 * Works out for drawing how far the world's curve shifts a point, what light and shade fall on a
 * surface, and which surfaces become flat ovals on the ground. The world's settings come from
 * `ShaderGlobals` at each call, while a surface's own numbers come from the surface itself.
 * Between calls only the looked-up ids and two discs stay, both made on first use. `Register` puts
 * an instance in place as the shading to use.
 */
#include "effects/environment/WorldShading.h"

#include "engine/drawing/Shader.h"
#include "engine/maths/Maths.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// A fan about vertex 0, the middle, with the rim at 1 to `sides`. The remainder closes the ring:
// with 18 sides the last triangle is 0, 1, 18.
const Mesh& MakeDisc(int sides) {
    auto* mesh = new Mesh;
    mesh->positions.emplace_back(0.0f);
    for (int i = 0; i < sides; ++i) {
        const float angle = 2 * Pi * static_cast<float>(i) / static_cast<float>(sides);
        mesh->positions.emplace_back(std::cos(angle), 0.0f, std::sin(angle));
        mesh->subMeshes[0].insert(mesh->subMeshes[0].end(),
                                  {0u, static_cast<uint32_t>(1 + (i + 1) % sides), static_cast<uint32_t>(1 + i)});
    }
    mesh->Changed();
    return *mesh;
}

/// Those below figures are large enough to show their corners; below coins there are many.
const Mesh& UnitDisc(float radius) {
    static const Mesh &large = MakeDisc(36), &small = MakeDisc(18);
    return radius > 0.3f ? large : small;
}

}

// The shift grows with the square of the distance. With a one-over-distance of 0.01, a point 50
// ahead of the character gets 0.5 * 0.5 = 0.25 of the factor. Points behind the character count as
// 0 ahead, and the builder's curve about the eye takes over where it is larger; the two are not
// added.
Vector3 WorldShading::Bend(Vector3 point, Vector3 eye) const {
    static const ValueId OneOverDistance("_OneOverWorldCurvatureDistance"), Factor("_WorldCurvatureFactor"),
        CharacterZ("_CharacterPositionZ"), StrengthX("_BuilderCurvatureXStrength"),
        StrengthZ("_BuilderCurvatureZStrength");
    const ShaderValues& globals = ShaderGlobals::Values();
    const float one = globals.GetFloat(OneOverDistance);
    if (one == 0) return Vector3(0);
    const Vector4 factor = globals.GetVector(Factor);
    const float ahead = std::max(point.z - globals.GetFloat(CharacterZ), 0.0f) * one;
    const float x = (point.x - eye.x) * one, z = (point.z - eye.z) * one;
    const float builder = x * x * globals.GetFloat(StrengthX) + z * z * globals.GetFloat(StrengthZ);
    return Vector3(factor) * std::max(ahead * ahead, builder);
}

void WorldShading::FindLight(const Surface& surface, Vector4& light, Vector4& shade) const {
    static const ValueId OwnLight[]{"_LightColor", "_Light"}, OwnDark[]{"_WrapColor", "_Wrap"}, Front("_FrontMult"),
        Back("_BackMult"), Kind("_Surface"), Lights[]{"_LightEnv", "_LightObstacle", "_LightPavement"},
        Darks[]{"_DarkEnv", "_DarkObstacle", "_DarkPavement"}, Fronts[]{"_FrontMultEnv", "_FrontMultObstacle"},
        Backs[]{"_BackMultEnv", "_BackMultObstacle"};
    const ShaderValues& globals = ShaderGlobals::Values();
    // Picks the entry in the tables of world values, so it has to stay within 0 to 2 whatever the
    // surface says.
    const auto kind = static_cast<size_t>(Clamp(RoundToInt(surface.Number(Kind, 0)), 0, 2));
    const auto colour = [&](const ValueId(&own)[2], ValueId world, Vector3 usual) {
        for (ValueId id : own)
            if (auto* value = surface.Find(id); value && Vector3(value->number) != Vector3(0))
                return Vector3(value->number);
        const Vector3 common(globals.GetVector(world));
        return common == Vector3(0) ? usual : common;
    };
    // The surface's own strength wins, then the world's, then 1. Kind 2 has no world strength, as
    // those tables hold only two entries.
    const auto strength = [&](ValueId own, const ValueId(&world)[2]) {
        if (float value = surface.Number(own, 0); value > 0) return value;
        const float common = kind < 2 ? globals.GetFloat(world[kind]) : 0;
        return common > 0 ? common : 1.0f;
    };
    const float front = strength(Front, Fronts), back = strength(Back, Backs);
    // The strength goes in twice: multiplied into the colour, and by itself as the fourth number.
    light = Vector4(colour(OwnLight, Lights[kind], Vector3(1)) * front, front);
    shade = Vector4(colour(OwnDark, Darks[kind], {0.561f, 0.561f, 0.839f}) * back, back);
}

std::optional<Shading::Shape> WorldShading::Replace(const Surface& surface, Vector3 at) const {
    static const ValueId Radius("_Radius"), Ground("_ShadowOffset"), Slide("_GlobalDunmarShadowParams");
    constexpr float ShrinkingByHeight = 0.18f, Depth = 0.62f, AboveGround = 0.012f;
    const float radius = surface.Number(Radius, 0);
    // No value means that this is no oval at all; the empty `Shape` further down means an oval
    // that has shrunk to nothing.
    if (radius <= 0) return std::nullopt;
    const float ground = surface.Number(Ground, 0), up = std::max(at.y - ground, 0.0f);
    // One unit above the ground leaves 0.82 of the radius, and from about 5.6 units up nothing is
    // left.
    const float size = radius * (1 - ShrinkingByHeight * up);
    if (size <= 0) return Shape{};
    const float aside = ShaderGlobals::Values().GetFloat(Slide) * up;
    Matrix place(1.0f);
    place[0].x = place[1].y = size;
    place[2].z = size * Depth;
    place[3] = {at.x + aside, ground + AboveGround, at.z, 1};
    // The disc is chosen by the authored radius, not the shrunken size, so the mesh stays the same
    // while the thing rises.
    return Shape{&UnitDisc(radius), place};
}

void WorldShading::Register() {
    ValueId::AddName("_ObstacleZTest", "_Ztest");
    Shading::Set(std::make_unique<WorldShading>());
}

}
