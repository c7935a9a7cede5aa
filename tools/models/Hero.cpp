#include "Hero.h"

#include "Poncho.h"

namespace Models {

std::vector<HeroLook> Heroes() {
    return {
        {"kasimo", Hex(0xFFFAF0), Hex(0xC27248), {1, 1, 1}, KasimoHair},
        {"mirena", Hex(0x35B36B), Hex(0xF2B083), {0.94f, 1.06f, 0.96f}, MirenaHair},
        {"dorvo", Hex(0x3E7BF0), Hex(0xA8633F), {1.12f, 1.04f, 1.08f}, DorvoHair},
        {"tibbo", Hex(0xFFD83A), Hex(0xF6BE93), {0.96f, 0.86f, 0.96f}, TibboHair},
        {"osker", Hex(0xDC3A2A), Hex(0xB4683F), {1, 1, 1}, OskerHair, false},
    };
}

static constexpr Figure::Measures HeroMeasures{
    .hips = {0, 0.46f, 0},
    .spine = {0, 0.57f, 0},
    .neck = {0, 0.86f, 0},
    .head = {0, 0.92f, 0},
    .shoulder = {0.165f, 0.785f, 0},
    .elbow = {0.325f, 0.625f, 0},
    .hand = {0.49f, 0.46f, 0},
    .hip = {0.115f, 0.45f, 0},
    .knee = {0.122f, 0.295f, 0.005f},
    .ankle = {0.13f, 0.1f, -0.01f},
};

static Colour32 Blush(Colour32 skin) { return Lerp(skin, Danger, 0.42f); }

static void AddBody(const Figure& figure, Shape& shape) {
    const auto& joints = figure.skeleton.joints;
    shape.colour = Ink;
    shape.part = LowerBody;
    shape.FollowChain({figure.hips, figure.spine, figure.neck},
                      {joints[figure.hips].place, joints[figure.spine].place, joints[figure.neck].place}, 0.06f);
    shape.Lathe({0, 0, 0},
                {{0, 0.345f}, {0.16f, 0.365f}, {0.22f, 0.46f}, {0.205f, 0.62f}, {0.17f, 0.8f}, {0.1f, 0.87f}}, 12);
}

static void AddArm(const Figure& figure, const Figure::Arm& arm, Shape& shape, Colour32 colour, float side) {
    const auto& joints = figure.skeleton.joints;
    const auto& m = HeroMeasures;
    const Vector3 across(side, 1, 1), shoulder = m.shoulder * across, elbow = m.elbow * across, hand = m.hand * across;
    const Vector3 along = Normalised(hand - shoulder);
    shape.FollowChain({arm.upper, arm.lower, arm.end},
                      {joints[arm.upper].place, joints[arm.lower].place, joints[arm.end].place}, 0.1f);
    shape.colour = Ink;
    shape.part = UpperBody;
    shape.Tube(
        {shoulder - along * 0.07f, shoulder - along * 0.04f, shoulder + along * 0.02f,
         LerpUnclamped(shoulder, elbow, 0.55f), LerpUnclamped(shoulder, elbow, 0.85f), elbow + along * 0.03f,
         LerpUnclamped(elbow, hand, 0.5f), hand - along * 0.06f},
        [](float t) {
            constexpr float sizes[]{0, 0.066f, 0.086f, 0.081f, 0.076f, 0.072f, 0.067f, 0.062f};
            return Vector2(sizes[RoundToInt(t * 7)]);
        },
        8);
    // A mitten: cuff, palm and thumb.
    shape.Follow(arm.end);
    shape.colour = colour;
    shape.part = Hands;
    shape.Tube({hand - along * 0.085f, hand - along * 0.08f, hand - along * 0.05f, hand - along * 0.035f}, [](float t) {
        constexpr float sizes[]{0.058f, 0.079f, 0.079f, 0.068f};
        return Vector2(sizes[RoundToInt(t * 3)]);
    });
    shape.Ball(hand + along * 0.015f, {0.084f, 0.084f, 0.08f}, 10, 7);
    shape.RoundLimb(hand + Vector3(-0.02f * side, 0.0f, 0.04f), hand + Vector3(-0.035f * side, -0.02f, 0.088f), 0.036f,
                    0.031f, 6);
}

static void AddLeg(const Figure& figure, const Figure::Arm& leg, Shape& shape, Colour32 colour, float side) {
    const auto& joints = figure.skeleton.joints;
    const auto& m = HeroMeasures;
    const Vector3 across(side, 1, 1), hip = m.hip * across, knee = m.knee * across, ankle = m.ankle * across;
    const std::vector<int> chain{leg.upper, leg.lower, leg.end};
    const std::vector<Vector3> places{joints[leg.upper].place, joints[leg.lower].place, joints[leg.end].place};
    shape.colour = Ink;
    shape.part = LowerBody;
    shape.FollowChain(chain, places, 0.05f);
    shape.Tube(
        {hip + Vector3(0, 0.08f, 0), hip + Vector3(0, 0.05f, 0), hip, LerpUnclamped(hip, knee, 0.5f),
         LerpUnclamped(hip, knee, 0.8f), knee, LerpUnclamped(knee, ankle, 0.15f)},
        [](float t) {
            constexpr float sizes[]{0, 0.09f, 0.118f, 0.112f, 0.106f, 0.098f, 0.08f};
            return Vector2(sizes[RoundToInt(t * 6)]);
        },
        10);

    // The boot stands on a flat sole; each ring is a rounded block of a width, from heel to toe.
    struct Step {
        float height, halfWidth, heel, toe;
        bool sharp = false;
    };
    const auto rings = [&](std::initializer_list<Step> steps) {
        std::vector<Shape::Ring> result;
        for (const Step& step : steps) {
            Shape::Ring ring{{}, step.sharp};
            const Vector3 middle(ankle.x + 0.006f * side, step.height, ankle.z + (step.heel + step.toe) / 2);
            if (step.halfWidth == 0)
                ring.points = {middle};
            else
                for (int i = 0; i < 12; ++i) {
                    const float turn = 2 * Pi * (i + 0.5f) / 12;
                    const auto blocky = [](float x) { return std::copysign(std::pow(std::abs(x), 0.82f), x); };
                    ring.points.push_back(middle + Vector3(blocky(std::cos(turn)) * step.halfWidth, 0,
                                                           blocky(std::sin(turn)) * (step.toe - step.heel) / 2));
                }
            result.push_back(std::move(ring));
        }
        return result;
    };
    shape.FollowChain({leg.lower, leg.end}, {places[1], places[2]}, 0.03f);
    shape.colour = colour;
    shape.part = Feet;
    shape.Loft(rings({{0.03f, 0.1f, -0.112f, 0.205f},
                      {0.075f, 0.106f, -0.118f, 0.216f},
                      {0.118f, 0.102f, -0.118f, 0.185f},
                      {0.152f, 0.095f, -0.11f, 0.118f},
                      {0.19f, 0.09f, -0.098f, 0.092f},
                      {0.245f, 0.096f, -0.1f, 0.098f},
                      {0.25f, 0.118f, -0.121f, 0.119f, true},
                      {0.275f, 0.126f, -0.129f, 0.127f},
                      {0.305f, 0.119f, -0.122f, 0.12f},
                      {0.312f, 0.09f, -0.09f, 0.09f, true},
                      {0.29f, 0, 0, 0}}),
               [&](int strip) { return strip == 9 ? Ink : colour; });
    shape.Follow(leg.end);
    shape.colour = Ink;
    shape.Loft(rings({{0, 0, -0.1f, 0.2f},
                      {0, 0.1f, -0.112f, 0.204f, true},
                      {0.012f, 0.11f, -0.122f, 0.218f},
                      {0.04f, 0.11f, -0.122f, 0.218f, true},
                      {0.042f, 0.09f, -0.1f, 0.19f}}));
}

static void AddHead(Figure& figure, Shape& shape, const HeroLook& look) {
    shape.Follow(figure.head);
    shape.colour = look.skin;
    shape.part = NoPart;
    AddSkin(shape);
    if (look.earsShow)
        for (float side : {-1.0f, 1.0f})
            shape.Ball(HeadCentre + Vector3(side * 0.35f, -0.02f, -0.02f), {0.055f, 0.085f, 0.06f}, 7, 5);

    // The face lies flat on the head.
    shape.part = FacePart;
    const auto ground = Shape::FrontOf(HeadCentre, HeadRadius);
    const auto lay = [&](const Outline& outline, Colour32 colour, float above) {
        shape.colour = colour;
        shape.Lay(outline, ground, above, 0.09f);
    };
    const auto [eyes, smile, shout] =
        figure.AddFace(HeadCentre * look.size, (HeadCentre + Vector3(0, -0.035f, 0.3f)) * look.size);
    for (float side : {-1.0f, 1.0f}) {
        shape.Follow(eyes);
        lay(Oval({side * 0.125f, -0.035f}, {0.046f, 0.075f}, 14), Ink, 0.011f);
        lay(Oval({side * 0.125f + 0.015f, -0.002f}, {0.015f, 0.021f}, 7), Paper, 0.016f);
        shape.Follow(figure.head);
        lay(Oval({side * 0.21f, -0.125f}, {0.046f, 0.027f}, 10), Blush(look.skin), 0.006f);
        lay(Stroke({{side * 0.075f, 0.072f}, {side * 0.13f, 0.09f}, {side * 0.185f, 0.066f}}, 0.024f, 3), Ink, 0.009f);
    }
    lay(Oval({0, -0.088f}, {0.022f, 0.014f}, 8), Lerp(look.skin, Ink, 0.25f), 0.009f);
    shape.Follow(smile);
    lay(Stroke({{-0.066f, -0.152f}, {-0.03f, -0.176f}, {0.02f, -0.178f}, {0.076f, -0.142f}}, 0.026f, 3), Ink, 0.009f);
    shape.Follow(shout);
    lay(Blob({{-0.072f, -0.138f}, {0, -0.148f}, {0.072f, -0.138f}, {0.046f, -0.206f}, {-0.046f, -0.206f}}, 3), Mouth,
        0.009f);
}

Model MakeHero(const HeroLook& look) {
    Figure figure(HeroMeasures, look.size);
    Shape shape;
    shape.place = Place(Vector3(0), NoRotation, look.size);
    AddBody(figure, shape);
    AddArm(figure, figure.leftArm, shape, look.colour, 1);
    AddArm(figure, figure.rightArm, shape, look.colour, -1);
    AddLeg(figure, figure.leftLeg, shape, look.colour, 1);
    AddLeg(figure, figure.rightLeg, shape, look.colour, -1);
    AddHead(figure, shape, look);
    AddPoncho(figure, shape, look.colour);
    shape.part = HeadPart;
    look.hair(figure, shape, look);

    Model model{.name = look.name, .skeleton = figure.skeleton, .clips = HeroClips(figure)};
    model.parts.push_back({"body", std::move(shape)});
    return model;
}

}
