/*
 * Builds the things on the road, from coin to portal. Builders draw into a Shape that begins as
 * Facing, with +x to the player's right and +z towards the player, then hand it to RigidModel or,
 * where parts move on their own, add them to a Model with joints. A Shape keeps its current colour
 * and place, so these are set before the calls that use them, and a helper such as AddDrip leaves
 * its colour behind. Flat paintings lie on each other at multiples of PaintLayer. Joints do not
 * pass through Facing, so their x and z carry the opposite sign.
 */
#include "things/Track.h"

#include <algorithm>

namespace Models {

// The half turn about the upright axis negates x and z and leaves y alone: a point drawn at (1, 2,
// 0.1) ends up at (-1, 2, -0.1).
Shape Facing() {
    Shape shape;
    shape.place = Place(Vector3(0), AngleAxis(180, Up), Vector3(1));
    return shape;
}

// Clips twice: first it keeps what is right of `left`, then, from that result, what is left of
// `right`. An outline wholly outside comes back empty, and one that only touches a line can keep
// one or two points, so AddBoard checks the size before it fills the rest.
Outline Between(const Outline& outline, float left, float right) {
    Outline result = outline;
    for (const auto& [edge, side] : {std::pair(left, 1.0f), std::pair(right, -1.0f)}) {
        const Outline whole = std::move(result);
        result.clear();
        for (size_t i = 0; i < whole.size(); ++i) {
            const Vector2 a = whole[i], b = whole[(i + 1) % whole.size()];
            const float fromA = (a.x - edge) * side, fromB = (b.x - edge) * side;
            if (fromA >= 0) result.push_back(a);
            // With a at -1 and b at 3 from the line, the share is -1 / -4 = 0.25, a quarter of the
            // way. The test is strict, so a corner exactly on the line is not added twice.
            if (fromA * fromB < 0) result.push_back(a + (b - a) * (fromA / (fromA - fromB)));
        }
    }
    return result;
}

namespace {

/// The right half of the raccoons' mask, from the nose round to the nose.
const Outline MaskHalf{{0, -0.2f}, {0.14f, -0.46f}, {0.5f, -0.5f},  {0.84f, -0.26f},
                       {1, 0.28f}, {0.62f, 0.5f},   {0.26f, 0.44f}, {0, 0.12f}};

Outline WholeMask() {
    Outline whole = MaskHalf;
    // Goes back from the last point but one to the second, with x negated. The first and last
    // points lie on the middle line and must not occur twice, so 8 points become 8 + 6 = 14.
    for (size_t i = MaskHalf.size() - 1; i-- > 1;) whole.emplace_back(-MaskHalf[i].x, MaskHalf[i].y);
    return whole;
}

}

// The mask is drawn about 1 wide to each side, and `size` scales it to the board. Its four coats
// lie one to four layers before `front`: paper edge, ink, eyes, pupils. Whatever is to cover the
// mask must lie beyond the fourth. The gaze moves only the pupils.
void PaintMask(Shape& shape, Vector2 middle, Vector2 size, Vector2 gaze, float front) {
    const auto put = [&](Outline outline, Colour32 colour, int layer) {
        for (Vector2& point : outline) point = middle + point * size;
        shape.colour = colour;
        shape.Flat(outline, front + PaintLayer * layer);
    };
    const Outline whole = Blob(WholeMask(), 3);
    put(Widened(whole, 0.1f), Paper, 1);
    put(whole, Ink, 2);
    for (float side : {-1.0f, 1.0f}) {
        const Vector2 eye(side * 0.47f, 0);
        put(Oval(eye, {0.27f, 0.31f}, 20), RaccoonEye, 3);
        put(Oval(eye + gaze * Vector2(0.13f, 0.15f), {0.125f, 0.16f}, 14), Ink, 4);
    }
}

// The lower end is a half circle from Pi to 2 Pi, where the sine is negative, so the lowest point
// is top - length - width: 0.345 - 0.1 - 0.027 = 0.218 for the low barrier's first drip.
void AddDrip(Shape& shape, float x, float top, float width, float length, float z) {
    Outline outline{{x - width, top}};
    for (int i = 0; i <= 5; ++i) {
        const float turn = Pi + Pi * i / 5;
        outline.emplace_back(x + width * std::cos(turn), top - length + width * std::sin(turn));
    }
    outline.emplace_back(x + width, top);
    shape.colour = Danger;
    shape.Flat(outline, z);
}

namespace {

/// Paper with slanting red stripes.
void AddBoard(Shape& shape, float halfWidth, float bottom, float top, int stripes) {
    constexpr float front = 0.12f, thickness = 0.09f;
    const Vector3 middle(0, (bottom + top) / 2, front - thickness / 2);
    shape.colour = Paper;
    shape.Box(middle, {halfWidth, (top - bottom) / 2, thickness / 2}, 0.025f);
    shape.colour = Danger;
    // A stripe leans by 0.6 of the board's height, but at most by 1.4 steps: the low barrier gets
    // 0.33 * 0.6 = 0.198, the high one is held to 1.4 * 0.305 = 0.427.
    const float step = 2 * halfWidth / stripes, slant = std::min((top - bottom) * 0.6f, step * 1.4f),
                edge = halfWidth - 0.01f;
    // Stripes begin left of the board because their tops lean into it. At the widest slant the one
    // at -2 ends -1.9 + 0.5 + 1.4 = 0 steps from the left side, so none further left could show.
    for (int i = -2; i < stripes; ++i) {
        const float x = -halfWidth + (i + 0.1f) * step;
        const Outline stripe{{x, bottom + 0.01f},
                             {x + step * 0.5f, bottom + 0.01f},
                             {x + step * 0.5f + slant, top - 0.01f},
                             {x + slant, top - 0.01f}};
        const Outline seen = Between(stripe, -edge, edge);
        if (seen.size() > 2) shape.Flat(seen, front + 0.003f);
    }
}
// The depth of the stripes in AddBoard, 0.12 + 0.003. Masks count their layers from here, so the
// two have to change together.
constexpr float BoardFront = 0.123f;

void AddPosts(Shape& shape, float x, float height) {
    shape.colour = Ink;
    for (float side : {-1.0f, 1.0f}) {
        shape.Box({side * x, height / 2, 0}, {0.05f, height / 2, 0.05f}, 0.02f);
        shape.Box({side * x, 0.035f, 0}, {0.09f, 0.035f, 0.2f}, 0);
    }
}

Model LowBarrier() {
    Shape shape = Facing();
    AddPosts(shape, 0.47f, 0.64f);
    AddBoard(shape, 0.57f, 0.34f, 0.67f, 5);
    PaintMask(shape, {0, 0.505f}, {0.24f, 0.225f}, {0, 1}, BoardFront);
    // The drips hang at depth 0.1, inside the board, and begin 0.005 above its lower edge, so they
    // seem to run out from under it.
    AddDrip(shape, -0.44f, 0.345f, 0.027f, 0.1f, 0.1f);
    AddDrip(shape, -0.36f, 0.345f, 0.02f, 0.05f, 0.1f);
    AddDrip(shape, 0.4f, 0.345f, 0.027f, 0.07f, 0.1f);
    return RigidModel("low_barrier", std::move(shape));
}

Model HighBarrier() {
    Shape shape = Facing();
    AddPosts(shape, 0.57f, 2.08f);
    AddBoard(shape, 0.61f, 1.13f, 1.97f, 4);
    PaintMask(shape, {0, 1.55f}, {0.42f, 0.42f}, {0, -1}, BoardFront);
    AddDrip(shape, -0.4f, 1.135f, 0.03f, 0.13f, 0.1f);
    AddDrip(shape, -0.3f, 1.135f, 0.02f, 0.06f, 0.1f);
    AddDrip(shape, 0.44f, 1.135f, 0.03f, 0.09f, 0.1f);
    return RigidModel("high_barrier", std::move(shape));
}

/// Down to the ground: the eyes look to the free lane.
Model Wall() {
    Shape shape = Facing();
    AddPosts(shape, 0.57f, 2.08f);
    AddBoard(shape, 0.61f, 0.04f, 1.97f, 3);
    PaintMask(shape, {0, 1.4f}, {0.42f, 0.42f}, {1, 0}, BoardFront);
    return RigidModel("wall_right", std::move(shape));
}

/// Lies over the mask of a tall board that has been run into: first its eyes are shut tight, then they look down.
Model HurtEyes(const char* name, bool shut) {
    // Drawn about the origin, so it has to be put at the middle of a mask: 1.55 high on the high
    // barrier, 1.4 on the wall. The size of 0.42 is that of their masks, and the fifth layer lies
    // just before their pupils.
    Shape shape = Facing();
    const float size = 0.42f, front = BoardFront + PaintLayer * 5;
    const auto put = [&](Outline outline, Colour32 colour, int layer) {
        for (Vector2& point : outline) point *= size;
        shape.colour = colour;
        shape.Flat(outline, front + PaintLayer * layer);
    };
    for (float side : {-1.0f, 1.0f}) {
        const Vector2 eye(side * 0.47f, 0);
        put(Oval(eye, {0.28f, 0.32f}, 20), shut ? Ink : RaccoonEye, 0);
        if (!shut) {
            put(Oval(eye - Vector2(0, 0.15f), {0.125f, 0.16f}, 14), Ink, 1);
            continue;
        }
        for (float up : {-1.0f, 1.0f}) { // an arrow that points to the nose
            Outline line{{-0.14f, 0}, {0.12f, 0.19f}, {0.12f, 0.11f}, {-0.06f, 0}};
            for (Vector2& point : line) point = eye + Vector2(side * point.x, up * point.y);
            // Mirroring along one axis turns the order of the points round, along both it does
            // not. Reversing in the first case makes all four strokes wind the same way.
            if (side * up < 0) std::ranges::reverse(line);
            put(line, RaccoonEye, 1);
        }
    }
    return RigidModel(name, std::move(shape));
}

Model Coin() {
    Shape shape = Facing();
    constexpr int around = 18;
    constexpr float radius = 0.27f, half = 0.045f;
    shape.colour = GoldRim;
    std::vector<Shape::Ring> rings;
    // The rim is 0.25 at both faces and 0.27 halfway, which gives it a ridge. The gold faces use
    // the same 0.25 and 18 points, so they meet the rim.
    for (const auto& [size, depth] : {std::pair(0.25f, half), std::pair(radius, 0.0f), std::pair(0.25f, -half)}) {
        Shape::Ring ring;
        for (Vector2 p : Oval({0, 0}, Vector2(size), around)) ring.points.emplace_back(p, depth);
        rings.push_back(std::move(ring));
    }
    shape.Loft(rings);
    for (bool back : {false, true}) { // it turns, so both sides count
        const float side = back ? -1.0f : 1.0f;
        const auto put = [&](const Outline& outline, Colour32 colour, float above) {
            shape.colour = Unlit(colour);
            shape.Flat(outline, side * (half + above), back);
        };
        put(Oval({0, 0}, Vector2(0.25f), around), Gold, 0);
        put(Oval({0, 0}, Vector2(0.185f), 14), GoldCentre, PaintLayer);
        put(back ? Mirrored(Sail({0.01f, -0.005f}, 0.135f)) : Sail({0.01f, -0.005f}, 0.135f), GoldRim, 2 * PaintLayer);
    }
    return RigidModel("coin", std::move(shape));
}

/// A paint roller as tall as a wall. Its node `drum` turns about x.
Model Roller() {
    // The axle is as high as the radius, so the drum touches the ground, and its front at -0.8 +
    // 0.72 = -0.08 stays behind the origin.
    constexpr float radius = 0.72f, half = 0.5f, middle = -0.8f;
    constexpr int around = 20, bands = 5;
    Shape drum = Facing();
    // Each stripe is two sides wide and winds two sides on from end to end.
    const auto at = [&](int side, int band) {
        const float along = static_cast<float>(band) / bands;
        const Vector2 rim = Turn({radius, 0}, 360 * (static_cast<float>(side) + 2 * along) / around);
        return Vector3(-half + 2 * half * along, radius + rim.x, middle + rim.y);
    };
    for (int side = 0; side < around; ++side) {
        // Sides 0 and 1 are paper, 2 and 3 red, and so on. The 20 sides make ten stripes, an even
        // number, so the colours still alternate where the round closes.
        drum.colour = side / 2 % 2 ? Danger : Paper;
        for (int band = 0; band < bands; ++band)
            drum.Quad(at(side, band), at(side + 1, band), at(side + 1, band + 1), at(side, band + 1));
    }
    for (float side : {-1.0f, 1.0f}) {
        // A cap is drawn flat about its own origin, turned a quarter outwards and moved to its
        // end. Facing's place has to stay in the product, or the cap would miss the half turn that
        // the rest of the drum gets.
        drum.place = Facing().place * Place({side * half, radius, middle}, AngleAxis(side * 90, Up), One);
        drum.colour = Paper;
        drum.Flat(Oval({0, 0}, Vector2(radius), around), 0);
        drum.colour = Danger;
        drum.Flat(Oval({0, 0}, Vector2(radius * 0.6f), 14), PaintLayer);
    }

    Shape frame = Facing();
    frame.colour = Ink;
    for (float side : {-1.0f, 1.0f}) {
        frame.Box({side * 0.555f, 1.2f, middle}, {0.04f, 0.5f, 0.06f}, 0.02f);
        frame.Ball({side * 0.54f, radius, middle}, {0.07f, 0.15f, 0.15f}, 8, 5);
    }
    frame.Box({0, 1.68f, middle}, {0.595f, 0.05f, 0.06f}, 0.02f);
    frame.RoundLimb({0, 1.68f, middle}, {0, 2.1f, middle - 0.75f}, 0.05f, 0.09f);
    PaintMask(frame, {0, 1.74f}, {0.42f, 0.42f}, {0, 0}, middle + 0.07f);

    Model model{.name = "roller"};
    // Here the drawn depth of -0.8 is +0.8, as the joint does not pass through Facing. It has to
    // match the drum's axle, or the drum would swing about instead of rolling.
    const int axle = model.skeleton.Add("drum", -1, {0, radius, -middle});
    model.parts.push_back({"body", std::move(frame)});
    model.parts.push_back({"drum", std::move(drum), axle});
    return model;
}

// ---------------------------------------------------------------- safe things

constexpr float BoxHeight = 1, BoxLength = 3, RampLength = 2.4f;

Model Crate(const WorldPalette& world) {
    Shape shape = Facing(); // it lies behind its front, which is at 0
    const float middle = -BoxLength / 2;
    shape.colour = world.box;
    shape.Box({0, 0.49f, middle}, {0.54f, 0.45f, BoxLength / 2 - 0.02f}, 0);
    shape.colour = world.boxTrim;
    shape.Box({0, BoxHeight - 0.05f, middle}, {0.58f, 0.05f, BoxLength / 2}, 0.02f);
    shape.Box({0, 0.05f, middle}, {0.58f, 0.05f, BoxLength / 2}, 0.02f);
    for (float side : {-1.0f, 1.0f})
        for (float end : {-0.06f, -BoxLength + 0.06f}) shape.Box({side * 0.525f, 0.5f, end}, {0.05f, 0.42f, 0.05f}, 0);
    // One PaintLayer before the body's front, which is at -0.02 because the body is shorter than
    // the lid.
    shape.Flat(Sail({0, 0.5f}, 0.24f), -0.014f);
    // Seams between the lid's planks show how fast a row of crates goes by.
    shape.colour = Lerp(world.boxTrim, world.box, 0.6f);
    // The last seam is not at -3, because it reaches 0.04 to each side and has to end on the lid.
    for (float z : {-0.75f, -1.5f, -2.25f, -2.94f}) {
        const float y = BoxHeight + PaintLayer;
        shape.Quad({-0.5f, y, z + 0.04f}, {0.5f, y, z + 0.04f}, {0.5f, y, z - 0.04f}, {-0.5f, y, z - 0.04f});
    }
    return RigidModel(std::string(world.name) + "/crate", std::move(shape));
}

// What differs between the two ramps. Both fill it by position, so the order of the members
// matters.
struct Wedge {
    float height, length;
    Colour32 top, sides, chevrons;
    int chevronCount;
};

Shape WedgeShape(const Wedge& wedge) {
    Shape shape = Facing();
    const float half = 0.58f, back = -wedge.length;
    // At right angles to the top, which runs along (0, height, -length). The chevrons are lifted
    // 0.01 along it so that they do not sink into the slope.
    const Vector3 slope = Normalised(Vector3(0, wedge.length, wedge.height));
    shape.colour = wedge.top;
    shape.Quad({-half, 0, 0}, {half, 0, 0}, {half, wedge.height, back}, {-half, wedge.height, back});
    shape.colour = wedge.sides;
    shape.Triangle({-half, 0, 0}, {-half, wedge.height, back}, {-half, 0, back});
    shape.Triangle({half, 0, 0}, {half, 0, back}, {half, wedge.height, back});
    shape.colour = wedge.chevrons;
    // The chevrons fill the slope from 0.1 to 0.91. With three, a step is 0.27: the first has its
    // outer ends from 0.1 to 0.235 and its tip from 0.235 to 0.37, where the next one's ends
    // begin.
    const float step = 0.81f / static_cast<float>(wedge.chevronCount);
    for (int i = 0; i < wedge.chevronCount; ++i) {
        const auto at = [&](float x, float part) {
            const float along = 0.1f + step * (static_cast<float>(i) + part);
            return Vector3(x, along * wedge.height, along * back) + slope * 0.01f;
        };
        shape.Quad(at(-0.4f, 0), at(0, 0.5f), at(0, 1), at(-0.4f, 0.5f));
        shape.Quad(at(0.4f, 0.5f), at(0, 1), at(0, 0.5f), at(0.4f, 0));
    }
    return shape;
}

/// Up onto a crate that stands behind it.
Model Ramp(const WorldPalette& world) {
    // The upper edge is at a crate's height, 2.4 behind the origin, so a crate put there continues
    // it without a step.
    return RigidModel(std::string(world.name) + "/ramp",
                      WedgeShape({BoxHeight, RampLength, world.boxTrim, world.box, world.box, 3}));
}

/// Gold chevrons on ink, and a gold sail on each side of its lip.
Model SpeedRamp() {
    constexpr float height = 0.6f, length = 5;
    Shape shape = WedgeShape({height, length, Ink, GoldRim, Unlit(Gold), 4});
    for (float side : {-1.0f, 1.0f}) {
        shape.colour = Gold;
        shape.RoundLimb({side * 0.56f, 0.01f, 0}, {side * 0.56f, height, -length}, 0.035f, 0.035f, 5);
        shape.colour = Ink;
        shape.Box({side * 0.58f, 0.7f, -length}, {0.025f, 0.7f, 0.025f}, 0);
        shape.colour = Unlit(Gold);
        // Placed for the left pole; mirroring about the middle gives the right one.
        const Outline sail = Sail({-0.76f, 1.08f}, 0.4f);
        shape.Flat(side < 0 ? sail : Mirrored(sail), -length);
    }
    return RigidModel("speed_ramp", std::move(shape));
}

// ---------------------------------------------------------------- the checkpoint

constexpr float PosterHalf = 2.05f, PosterTop = 3.2f, PosterMargin = 0.16f;

Outline Rectangle(float left, float bottom, float right, float top) {
    return {{left, bottom}, {right, bottom}, {right, top}, {left, top}};
}

/// The world as its travel poster shows it, with the raccoons' mask daubed on the sun.
Shape DefacedPoster(const WorldPalette& world) {
    Shape shape = Facing();
    float front = 0;
    const auto put = [&](const Outline& outline, Colour32 colour) {
        shape.colour = Unlit(colour);
        // Each call comes nearer to the viewer, so the order of the calls is the order of the
        // layers, and later paint covers earlier paint.
        front += 2 * PaintLayer; // it is seen from afar
        shape.Flat(outline, front);
    };
    shape.colour = Ink; // the beam bursts with it, or the camera would fly into it
    shape.Box({0, PosterTop + 0.04f, 0}, {PosterHalf + 0.2f, 0.05f, 0.06f}, 0.02f);
    const float side = PosterHalf - PosterMargin, foot = 0.5f, top = PosterTop - PosterMargin;
    put(Rectangle(-PosterHalf, 0.04f, PosterHalf, PosterTop), Paper);
    // The loop below recolours only the points from here on. The sky runs from 0.5 to 3.04, so the
    // bound of 1 picks its lower corners and the colour blends upwards.
    const size_t sky = shape.vertices.size();
    put(Rectangle(-side, foot, side, top), world.skyTop);
    for (size_t i = sky; i < shape.vertices.size(); ++i)
        if (shape.vertices[i].position.y < 1) shape.vertices[i].colour = Unlit(world.skyHorizon);
    const Vector2 sun(0, 1.95f);
    put(Oval(sun, Vector2(0.88f), 28), world.sun);
    put({{0.3f, foot}, {side, foot}, {side, 1.15f}, {1.45f, 1.95f}, {1.15f, 1.3f}, {0.8f, 0.85f}},
        Lerp(world.rock, world.skyHorizon, 0.45f));
    put({{-side, foot}, {0.5f, foot}, {-0.4f, 0.75f}, {-0.95f, 1.3f}, {-1.35f, 2.3f}, {-1.6f, 1.6f}, {-side, 1.2f}},
        world.rock);
    put({{-side, foot}, {-1.2f, foot}, {-1.35f, 2.3f}, {-1.6f, 1.6f}, {-side, 1.2f}}, world.leaf);
    put(Rectangle(-0.9f, 0.22f, 0.9f, 0.32f), Ink);

    Outline mask = WholeMask();
    for (Vector2& point : mask) point = sun + point * Vector2(0.76f, 0.56f);
    put(Blob(mask, 3), Danger);
    AddDrip(shape, -0.42f, sun.y - 0.2f, 0.04f, 0.5f, front);
    AddDrip(shape, 0.3f, sun.y - 0.2f, 0.04f, 0.36f, front);
    AddDrip(shape, 0.52f, sun.y - 0.15f, 0.03f, 0.62f, front);
    for (float x : {-0.36f, 0.36f}) put(Oval(sun + Vector2(x, 0), {0.17f, 0.12f}, 12), world.sun);
    return shape;
}

/// A poster across the road. Behind its node `poster` hang `left` and `right`: what remains when it is burst.
Model Checkpoint(const WorldPalette& world) {
    Model model{.name = std::string(world.name) + "/checkpoint"};
    Shape frame = Facing();
    AddPosts(frame, PosterHalf + 0.03f, PosterTop + 0.2f);
    frame.colour = Gold;
    for (float side : {-1.0f, 1.0f})
        frame.Ball({side * (PosterHalf + 0.03f), PosterTop + 0.3f, 0}, Vector3(0.13f), 10, 6);
    model.parts.push_back({"body", std::move(frame)});
    model.parts.push_back({"poster", DefacedPoster(world)});

    for (float side : {-1.0f, 1.0f}) {
        const auto torn = [&](float inset, float foot, float top, float tear) {
            // Up along the post, then down the torn edge in eight points. The deepest tear, 1.3,
            // ends at 2.05 - 1.3 = 0.75, so at least 1.5 stays open between the flaps.
            Outline outline{{PosterHalf - inset, foot}, {PosterHalf - inset, top}};
            const float depths[]{1.3f, 0.75f, 1.0f, 0.5f, 0.8f, 0.4f, 0.7f, 0.55f};
            for (int i = 0; i < 8; ++i)
                outline.emplace_back(PosterHalf - depths[i] + tear, Lerp(top, foot, static_cast<float>(i) / 7));
            return side > 0 ? outline : Mirrored(outline);
        };
        Shape flap = Facing();
        flap.colour = Unlit(Paper);
        // The poster's first coat is at 0.012, so the flaps are hidden behind it while it hangs.
        // The bare paper has two faces, the picture only the front one.
        flap.Flat(torn(0, 0.04f, PosterTop, 0), -0.03f);
        flap.Flat(torn(0, 0.04f, PosterTop, 0), -0.03f, true);
        flap.colour = Unlit(Lerp(world.skyTop, world.skyHorizon, 0.3f));
        flap.Flat(torn(PosterMargin, 0.5f, PosterTop - PosterMargin, 0.12f), -0.015f);
        const char* name = side < 0 ? "left" : "right";
        // The hinge is at the outer edge, with x negated because it does not pass through Facing:
        // the right flap turns about -2.05.
        const int hinge = model.skeleton.Add(name, -1, {-side * PosterHalf, 0, 0});
        model.parts.push_back({name, std::move(flap), hinge});
    }
    return model;
}

}

std::vector<Model> TrackThings() {
    return {Coin(),   LowBarrier(), HighBarrier(), Wall(), HurtEyes("eyes_shut", true), HurtEyes("eyes_down", false),
            Roller(), SpeedRamp()};
}

// The world's name is put before these names, so the same three things can exist for several
// worlds.
std::vector<Model> TrackThings(const WorldPalette& world) { return {Crate(world), Ramp(world), Checkpoint(world)}; }

/// The far and the near mountains in a portal, each from left to right, about the middle of the view.
static std::pair<Outline, Outline> SkylinesOf(const WorldPalette& world) {
    // A half circle whose crest is at `top`, with a foot on either side 1.4 times as far out. For
    // (-0.42, 0.32, -0.55, 0.35) it climbs from x -0.87 to the crest at 0.35.
    const auto dome = [](float x, float half, float foot, float top) {
        Outline line{{x - half * 1.4f, foot}};
        for (int i = 0; i <= 8; ++i) {
            const float turn = Pi * static_cast<float>(i) / 8;
            line.emplace_back(x - half * std::cos(turn), top - half * (1 - std::sin(turn)));
        }
        line.emplace_back(x + half * 1.4f, foot);
        return line;
    };
    // A name not listed gets the last pair. Each line has to run from left to right and stay
    // within the view's radius of 1.06, as MakePortal does not clip it: (0.98, -0.38) is 1.05 from
    // the middle.
    const std::string_view name = world.name;
    if (name == Frost.name)
        return {{{-0.1f, -0.7f}, {0.3f, -0.2f}, {0.45f, -0.5f}, {0.66f, 0.36f}, {0.9f, -0.45f}},
                {{-0.95f, -0.4f},
                 {-0.78f, 0.25f},
                 {-0.64f, -0.2f},
                 {-0.42f, 0.75f},
                 {-0.2f, -0.4f},
                 {-0.05f, -0.1f},
                 {0.3f, -0.9f}}};
    if (name == Heather.name) return {dome(0.42f, 0.3f, -0.6f, -0.05f), dome(-0.42f, 0.32f, -0.55f, 0.35f)};
    if (name == Kiln.name)
        return {{{0, -0.6f}, {0.3f, -0.45f}, {0.35f, -0.1f}, {0.8f, -0.1f}, {0.92f, -0.45f}},
                {{-0.98f, -0.35f},
                 {-0.85f, -0.15f},
                 {-0.8f, 0.3f},
                 {-0.32f, 0.3f},
                 {-0.27f, -0.15f},
                 {-0.12f, -0.18f},
                 {-0.06f, -0.5f},
                 {0.6f, -0.8f}}};
    if (name == Willow.name) return {dome(0.45f, 0.3f, -0.55f, -0.25f), dome(-0.3f, 0.42f, -0.55f, -0.12f)};
    return {{{-0.3f, -0.55f}, {0.1f, -0.28f}, {0.48f, 0.12f}, {0.62f, -0.14f}, {0.98f, -0.38f}},
            {{-1.0f, -0.33f}, {-0.52f, 0.5f}, {-0.36f, 0.14f}, {-0.12f, -0.12f}, {0.3f, -0.6f}, {0.75f, -0.74f}}};
}

Model MakePortal(const WorldPalette& beyond) {
    Shape shape = Facing();
    // The frame's inner edge is at 1.1 - 0.1 = 1.0, less than the view's 1.06, so it hides the
    // picture's rim.
    constexpr float radius = 1.1f, height = 1.24f, view = 1.06f;
    shape.colour = Paper;
    std::vector<Shape::Ring> rings;
    for (const auto& [size, depth] : {std::pair(-0.1f, 0.0f), std::pair(-0.04f, 0.09f), std::pair(0.06f, 0.09f),
                                      std::pair(0.11f, 0.0f), std::pair(0.0f, -0.1f)}) {
        Shape::Ring ring;
        for (Vector2 p : Oval({0, height}, Vector2(radius + size), 36)) ring.points.emplace_back(p, depth);
        rings.push_back(std::move(ring));
    }
    shape.Loft(rings);

    // What is seen: the sky, lighter towards the horizon, the sun, two peaks.
    constexpr int bands = 8;
    // Half the view's width at a distance from its middle. As the view is round, this serves for
    // heights and for x alike. The max keeps rounding at the rim from giving the root of a
    // negative number.
    const auto halfAt = [&](float y) { return std::sqrt(std::max(0.0f, view * view - y * y)); };
    const size_t first = shape.vertices.size();
    for (int i = 0; i < bands; ++i) {
        // Equal angles instead of equal heights make the bands thinner at the top and the bottom,
        // where the rim's width changes fastest.
        const float low = -view * std::cos(Pi * i / bands), high = -view * std::cos(Pi * (i + 1) / bands);
        Outline band{{halfAt(low), height + low}, {halfAt(high), height + high}};
        if (i + 1 < bands) band.emplace_back(-halfAt(high), height + high); // the first and the last have a tip
        if (i > 0) band.emplace_back(-halfAt(low), height + low);
        shape.Flat(band, 0);
    }
    // Has to run before the sun is drawn, since it recolours all points from `first` on. The share
    // is 0 at 0.3 below the middle and 1.36 / 1.36 = 1 at the top.
    for (size_t i = first; i < shape.vertices.size(); ++i)
        shape.vertices[i].colour = Unlit(
            Lerp(beyond.skyHorizon, beyond.skyTop, (shape.vertices[i].position.y - height + 0.3f) / (view + 0.3f)));
    shape.colour = Unlit(beyond.sun);
    shape.Flat(Oval({0.17f, height + 0.2f}, Vector2(0.36f), 28), PaintLayer);
    const auto peak = [&](const Outline& line, Colour32 colour, int layer) { // down to the rim
        // Runs along the lower rim from left to right, then back along the line. So the line may
        // not be empty, and its points have to be in order of x.
        Outline outline;
        const float left = std::begin(line)->x, right = std::rbegin(line)->x;
        for (int i = 0; i <= 8; ++i) {
            const float x = left + (right - left) * i / 8;
            outline.emplace_back(x, height - halfAt(x));
        }
        for (auto point = std::rbegin(line); point != std::rend(line); ++point)
            outline.emplace_back(point->x, height + point->y);
        shape.colour = Unlit(colour);
        shape.Flat(outline, PaintLayer * layer);
    };
    const auto [far, near] = SkylinesOf(beyond);
    // The horizon's colour mixed in makes these mountains look further off. Both lines lie before
    // the sun, so it stands behind them.
    peak(far, Lerp(beyond.rock, beyond.skyHorizon, 0.35f), 2);
    peak(near, beyond.rock, 3);
    return RigidModel(std::string(beyond.name) + "/portal", std::move(shape));
}

}
