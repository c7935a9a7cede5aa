/*
 * Lists the heroes' looks and turns a look into a model. A figure of the hero's size comes first;
 * body, limbs, head, poncho and hair are then shaped on it, and some of these steps add joints to
 * it. The clips are therefore made, and the skeleton copied, only when the shaping is done. Shapes
 * are drawn in the unsized measures and scaled by their placement, while joint places are already
 * sized, so the two must not be mixed.
 */
#include "figures/Hero.h"

namespace Models {

// The size goes to both the skeleton and the shapes, so tibbo's 0.86 shortens them alike. `hair`
// is the function that ShapeHero calls once the head is there. A field left out, like `earsShow`
// in the first four, keeps its default.
std::vector<HeroLook> Heroes() {
    return {
        {.name = "kasimo",
         .colour = Hex(0xFFFAF0),
         .skin = Hex(0xC27248),
         .trim = Hex(0x45A8EE),
         .size = {1, 1, 1},
         .hair = KasimoHair,
         .capPlace = {0.12f, 0.35f, 0.2f},
         .capTurn = {24, 0, -16}},
        {.name = "mirena",
         .colour = Hex(0x35B36B),
         .skin = Hex(0xF2B083),
         .trim = Paper,
         .size = {0.94f, 1.06f, 0.96f},
         .hair = MirenaHair,
         .capPlace = {-0.1f, 0.33f, 0.06f},
         .capTurn = {8, 0, 17}},
        {.name = "dorvo",
         .colour = Hex(0x3E7BF0),
         .skin = Hex(0xA8633F),
         .trim = Paper,
         .size = {1.12f, 1.04f, 1.08f},
         .hair = DorvoHair,
         .capPlace = {0.12f, 0.48f, 0.08f},
         .capTurn = {0, 0, -5}},
        {.name = "tibbo",
         .colour = Hex(0xFFD83A),
         .skin = Hex(0xF6BE93),
         .trim = Hex(0x7B5FD6),
         .size = {0.96f, 0.86f, 0.96f},
         .hair = TibboHair,
         .capPlace = {0.23f, 0.25f, 0.1f},
         .capTurn = {16, 0, -40}},
        {.name = "osker",
         .colour = Hex(0xDC3A2A),
         .skin = Hex(0xB4683F),
         .trim = Hex(0x7FD6C2),
         .size = {1, 1, 1},
         .hair = OskerHair,
         .capPlace = {0.2f, 0.555f, -0.06f},
         .capTurn = {10, 0, -23},
         .earsShow = false},
    };
}

static Colour32 Blush(Colour32 skin) { return Lerp(skin, Danger, 0.42f); }

static void AddBody(const Figure& figure, Shape& shape, Colour32 colour) {
    const auto& joints = figure.skeleton.joints;
    // The joints' places are read from the skeleton because they are already sized; the profile
    // below is not. The profile starts at radius 0, which closes the body at the bottom.
    shape.colour = Ink,
    shape.FollowChain({figure.hips, figure.spine, figure.neck},
                      {joints[figure.hips].place, joints[figure.spine].place, joints[figure.neck].place}, 0.06f);
    shape.Lathe({0, 0, 0},
                {{0, 0.345f}, {0.16f, 0.365f}, {0.22f, 0.46f}, {0.205f, 0.62f}, {0.17f, 0.8f}, {0.1f, 0.87f}}, 12);
    // Seen only without the poncho.
    shape.colour = colour;
    // Heights here count from 0.55. Both edges, at 0.205 and 0.2, lie inside the body, which is
    // about 0.21 wide there, and only the middle stands out, so the band needs no back.
    shape.Lathe({0, 0.55f, 0}, {{0.205f, -0.035f}, {0.226f, -0.03f}, {0.222f, 0.025f}, {0.2f, 0.03f}}, 12, true);
}

static void AddArm(const Figure& figure, const Figure::Arm& arm, Shape& shape, Colour32 colour, float side) {
    const auto& joints = figure.skeleton.joints;
    const auto& m = HeroMeasures;
    // The measures hold the left side; a `side` of -1 mirrors them in x for the right one.
    const Vector3 across(side, 1, 1), shoulder = m.shoulder * across, elbow = m.elbow * across, hand = m.hand * across;
    const Vector3 along = Normalised(hand - shoulder);
    shape.FollowChain({arm.upper, arm.lower, arm.end},
                      {joints[arm.upper].place, joints[arm.lower].place, joints[arm.end].place}, 0.1f);
    shape.colour = Ink, shape.Tube(
                            {shoulder - along * 0.07f, shoulder - along * 0.04f, shoulder + along * 0.02f,
                             LerpUnclamped(shoulder, elbow, 0.55f), LerpUnclamped(shoulder, elbow, 0.85f),
                             elbow + along * 0.03f, LerpUnclamped(elbow, hand, 0.5f), hand - along * 0.06f},
                            [](float t) {
                                // One size for each point of the path: point i of 8 comes with t =
                                // i / 7, and rounding t * 7 finds it again. Adding a point means
                                // adding a size and changing the 7. The 0 closes the shoulder.
                                constexpr float sizes[]{0, 0.066f, 0.086f, 0.081f, 0.076f, 0.072f, 0.067f, 0.062f};
                                return Vector2(sizes[RoundToInt(t * 7)]);
                            },
                            8);
    // A mitten: cuff, palm and thumb.
    shape.Follow(arm.end);
    // The cuff begins at 0.058, narrower than the arm at that point, so its edge is hidden inside
    // the arm before it widens to 0.079.
    shape.colour = colour,
    shape.Tube({hand - along * 0.085f, hand - along * 0.08f, hand - along * 0.05f, hand - along * 0.035f}, [](float t) {
        constexpr float sizes[]{0.058f, 0.079f, 0.079f, 0.068f};
        return Vector2(sizes[RoundToInt(t * 3)]);
    });
    shape.Ball(hand + along * 0.015f, {0.084f, 0.084f, 0.08f}, 10, 7);
    // The thumb points forward and towards the body; `side` mirrors it.
    shape.RoundLimb(hand + Vector3(-0.02f * side, 0.0f, 0.04f), hand + Vector3(-0.035f * side, -0.02f, 0.088f), 0.036f,
                    0.031f, 6);
}

// Draws in the hero's measures and leaves the shape following the foot with the colour Ink, so
// whatever comes next has to set both again. `girth` widens the boot, and 1 leaves it as listed.
void AddBoot(const Figure& figure, const Figure::Arm& leg, Shape& shape, Colour32 colour, float side, float girth) {
    const auto& joints = figure.skeleton.joints;
    const Vector3 ankle = HeroMeasures.ankle * Vector3(side, 1, 1);
    // The boot stands on a flat sole; each ring is a rounded block of a width, from heel to toe.
    struct Step {
        float height, halfWidth, heel, toe;
        bool sharp = false;
    };
    const auto rings = [&](std::initializer_list<Step> steps) {
        std::vector<Shape::Ring> result;
        for (const Step& step : steps) {
            Shape::Ring ring{{}, step.sharp};
            // Foot and cuff each grow about their own middle, so that a wider boot hides the one that it is worn over.
            const float heart = step.height < 0.24f ? 0.1f : 0.28f;
            // Heights move by half of what the girth adds, away from the heart of foot or cuff.
            // With a girth of 1.1, the ring at 0.03 sinks to 0.0265 and the one at 0.305 rises to
            // about 0.306.
            const Vector3 middle(ankle.x + 0.006f * side, step.height + (girth - 1) * (step.height - heart) / 2,
                                 ankle.z + (step.heel + step.toe) / 2);
            // A ring without width is a single point, which closes the boot or the sole.
            if (step.halfWidth == 0)
                ring.points = {middle};
            else
                for (int i = 0; i < 12; ++i) {
                    const float turn = 2 * Pi * (i + 0.5f) / 12;
                    // A power below 1 pushes the circle out towards a block: 0.707 becomes about
                    // 0.75. The sign is put back afterwards, since pow gives NaN for a negative
                    // base with such an exponent.
                    const auto blocky = [](float x) { return std::copysign(std::pow(std::abs(x), 0.82f), x); };
                    ring.points.push_back(middle +
                                          girth * Vector3(blocky(std::cos(turn)) * step.halfWidth, 0,
                                                          blocky(std::sin(turn)) * (step.toe - step.heel) / 2));
                }
            result.push_back(std::move(ring));
        }
        return result;
    };
    // The upper part bends between shin and foot.
    shape.FollowChain({leg.lower, leg.end}, {joints[leg.lower].place, joints[leg.end].place}, 0.03f);
    // Eleven rings make strips 0 to 9. The last strip drops from the cuff's edge at 0.312 to a
    // point at 0.29, and is dark so that it looks like the opening. Adding or removing a ring
    // changes which strip that is.
    shape.colour = colour, shape.Loft(rings({{0.03f, 0.1f, -0.112f, 0.205f},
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
    // The sole follows the foot alone, so it stays flat while the ankle bends.
    shape.Follow(leg.end);
    shape.colour = Ink;
    // Closed below by the first point but open above, where the last ring is narrower than the
    // boot around it and so out of sight.
    shape.Loft(rings({{0, 0, -0.1f, 0.2f},
                      {0, 0.1f, -0.112f, 0.204f, true},
                      {0.012f, 0.11f, -0.122f, 0.218f},
                      {0.04f, 0.11f, -0.122f, 0.218f, true},
                      {0.042f, 0.09f, -0.1f, 0.19f}}));
}

static void AddLeg(const Figure& figure, const Figure::Arm& leg, Shape& shape, Colour32 colour, float side) {
    const auto& joints = figure.skeleton.joints;
    const auto& m = HeroMeasures;
    const Vector3 across(side, 1, 1), hip = m.hip * across, knee = m.knee * across, ankle = m.ankle * across;
    const std::vector<int> chain{leg.upper, leg.lower, leg.end};
    const std::vector<Vector3> places{joints[leg.upper].place, joints[leg.lower].place, joints[leg.end].place};
    // The whole leg is one chain, so the knee bends smoothly. AddBoot sets its own chain
    // afterwards, which is why the boot comes last.
    shape.colour = Ink, shape.FollowChain(chain, places, 0.05f);
    shape.Tube(
        {hip + Vector3(0, 0.08f, 0), hip + Vector3(0, 0.05f, 0), hip, LerpUnclamped(hip, knee, 0.5f),
         LerpUnclamped(hip, knee, 0.8f), knee, LerpUnclamped(knee, ankle, 0.15f)},
        [](float t) {
            // Seven points, so t * 6 is the index; the list has to stay as long as the path. The 0
            // closes the leg inside the body.
            constexpr float sizes[]{0, 0.09f, 0.118f, 0.112f, 0.106f, 0.098f, 0.08f};
            return Vector2(sizes[RoundToInt(t * 6)]);
        },
        10);
    AddBoot(figure, leg, shape, colour, side, 1);
}

static void AddHead(Figure& figure, HeroShapes& shapes, const HeroLook& look) {
    Shape& shape = shapes.face;
    shape.Follow(figure.head);
    // AddSkin takes the colour and joint that are set here.
    shape.colour = look.skin, AddSkin(shape);
    for (float side : {-1.0f, 1.0f}) {
        const Vector3 ear = HeadCentre + Vector3(side * 0.35f, -0.02f, -0.02f);
        // The joint is added whether the ear shows or not, so each hero has both ear joints.
        shape.Follow(figure.skeleton.Add(side > 0 ? "earLeft" : "earRight", figure.head, ear * look.size));
        if (look.earsShow) shape.Ball(ear, {0.055f, 0.085f, 0.06f}, 7, 5);
    }

    // The face lies flat on the head.
    const auto ground = Shape::FrontOf(HeadCentre, HeadRadius);
    // `above` is the layer: blush at 0.006, then brows, nose and mouths at 0.009, the eyes at
    // 0.011 and their glint at 0.016. Things that overlap need different heights, or they would
    // flicker through each other.
    const auto lay = [&](const Outline& outline, Colour32 colour, float above) {
        shape.colour = colour;
        shape.Lay(outline, ground, above, 0.09f);
    };
    // Both places are sized here, as the joints are in the sized figure.
    const auto [eyes, smile, shout] =
        figure.AddFace(HeadCentre * look.size, (HeadCentre + Vector3(0, -0.035f, 0.3f)) * look.size);
    for (float side : {-1.0f, 1.0f}) {
        // Each eye is a shape of its own, so that it becomes a separate part of the model, but
        // both follow one joint and blink together.
        Shape& eye = side > 0 ? shapes.eyeLeft : shapes.eyeRight;
        eye.Follow(eyes);
        eye.colour = Ink;
        eye.Lay(Oval({side * 0.125f, -0.035f}, {0.046f, 0.075f}, 20), ground, 0.011f, 0.09f);
        eye.colour = Unlit(Paper);
        // The glint's 0.015 isn't mirrored, so it sits on the same side in both eyes, at 0.14 and
        // -0.11, as if from one light.
        eye.Lay(Oval({side * 0.125f + 0.015f, -0.002f}, {0.015f, 0.021f}, 12), ground, 0.016f, 0.09f);
        // The shape still follows an ear after the loop above; without this the cheeks and brows
        // would move with it.
        shape.Follow(figure.head);
        lay(Oval({side * 0.21f, -0.125f}, {0.046f, 0.027f}, 16), Blush(look.skin), 0.006f);
        lay(Stroke({{side * 0.075f, 0.072f}, {side * 0.13f, 0.09f}, {side * 0.185f, 0.066f}}, 0.024f, 3), Ink, 0.009f);
    }
    lay(Oval({0, -0.088f}, {0.022f, 0.014f}, 8), Lerp(look.skin, Ink, 0.25f), 0.009f);
    // Both mouths are built, each on its own joint, so that a pose can sink the one that it
    // doesn't want into the head.
    shape.Follow(smile);
    lay(Stroke({{-0.066f, -0.152f}, {-0.03f, -0.176f}, {0.02f, -0.178f}, {0.076f, -0.142f}}, 0.026f, 3), Ink, 0.009f);
    shape.Follow(shout);
    lay(Blob({{-0.072f, -0.138f}, {0, -0.148f}, {0.072f, -0.138f}, {0.046f, -0.206f}, {-0.046f, -0.206f}}, 3), Mouth,
        0.009f);
}

// Adds joints to the figure as well as building the shapes, so it should run once for each figure.
HeroShapes ShapeHero(Figure& figure, const HeroLook& look, const PonchoCloth& cloth) {
    Shape empty;
    // This scales the mesh by the hero's size, so no point given to the shapes may be multiplied
    // by it again.
    empty.place = Place(Vector3(0), NoRotation, look.size);
    HeroShapes shapes{.body = empty, .face = empty, .eyeLeft = empty, .eyeRight = empty, .poncho = empty};
    AddBody(figure, shapes.body, look.colour);
    AddArm(figure, figure.leftArm, shapes.body, look.colour, 1);
    AddArm(figure, figure.rightArm, shapes.body, look.colour, -1);
    AddLeg(figure, figure.leftLeg, shapes.body, look.colour, 1);
    AddLeg(figure, figure.rightLeg, shapes.body, look.colour, -1);
    AddHead(figure, shapes, look);
    AddPoncho(figure, shapes.poncho, cloth);
    // The hair goes into the face's shape and hangs its joints on the head.
    look.hair(figure, shapes.face, look);
    figure.AddRunJoints();
    return shapes;
}

Model MakeHero(const HeroLook& look, ClipMaker clips) {
    Figure figure(HeroMeasures, look.size);
    const HeroShapes shapes = ShapeHero(figure, look, {.colour = look.colour});

    // The figure has its last joints by now, so the copied skeleton and the clips agree on them.
    // Making either before ShapeHero would miss the face, the hair and the run's joints.
    Model model{.name = look.name, .skeleton = figure.skeleton, .clips = clips(figure)};
    model.parts = {{"body", shapes.body},
                   {"face", shapes.face},
                   {"eyeLeft", shapes.eyeLeft},
                   {"eyeRight", shapes.eyeRight},
                   {"poncho", shapes.poncho}};
    return model;
}

}
