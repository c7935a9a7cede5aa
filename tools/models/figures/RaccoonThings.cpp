/*
 * Draws the clothes, tools and props of the raccoons, each as a separate Shape, and gathers them
 * as named parts of one model without a skeleton. Worn things begin with At, which lets them use
 * the same coordinates as the body, so that they can be laid on OnPear or on the head, while their
 * origin ends up at a joint. The pot, stream, brush and roller begin with a plain Shape around
 * their own origin. AddStripedRing and AddPot draw into a Shape that the caller has already
 * placed.
 */
#include "figures/Raccoon.h"

namespace Models {
namespace {

constexpr Colour32 Clay = Hex(0xD98E5F), Sacking = Hex(0xC9A77C), Wood = Hex(0xE9A766), Slate = Hex(0x3A3F86),
                   Glass = Hex(0xA9E4DC);

/// An empty shape that is drawn in the raccoon's measures and has its origin at a joint.
Shape At(Vector3 joint) {
    Shape shape;
    // Shifts everything by minus the joint: the spine is at height 0.46, so a neckerchief drawn at
    // 0.74 ends up 0.28 above its origin. Code that places further must multiply this matrix, not
    // replace it, or the shift is lost.
    shape.place = Place(-joint, NoRotation, Vector3(1));
    return shape;
}

/// A level ring in stripes of red and paper.
void AddStripedRing(Shape& shape, Vector3 centre, float radius, Vector2 thickness, int stripes) {
    // Each stripe is two pieces wide, so `stripes` counts both colours together. It has to be
    // even: with 14 the last stripe is paper and meets the red first one, while an odd number
    // would put two red stripes side by side.
    const int pieces = 2 * stripes;
    // One ring more than there are pieces: the last one repeats the first place and closes the
    // circle.
    std::vector<Shape::Ring> rings(pieces + 1);
    for (int i = 0; i <= pieces; ++i) {
        for (int j = 0; j < 8; ++j) {
            const float around = 2 * Pi * j / 8, up = std::sin(around) * thickness.y;
            // The turn grows with height. In the belt, 0.1 up adds 0.12 radians, about 7 degrees,
            // against a stripe width of about 26.
            const float turn = 2 * Pi * i / pieces + up * 1.2f; // the stripes slant
            const float out = radius + std::cos(around) * thickness.x;
            rings[i].points.push_back(centre + Vector3(std::cos(turn) * out, up, std::sin(turn) * out));
        }
    }
    shape.Loft(rings, [](int strip) { return strip / 2 % 2 ? Paper : Danger; });
}

/// A pot of red paint, 1 wide and 0.8 high before scaling, that has run over.
void AddPot(Shape& shape, Vector3 foot, float size) {
    // `foot` and `size` apply on top of the caller's placement, which is put back at the end so
    // that the caller can go on drawing.
    const Matrix kept = shape.place;
    shape.place *= Place(foot, NoRotation, Vector3(size));
    shape.colour = Clay;
    shape.Lathe(Zero, {{0, 0}, {0.3f, 0.02f}, {0.47f, 0.22f}, {0.5f, 0.45f}, {0.42f, 0.68f}}, 14);
    shape.colour = Danger;
    // The paint's outline ends on the axis at 0.76, a little below the lip at 0.81, and so fills
    // the opening.
    shape.Lathe(Zero, {{0.42f, 0.64f}, {0.5f, 0.69f}, {0.5f, 0.78f}, {0.42f, 0.81f}, {0, 0.76f}}, 14);
    for (const auto& [degrees, length] :
         {std::pair(70, 0.3f), std::pair(105, 0.16f), std::pair(230, 0.24f), std::pair(300, 0.32f)}) {
        const Vector3 out(std::cos(degrees * ToRadians), 0, std::sin(degrees * ToRadians));
        // Runs from the lip down to 0.66 minus the length, so 0.3 ends at 0.36. It moves out from
        // 0.45 to 0.48 because the pot bulges to 0.5 below the lip; straight down, the drip would
        // sink into the clay.
        shape.RoundLimb(out * 0.45f + Up * 0.68f, out * 0.48f + Up * (0.66f - length), 0.05f, 0.06f, 6);
    }
    shape.place = kept;
}

Shape Neckerchief() {
    Shape shape = At(RaccoonMeasures.spine);
    shape.colour = Danger;
    shape.Lathe({0, 0.74f, 0.01f}, {{0.27f, -0.07f}, {0.35f, -0.04f}, {0.335f, 0.03f}, {0.22f, 0.08f}}, 14);
    // Points are heights and widths on the body, not around the joint, as OnPear expects. The two
    // paper stripes use a lift of 0.092 to lie over this red at 0.08.
    shape.Lay({{-0.23f, 0.69f}, {0.02f, 0.4f}, {0.23f, 0.69f}}, OnPear, 0.08f, 0.08f);
    shape.colour = Paper;
    shape.Lay({{-0.165f, 0.61f}, {-0.125f, 0.565f}, {0.195f, 0.64f}, {0.222f, 0.68f}}, OnPear, 0.092f, 0.08f);
    shape.Lay({{-0.075f, 0.508f}, {-0.04f, 0.468f}, {0.09f, 0.497f}, {0.125f, 0.547f}}, OnPear, 0.092f, 0.08f);
    return shape;
}

Shape Belt() {
    Shape shape = At(RaccoonMeasures.hips);
    // The radius matches the pear's widest point, 0.385 near this height, so half the ring's
    // thickness lies in the fur.
    AddStripedRing(shape, {0, 0.3f, 0}, 0.385f, {0.04f, 0.1f}, 14);
    shape.colour = Ink;
    shape.Ball({0, 0.3f, 0.42f}, {0.135f, 0.135f, 0.04f}, 12, 5);
    shape.colour = Paper;
    // The buckle's front is at 0.42 + 0.04 = 0.46, and the sign sits 0.005 before it.
    shape.Flat(Sail({0, 0.3f}, 0.075f), 0.465f);
    return shape;
}

/// It runs away from the hero, so the sack and its coins are on the side that players see.
Shape Sack() {
    Shape shape = At(RaccoonMeasures.spine);
    // Behind the back, at negative z. The dark patch and the coins lie still further back than
    // this middle.
    const Vector3 middle(-0.2f, 0.78f, -0.52f);
    shape.colour = Sacking;
    shape.Lathe(middle,
                {{0, -0.33f}, {0.24f, -0.29f}, {0.35f, -0.1f}, {0.3f, 0.12f}, {0.1f, 0.3f}, {0.17f, 0.43f}, {0, 0.38f}},
                12);
    shape.colour = Ink;
    shape.Lathe(middle, {{0.11f, 0.26f}, {0.135f, 0.295f}, {0.11f, 0.33f}}, 10);
    shape.Ball(middle + Vector3(-0.05f, -0.15f, -0.3f), {0.12f, 0.09f, 0.04f}, 8, 5);
    shape.colour = Unlit(Gold);
    // The coins leave the dark patch in a falling line: from middle to coin, heights go from -0.18
    // to -0.56 and the distance behind from 0.35 to 0.5.
    for (const Vector3& coin :
         {Vector3(-0.05f, -0.18f, -0.35f), Vector3(-0.11f, -0.36f, -0.42f), Vector3(-0.02f, -0.56f, -0.5f)})
        shape.Ball(middle + coin, {0.075f, 0.075f, 0.02f}, 10, 5);
    return shape;
}

Shape JailersCap() {
    Shape shape = At(RaccoonMeasures.head);
    // The joint `head` is at height 0.87, but RaccoonHead is the middle of the skull at 1.06. The
    // cap is measured from the skull and starts at 1.33, just under its top at 1.395, so it sits
    // around the head and not on a point.
    const Vector3 crown = RaccoonHead + Vector3(0, 0.27f, 0.02f);
    shape.colour = Ink;
    shape.Ball(crown + Vector3(0, 0, 0.2f), {0.21f, 0.022f, 0.19f}, 12, 5);
    AddStripedRing(shape, crown + Vector3(0, 0.05f, 0), 0.2f, {0.025f, 0.06f}, 10);
    shape.colour = Slate;
    shape.Lathe(crown, {{0.2f, 0.09f}, {0.28f, 0.18f}, {0.275f, 0.22f}, {0, 0.26f}}, 14);
    return shape;
}

Shape Apron() {
    Shape shape = At(RaccoonMeasures.hips);
    shape.colour = Slate;
    shape.Lay({{-0.27f, 0.17f},
               {0.27f, 0.17f},
               {0.31f, 0.42f},
               {0.16f, 0.5f},
               {0.14f, 0.67f},
               {-0.14f, 0.67f},
               {-0.16f, 0.5f},
               {-0.31f, 0.42f}},
              OnPear, 0.034f, 0.08f);
    shape.colour = Danger;
    // The third number is no depth but the blot's radius; OnPear finds the depth. The lift of
    // 0.046 puts the paint above the apron's 0.034.
    for (const Vector3& blot :
         {Vector3(-0.1f, 0.33f, 0.085f), Vector3(0.12f, 0.27f, 0.045f), Vector3(0.04f, 0.53f, 0.05f)})
        shape.Lay(Oval(Vector2(blot), Vector2(blot.z), 9), OnPear, 0.046f, 0.08f);
    return shape;
}

/// Pushed up on the forehead.
Shape MixersGoggles() {
    Shape shape = At(RaccoonMeasures.head);
    shape.colour = Ink;
    shape.Tube(
        Path({RaccoonHead + Vector3(-0.38f, 0.17f, 0.06f), RaccoonHead + Vector3(-0.2f, 0.22f, 0.21f),
              RaccoonHead + Vector3(0.2f, 0.22f, 0.21f), RaccoonHead + Vector3(0.38f, 0.17f, 0.06f)},
             3),
        [](float) { return Vector2(0.03f); }, 5);
    const Matrix kept = shape.place;
    for (float side : {-1.0f, 1.0f}) {
        // Starts from `kept` in both passes, since building on the current placement would put the
        // second cup relative to the first. The turn of 62 degrees tips the cup's axis from
        // upright, so the glass looks out from the forehead.
        shape.place =
            kept * Place(RaccoonHead + Vector3(side * 0.125f, 0.25f, 0.2f), FromEuler({62, side * 10, 0}), Vector3(1));
        shape.colour = Clay;
        shape.Lathe(Zero, {{0.11f, -0.03f}, {0.118f, 0.08f}, {0.09f, 0.085f}}, 12, true);
        shape.colour = Unlit(Glass);
        shape.Lathe(Zero, {{0.092f, 0.08f}, {0, 0.1f}}, 12);
    }
    return shape;
}

/// Of sails, in paper: gold is for rewards.
Shape Crown() {
    Shape shape = At(RaccoonMeasures.head);
    const Vector3 crown = RaccoonHead + Vector3(0, 0.33f, 0);
    AddStripedRing(shape, crown, 0.17f, {0.028f, 0.055f}, 10);
    for (int i = 0; i < 5; ++i) {
        // Sine goes to x and cosine to z, so the first of the five points faces straight ahead.
        const Vector3 out(std::sin(2 * Pi * i / 5), 0, std::cos(2 * Pi * i / 5));
        const Vector3 tip = crown + out * 0.22f + Up * 0.24f;
        shape.colour = Paper;
        // Each point leans outward, from 0.15 at the foot to 0.22 at the tip, and narrows to
        // nothing, where the red ball covers it.
        shape.Tube({crown + out * 0.15f + Up * 0.03f, tip}, [](float t) { return Vector2(0.075f * (1 - t)); }, 6);
        shape.colour = Danger;
        shape.Ball(tip, Vector3(0.034f), 6, 5);
    }
    return shape;
}

Shape Pot() {
    Shape shape;
    // At this size the pot is 0.243 high, so a foot at -0.12 puts the origin about halfway up.
    AddPot(shape, {0, -0.12f, 0}, 0.3f);
    return shape;
}

/// Paint that runs from a pot's lip, one unit down.
Shape Stream() {
    Shape shape;
    shape.colour = Danger;
    // With the upper end at the origin and a length of 1, scaling y by 0.6 gives a stream of 0.6
    // that still starts at the lip.
    shape.RoundLimb({0, 0, 0}, {0, -1, 0}, 0.055f, 0.035f, 6);
    return shape;
}

Shape WingedPot() {
    Shape shape = At(RaccoonMeasures.hips);
    AddPot(shape, {0, -0.2f, 0.03f}, 1.02f);
    for (float side : {-1.0f, 1.0f}) {
        shape.Tube(
            EvenPath({{side * 0.42f, 0.28f, 0}, {side * 0.8f, 0.34f, -0.02f}, {side * 1.15f, 0.52f, -0.08f}}, 6),
            [](float t) { return Vector2(0.17f, 0.05f) * std::sqrt(1 - t * t); }, 8,
            [](float t) { return static_cast<int>(t * 6) % 2 ? Danger : Paper; });
    }
    return shape;
}

Shape SwimRing() {
    Shape shape = At(RaccoonMeasures.hips);
    // The hole is 0.5 - 0.16 = 0.34, less than the body's 0.38 or so at this height, so no gap
    // shows between ring and fur.
    AddStripedRing(shape, {0, 0.3f, 0}, 0.5f, Vector2(0.16f), 10);
    return shape;
}

/// White where a material gives it the colour of the season.
Shape ConeHat() {
    Shape shape = At(RaccoonMeasures.head);
    // Multiplied onto the shift from At, so the hat tilts by 10 degrees around its own foot and
    // keeps its origin at the joint.
    shape.place *= Place(RaccoonHead + Vector3(0.03f, 0.29f, 0.03f), FromEuler({0, 0, -10}), Vector3(1));
    shape.colour = Hex(0xFFFFFF);
    shape.Lathe(Zero, {{0.2f, 0}, {0.19f, 0.05f}, {0.1f, 0.27f}, {0, 0.5f}}, 12);
    shape.colour = Hex(0xB9B4D9);
    shape.Lathe(Zero, {{0.18f, -0.03f}, {0.225f, 0}, {0.215f, 0.05f}, {0.18f, 0.07f}}, 12);
    shape.Ball({0, 0.5f, 0}, Vector3(0.06f), 8, 5);
    return shape;
}

Shape Brush() {
    Shape shape;
    shape.colour = Wood;
    // The origin is within the handle, where the hand grips it. The paper sleeve ends at 0.38,
    // exactly where the red bristles begin.
    shape.RoundLimb({0, -0.16f, 0}, {0, 0.3f, 0}, 0.03f, 0.04f, 6);
    shape.colour = Paper;
    shape.Lathe({0, 0.3f, 0}, {{0.04f, -0.02f}, {0.07f, 0}, {0.075f, 0.08f}}, 8, true);
    shape.colour = Danger;
    shape.Lathe({0, 0.38f, 0}, {{0.07f, 0}, {0.11f, 0.09f}, {0.08f, 0.2f}, {0, 0.32f}}, 8);
    return shape;
}

Shape Roller() {
    Shape shape;
    shape.colour = Wood;
    shape.RoundLimb({0, -0.12f, 0}, {0, 0.14f, 0}, 0.035f, 0.035f, 6);
    shape.colour = Ink;
    shape.Tube(
        {{0, 0.14f, 0}, {0, 0.24f, 0}, {0.24f, 0.32f, 0}, {0.26f, 0.45f, 0}, {0.18f, 0.46f, 0}},
        [](float) { return Vector2(0.016f); }, 5);
    shape.colour = Danger;
    shape.RoundLimb({-0.14f, 0.46f, 0}, {0.13f, 0.46f, 0}, 0.085f, 0.085f, 9);
    return shape;
}

/// Wide open and looking two ways, for a raccoon that has hit the screen.
Shape DizzyEye(float side) {
    Shape shape = At(RaccoonMeasures.head);
    const auto face = Shape::FrontOf(RaccoonHead, RaccoonHeadRadius);
    shape.colour = Unlit(RaccoonEye);
    // The eyes differ on purpose: `side` = 1 gives a radius of 0.097 and -1 gives 0.073. The
    // pupil's height changes sign as well, so one looks up and the other down.
    shape.Lay(Oval({side * 0.19f, 0}, Vector2(0.085f + side * 0.012f), 14), face, 0.036f, 0.2f);
    shape.colour = Ink;
    shape.Lay(Oval({side * 0.175f, side * 0.03f}, Vector2(0.028f), 9), face, 0.048f, 0.2f);
    return shape;
}

}

Model MakeRaccoonThings() {
    Model model{.name = "raccoon_things"};
    // These names are how a part is told from the others, and no joint is stored with them, so
    // whoever shows a part must attach it to the joint its function was drawn for. As with the
    // limbs, left is side 1.
    model.parts = {{"neckerchief", Neckerchief()},
                   {"belt", Belt()},
                   {"sack", Sack()},
                   {"cap", JailersCap()},
                   {"apron", Apron()},
                   {"goggles", MixersGoggles()},
                   {"crown", Crown()},
                   {"pot", Pot()},
                   {"stream", Stream()},
                   {"winged_pot", WingedPot()},
                   {"ring", SwimRing()},
                   {"cone", ConeHat()},
                   {"brush", Brush()},
                   {"roller", Roller()},
                   {"dizzy_left", DizzyEye(1)},
                   {"dizzy_right", DizzyEye(-1)}};
    return model;
}

}
