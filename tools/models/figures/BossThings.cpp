/*
 * Builds the boss fight's things from lathed, tubed and flat shapes, hangs them on joints and adds
 * their clips. A shape is drawn with a brush whose colour and place stay set until the next
 * change, so the order of the lines matters. The models then take the finished shapes as parts.
 * Their clips go through Animate, which hands out frames at rest to be changed, except the tub's,
 * which come from PaintTubClips. BossThings gathers the models, while Animate and Way serve other
 * clips too.
 */
#include "figures/Boss.h"

#include "engine/values/Format.h"
#include "figures/Raccoon.h"

namespace Models {
namespace {

constexpr Colour32 LightInk = Hex(0x3A3F86), Violet = Hex(0x5E4FC0), DeepRed = Hex(0xC4223F);

// The turn is in radians, from +x towards +z. So 270 degrees is -z, the front, where the nozzle
// and the cage's door are.
Vector3 Around(float turn, float radius, float height) {
    return {std::cos(turn) * radius, height, std::sin(turn) * radius};
}

/// A round wall in slanting stripes of red and paper. The profile is (radius, height), bottom to top.
void AddStripedWall(Shape& shape, const std::vector<Vector2>& profile, int stripes, float slant) {
    // Two columns make a stripe, since column / 2 % 2 gives both the same colour. The number of
    // stripes has to be even for red to meet paper at the seam: of 20, number 0 is red and number
    // 19 is paper.
    const int columns = 2 * stripes;
    // The shape may have vertices already, as the bobble hat's does. The wall's own begin here.
    const size_t first = shape.vertices.size();
    for (int column = 0; column < columns; ++column) {
        shape.colour = column / 2 % 2 ? Paper : Danger;
        const auto corner = [&](int side, Vector2 at) {
            // The slant is in radians for each unit of height. The hull's 0.75 over a height of
            // 0.8 turns the top by 0.6, or 34 degrees, nearly two stripes of 18.
            return Around(2 * Pi * (column + side) / columns + slant * at.y, at.x, at.y);
        };
        // Written as row + 1, because size() - 1 would wrap round for an empty profile.
        for (size_t row = 0; row + 1 < profile.size(); ++row)
            shape.Quad(corner(1, profile[row]), corner(0, profile[row]), corner(0, profile[row + 1]),
                       corner(1, profile[row + 1]));
    }
    shape.LightAsRound(first);
}

/// A level ring with a round section.
void AddHoop(Shape& shape, Vector3 centre, float radius, float thickness, int around = 18) {
    // Six sides pass for round. The profile starts at the lowest point, climbs the outside, comes
    // down the inside and ends where it began, which closes the section.
    std::vector<Vector2> profile;
    for (int i = 0; i <= 6; ++i)
        profile.emplace_back(radius + thickness * std::sin(Pi * i / 3), -thickness * std::cos(Pi * i / 3));
    shape.Lathe(centre, profile, around);
}

/// Paint that has run over a rim.
void AddDrips(Shape& shape, Vector2 rim, float length, float inwards, float thickness) {
    // The colour stays red for the caller, and PaintPot's surface of paint relies on that.
    shape.colour = Danger;
    // Unequal shares keep the drips from ending in one line. The step inwards shrinks with the
    // length, to follow a wall that narrows downwards: the hull's longest drip goes from radius
    // 1.1 at height 3.26 to 1.06 at 2.9, where the wall is at 1.04.
    for (const auto& [degrees, share] : {std::pair(222, 1.0f), std::pair(236, 0.55f), std::pair(312, 0.8f),
                                         std::pair(60, 0.9f), std::pair(130, 0.6f)}) {
        const float turn = degrees * ToRadians;
        shape.RoundLimb(Around(turn, rim.x, rim.y), Around(turn, rim.x - inwards * share, rim.y - length * share),
                        thickness, thickness * 1.25f, 6);
    }
}

/// From here on the brush's up points at whoever comes.
void FaceFront(Shape& shape, Vector3 place) { shape.place = Place(place, FromEuler({-90, 0, 0}), One); }

// ---------------------------------------------------------------- the Paint Tub

constexpr Vector3 EnginePlace{1.75f, 2.95f, 0};

Shape Hull() {
    Shape shape;
    AddStripedWall(shape, {{0.82f, 2.5f}, {0.98f, 2.72f}, {1.07f, 3}, {1.1f, 3.3f}}, 20, 0.75f);
    AddDrips(shape, {1.1f, 3.26f}, 0.36f, 0.04f, 0.055f);
    shape.colour = DeepRed;
    // The paint ends at 1.08, inside the wall's 1.1. The hoop round the rim covers the gap.
    shape.Lathe(Zero, {{1, 3.1f}, {1.08f, 3.3f}, {0, 3.34f}}, 28);
    shape.colour = Ink;
    shape.Lathe(Zero, {{0, 2.27f}, {0.45f, 2.31f}, {0.76f, 2.42f}, {0.86f, 2.52f}}, 28);
    AddHoop(shape, {0, 3.34f, 0}, 1.13f, 0.1f, 32);
    // The arms end inside the engines' rings, which begin about 1.18 from the middle, so that no
    // gap shows.
    for (float side : {-1.0f, 1.0f}) shape.RoundLimb({side * 0.9f, 2.8f, 0}, {side * 1.25f, 2.92f, 0}, 0.1f, 0.08f, 6);

    // The nozzle.
    FaceFront(shape, {0, 2.86f, -0.9f});
    // With the brush turned, heights run towards -z: the mouth at 0.3 lies at z = -0.9 - 0.3 =
    // -1.2.
    shape.Lathe(Zero, {{0.3f, 0}, {0.3f, 0.3f}, {0.21f, 0.3f}}, 22, true);
    shape.colour = Unlit(Danger);
    shape.Lathe(Zero, {{0.215f, 0.29f}, {0.14f, 0.34f}, {0, 0.36f}}, 22);
    // The drip's places are the model's own, so the brush has to go back first.
    shape.place = Matrix(1);
    shape.RoundLimb({-0.03f, 2.72f, -1.22f}, {-0.03f, 2.46f, -1.2f}, 0.035f, 0.05f, 6);
    return shape;
}

// A bowl open to the front: the profile climbs from the back to the lip at 0.18 and turns inside
// to 0.47. The pale disc is a little wider than that, which hides its edge in the ring. The fan's
// blades, 0.08 ahead and 0.43 long, have room between disc and lip.
Shape EngineRing(Vector3 place) {
    Shape shape;
    FaceFront(shape, place);
    shape.colour = Ink;
    shape.Lathe(
        Zero, {{0, -0.36f}, {0.3f, -0.3f}, {0.55f, -0.14f}, {0.58f, 0.12f}, {0.53f, 0.18f}, {0.47f, 0.12f}, {0.47f, 0}},
        28);
    shape.colour = Unlit(Paper);
    shape.Lathe(Zero, {{0.48f, 0.02f}, {0, 0.04f}}, 28);
    return shape;
}

// The brush's origin is the hub, and the fan's joint is there too, so a turn about z spins the
// blades on the spot. They look the same after a third of a turn.
Shape Fan(Vector3 place) {
    Shape shape;
    shape.colour = Unlit(Danger);
    for (int blade = 0; blade < 3; ++blade) {
        shape.place = Place(place, FromEuler({0, 0, 120.0f * blade}), One);
        shape.Flat(Blob({{0, 0.03f}, {0.13f, 0.2f}, {0.03f, 0.43f}, {-0.1f, 0.24f}}, 3), -0.08f, true);
    }
    shape.colour = Ink;
    // The last blade's turn is still set, which makes no difference to a ball on the axis.
    shape.Ball({0, 0, -0.08f}, Vector3(0.1f), 8, 6);
    return shape;
}

// The door's rails and its hinge use this too, so that they meet the bars.
constexpr float CageRadius = 0.72f;

Shape Cage() {
    Shape shape;
    shape.colour = Ink;
    shape.Lathe(Zero, {{0, 0}, {0.78f, 0}, {0.82f, 0.06f}, {0.78f, 0.13f}}, 24);
    shape.Ball({0, 2.02f, 0}, Vector3(0.1f), 8, 6);
    shape.RoundLimb({0, 2, 0}, {0, 2.32f, 0}, 0.035f, 0.035f, 5);
    // The bars at 222 and 318 frame the doorway, 96 degrees wide with its middle at the front.
    for (float degrees : {0, 60, 120, 180, 222, 318}) {
        const float turn = degrees * ToRadians;
        const std::vector<Vector3> bar{Around(turn, CageRadius, 0.1f),
                                       Around(turn, CageRadius, 0.8f),
                                       Around(turn, CageRadius * 0.96f, 1.4f),
                                       Around(turn, CageRadius * 0.6f, 1.85f),
                                       {0, 2, 0}};
        shape.Tube(Path(bar, 3), [](float) { return Vector2(0.028f); }, 5);
    }
    shape.colour = LightInk;
    shape.Lathe(Zero, {{0.7f, 0.05f}, {0.78f, 0.13f}, {0, 0.14f}}, 24);
    return shape;
}

/// Low enough to leave the captive's face free.
Shape CageDoor() {
    Shape shape;
    shape.colour = Ink;
    for (float height : {0.2f, 0.72f}) {
        std::vector<Vector3> rail;
        // Steps of 16 from 222 reach 318 exactly, and the limit of 319 lets that last point in.
        for (float degrees = 222; degrees < 319; degrees += 16)
            rail.push_back(Around(degrees * ToRadians, CageRadius, height));
        shape.Tube(rail, [](float) { return Vector2(0.028f); }, 5);
    }
    // These quarter the doorway: 96 / 4 = 24 degrees from bar to bar.
    for (float degrees : {246, 270, 294})
        shape.RoundLimb(Around(degrees * ToRadians, CageRadius, 0.2f), Around(degrees * ToRadians, CageRadius, 0.72f),
                        0.024f, 0.024f, 5);
    shape.colour = Danger;
    shape.Ball({0, 0.45f, -0.77f}, {0.17f, 0.17f, 0.06f}, 12, 6);
    shape.colour = Ink;
    // The ball's front is at -0.77 - 0.06 = -0.83, so the keyhole has to lie a little before that
    // to be seen.
    shape.Flat(Oval({0, 0.45f}, {0.035f, 0.08f}, 8), -0.835f, true);
    return shape;
}

Model PaintTub() {
    Model model{.name = "tub"};
    Skeleton& joints = model.skeleton;
    const int tub = joints.Add("tub", -1, TubMiddle);
    model.parts.push_back({"tub", Hull(), tub});
    for (const auto& [number, side] : {std::pair("1", 1.0f), std::pair("2", -1.0f)}) {
        // Joints take places measured from the model's origin, not from their parent, so that
        // joints and meshes can share this one.
        const Vector3 place = EnginePlace * Vector3(side, 1, 1);
        const std::string engine = Format("engine{0}", number), fan = Format("fan{0}", number);
        const int ring = joints.Add(engine, tub, place);
        model.parts.push_back({engine, EngineRing(place), ring});
        model.parts.push_back({fan, Fan(place), joints.Add(fan, ring, place)});
    }
    // The cage's rod ends at 2.32, just inside the hull's underside at 2.27. With the joint there,
    // a turn swings the cage from where it hangs.
    const int cage = joints.Add("cage", tub, {0, 2.3f, 0});
    model.parts.push_back({"cage", Cage(), cage});
    // The hinge is at the foot of the bar at 222 degrees, where the rails begin.
    model.parts.push_back({"door", CageDoor(), joints.Add("door", cage, Around(222 * ToRadians, CageRadius, 0))});

    // Those who ride look the way the tub does.
    const auto addSeat = [&](const char* name, int parent, Vector3 place, float size) {
        Skeleton::Joint& seat = joints.joints[joints.Add(name, parent, place)];
        seat.scale = Vector3(size);
        // A figure's knees bend towards +z, which is its front, but the tub's front is -z.
        seat.turn = FromEuler({0, 180, 0});
    };
    addSeat("seat", tub, {0, 2.98f, -0.1f}, 1.3f);
    addSeat("perch", cage, {0, 0.13f, 0}, 0.88f);
    // This comes last, because the clips are made for the joints that the skeleton has by now.
    model.clips = PaintTubClips(joints);
    return model;
}

// ---------------------------------------------------------------- the captains' hats

/// An empty shape that hangs at the head's joint and is drawn from the crown of the head.
Shape Hat(float tilt) {
    Shape shape;
    // Taking away the joint's own place makes this relative to the joint. The 6 degrees tip the
    // hat forward.
    shape.place = Place(RaccoonHead + Vector3(0, 0.27f, 0.04f) - RaccoonMeasures.head, FromEuler({6, 0, tilt}), One);
    shape.colour = Ink;
    return shape;
}

Shape Beret() {
    Shape shape = Hat(-12);
    shape.Lathe(Zero, {{0.22f, -0.03f}, {0.37f, 0.05f}, {0.35f, 0.14f}, {0.18f, 0.21f}, {0, 0.22f}}, 20);
    shape.RoundLimb({0, 0.2f, 0}, {0.03f, 0.31f, 0}, 0.03f, 0.03f, 5);
    return shape;
}

Shape BobbleHat() {
    Shape shape = Hat(6);
    // The ball and the band come before the wall, which would leave them its last stripe's colour
    // instead of Hat's ink.
    shape.Ball({0, 0.46f, 0}, Vector3(0.085f), 8, 6);
    AddHoop(shape, {0, 0.01f, 0}, 0.245f, 0.045f, 12);
    AddStripedWall(shape, {{0.26f, 0}, {0.23f, 0.15f}, {0.14f, 0.3f}, {0.02f, 0.41f}}, 10, 2.5f);
    return shape;
}

Shape FeatherHat() {
    Shape shape = Hat(8);
    shape.Lathe(Zero, {{0, 0}, {0.48f, 0}, {0.47f, 0.035f}, {0.26f, 0.09f}, {0.2f, 0.2f}, {0, 0.25f}}, 20);
    shape.colour = Danger;
    // The sine gives the feather its outline: about a third of the full width at the quill, the
    // full width a little before the middle, and a point at the end.
    shape.Tube(
        Path({{0.18f, 0.1f, 0.1f}, {0.3f, 0.36f, 0.08f}, {0.26f, 0.66f, 0.02f}}, 3),
        [](float t) { return Vector2(0.12f, 0.03f) * std::sin(Pi * (0.1f + 0.9f * t)); }, 6);
    return shape;
}

Shape TopHat() {
    Shape shape = Hat(-6);
    shape.Lathe(Zero, {{0, 0}, {0.35f, 0}, {0.35f, 0.045f}, {0.2f, 0.045f}, {0.23f, 0.46f}, {0, 0.46f}}, 20, true);
    shape.colour = Danger;
    // By the height of 0.16 the crown has widened to 0.208, so the band at 0.22 stays outside it.
    shape.Lathe(Zero, {{0.21f, 0.045f}, {0.22f, 0.16f}}, 20);
    return shape;
}

Shape JestersCrown() {
    Shape shape = Hat(0);
    shape.Lathe(Zero, {{0.22f, -0.02f}, {0.25f, 0.14f}, {0, 0.16f}}, 12, true);
    for (const Vector3& tip : {Vector3(-0.36f, 0.4f, 0), Vector3(0, 0.52f, 0.05f), Vector3(0.36f, 0.4f, 0)}) {
        shape.colour = Ink;
        // The horns are cones that start at about a third of the way out, inside the crown, and
        // shrink to nothing at the tip, where a ball hides the point.
        shape.Tube({{tip.x * 0.36f, 0.08f, tip.z}, tip}, [](float t) { return Vector2(0.14f * (1 - t)); }, 7);
        shape.colour = Danger;
        shape.Ball(tip, Vector3(0.06f), 7, 5);
    }
    return shape;
}

// The parts name no joint and there are no clips, since Hat has already put the meshes where the
// head's joint needs them.
Model Hats() {
    Model model{.name = "hats"};
    model.parts = {{"rusty", Beret()},
                   {"madder", BobbleHat()},
                   {"carmine", FeatherHat()},
                   {"cinnabar", TopHat()},
                   {"vermilion", JestersCrown()}};
    return model;
}

// ---------------------------------------------------------------- on the road

Shape PaintPot(float radius, float height) {
    Shape shape;
    AddStripedWall(
        shape,
        {{radius * 0.78f, 0.06f}, {radius * 0.97f, height * 0.3f}, {radius, height * 0.65f}, {radius * 0.94f, height}},
        12, 1.5f);
    AddDrips(shape, {radius * 0.98f, height - 0.05f}, height * 0.35f, 0, 0.04f);
    shape.Lathe(Zero, {{radius * 0.94f, height}, {0, height + 0.03f}}, 12);
    shape.colour = Ink;
    AddHoop(shape, {0, height, 0}, radius * 0.96f, 0.055f, 12);
    AddHoop(shape, {0, 0.06f, 0}, radius * 0.78f, 0.06f, 12);
    // The vat, 1.9 high, gets this third hoop; the pot, 0.62 high, doesn't.
    if (height > 1) AddHoop(shape, {0, height / 2, 0}, radius, 0.04f, 12);
    return shape;
}

/// Each clip throws it from the tub, above the middle of the road, into one lane.
Model Thrown(std::string name, Shape shape) {
    Model model{.name = std::move(name)};
    model.parts.push_back({"body", std::move(shape), model.skeleton.Add("body", -1, Zero)});
    for (const auto& [lane, fromSide] :
         {std::pair("left", -1.25f), std::pair("middle", 0.0f), std::pair("right", 1.25f)}) {
        // The clip ends without any shift, so the model has to stand where the thing lands. As +x
        // is the left, the left lane's clip starts 1.25 towards -x, which is over the middle of
        // the road.
        model.clips.push_back(
            Animate(model.skeleton, lane, 0.5f, false, [fromSide = fromSide](float time, Frame& frame) {
                // It lands after 0.25 s, then squashes until 0.45 s. At 0.35 s it is 0.7 times as
                // high and 1.15 times as wide.
                const float way = Clamp01(time / 0.25f), squash = 0.3f * std::sin(Pi * InverseLerp(0.25f, 0.45f, time));
                // The square makes it fall faster and faster: halfway through the time it is still
                // at 3.6 * 0.75 = 2.7.
                frame[0].shift = Vector3(fromSide * (1 - way), 3.6f * (1 - way * way), 1.5f * (1 - way));
                frame[0].turn = FromEuler({-120 * (1 - way), 0, 0});
                frame[0].scale = Vector3(1 + squash / 2, 1 - squash, 1 + squash / 2) * (0.4f + 0.6f * way);
            }));
    }
    return model;
}

/// It is long, so that it looks round from the run's low camera.
Model Target() {
    Model model{.name = "target"};
    Shape ring;
    ring.place = Place(Zero, NoRotation, {1, 1, 2.2f});
    ring.colour = Unlit(Danger);
    ring.Lathe(Zero, {{0.6f, 0.02f}, {0.58f, 0.09f}, {0.4f, 0.09f}, {0.4f, 0.03f}}, 18, true);
    ring.Lathe(Zero, {{0.2f, 0.05f}, {0, 0.06f}}, 12);
    ring.colour = Unlit(Paper);
    // The disc reaches just under the outer ring's edge at 0.4 and stays lower than the red middle
    // at 0.05, so that the layers don't fight for the same depth.
    ring.Lathe(Zero, {{0.41f, 0.035f}, {0, 0.045f}}, 18);
    model.parts.push_back({"ring", std::move(ring), model.skeleton.Add("ring", -1, Zero)});
    // One full period of the sine fits the length, so the loop closes without a jump.
    model.clips.push_back(Animate(model.skeleton, "pulse", 0.4f, true, [](float time, Frame& frame) {
        frame[0].scale = Vector3(1 + 0.1f * std::sin(2 * Pi * time / 0.4f));
    }));
    return model;
}

Model PremiumBox() {
    Shape shape;
    shape.colour = Violet;
    shape.Box({0, 0.3f, 0}, {0.42f, 0.3f, 0.34f});
    shape.colour = Gold;
    shape.Box({0, 0.68f, 0}, {0.47f, 0.11f, 0.39f}, 0.05f);
    for (const bool isFront : {true, false}) {
        const float side = isFront ? -1 : 1;
        shape.colour = Unlit(Gold);
        // The box's face is at 0.34. The coin at 0.345 and the sail at 0.35 lie in front of it one
        // after the other.
        shape.Flat(Oval({0, 0.3f}, Vector2(0.2f)), side * 0.345f, isFront);
        shape.colour = Unlit(GoldRim);
        shape.Flat(Sail({0, 0.3f}, 0.15f), side * 0.35f, isFront);
    }
    Model model{.name = "premium_box"};
    // The clip moves this joint, frame 0, and the body follows as its child.
    const int fall = model.skeleton.Add("fall", -1, Zero);
    model.parts.push_back({"body", std::move(shape), model.skeleton.Add("body", fall, Zero)});
    model.clips.push_back(
        Animate(model.skeleton, "lootBoxes_BossPortal_Crash", 1.1f, false, [](float time, Frame& frame) {
            frame[0].scale = Vector3(Clamp01(time / 0.12f)); // it falls out of the sky that the player sees
            const float way = Clamp01(time / 0.6f);
            // It lands at 0.6 s, bounces to 0.7 at about 0.83 s and lies still from 1.05 s.
            frame[0].shift.y = 9 * (1 - way * way) + 0.7f * std::sin(Pi * InverseLerp(0.6f, 1.05f, time));
        }));
    return model;
}

// ---------------------------------------------------------------- the tap scene

/// A joint without a mesh: templates hang a world's road and scenery on it, which repeat every 40 units.
Model Passing() {
    Model model{.name = "passing"};
    const int land = model.skeleton.Add("land", -1, Zero);
    // In 2.5 s the land moves 16 * 2.5 = 40 units, one repeat of the scenery, so the loop doesn't
    // show. Change speed and length together.
    model.clips.push_back(Animate(model.skeleton, "pass", 2.5f, true,
                                  [land](float time, Frame& frame) { frame[land].shift.z = -16 * time; }));
    return model;
}

/// A joint for the rays round the sun.
Model Wheel() {
    Model model{.name = "wheel"};
    model.skeleton.Add("wheel", -1, Zero);
    // 12 s at 10 degrees a second is a third of a turn, so the rays have to look the same after
    // 120 degrees.
    model.clips.push_back(Animate(model.skeleton, "turn", 12, true,
                                  [](float time, Frame& frame) { frame[0].turn = FromEuler({0, 0, 10 * time}); }));
    return model;
}

}

// Since a frame starts at rest, `move` sets just what differs, and nothing is carried over from
// the frame before.
Clip Animate(const Skeleton& skeleton, std::string name, float length, bool loops,
             const std::function<void(float, Frame&)>& move) {
    Clip clip{std::move(name), {}, loops};
    // Both ends get a frame, so a looping `move` should end as it began. The length is rounded to
    // whole frames.
    for (int number = 0; number <= RoundToInt(length * Clip::Rate); ++number) {
        clip.frames.push_back(skeleton.Rest());
        move(number / Clip::Rate, clip.frames.back());
    }
    return clip;
}

// Borrows the smoothing between poses: the values travel as the fling of otherwise plain poses.
Vector3 Way(float time, std::initializer_list<std::pair<float, Vector3>> keys) {
    Keys way;
    for (const auto& [at, value] : keys) {
        Pose pose;
        pose.fling = value;
        way.At(at, pose);
    }
    return way(time).fling;
}

std::vector<Model> BossThings() {
    return {PaintTub(),
            Hats(),
            Thrown("pot", PaintPot(0.48f, 0.62f)),
            Thrown("vat", PaintPot(0.55f, 1.9f)),
            Target(),
            PremiumBox(),
            Passing(),
            Wheel()};
}

}
