// Vehicles look along +z, with the rider's root at their origin. All of one hangs at its joint `pivot`.

#include "things/Gadgets.h"

#include "things/Track.h"

namespace Models {
namespace GadgetShapes {
namespace {

constexpr Colour32 Glass = Hex(0x8FE8DC), Lilac = Hex(0xD9D2EA), Flame = Hex(0xFF9A52), Lens = Hex(0xFFE58A);
constexpr Colour32 Clay = Hex(0xC9784F), Glaze = Hex(0x8FF0DC), Water = Hex(0x3B8FA6), White = Hex(0xFFFFFF);

// Places for drawing flat things: seen from the side with x forward, and from above with y forward.
const Matrix SideView{{0, 0, 1, 0}, {0, 1, 0, 0}, {-1, 0, 0, 0}, {0, 0, 0, 1}};
// Both are pure turns and not mirrorings, so triangles keep the way they face. A drawing's front
// looks towards -x in the first and towards -y, thus down, in this one.
const Matrix TopView{{1, 0, 0, 0}, {0, 0, 1, 0}, {0, -1, 0, 0}, {0, 0, 0, 1}};

float Square(float value) { return value * value; }

Matrix Standing(Vector3 place, Vector3 turn = Zero) { return Place(place, FromEuler(turn), One); }

/// A flat shape with both faces and a rim.
void AddSlab(Shape& shape, const Outline& outline, float half, Colour32 colour) {
    shape.colour = colour;
    shape.Flat(outline, half);
    shape.Flat(outline, -half, true);
    // The remainder joins the last corner to the first. Each side of the rim is drawn with both
    // windings, so that it shows whichever way round the outline runs; the callers' outlines run
    // both ways.
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        shape.Quad({a, -half}, {b, -half}, {b, half}, {a, half});
        shape.Quad({a, half}, {b, half}, {b, -half}, {a, -half});
    }
}

/// A ring that lies flat round the y axis.
void AddHoop(Shape& shape, Vector3 centre, float radius, float thick, float half, int around = 16) {
    // The profile is a diamond that starts and ends at its inner edge. `thick` and `half` are half
    // measures: radius 1 with `thick` 0.09 reaches from 0.91 to 1.09.
    const float inner = radius - thick, outer = radius + thick;
    shape.Lathe(centre, {{inner, 0}, {radius, -half}, {outer, 0}, {radius, half}, {inner, 0}}, around);
}

/// Turned round the y axis in slanting red and paper stripes.
void AddStriped(Shape& shape, Vector3 centre, const std::vector<Vector2>& profile, int stripes = 6) {
    // `stripes` counts the red ones. A red and a paper stripe together take four sides: 6 stripes
    // make 24 sides of 15 degrees, where sides 0 and 1 are paper, 2 and 3 red, and so on. A
    // multiple of four lets the pattern close without a seam.
    const int around = 4 * stripes;
    // Marks where this body's vertices begin, so that the relighting at the end leaves alone what
    // was drawn earlier.
    const size_t first = shape.vertices.size();
    const auto at = [&](int side, size_t ring) {
        // The 45 slants the stripes: a point one unit higher is turned 45 degrees further. The
        // minus before `rim.y` below makes the quads face outwards, as long as the profile runs
        // from bottom to top.
        const Vector2 rim = Turn({profile[ring].x, 0}, 360.0f * side / around + 45 * profile[ring].y);
        return centre + Vector3(rim.x, profile[ring].y, -rim.y);
    };
    for (int side = 0; side < around; ++side) {
        shape.colour = side / 2 % 2 ? Danger : Paper;
        for (size_t ring = 0; ring + 1 < profile.size(); ++ring)
            shape.Quad(at(side, ring), at(side + 1, ring), at(side + 1, ring + 1), at(side, ring + 1));
    }
    shape.LightAsRound(first, centre);
}

void AddNozzle(Shape& shape, Vector3 mouth, float radius) {
    // The turn lays the y axis along +z: the mouth looks backwards, and greater heights in the
    // profile lie deeper in the vehicle.
    shape.place = Standing(mouth, {90, 0, 0});
    shape.colour = Ink;
    shape.Lathe(Zero, {{radius * 0.7f, 0.02f}, {radius, 0}, {radius * 1.05f, 0.1f}, {radius * 0.8f, 0.3f}}, 16);
    shape.colour = Unlit(Flame);
    shape.Ball({0, 0.04f, 0}, {radius * 0.75f, 0.03f, radius * 0.75f}, 14, 4);
    // Puts drawing back into the model's space for the caller, which also means that a place set
    // before the call is lost.
    shape.place = Matrix(1);
}

void AddPart(Model& model, const char* name, int parent, Vector3 place, Shape shape) {
    // The joint's index follows from the order of the calls: the first part gets 0, the next 1,
    // and poses and parents use these numbers. The shape itself is drawn where it stands at rest,
    // in the model's space and not relative to `place`.
    model.parts.push_back({name, std::move(shape), model.skeleton.Add(name, parent, place)});
}

// Samples `pose` right away, from time 0 up to and including the last frame, so a pose may refer
// to its caller's locals. Each frame starts as the rest pose, and a pose sets only the joints that
// move. Parts have to be added before clips, as the rest pose comes from the skeleton as it
// stands.
void AddClip(Model& model, const char* name, float length, bool loops, const std::function<void(float, Frame&)>& pose) {
    Clip clip{.name = name, .frames = {}, .loops = loops};
    for (int i = 0; i <= RoundToInt(length * Clip::Rate); ++i)
        pose(i / Clip::Rate, clip.frames.emplace_back(model.skeleton.Rest()));
    model.clips.push_back(std::move(clip));
}

/// From almost nothing to a little too much, and back to 1.
float Popping(float from, float to, float time) {
    // With `part` at 0.8 the result is 0.01 + 0.79 + 0.27, about 1.07. Squaring inside the sine
    // puts the excess late. It is gone at both ends, which give 0.01 and 1, so the scale doesn't
    // start at zero.
    const float part = Ease(from, to, time);
    return 0.01f + 0.99f * part + 0.3f * std::sin(Pi * part * part);
}

// ---------------------------------------------------------------- vehicles

/// `running` moves the other joints through one round of a ride, 0 to 1. `wreck` is how the pivot lies after a crash.
void AddVehicleClips(Model& model, const std::function<void(float, Frame&)>& running, const JointPose& wreck) {
    // `ride` lasts exactly one round, so `running` has to end as it began, or the loop would jump.
    constexpr float Round = 0.4f, Turning = 6;
    const Vector3 previewTilt(-14, 0, 0);
    AddClip(model, "ride", Round, true, [&](float time, Frame& frame) { running(time / Round, frame); });
    AddClip(model, "appear", 0.8f, false, [&](float time, Frame& frame) {
        // Runs first since it may move the pivot too; the lines after it set only scale and turn
        // and leave such a shift alone.
        running(time / Round, frame);
        frame[0].scale = Vector3(Popping(0.25f, 0.65f, time));
        frame[0].turn = AngleAxis(360 * Ease(0.2f, 0.75f, time), Up);
    });
    AddClip(model, "crash", 0.8f, false, [&](float time, Frame& frame) {
        const float part = Ease(0, 0.5f, time);
        // A hop of 0.6, highest half-way, on top of the slide to the wreck's place. From 0.5 on
        // the vehicle lies still.
        frame[0].shift = wreck.shift * part + Up * (0.6f * std::sin(Pi * part));
        frame[0].turn = Slerp(NoRotation, wreck.turn, part);
    });
    AddClip(model, "reset", 0.3f, false, [&](float time, Frame& frame) {
        frame[0].scale = Vector3(Popping(0, 0.3f, time));
        // The tilt stands on the left, so the vehicle first turns about its own upright axis and
        // is then tilted. This is also the pose in which `turn` begins, so that clip can follow
        // without a jump.
        frame[0].turn = FromEuler(previewTilt) * AngleAxis(-60, Up);
    });
    AddClip(model, "turn", Turning, true, [&](float time, Frame& frame) {
        // Two bobs to one turn of six seconds: both are whole, so the loop closes.
        frame[0].shift.y = 0.05f * std::sin(4 * Pi * time / Turning);
        frame[0].turn = FromEuler(previewTilt) * AngleAxis(-60 - 360 * time / Turning, Up);
    });
}

// Drawn round `hub` with the axle along x. The tyre reaches from 0.68 of the radius to 0.84 +
// 0.16, exactly `radius`, so the glass disc of 0.76 ends inside it. The blades are a little
// thicker than the disc and therefore stand out on both of its sides.
Shape Wheel(Vector3 hub, float radius, float half) {
    Shape shape;
    shape.place = Standing(hub, {0, 0, 90});
    shape.colour = Ink;
    AddHoop(shape, Zero, radius * 0.84f, radius * 0.16f, half, 20);
    shape.place = Standing(hub) * SideView;
    AddSlab(shape, Oval({0, 0}, Vector2(radius * 0.76f), 18), half * 0.5f, Unlit(Glass));
    for (int blade = 0; blade < 3; ++blade) {
        // Read from the right: the drawing is stood up along the vehicle, turned about the axle
        // and then moved to the hub.
        shape.place = Standing(hub, {120.0f * blade, 0, 0}) * SideView;
        AddSlab(shape, Sail({0, radius * 0.4f}, radius * 0.26f), half * 0.56f, Unlit(Paper));
    }
    shape.place = Matrix(1);
    shape.colour = Ink;
    shape.Ball(hub, {half * 0.9f, radius * 0.17f, radius * 0.17f}, 8, 5);
    return shape;
}

Model JetBike() {
    // The heights equal the radii given to `Wheel` below, 0.44 and 0.27, so that both wheels touch
    // the ground at y 0.
    const Vector3 front(0, 0.44f, 0.78f), rear(0, 0.27f, -0.5f);
    Shape body;
    body.colour = Lilac;
    body.Ball({0, 0.44f, -0.2f}, {0.21f, 0.14f, 0.72f}, 12, 8, 0.6f);
    body.colour = Ink;
    body.Ball({0, 0.56f, -0.1f}, {0.16f, 0.05f, 0.3f}, 10, 5);
    body.RoundLimb({0, 0.8f, 0.52f}, {0, 1.02f, 0.36f}, 0.04f, 0.035f);
    body.Tube(
        Path({{-0.42f, 1.0f, 0.28f}, {0, 1.03f, 0.37f}, {0.42f, 1.0f, 0.28f}}, 3),
        [](float) { return Vector2(0.035f); }, 6);
    body.colour = Paper;
    // Arches over the front wheel. The factor is about 1 at t 0 and falls to 0.14 at t 1, where
    // the 1.02 keeps the tip from shrinking to nothing.
    body.Tube(EvenPath({{0, 0.42f, 0.22f}, {0, 0.76f, 0.4f}, {0, 0.95f, 0.78f}, {0, 0.76f, 1.2f}}, 10),
              [](float t) { return Vector2(0.09f, 0.22f) * std::sqrt(1.02f - t * t); }, 10, {}, {1, 0, 0});
    for (float side : {-1.0f, 1.0f}) {
        body.colour = Unlit(Glass);
        AddHoop(body, {side * 0.42f, 0.46f, -0.62f}, 0.2f, 0.035f, 0.07f);
        body.colour = Ink;
        body.RoundLimb({0, 0.32f, 0.1f}, {side * 0.36f, 0.3f, 0.1f}, 0.03f, 0.03f, 5);
    }
    AddNozzle(body, {0, 0.46f, -1.02f}, 0.13f);
    // Outlines from here on are forward and up, so the negative first numbers put the fin behind
    // the rider.
    body.place = SideView;
    AddSlab(body, {{-0.9f, 0.52f}, {-0.36f, 0.52f}, {-0.52f, 0.8f}, {-0.75f, 1.02f}, {-1.02f, 1.14f}}, 0.035f, Paper);
    // A half thickness of 0.042 against the fin's 0.035 lets the band show on both faces. Its ends
    // reach a hair past the fin's slanting edges.
    AddSlab(body, {{-0.925f, 0.64f}, {-0.425f, 0.64f}, {-0.47f, 0.72f}, {-0.94f, 0.72f}}, 0.042f, Ink);

    Model model{.name = "gadgets/jet_bike"};
    AddPart(model, "pivot", -1, Zero, std::move(body));
    AddPart(model, "front", 0, front, Wheel(front, 0.44f, 0.14f));
    AddPart(model, "rear", 0, rear, Wheel(rear, 0.27f, 0.15f));
    const auto rolling = [](float round, Frame& frame) {
        // Whole turns for both wheels, one and two, so that a round ends as it began; the smaller
        // wheel spins faster.
        frame[1].turn = AngleAxis(360 * round, Right);
        frame[2].turn = AngleAxis(720 * round, Right);
    };
    AddVehicleClips(model, rolling, {.shift = {0.1f, 0.25f, -0.55f}, .turn = FromEuler({0, 62, 68})});
    return model;
}

Model LaserShip() {
    constexpr float height = 0.6f;
    Shape body;
    // Lays the hull along z: heights in the profile become distances forwards, from the stern at
    // -0.75 to the nose at -0.75 + 2.05 = 1.3.
    body.place = Standing({0, height, -0.75f}, {90, 0, 0});
    body.colour = Ink;
    body.Lathe(Zero, {{0.15f, 0}, {0.27f, 0.35f}, {0.29f, 0.8f}, {0.21f, 1.35f}, {0.09f, 1.8f}, {0, 2.05f}}, 18);
    body.place = Matrix(1);
    body.colour = Unlit(Glass);
    body.Ball({0, height + 0.2f, 0.05f}, {0.19f, 0.19f, 0.38f}, 18, 12);
    body.colour = Unlit(Paper);
    body.Ball({0.06f, height + 0.33f, -0.06f}, {0.05f, 0.05f, 0.12f}, 10, 6);
    AddNozzle(body, {0, height, -0.92f}, 0.16f);
    // The rear corner at the root comes first; the smoothed path then adds the front edge from
    // root to tip. Its z is 0 throughout and is dropped.
    Outline wing{{0.15f, -0.42f}};
    for (const Vector3 edge :
         Path({{0.15f, 0.85f, 0}, {0.48f, 0.68f, 0}, {0.78f, 0.32f, 0}, {1.0f, -0.15f, 0}, {1.14f, -0.72f, 0}}, 3))
        wing.emplace_back(edge);
    const Outline stripe{{0.15f, -0.2f}, {1.09f, -0.5f}, {1.11f, -0.6f}, {0.15f, -0.3f}};
    for (float side : {-1.0f, 1.0f}) {
        // The turn about z changes its sign with the side, so both tips rise by 13 degrees, while
        // the -10 about x lifts both front edges.
        body.place = Standing({0, height, 0}, {-10, 0, side * 13}) * TopView;
        AddSlab(body, side > 0 ? wing : Mirrored(wing), 0.025f, Unlit(side > 0 ? Paper : Lilac));
        AddSlab(body, side > 0 ? stripe : Mirrored(stripe), 0.032f, Ink);
        body.place = Standing({side * 0.5f, height + 0.15f, 0.2f}, {-25, 0, side * 13});
        // The opening has a radius of 0.11, less than the 0.125 of the lens, so no gap shows round
        // the lens.
        AddHoop(body, Zero, 0.14f, 0.03f, 0.05f, 20);
        body.colour = Unlit(Lens);
        body.Ball(Zero, {0.125f, 0.09f, 0.125f}, 18, 8);
    }
    Model model{.name = "gadgets/laser_ship"};
    AddPart(model, "pivot", -1, Zero, std::move(body));
    // Moves the pivot itself, the only joint here. One whole sine per round closes the loop.
    const auto humming = [](float round, Frame& frame) { frame[0].shift.y = 0.008f * std::sin(2 * Pi * round); };
    AddVehicleClips(model, humming, {.shift = {0, -0.45f, -0.9f}, .turn = FromEuler({8, 28, 14})});
    return model;
}

Model SupersonicBoard() {
    Shape hull;
    // Draws one layer of the board, lowered by `sunk`. The dark second layer is 0.05 lower and 6
    // percent bigger, so it shows as the underside and as a narrow border.
    const auto addHull = [&](float sunk, float size, Colour32 colour) {
        hull.colour = colour;
        hull.Tube(
            EvenPath({{0, 0.17f - sunk, -1.0f}, {0, 0.16f - sunk, 0}, {0, 0.22f - sunk, 0.8f}, {0, 0.5f - sunk, 1.3f}},
                     12),
            [size](float t) {
                // The factor is 0.71 at t 0, 1 near t 0.41 and 0 at t 1, which gives a broad stern
                // and a pointed nose. `max` keeps a rounding error at the nose from putting a
                // negative number under the root.
                return size * Vector2(0.07f, 0.4f) * std::sqrt(std::max(0.0f, 1 - Square(1.7f * t - 0.7f)));
            },
            10, {}, {1, 0, 0});
    };
    addHull(0, 1, Paper);
    addHull(0.05f, 1.06f, Ink);
    for (float side : {-1.0f, 1.0f}) AddNozzle(hull, {side * 0.17f, 0.17f, -1.1f}, 0.1f);

    // The sail stands to one side, so that the camera behind sees it and the rider, and is coloured, so that a white
    // rider stands out from it.
    const Vector3 foot(-0.22f, 0.2f, -0.45f);
    Shape sail;
    // `foot` is the origin of this drawing and, below, the place of the sail's joint, so the sail
    // turns about the foot of its mast. A change to only one of them would make it swing about a
    // point beside it.
    sail.place = Standing(foot, {0, 52, 0}) * SideView;
    AddSlab(sail, {{0, 0.2f}, {-0.05f, 1.3f}, {-0.36f, 1.05f}, {-0.6f, 0.68f}, {-0.7f, 0.2f}}, 0.012f, Unlit(Flame));
    AddSlab(sail, Oval({-0.28f, 0.72f}, Vector2(0.17f)), 0.018f, Unlit(Paper));
    AddSlab(sail, {{0, 0.32f}, {0, 0.41f}, {-0.665f, 0.41f}, {-0.68f, 0.32f}}, 0.018f, Ink);
    sail.RoundLimb(Zero, {-0.05f, 1.36f, 0}, 0.03f, 0.02f, 6);

    Model model{.name = "gadgets/supersonic_board"};
    AddPart(model, "pivot", -1, Zero, std::move(hull));
    AddPart(model, "sail", 0, foot, std::move(sail));
    const auto fluttering = [](float round, Frame& frame) {
        frame[1].turn = AngleAxis(5 * std::sin(2 * Pi * round), Up);
    };
    AddVehicleClips(model, fluttering, {.shift = {-0.3f, 0.1f, -0.2f}, .turn = FromEuler({0, 70, 40})});
    AddClip(model, "duck", 0.72f, false, [](float time, Frame& frame) {
        // The difference of two eases makes a plateau: the sail folds back by 72 degrees within
        // 0.1 seconds, stays down until 0.56 and is up again at the end.
        frame[1].turn = AngleAxis(-72 * (Ease(0, 0.1f, time) - Ease(0.56f, 0.72f, time)), Right);
    });
    AddClip(model, "thrown", 0.5f, false, [](float time, Frame& frame) {
        // Gathers speed forwards: after 0.5 seconds it is 11 ahead and 0.8 up and has spun a
        // little more than twice. The sail goes along, as its joint hangs on the pivot.
        frame[0].shift = {0, 1.6f * time, 44 * time * time};
        frame[0].turn = AngleAxis(1500 * time, Up);
    });
    return model;
}

/// One unit long towards -z, and white for the rider's colours.
Shape FlameShape(float radius, float length) {
    Shape shape;
    shape.colour = Unlit(White);
    // Lays the profile's heights along -z, so the flame begins at the origin, is widest a quarter
    // of the way back and ends in a point at `length`.
    shape.place = Standing(Zero, {-90, 0, 0});
    shape.Lathe(
        Zero,
        {{0, -0.02f}, {radius * 0.8f, 0.02f}, {radius, length * 0.25f}, {radius * 0.6f, length * 0.62f}, {0, length}},
        14);
    return shape;
}

Shape Propeller() {
    Shape shape;
    for (int blade = 0; blade < 3; ++blade) {
        // The blades lie flat and are spread about the y axis; each runs from 0.01 to 0.17 away
        // from it.
        shape.place = Standing(Zero, {0, 120.0f * blade, 0}) * TopView;
        AddSlab(shape, Oval({0, 0.09f}, {0.04f, 0.08f}, 8), 0.01f, Ink);
    }
    return shape;
}

/// Radius 1, flat on the ground. Like the beam it is for the shader `unlit`, where `Unlit` colours would be clear.
Shape Disc() {
    Shape shape;
    shape.place = TopView;
    AddSlab(shape, Oval({0, 0}, Vector2(1), 24), 0.002f, White);
    return shape;
}

Shape Hoop() {
    Shape shape;
    shape.colour = Unlit(Paper);
    AddHoop(shape, Zero, 1, 0.09f, 0.05f, 28);
    return shape;
}

/// A cone of light that opens upwards from a ring of radius 1.
Shape Beam() {
    Shape shape;
    shape.colour = White;
    shape.Lathe(Zero, {{0.95f, 0}, {1.3f, 2.2f}}, 24);
    return shape;
}

// ---------------------------------------------------------------- the thief, the box and the pod

/// A tenth of the size at which it is carried.
Shape GadgetBox() {
    Shape shape;
    // Scales all that is drawn below, the slabs included, so a half width of 0.3 here gives a box
    // 0.06 wide.
    shape.place = Place(Zero, NoRotation, Vector3(0.1f));
    shape.colour = Hex(0x2F8791);
    shape.Box(Zero, {0.3f, 0.24f, 0.3f});
    shape.colour = Gold;
    shape.Box({0, 0.23f, 0}, {0.34f, 0.07f, 0.34f});
    shape.Box({0, -0.22f, 0}, {0.32f, 0.035f, 0.32f}, 0.015f);
    // One slab through the whole box gives a badge on front and back at once, as its half
    // thickness of 0.305 is just more than the box's 0.3. The sail goes 0.007 further to show on
    // the badge.
    AddSlab(shape, Oval({0, -0.01f}, Vector2(0.15f)), 0.305f, Unlit(Paper));
    AddSlab(shape, Sail({0, -0.01f}, 0.1f), 0.312f, Ink);
    return shape;
}

/// The thief stands in it with his feet at the origin. The box hangs on its rope.
Model RocketPot() {
    Shape shape;
    AddStriped(shape, Zero, {{0, -0.2f}, {0.36f, -0.16f}, {0.52f, 0.1f}, {0.55f, 0.42f}});
    shape.colour = Ink;
    AddHoop(shape, {0, 0.44f, 0}, 0.55f, 0.06f, 0.06f);
    shape.RoundLimb({0, -0.15f, 0}, {0, -0.6f, 0}, 0.02f, 0.02f, 5);
    for (float side : {-1.0f, 1.0f}) {
        shape.colour = Ink;
        // The body ends at -0.15 + 0.6 = 0.45, where the red cap below starts. The pot's black rim
        // reaches out to 0.61 and so overlaps the rocket, which begins at about 0.55 there.
        shape.Lathe({side * 0.72f, -0.15f, 0}, {{0, 0.02f}, {0.17f, 0}, {0.14f, 0.15f}, {0.18f, 0.45f}, {0.17f, 0.6f}},
                    10);
        shape.colour = Danger;
        shape.Lathe({side * 0.72f, 0.45f, 0}, {{0.19f, 0}, {0.12f, 0.2f}, {0, 0.36f}}, 10);
    }
    Model model{.name = "gadgets/rocket_pot"};
    AddPart(model, "pivot", -1, Zero, std::move(shape));
    AddClip(model, "fly", 0.8f, true,
            [](float time, Frame& frame) { frame[0].turn = AngleAxis(5 * std::sin(2 * Pi * time / 0.8f), Forward); });
    AddClip(model, "lost", 1.2f, false, [](float time, Frame& frame) {
        // The swing widens as the sine is multiplied by the time, and the climb speeds up to about
        // 10 units at 1.2 seconds. The scale ends at 0.01 and not at 0.
        frame[0].shift = {2.5f * std::sin(5 * time) * time, 7 * time * time, 0};
        frame[0].turn = AngleAxis(700 * time, Forward);
        frame[0].scale = Vector3(1.01f - Ease(0.8f, 1.2f, time));
    });
    return model;
}

/// A parcel under a parachute. In `open` it comes down, and the parachute shrinks: at its
/// full size it would hide the hero and two lanes as the camera passes it.
Model Pod() {
    Shape parcel;
    parcel.colour = Paper;
    parcel.Box({0, 0.36f, 0}, {0.42f, 0.36f, 0.42f}, 0.05f);
    parcel.colour = Hex(0x2F8791);
    // Both ribbons stand 0.01 out from the parcel's sides, and the badge's 0.44 goes beyond their
    // 0.43, so that each layer covers the one before.
    parcel.Box({0, 0.365f, 0}, {0.09f, 0.37f, 0.43f}, 0.02f);
    parcel.Box({0, 0.365f, 0}, {0.43f, 0.37f, 0.09f}, 0.02f);
    parcel.place = Standing({0, 0.38f, 0});
    AddSlab(parcel, Oval({0, 0}, Vector2(0.22f)), 0.44f, Unlit(Gold));
    AddSlab(parcel, Sail({0, 0}, 0.13f), 0.447f, Ink);

    Shape chute;
    constexpr int gores = 10;
    // Ring 0 is the crown at height 2.85, and ring 4 the rim at 2.1, with a radius of 1.05. Gore
    // 10 falls on gore 0 again, which closes the dome; an even number of gores keeps the colours
    // alternating there.
    const auto at = [](int gore, int ring) {
        const float down = Pi / 2 * ring / 4;
        const Vector2 rim = Turn({1.05f * std::sin(down), 0}, 360.0f * gore / gores);
        return Vector3(rim.x, 2.1f + 0.75f * std::cos(down), rim.y);
    };
    for (int gore = 0; gore < gores; ++gore) {
        chute.colour = Unlit(gore % 2 ? Gold : Paper);
        for (int ring = 0; ring < 4; ++ring) {
            // The same quad goes in twice with opposite windings, so that the cloth shows from
            // inside as well as from outside.
            chute.Quad(at(gore, ring + 1), at(gore + 1, ring + 1), at(gore + 1, ring), at(gore, ring));
            chute.Quad(at(gore, ring), at(gore + 1, ring), at(gore + 1, ring + 1), at(gore, ring + 1));
        }
        chute.colour = Ink;
        // Five cords, one at each odd gore, meet at the place of the joint `chute` on top of the
        // parcel, so cloth and cords swing about their knot.
        if (gore % 2) chute.RoundLimb({0, 0.72f, 0}, at(gore, 4), 0.012f, 0.012f, 4);
    }
    Model model{.name = "gadgets/pod"};
    AddPart(model, "parcel", -1, Zero, std::move(parcel));
    AddPart(model, "chute", 0, {0, 0.72f, 0}, std::move(chute));
    AddClip(model, "open", 1.4f, false, [](float time, Frame& frame) {
        constexpr float Landing = 0.7f;
        // `left` is the share of the fall still to come, 1 at first and 0 from `Landing` on. It
        // scales both height and swing, so the parcel lands upright. The squash sets in 0.02
        // before that, peaks at 0.78 and is gone at 1.
        const float left = std::max(0.0f, 1 - time / Landing),
                    squash = 0.25f * (Ease(Landing - 0.02f, 0.78f, time) - Ease(0.78f, 1, time));
        frame[0].shift.y = 7 * left;
        frame[0].turn = AngleAxis(25 * left * std::sin(9 * time), Forward);
        frame[0].scale = Popping(0, 0.2f, time) * Vector3(1 + squash, 1 - squash, 1 + squash);
        // The chute hangs on the parcel and already falls, swings and squashes with it; these
        // lines add only its own sway after the landing and its shrinking to 0.45.
        frame[1].turn = AngleAxis(10 * std::sin(7 * time) * Ease(Landing, 0.9f, time), Forward);
        frame[1].scale = Vector3(1 - 0.55f * Ease(0.8f, 1.3f, time));
    });
    return model;
}

// ---------------------------------------------------------------- the worlds

/// It comes towards -z, and begins at the origin.
Model Sledge() {
    Shape body;
    // The two drums stand 1.1 apart and are 0.56 in radius at their widest, so they just meet.
    AddStriped(body, {0, 0.3f, 0.6f}, {{0, 0}, {0.5f, 0}, {0.56f, 0.7f}, {0.5f, 1.4f}, {0, 1.5f}}, 5);
    AddStriped(body, {0, 0.3f, 1.7f}, {{0, 0}, {0.5f, 0}, {0.56f, 0.7f}, {0.5f, 1.4f}, {0, 1.5f}}, 5);
    body.colour = Ink;
    body.Box({0, 0.3f, 1.15f}, {0.56f, 0.07f, 1.1f});
    body.Box({0, 1.0f, 0.08f}, {0.5f, 0.16f, 0.08f});
    Shape lamps, rear, left, right;
    lamps.colour = Unlit(Lens);
    rear.colour = Unlit(Danger);
    for (float side : {-1.0f, 1.0f}) {
        // One tube per runner: it comes from the back along the ground and curls up at the front,
        // which is towards -z.
        body.Tube(Path({{side * 0.5f, 0.05f, 2.3f},
                        {side * 0.5f, 0.05f, 0.3f},
                        {side * 0.5f, 0.22f, -0.1f},
                        {side * 0.5f, 0.55f, -0.05f}},
                       3),
                  [](float) { return Vector2(0.05f); }, 6, {}, {1, 0, 0});
        lamps.Ball({side * 0.27f, 1.0f, 0}, {0.14f, 0.14f, 0.06f}, 10, 5);
        rear.Ball({side * 0.4f, 0.42f, 2.26f}, Vector3(0.08f), 6, 4);
        // The lamp at +x is `left`. Each indicator is a part of its own, so it can be handled
        // without the other.
        Shape& indicator = side > 0 ? left : right;
        indicator.colour = Unlit(Flame);
        indicator.Ball({side * 0.54f, 1.0f, 0.05f}, Vector3(0.08f), 6, 4);
    }
    Model model{.name = "gadgets/sledge"};
    model.parts = {{"body", body}, {"lamps", lamps}, {"rear", rear}, {"left", left}, {"right", right}};
    return model;
}

/// One lane of pennants, in rows from 1 below the origin to 2.6 above it.
Shape Bunting(bool isFront) {
    Shape shape;
    for (int row = 0; row < 3; ++row) {
        // Rows are 1.1 apart. Those at the back start 0.55 lower, so they fall half-way between
        // the front ones.
        const float y = (isFront ? 2.6f : 2.05f) - 1.1f * row;
        // A parabola: 0 at the lane's edges, 0.625 from the middle, and 0.12 down in the middle.
        // The flags take their upper corners from it, so that they follow the cord.
        const auto sag = [](float x) { return -0.12f * (1 - Square(x / 0.625f)); };
        shape.colour = Ink;
        shape.Tube(
            Path({{-0.625f, y, 0}, {0, y + sag(0), 0}, {0.625f, y, 0}}, 3), [](float) { return Vector2(0.02f); }, 4);
        for (int flag = 0; flag < 3; ++flag) {
            const float x = -0.615f + 0.41f * flag;
            const Outline pennant{{x, y + sag(x)}, {x + 0.2f, y - 0.72f}, {x + 0.41f, y + sag(x + 0.41f)}};
            // `isFront` counts as 0 or 1, so colours alternate along a row, from row to row and
            // between front and back.
            AddSlab(shape, pennant, 0.004f, Unlit((flag + row + isFront) % 2 ? Paper : Danger));
        }
    }
    return shape;
}

/// The raccoons' balloon; what it carries hangs at the origin.
Shape StripedBalloon() {
    Shape shape;
    AddStriped(shape, {0, 0.5f, 0},
               {{0, 0}, {0.14f, 0.05f}, {0.42f, 0.42f}, {0.52f, 0.75f}, {0.44f, 1.05f}, {0.24f, 1.23f}, {0, 1.28f}}, 4);
    shape.colour = Ink;
    shape.RoundLimb(Zero, {0, 0.55f, 0}, 0.02f, 0.02f, 4);
    return shape;
}

Shape Cloud() {
    Shape shape;
    shape.colour = White;
    shape.Ball({0, 0.3f, 0}, {1.7f, 1.25f, 1.5f}, 20, 10);
    shape.Ball({-1.8f, 0, 0.2f}, {1.3f, 0.8f, 1.1f});
    shape.Ball({1.7f, 0, -0.2f}, {1.4f, 0.9f, 1.2f});
    shape.Ball({0, -0.2f, 0}, {3.5f, 0.5f, 1.6f}, 14, 6);
    return shape;
}

/// Ten units of the canal's walls.
Shape CanalWalls() {
    Shape shape;
    for (float side : {-1.0f, 1.0f}) {
        shape.colour = Kiln.building;
        shape.Box({side * 2.5f, 0.3f, 5}, {0.25f, 0.85f, 5}, 0);
        shape.colour = Kiln.kerb;
        shape.Box({side * 2.5f, 1.2f, 5}, {0.3f, 0.06f, 5}, 0);
        // 5 apart and 2.5 from either end, so the spacing stays even when pieces are laid end to
        // end.
        for (float z : {2.5f, 7.5f}) {
            shape.colour = Kiln.kerb;
            shape.Box({side * 2.45f, 0.7f, z}, {0.3f, 0.7f, 0.2f});
            shape.colour = Unlit(Glaze);
            shape.Ball({side * 2.45f, 1.52f, z}, Vector3(0.15f), 8, 5);
        }
    }
    return shape;
}

/// Ten units long and one lane wide, with streaks that show how fast it goes by.
Shape CanalWater() {
    Shape shape;
    const auto patch = [&](float x, float half, float from, float to, float y) {
        // `to` comes before `from` so that the face looks up.
        shape.Quad({x - half, y, to}, {x + half, y, to}, {x + half, y, from}, {x - half, y, from});
    };
    shape.colour = Unlit(Water);
    for (int z = 0; z < 10; z += 2) patch(0, 0.625f, z, z + 2.0f, 0);
    shape.colour = Unlit(Hex(0x8FD0D6));
    for (int i = 0; i < 5; ++i) {
        // The streaks change sides with each `i` and lie 0.01 above the water, so that they don't
        // share its plane. For i 1 they run at x 0.174 from 2 to 3.5 and at x -0.5 from 2.6 to
        // 3.3.
        patch(i % 2 ? 0.174f : -0.174f, 0.01f, 2.0f * i, 2.0f * i + 1.5f, 0.01f);
        patch(i % 2 ? -0.5f : 0.47f, 0.007f, 2.0f * i + 0.6f, 2.0f * i + 1.3f, 0.01f);
    }
    return shape;
}

Shape Buoy() {
    Shape shape;
    AddStriped(shape, Zero, {{0.3f, -0.2f}, {0.55f, 0.2f}, {0.48f, 0.55f}, {0.26f, 1.2f}, {0.12f, 1.7f}, {0, 1.72f}},
               4);
    shape.colour = Ink;
    AddHoop(shape, {0, 0.2f, 0}, 0.54f, 0.06f, 0.08f);
    shape.Ball({0, 1.82f, 0}, Vector3(0.17f), 8, 6);
    return shape;
}

Shape Rail() {
    Shape shape;
    shape.colour = Unlit(Glaze);
    // Rises from the ground over the first 1.5 units and returns to it over the last 1.5; the 17
    // between are at 0.24.
    shape.Tube(EvenPath({{0, 0, 0}, {0, 0.24f, 1.5f}, {0, 0.24f, 10}, {0, 0.24f, 18.5f}, {0, 0, 20}}, 20),
               [](float) { return Vector2(0.11f); }, 6, {}, {1, 0, 0});
    shape.colour = Ink;
    // Nine sleepers, from 2 to 18. Their tops at 0.16 reach into the level rail, whose underside
    // is at 0.13.
    for (int z = 2; z < 20; z += 2) shape.Box({0, 0.08f, static_cast<float>(z)}, {0.3f, 0.08f, 0.08f}, 0);
    return shape;
}

/// Ribs, so that the camera sees through it.
Shape Pipe() {
    Shape shape;
    for (int rib = 0; rib <= 10; ++rib) {
        // Stands the ring upright round the z axis. Ribs are 3 apart and 1.1 long, which leaves
        // gaps of 1.9 to look through. The first, middle and last of the eleven are glazed.
        shape.place = Standing({0, 1.7f, 3.0f * rib}, {90, 0, 0});
        shape.colour = rib % 5 ? Clay : Glaze;
        AddHoop(shape, Zero, 3.2f, 0.2f, 0.55f, 20);
    }
    return shape;
}

/// Across the canal, above the hero's head.
Shape SluiceGate() {
    Shape shape;
    for (float side : {-1.0f, 1.0f}) {
        shape.colour = Kiln.building;
        shape.Box({side * 2.7f, 3, 0}, {0.45f, 3.4f, 0.45f}, 0.08f);
        shape.colour = Glaze;
        shape.Lathe({side * 2.7f, 6.4f, 0}, {{0.6f, 0}, {0.4f, 0.45f}, {0, 0.9f}}, 8);
    }
    shape.colour = Kiln.kerb;
    // The lower edge is at 5.2 - 0.7 = 4.5, and the ends reach 0.05 into the towers, so no gap
    // shows beside them.
    shape.Box({0, 5.2f, 0}, {2.3f, 0.7f, 0.15f});
    shape.place = Standing({0, 5.2f, 0});
    // Three painted waves that go right through the gate and stand 0.01 out on either side, so
    // that they show from both directions.
    for (float x : {-1.4f, 0.0f, 1.4f})
        AddSlab(shape, Stroke({{x - 0.55f, -0.1f}, {x - 0.2f, 0.16f}, {x + 0.2f, -0.16f}, {x + 0.55f, 0.1f}}, 0.1f),
                0.16f, Unlit(Water));
    return shape;
}

/// The flood ends at its crest, which is at the origin.
Shape Weir() {
    Shape shape;
    shape.colour = Kiln.kerb;
    shape.Box({0, 0.5f, 0}, {2.3f, 0.53f, 0.25f}, 0.05f);
    shape.colour = Unlit(Paper);
    // Nine balls of foam, 0.5 apart and 0.68 wide, so that neighbours overlap. `i & 1` picks every
    // other one to be higher; unlike `i % 2` it gives 1 and not -1 for negative odd numbers.
    for (int i = -4; i <= 4; ++i) shape.Ball({0.5f * i, 0.98f, -0.35f}, {0.34f, 0.14f + 0.04f * (i & 1), 0.3f}, 8, 4);
    return shape;
}

/// A wall of water 4 wide that looks along -z: its crest is at the origin, and it reaches 6 down.
Shape Wave() {
    Shape shape;
    // A band is a sheet from -6 up to `top` with a row of discs along its upper edge. The discs
    // are 0.28 apart and 0.34 wide, so they overlap into scallops; a `shift` of 0.14 sets them
    // half a step aside.
    const auto band = [&](float top, float shift, Colour32 colour, float z) {
        shape.place = Standing({0, 0, z});
        AddSlab(shape, {{-2, -6}, {2, -6}, {2, top}, {-2, top}}, 0.001f, Unlit(colour));
        for (int i = -7; i <= 7; ++i)
            AddSlab(shape, Oval({0.28f * i + shift, top}, Vector2(0.17f), 14), 0.001f, Unlit(colour));
    };
    band(0, 0, Paper, 0);
    // Each further band is lower and 0.01 nearer to the side that the wave looks to. It covers the
    // one behind but leaves its crest showing, and the distance is more than the sheets' thickness
    // of 0.002, so they stay apart.
    band(-0.12f, 0.14f, Hex(0x8FD0D6), -0.01f);
    band(-0.55f, 0, Water, -0.02f);
    band(-1.4f, 0.14f, Hex(0x2C6076), -0.03f);
    return shape;
}

/// Single meshes that templates put together.
Model Things() {
    // There are no joints or clips here. Each mesh is drawn round an origin of its own, so
    // together at rest they would overlap.
    Model model{.name = "gadgets/things"};
    model.parts = {{"outer_flame", FlameShape(0.15f, 0.9f)},
                   {"inner_flame", FlameShape(0.09f, 0.55f)},
                   {"propeller", Propeller()},
                   {"disc", Disc()},
                   {"hoop", Hoop()},
                   {"beam", Beam()},
                   {"box", GadgetBox()},
                   {"front_bunting", Bunting(true)},
                   {"back_bunting", Bunting(false)},
                   {"balloon", StripedBalloon()},
                   {"cloud", Cloud()},
                   {"canal", CanalWalls()},
                   {"water", CanalWater()},
                   {"buoy", Buoy()},
                   {"rail", Rail()},
                   {"pipe", Pipe()},
                   {"gate", SluiceGate()},
                   {"weir", Weir()},
                   {"wave", Wave()}};
    return model;
}

}
}

std::vector<Model> Gadgets() {
    using namespace GadgetShapes;
    return {JetBike(), LaserShip(), SupersonicBoard(), RocketPot(), Pod(), Sledge(), Things()};
}

}
