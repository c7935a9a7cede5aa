/*
 * Builds the bounty boxes as four parts on one skeleton of two joints, and a rock and some coins
 * as rigid models. Each box starts from the same body, gets its decoration and then a lid, and the
 * joint last given to `Follow` decides what moves with what. The clips don't know which box they
 * move: for a given time they work out a height, squash, tip and lid angle and hand these to
 * `PoseBox`. That works because the boxes share their size and hinge.
 */
#include "things/Boxes.h"

#include "figures/Boss.h"
#include "figures/Pose.h"
#include "things/Track.h"

namespace Models {
namespace {

// Indices into the skeleton, so they have to match the order in which `BountyBoxes` adds its
// joints.
constexpr int BoxHop = 0, BoxLid = 1; // joints
constexpr float BoxHalf = 0.52f, BoxDepth = 0.42f, BoxRim = 0.76f;
// Paint lies one `PaintLayer` before the front and each further layer one more, so that
// overlapping pictures don't share a plane.
constexpr float BoxFront = BoxDepth + PaintLayer;
// Negative angles lift the lid's front edge, as the hinge is at the back; -90 would stand it
// upright, and this leans it back beyond that.
constexpr float LidOpen = -112; // degrees

/// A box without its lid. Light lies in it.
Shape BoxBody(Colour32 colour) {
    Shape shape;
    shape.Follow(BoxHop);
    shape.colour = colour;
    shape.Box({0, BoxRim / 2, 0}, {BoxHalf, BoxRim / 2, BoxDepth}, 0.02f);
    shape.colour = Unlit(GoldCentre);
    // A glowing plate at the rim stands in for a hollow: it rises 0.005 above the solid body, just
    // enough to be seen.
    shape.Box({0, BoxRim, 0}, {BoxHalf - 0.06f, 0.005f, BoxDepth - 0.06f}, 0);
    return shape;
}

void AddFlatLid(Shape& shape, Colour32 colour, Colour32 lining) {
    // What is drawn after this call moves with the lid, so decoration of the body has to come
    // before it, and ears or a handle after it.
    shape.Follow(BoxLid);
    shape.colour = colour;
    shape.Box({0, BoxRim + 0.1f, 0}, {BoxHalf + 0.06f, 0.11f, BoxDepth + 0.06f}, 0.025f);
    shape.colour = Unlit(lining);
    // The lid's underside is at `BoxRim - 0.01`; the lining reaches 0.004 below that and so covers
    // it.
    shape.Box({0, BoxRim - 0.01f, 0}, {BoxHalf - 0.03f, 0.004f, BoxDepth - 0.03f}, 0);
}

void AddBoxSeal(Shape& shape, Colour32 sail) {
    shape.colour = Unlit(Paper);
    shape.Flat(Oval({0, 0.37f}, Vector2(0.23f), 28), BoxFront);
    shape.colour = Unlit(sail);
    shape.Flat(Sail({0.01f, 0.37f}, 0.18f), BoxFront + PaintLayer);
}

Shape FreeBountyBox() {
    Shape shape = BoxBody(Hex(0x3C8F95));
    AddBoxSeal(shape, Hex(0x25707E));
    AddFlatLid(shape, Hex(0xA5D9AC), Hex(0x25707E));
    return shape;
}

Shape RaccoonBountyBox() {
    Shape shape = BoxBody(Hex(0x9A94C8));
    // Layers count from the cream face at 0: the dark patches are at 1 and the eyes at 2.
    const auto paintBothSides = [&shape](Colour32 colour, const Outline& outline, float layer) {
        shape.colour = Unlit(colour);
        shape.Flat(outline, BoxFront + layer * PaintLayer);
        shape.Flat(Mirrored(outline), BoxFront + layer * PaintLayer);
    };
    shape.colour = Unlit(Cream);
    shape.Flat(Blob({{0, 0.55f},
                     {0.25f, 0.62f},
                     {0.49f, 0.38f},
                     {0.26f, 0.13f},
                     {0, 0.06f},
                     {-0.26f, 0.13f},
                     {-0.49f, 0.38f},
                     {-0.25f, 0.62f}}),
               BoxFront);
    paintBothSides(
        Ink, Blob({{-0.02f, 0.37f}, {0.08f, 0.47f}, {0.26f, 0.52f}, {0.48f, 0.37f}, {0.26f, 0.23f}, {0.08f, 0.27f}}),
        1);
    paintBothSides(RaccoonEye, {{0.13f, 0.385f}, {0.16f, 0.32f}, {0.23f, 0.3f}, {0.3f, 0.34f}, {0.32f, 0.435f}}, 2);
    shape.colour = Ink;
    shape.Ball({0, 0.18f, BoxDepth}, {0.075f, 0.055f, 0.05f});

    AddFlatLid(shape, Hex(0xD5D0EE), Hex(0x5B5590));
    for (const float side : {-1.0f, 1.0f}) {
        // Ears lean outwards by 14 degrees and have half their depth. Their roots start 0.04 below
        // the lid's top.
        shape.place = Place({side * 0.27f, BoxRim + 0.17f, 0.12f}, AngleAxis(-side * 14, {0, 0, 1}), {1, 1, 0.5f});
        shape.colour = Ink;
        shape.Lathe(Zero, {{0.18f, 0}, {0.18f, 0.12f}, {0.13f, 0.26f}, {0.06f, 0.36f}, {0, 0.4f}}, 14);
        shape.colour = Unlit(Fur);
        // Its middle is 0.12 forward, so it reaches 0.22 against the dark cone's 0.18 and shows at
        // the front only.
        shape.Lathe({0, 0, 0.12f}, {{0.1f, 0}, {0.1f, 0.12f}, {0.06f, 0.22f}, {0, 0.29f}}, 12);
    }
    return shape;
}

/// A piece of the trunk's round lid, between two places along x.
void AddVault(Shape& shape, float from, float to, float grown) {
    // Thirteen points over a half circle, in steps of 15 degrees, from the back edge over the top
    // to the front.
    const auto ringAt = [grown](float x) {
        Shape::Ring ring{.points = {}, .sharp = true};
        for (int i = 0; i <= 12; ++i) {
            const float turn = Pi * static_cast<float>(i) / 12;
            ring.points.emplace_back(x, BoxRim + (0.36f + grown) * std::sin(turn),
                                     -(BoxDepth + 0.03f + grown) * std::cos(turn));
        }
        return ring;
    };
    // The single points at either end close the piece: the outer rings run together into them.
    shape.Loft({{{{from, BoxRim + 0.1f, 0}}}, ringAt(from), ringAt(to), {{{to, BoxRim + 0.1f, 0}}}});
}

Shape PremiumBountyBox() {
    constexpr Colour32 Strap = Hex(0x5E4FC0);
    constexpr float StrapAt = 0.36f, StrapHalf = 0.055f;
    Shape shape = BoxBody(GoldRim);
    AddBoxSeal(shape, GoldRim);
    shape.colour = Strap;
    // The straps end 0.008 below the rim, clear of the glowing plate, and stand 0.015 out from
    // front and back.
    for (const float x : {-StrapAt, StrapAt})
        shape.Box({x, BoxRim / 2 - 0.004f, 0}, {StrapHalf, BoxRim / 2 - 0.004f, BoxDepth + 0.015f}, 0);

    shape.Follow(BoxLid);
    // The same places along x as on the body, so that the straps seem to run on over the lid. The
    // colour is still `Strap` here.
    for (const float x : {-StrapAt, StrapAt}) AddVault(shape, x - StrapHalf, x + StrapHalf, 0.015f);
    shape.colour = Gold;
    AddVault(shape, -BoxHalf - 0.03f, BoxHalf + 0.03f, 0);
    shape.Box({0, BoxRim + 0.02f, 0}, {BoxHalf + 0.05f, 0.04f, BoxDepth + 0.055f}, 0.015f);
    shape.colour = Unlit(Hex(0xC4601C));
    shape.Box({0, BoxRim - 0.02f, 0}, {BoxHalf - 0.03f, 0.004f, BoxDepth - 0.03f}, 0);
    return shape;
}

Shape GadgetBountyBox() {
    constexpr Colour32 Pale = Hex(0x9CC0FF);
    Shape shape = BoxBody(Hex(0x3E7BF0));
    shape.colour = Unlit(Pale);
    shape.Flat({{-0.28f, 0.2f}, {0, 0.37f}, {-0.28f, 0.54f}}, BoxFront);
    shape.colour = Unlit(Paper);
    // It overlaps the tip of the pale arrow between x -0.02 and 0, hence a layer of its own.
    shape.Flat({{-0.02f, 0.15f}, {0.34f, 0.37f}, {-0.02f, 0.59f}}, BoxFront + PaintLayer);
    // Wings begin at x 0.48, inside the body's half width of 0.52, so that no gap shows at their
    // roots.
    const Outline wing = Blob({{0.48f, 0.26f}, {0.74f, 0.38f}, {0.94f, 0.82f}, {0.7f, 0.66f}, {0.48f, 0.56f}});
    shape.colour = Unlit(Pale);
    for (const Outline& side : {wing, Mirrored(wing)}) shape.Flat(side, 0.25f);

    AddFlatLid(shape, Hex(0xB4D0FF), Hex(0x2F4FB8));
    shape.colour = Ink;
    constexpr float Top = BoxRim + 0.2f;
    shape.Tube(Path({{-0.22f, Top, 0}, {-0.18f, Top + 0.17f, 0}, {0.18f, Top + 0.17f, 0}, {0.22f, Top, 0}}, 4),
               [](float) { return Vector2(0.04f); });
    return shape;
}

// Clips

/// 0 outside the two times, and 1 half-way between them.
float BoxBump(float from, float to, float time) { return std::sin(Pi * Clamp01((time - from) / (to - from))); }

/// `squash` above 0 is flatter and wider; `tip` and `lid` are degrees.
void PoseBox(Frame& frame, float height, float squash, float tip, float lid) {
    // Turning about the middle of the base pushes one lower edge under the ground: at 9 degrees by
    // 0.52 * 0.156, about 0.08. The same amount is added here.
    frame[BoxHop].shift.y = height + BoxHalf * std::abs(std::sin(tip * Pi / 180)); // it tips over an edge
    // Part of the lost height comes back as width: a squash of 0.2 makes it 0.8 high and 1.1 wide.
    frame[BoxHop].scale = {1 + squash / 2, 1 - squash, 1 + squash / 2};
    frame[BoxHop].turn = AngleAxis(tip, {0, 0, 1});
    frame[BoxLid].turn = AngleAxis(lid, {1, 0, 0});
}

/// It rattles ever harder, crouches, leaps and throws its lid back.
Clip OpeningClip(const Skeleton& skeleton, std::string name, float rattle) {
    Clip clip = Animate(skeleton, std::move(name), rattle + 0.5f, false, [rattle](float time, Frame& frame) {
        // Counts from the end of the rattling and is negative before it, which keeps the leap and
        // the lid's throw at 0 until then.
        const float after = time - rattle;
        const float strength = Ease(0, rattle, time) * (1 - Ease(0, 0.08f, after));
        // The lid overshoots and falls back: at 0.38 the bump adds 0.16, which makes about -130
        // degrees. It is over before the clip ends at `LidOpen`, where `opened` begins.
        const float burst = LidOpen * (Ease(0.2f, 0.32f, after) + 0.16f * BoxBump(0.28f, 0.48f, after));
        // The crouch's bump peaks at 0.085, the stretch at 0.28, and the leap below is highest at
        // 0.34.
        const float squash = 0.26f * BoxBump(-0.05f, 0.22f, after) - 0.2f * BoxBump(0.16f, 0.4f, after);
        PoseBox(frame, 0.42f * BoxBump(0.18f, 0.5f, after), squash, 9 * strength * std::sin(time * 36),
                burst - 12 * strength * std::abs(std::sin(time * 27)));
    });
    // Half a second of rattling gives three knocks, at 0.12, 0.295 and 0.47; a whole second gives
    // six.
    for (float time = 0.12f; time < rattle; time += 0.175f) clip.events.push_back({time, "PlayKnockSound"});
    clip.events.push_back({rattle + 0.1f, "PlayOpenSound"});
    clip.events.push_back({rattle + 0.25f, "PlayFlash"});
    return clip;
}

std::vector<Clip> BoxClips(const Skeleton& skeleton) {
    std::vector<Clip> clips;
    const auto add = [&](const char* name, float length, bool loops, const std::function<void(float, Frame&)>& move) {
        clips.push_back(Animate(skeleton, name, length, loops, move));
    };
    add("idle", 4, true, [](float time, Frame& frame) {
        // One breath takes two seconds, so the loop of four closes without a jump.
        PoseBox(frame, 0, 0.015f * std::sin(Pi * time), 0, -9 * BoxBump(2.6f, 3.3f, time)); // something peeps out
    });
    add("cracking", 1.5f, true, [](float time, Frame& frame) {
        // Back at 0 after 0.7 seconds; the box then stands still for the rest of the loop.
        const float strength = BoxBump(0, 0.7f, time);
        PoseBox(frame, 0, 0.03f * strength, 3 * strength * std::sin(time * 36),
                -6 * strength * std::abs(std::sin(time * 22)));
    });
    add("ready", 1.1f, true, [](float time, Frame& frame) {
        const float squash =
            0.12f * (BoxBump(0, 0.22f, time) + BoxBump(0.58f, 0.8f, time)) - 0.08f * BoxBump(0.18f, 0.5f, time);
        PoseBox(frame, 0.22f * BoxBump(0.18f, 0.6f, time), squash, 0, -20 * BoxBump(0.3f, 0.68f, time));
    });
    clips.back().events.push_back({0.35f, "PLayIdleShine"});
    add("drop", 0.6f, false, [](float time, Frame& frame) {
        // Squared below, this makes the fall ever faster. It ends at 0.3, which is also the time
        // of the knock.
        const float way = Clamp01(time / 0.3f);
        PoseBox(frame, 3.5f * (1 - way * way), 0.25f * BoxBump(0.28f, 0.55f, time), 0,
                -14 * BoxBump(0.36f, 0.6f, time));
    });
    clips.back().events.push_back({0.3f, "PlayKnockSound"});
    clips.push_back(OpeningClip(skeleton, "open", 0.5f));
    clips.push_back(OpeningClip(skeleton, "open_premium", 1));
    add("opened", 2, true,
        [](float time, Frame& frame) { PoseBox(frame, 0, 0, 0, LidOpen + 3 * std::sin(Pi * time)); });
    add("pop", 0.4f, false, [](float time, Frame& frame) {
        const float squash = 0.2f * BoxBump(0, 0.16f, time) - 0.12f * BoxBump(0.12f, 0.4f, time);
        // Begins and ends at `LidOpen`, as `opened` does, and gapes wider in between.
        PoseBox(frame, 0, squash, 0, LidOpen - 14 * BoxBump(0.08f, 0.4f, time));
    });
    add("go_up", 0.8f, false, [](float time, Frame& frame) {
        // The lid has shut at 0.2, with its knock, and the crouch is well under way before the
        // climb begins at 0.35.
        const float way = Clamp01((time - 0.35f) / 0.45f);
        PoseBox(frame, 8 * way * way, 0.22f * BoxBump(0.18f, 0.42f, time) - 0.2f * way, 0,
                LidOpen * (1 - Ease(0, 0.2f, time)));
    });
    clips.back().events = {{0.2f, "PlayKnockSound"}, {0.78f, "OnGoUpEnd"}};
    return clips;
}

Model BountyBoxes() {
    Model model{.name = "boxes/boxes"};
    model.skeleton.Add("hop", -1, Zero);
    // The hinge is at the top of the body's back edge. The joints have to be there before the
    // clips, which are built from the skeleton.
    model.skeleton.Add("lid", BoxHop, {0, BoxRim, -BoxDepth});
    model.parts.push_back({"free", FreeBountyBox()});
    model.parts.push_back({"raccoon", RaccoonBountyBox()});
    model.parts.push_back({"premium", PremiumBountyBox()});
    model.parts.push_back({"gadget", GadgetBountyBox()});
    model.clips = BoxClips(model.skeleton);
    return model;
}

/// The middle of its top is the origin.
Model BoxRock() {
    Shape shape;
    shape.colour = Hex(0x2F8791);
    // Nine sides look hewn. The rock's top, 0.8 in radius, ends under the green plate of 0.86,
    // whose 44 sides look round.
    shape.Lathe(Zero, {{1.55f, -3.2f}, {1.02f, -0.85f}, {0.8f, -0.1f}}, 9, true);
    shape.colour = Hex(0x8FCB9B);
    shape.Lathe(Zero, {{0, -0.1f}, {0.86f, -0.1f}, {0.88f, -0.05f}, {0.85f, 0}}, 44, true);
    shape.colour = Unlit(Hex(0x74BA92));
    shape.Lathe(Zero, {{0.85f, 0}, {0, 0}}, 44, true);
    return RigidModel("boxes/rock", std::move(shape));
}

Model BoxCoins() {
    Shape shape;
    // Three coins lie 0.04 apart, each 0.035 thick. The fourth is 0.22 from the middle of the
    // lowest, more than a coin's width of 0.2, so they don't touch.
    for (const Vector3 place :
         {Vector3(0, 0, 0), Vector3(0.02f, 0.04f, 0), Vector3(-0.01f, 0.08f, 0), Vector3(-0.14f, 0, 0.17f)}) {
        shape.colour = GoldRim;
        shape.Lathe(place, {{0.1f, 0}, {0.1f, 0.035f}}, 20, true);
        shape.colour = Unlit(Gold);
        shape.Lathe(place, {{0.1f, 0.035f}, {0, 0.035f}}, 20, true);
    }
    return RigidModel("boxes/coins", std::move(shape));
}

}

std::vector<Model> Boxes() { return {BountyBoxes(), BoxRock(), BoxCoins()}; }

}
