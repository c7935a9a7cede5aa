/*
 * Builds one small sailing boat out of a hull, its rigging and two hinged parts, a sign on the
 * door and a pennant. The bow points to positive x and the door to positive z. HullRing supplies
 * the skin, the white band and the deck, which keeps their edges together, while flat layers are
 * told apart by small steps in z. HubThings returns the finished boat for writing.
 */
#include "places/Daysailer.h"

namespace Models {
namespace {

constexpr Colour32 HullTeal = Hex(0x2F8791), SailTeal = Hex(0x6FB3AB), SailTealDark = Hex(0x5CA49F);
constexpr Colour32 DeckWood = Hex(0xE9A766), SunOrange = Hex(0xFF9A52), Porthole = Hex(0xFFE6C8);
constexpr float HalfLength = 1.42f, HalfBeam = 0.52f, HullDepth = 0.64f, MastX = -0.68f, SailZ = -0.34f;
constexpr Vector2 DoorCentre(0, -0.3f);

/// How far the rail rises above the deck towards the ends; the bow, on the right, is the higher.
float SheerAt(float x) { return std::pow(std::abs(x) / HalfLength, 4.0f) * (x > 0 ? 0.24f : 0.12f); }

/// The hull's outline from above, at a depth from 0 (the rail) to 1 (the keel).
Shape::Ring HullRing(float depth, float grown = 0) {
    // Half an ellipsoid cut level: at depth 0.6 the ring has 0.8 of the full length and beam and
    // lies 0.384 down. Depth must stay within 0 and 1, or the root has no real value.
    constexpr int Points = 32;
    const float width = std::sqrt(1 - depth * depth);
    Shape::Ring ring;
    for (int i = 0; i < Points; ++i) {
        const float angle = 2 * Pi * static_cast<float>(i) / Points;
        const float x = (HalfLength * width + grown) * std::cos(angle);
        const float z = -(HalfBeam * width + grown) * std::sin(angle);
        // The rise of the rail fades with depth, so the keel stays level. At the bow it is 0.24,
        // but halfway there just 0.015, because of the fourth power.
        ring.points.push_back({x, -HullDepth * depth + SheerAt(x) * (1 - depth), z});
    }
    return ring;
}

Vector3 OnHull(Vector2 point) { return Shape::FrontOf(Zero, {HalfLength, HullDepth, HalfBeam})(point); }

Shape Hull() {
    Shape hull;
    hull.colour = HullTeal;
    // The keel is a ring of a single point, since at depth 1 the ellipse shrinks to nothing.
    std::vector<Shape::Ring> rings{{.points = {{0, -HullDepth, 0}}}};
    for (float depth : {0.99f, 0.95f, 0.88f, 0.78f, 0.66f, 0.52f, 0.37f, 0.22f, 0.1f}) rings.push_back(HullRing(depth));
    hull.Loft(rings);
    hull.colour = Paper;
    // Starts at depth 0.11, slightly below the skin's last ring at 0.1, so that no gap opens
    // between teal and white.
    hull.Loft({HullRing(0.11f, 0.005f), HullRing(0.09f, 0.03f), HullRing(0, 0.03f)});
    hull.colour = Unlit(DeckWood);
    const std::vector<Vector3> rail = HullRing(0, 0.03f).points;
    for (size_t i = 0; i < rail.size(); ++i) {
        const Vector3 from = rail[i];
        const Vector3 to = rail[(i + 1) % rail.size()];
        // Joins each piece of the rail to the centre line at its own height, so the deck follows
        // the rise. The remainder in the index links the last point to the first.
        hull.Quad(from, to, {to.x, to.y, 0}, {from.x, from.y, 0}, Up);
    }

    for (float x : {-0.88f, -0.52f, 0.52f, 0.88f}) {
        hull.colour = Unlit(Porthole);
        hull.Lay(Oval({x, -0.23f}, Vector2(0.058f)), OnHull, 0.02f);
    }
    hull.colour = Unlit(Paper);
    // Frame, opening and sign stand 0.01, 0.02 and 0.03 before the widest part of the hull, so
    // they do not flicker.
    hull.Flat(Oval(DoorCentre, Vector2(0.205f), 40), HalfBeam + 0.01f);
    hull.colour = Unlit(Ink);
    hull.Flat(Oval(DoorCentre, Vector2(0.165f), 40), HalfBeam + 0.02f);
    return hull;
}

/// Cloth that shows from both sides; `layer` lifts a pattern off it.
void AddCloth(Shape& shape, const Outline& outline, Colour32 colour, float layer = 0) {
    shape.colour = Unlit(colour);
    shape.Flat(outline, SailZ + 0.012f * layer);
    // The extra 0.2 keeps the two sides apart even at layer 0: -0.34 in front and -0.3424 behind.
    // Layer 1 gives -0.328 and -0.3544, outside the plain cloth on both sides.
    shape.Flat(outline, SailZ - 0.012f * (layer + 0.2f), true);
}

/// Straight along the mast and the foot, and one curve from the clew back to the head.
Outline SailOutline(Vector2 tack, float height, float reach) {
    constexpr int Steps = 18;
    Outline outline{tack};
    for (int i = 0; i <= Steps; ++i) {
        const float up = static_cast<float>(i) / Steps;
        // From full reach at the foot to 0 at the top; halfway up, about 0.77 of the reach is
        // left.
        outline.push_back(tack + Vector2(reach * (1 - std::pow(up, 2.1f)), height * up));
    }
    // A negative reach mirrors the outline and turns its direction round; reversing it restores
    // the direction that Flat gets from the other sail.
    if (reach < 0) std::ranges::reverse(outline);
    return outline;
}

Shape Rigging() {
    Shape rig;
    rig.colour = Ink;
    rig.RoundLimb({MastX, 0, SailZ}, {MastX, 2.36f, SailZ}, 0.036f, 0.028f);
    rig.RoundLimb({MastX, 0.13f, SailZ}, {1.08f, 0.13f, SailZ}, 0.02f, 0.02f, 6);
    AddCloth(rig, SailOutline({MastX + 0.06f, 0.16f}, 2.0f, 1.66f), SailTeal);
    AddCloth(rig, SailOutline({MastX + 0.06f, 0.16f}, 2.0f, 0.3f), SailTealDark, 1);

    const float edge = MastX - 0.06f;
    AddCloth(rig, SailOutline({edge, 0.16f}, 2.08f, -0.66f), Paper);
    Outline sun = Oval({edge, 0.86f}, Vector2(0.25f), 32);
    // Cuts the sun in half along the sail's straight edge. The margin of 0.001 keeps points on the
    // edge itself that rounding has pushed over.
    std::erase_if(sun, [edge](Vector2 point) { return point.x > edge + 0.001f; });
    AddCloth(rig, sun, SunOrange, 1);
    // The stripes end just inside the curve: at the upper one's top, 0.4, the sail still reaches
    // 0.653 from the edge and the stripe 0.65.
    for (float y : {0.24f, 0.35f})
        AddCloth(rig, {{edge - 0.652f, y}, {edge, y}, {edge, y + 0.05f}, {edge - 0.65f, y + 0.05f}}, Ink, 1);
    return rig;
}

Model Daysailer() {
    Shape sign;
    sign.colour = Unlit(Paper);
    sign.Flat(Sail(DoorCentre, 0.1f), HalfBeam + 0.03f);
    Shape pennant;
    AddCloth(pennant,
             {{MastX, 2.2f}, {MastX + 0.2f, 2.22f}, {MastX + 0.38f, 2.26f}, {MastX + 0.2f, 2.32f}, {MastX, 2.35f}},
             SaffronBay.roof);

    Model model{.name = "hub/daysailer"};
    // Gives a part a joint of its own without a parent, placed at the hinge, so that it turns
    // around that point. The shapes themselves are drawn in the boat's coordinates.
    const auto addHinged = [&](const char* name, Vector3 hinge, Shape shape) {
        model.parts.push_back({name, std::move(shape), model.skeleton.Add(std::string(name) + "Hinge", -1, hinge)});
    };
    model.parts.push_back({"hull", Hull()});
    model.parts.push_back({"rigging", Rigging()});
    addHinged("door", {DoorCentre, HalfBeam}, std::move(sign));
    addHinged("pennant", {MastX, 2.27f, SailZ}, std::move(pennant));
    return model;
}

}

std::vector<Model> HubThings() { return {Daysailer()}; }

}
