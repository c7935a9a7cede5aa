/*
 * Builds each outfit as a model of its own, to be worn over a hero. `Outfits` passes every hero's
 * look with an `OutfitLook` to `Dress`, which shapes that hero anew for its skeleton and poncho
 * and then draws breeches, cuffs, boots and extras into the poncho's mesh. The pieces set the
 * shape's part, colour and followed joint before they draw, and these hold until something sets
 * them again. Cap and goggles become separate meshes placed from the head's joint.
 */
#include "figures/Outfit.h"

#include "figures/Hero.h"

namespace Models {
namespace {

constexpr Colour32 NightBlue = Hex(0x33409E), Starlight = Hex(0xA9B8F5), LanternLight = Unlit(Hex(0xFFEFB0)),
                   Lens = Hex(0xC4ECF2);

struct OutfitLook {
    std::string name;
    PonchoCloth poncho;
    Colour32 cap, breeches;
    Colour32 leather; // cuffs and boots
    Colour32 light;   // wings and edges
    bool hasExtras;   // goggles, pennant and lantern
};

// The seat follows the hips, each thigh its own leg. The thigh's ball reaches from 0.295 up to
// 0.545, well into the seat that begins at 0.34, so that no gap opens when the leg swings.
void AddBreeches(const Figure& figure, Shape& shape, const OutfitLook& outfit) {
    shape.part = LowerBody;
    shape.colour = outfit.breeches;
    shape.Follow(figure.hips);
    shape.Lathe({0, 0, 0}, {{0, 0.34f}, {0.165f, 0.36f}, {0.232f, 0.46f}, {0.236f, 0.53f}, {0.23f, 0.6f}, {0, 0.6f}},
                12);
    for (const auto& [leg, side] : {std::pair(figure.leftLeg, 1.0f), std::pair(figure.rightLeg, -1.0f)}) {
        shape.Follow(leg.upper);
        shape.colour = outfit.breeches;
        shape.Ball({side * 0.145f, 0.42f, 0.005f}, {0.148f, 0.125f, 0.17f}, 16, 8);
        shape.colour = outfit.light;
        // The profile's heights count from the centre: the trim runs from 0.335 - 0.045 = 0.29 to
        // 0.375, with the knee at 0.295.
        shape.Lathe({side * 0.13f, 0.335f, 0.005f},
                    {{0.11f, -0.045f}, {0.142f, -0.03f}, {0.152f, 0.02f}, {0.12f, 0.04f}}, 16);
    }
}

// `side` is 1 for the left arm and -1 for the right, and mirrors x.
void AddCuff(const Figure::Arm& arm, Shape& shape, const OutfitLook& outfit, float side) {
    const Vector3 across(side, 1, 1);
    const Vector3 hand = HeroMeasures.hand * across;
    // The arm is straight at rest, with the elbow on the line from shoulder to hand, so this is
    // also the way along the forearm.
    const Vector3 back = Normalised(HeroMeasures.shoulder * across - hand);
    shape.part = Hands;
    shape.Follow(arm.end);
    shape.Tube(
        {hand + back * 0.02f, hand + back * 0.03f, hand + back * 0.1f, hand + back * 0.125f, hand + back * 0.13f},
        [](float t) {
            // One radius for each of the five points: t = 0.25 gives index 1, t = 1 gives 4.
            // Another point needs another size and another factor than 4.
            constexpr float sizes[]{0.07f, 0.088f, 0.11f, 0.122f, 0.06f};
            return Vector2(sizes[RoundToInt(t * 4)]);
        },
        10, [&](float t) { return t < 0.5f ? outfit.leather : outfit.light; });
}

// The boot is 1.09 times as thick as the hero's own, which stays inside it. Its wing then follows
// the ankle's joint as one stiff piece.
void AddWingedBoot(const Figure& figure, const Figure::Arm& leg, Shape& shape, const OutfitLook& outfit, float side) {
    shape.part = Feet;
    AddBoot(figure, leg, shape, outfit.leather, side, 1.09f);
    shape.Follow(leg.end);
    shape.colour = outfit.light;
    const Vector3 root(side * 0.225f, 0.15f, -0.01f);
    for (const Vector3& feather :
         {Vector3(0.13f, 0.2f, -0.12f), Vector3(0.17f, 0.1f, -0.15f), Vector3(0.14f, 0.01f, -0.13f)}) {
        const Vector3 reach = feather * Vector3(side, 1, 1);
        // A feather is widest about its middle: a third of the way along the factor is 0.6 + 0.4 *
        // 0.87 = 0.95. At t = 1 the sine is about 0, which would leave 0.6, so the point is set to
        // 0 by itself.
        shape.Tube(
            {root, root + reach * 0.35f, root + reach * 0.7f, root + reach},
            [](float t) { return Vector2(0.046f, 0.022f) * (t == 1 ? 0 : 0.6f + 0.4f * std::sin(t * Pi)); }, 6);
    }
}

/// On the side that no hero's hair sweeps to.
void AddPennant(const Figure& figure, Shape& shape, const HeroLook& look) {
    const Vector3 foot(-0.14f, 0.6f, -0.3f), top(-0.56f, 1.58f, -0.62f);
    shape.part = BackPart;
    shape.Follow(figure.spine);
    shape.colour = Ink;
    shape.RoundLimb(foot, top, 0.017f, 0.014f, 5);
    shape.colour = look.trim;
    shape.Ball(top, Vector3(0.04f), 7, 5);
    // The flag takes the pole from 72% to 96% of its length and narrows to a tip. At 42% of the
    // way to the tip the trim gives way to the hero's colour.
    const Vector3 high = LerpUnclamped(foot, top, 0.96f), low = LerpUnclamped(foot, top, 0.72f);
    const Vector3 tip = (high + low) / 2.0f + Vector3(-0.36f, -0.06f, -0.2f);
    const Vector3 highMiddle = LerpUnclamped(high, tip, 0.42f), lowMiddle = LerpUnclamped(low, tip, 0.42f);
    shape.colour = Unlit(look.trim);
    // Each piece of the flag is drawn twice, the second time with its corners in reverse, so that
    // it shows from both sides.
    shape.Quad(high, low, lowMiddle, highMiddle);
    shape.Quad(highMiddle, lowMiddle, low, high);
    shape.colour = Unlit(look.colour);
    shape.Triangle(highMiddle, lowMiddle, tip);
    shape.Triangle(tip, lowMiddle, highMiddle);
}

void AddLantern(const Figure& figure, Shape& shape) {
    const Vector3 middle(0.25f, 0.385f, 0.27f);
    shape.part = SpecialItem;
    shape.Follow(figure.hips);
    shape.colour = LanternLight;
    shape.Ball(middle, {0.075f, 0.075f, 0.075f}, 10, 6);
    shape.colour = Ink;
    shape.Lathe(middle, {{0, 0.05f}, {0.066f, 0.05f}, {0.03f, 0.095f}, {0, 0.1f}}, 8, true);
    shape.Lathe(middle, {{0, -0.088f}, {0.052f, -0.088f}, {0.052f, -0.058f}, {0, -0.058f}}, 8, true);
    // Bars on both sides and in front; the place of a fourth faces the body.
    for (const Vector3& bar : {Vector3(0.074f, 0, 0), Vector3(-0.074f, 0, 0), Vector3(0, 0, 0.074f)})
        shape.Tube(
            {middle + bar * 0.7f - Up * 0.06f, middle + bar * 1.05f, middle + bar * 0.8f + Up * 0.055f},
            [](float) { return Vector2(0.008f); }, 4);
    // The cord ends at the breeches: 0.17 and 0.15 lie 0.227 from the middle, where the cloth's
    // radius at height 0.57 is about 0.233.
    shape.RoundLimb(middle + Vector3(0, 0.09f, 0), {0.17f, 0.57f, 0.15f}, 0.01f, 0.01f, 5);
}

/// An empty shape that is drawn in the model's measures and has its origin at the head's joint.
Shape AtTheHead(const HeroLook& look, SkinPart part) {
    Shape shape;
    // Maps a place p of the model to (p - head) * size. The head's middle at 1.19 thus lands 0.27
    // * size.y above the joint at 0.92.
    shape.place = Place(-HeroMeasures.head * look.size, NoRotation, look.size);
    shape.part = part;
    return shape;
}

Shape Cap(const HeroLook& look, const OutfitLook& outfit) {
    Shape shape = AtTheHead(look, HeadPart);
    // Multiplied from the right, so the cap is first turned about its own origin, then put on the
    // head, and only then moved and scaled with it. The other order would turn it about the joint.
    shape.place *= Place(HeadCentre + look.capPlace, FromEuler(look.capTurn), Vector3(1));
    shape.colour = Ink;
    shape.Lathe(Zero, {{0, -0.04f}, {0.165f, -0.04f}, {0.168f, 0.065f}}, 14, true);
    shape.Ball({0, 0.012f, 0.13f}, {0.15f, 0.018f, 0.14f}, 12, 5);
    shape.colour = outfit.cap;
    shape.Lathe(Zero, {{0.168f, 0.065f}, {0.225f, 0.115f}, {0.232f, 0.145f}, {0.19f, 0.175f}, {0, 0.19f}}, 14);
    shape.colour = Unlit(look.colour);
    shape.Ball({0, 0.075f, 0.18f}, {0.042f, 0.042f, 0.022f}, 8, 5);
    return shape;
}

/// The glass lies between the face and the eyes, so that they stay as clear as they are.
Shape Goggles(const HeroLook& look) {
    Shape shape = AtTheHead(look, FacePart);
    const auto face = Shape::FrontOf(HeadCentre, HeadRadius);
    for (float side : {-1.0f, 1.0f}) {
        const Outline glass = Oval({side * 0.128f, -0.025f}, {0.112f, 0.102f}, 24);
        shape.colour = Lens;
        shape.Lay(glass, face, 0.0085f, 0.06f);
        std::vector<Vector3> rim;
        for (Vector2 point : glass) rim.push_back(face(point) + Vector3(0, 0, 0.022f));
        // The first point comes again at the end to close the ring.
        rim.push_back(rim[0]);
        shape.colour = Ink;
        shape.Tube(rim, [](float) { return Vector2(0.016f, 0.034f); }, 6);

        std::vector<Vector3> strap;
        // Six points from 42 to 122 degrees, counted from straight ahead, so the strap passes the
        // side of the head and stops behind it. It climbs on the way, and the factor 1.03 keeps it
        // just off the skin.
        for (int degrees = 42; degrees <= 122; degrees += 16) {
            const float turn = degrees * ToRadians;
            const Vector3 direction(side * std::sin(turn), -0.05f + 0.24f * (turn - 0.7f), std::cos(turn));
            strap.push_back(HeadCentre + HeadRadius * 1.03f * Normalised(direction));
        }
        shape.colour = look.trim;
        shape.Tube(strap, [](float) { return Vector2(0.016f, 0.042f); }, 5, {}, Up);
    }
    return shape;
}

// The skeleton has to be the hero's own, joint for joint, because the gear's weights refer to
// joints by number. That is why the whole hero is shaped here although only its poncho is kept.
Model Dress(const HeroLook& look, const OutfitLook& outfit) {
    Figure figure(HeroMeasures, look.size);
    // Must come before the skeleton is copied into the model, since it adds the joints of face,
    // poncho and hair.
    Shape gear = ShapeHero(figure, look, outfit.poncho).poncho;
    AddBreeches(figure, gear, outfit);
    AddCuff(figure.leftArm, gear, outfit, 1);
    AddCuff(figure.rightArm, gear, outfit, -1);
    AddWingedBoot(figure, figure.leftLeg, gear, outfit, 1);
    AddWingedBoot(figure, figure.rightLeg, gear, outfit, -1);
    if (outfit.hasExtras) {
        AddPennant(figure, gear, look);
        AddLantern(figure, gear);
    }

    Model model{.name = "outfits/" + look.name + "_" + outfit.name, .skeleton = figure.skeleton};
    model.parts = {{"gear", gear}, {"cap", Cap(look, outfit)}};
    if (outfit.hasExtras) model.parts.push_back({"goggles", Goggles(look)});
    return model;
}

}

std::vector<Model> Outfits() {
    std::vector<Model> outfits;
    for (const HeroLook& look : Heroes()) {
        outfits.push_back(Dress(look, {.name = "regatta",
                                       .poncho = {.colour = look.colour, .chequers = look.trim},
                                       .cap = look.trim,
                                       .breeches = Lerp(look.trim, NightBlue, 0.7f),
                                       .leather = look.colour,
                                       .light = look.trim,
                                       .hasExtras = true}));
    }
    // Only the first hero has this one. The list from `Heroes` lives until the end of the
    // statement, so the reference to its front holds while `Dress` runs.
    outfits.push_back(Dress(Heroes().front(), {.name = "night",
                                               .poncho = {.colour = NightBlue, .chequers = Starlight, .mark = Paper},
                                               .cap = NightBlue,
                                               .breeches = NightBlue,
                                               .leather = NightBlue,
                                               .light = Starlight,
                                               .hasExtras = false}));
    return outfits;
}

}
