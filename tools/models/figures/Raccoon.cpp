/*
 * Builds the raccoon as a figure with joints, and the striped sail it flies under as a rigid
 * model. MakeRaccoon passes one Shape through the helpers; Follow or FollowChain picks the joints
 * and `colour` the paint for whatever is drawn next, so the order of these lines matters. The eyes
 * gather in a second Shape that becomes a part of its own. AddHead and AddTail also add joints, so
 * the skeleton is copied and clips are made after both have run. OnPear shares the body's surface
 * with the clothes.
 */
#include "figures/Raccoon.h"

#include <algorithm>

namespace Models {
namespace {

// Radius and height of the body's outline, from the bottom up. The heights have to rise from point
// to point, because OnPear searches them in order and divides by the step between two of them.
const std::vector<Vector2> Pear{{0, 0.05f},      {0.22f, 0.065f}, {0.34f, 0.16f}, {0.385f, 0.33f},
                                {0.355f, 0.51f}, {0.28f, 0.69f},  {0.2f, 0.81f},  {0.1f, 0.85f}};

void AddBody(const Figure& figure, Shape& shape) {
    const auto& joints = figure.skeleton.joints;
    shape.colour = Fur;
    shape.FollowChain({figure.hips, figure.spine, figure.neck},
                      {joints[figure.hips].place, joints[figure.spine].place, joints[figure.neck].place}, 0.12f);
    shape.Lathe({0, 0, 0}, Pear, 18);
    shape.colour = Cream;
    // The belly spans heights 0.105 to 0.635 (0.37 plus or minus 0.265), well within the pear's
    // 0.05 to 0.85. Its lift of 0.016 keeps it below the apron, which is laid at 0.034.
    shape.Lay(Oval({0, 0.37f}, {0.225f, 0.265f}, 18), OnPear, 0.016f, 0.1f);
}

void AddLimbs(const Figure& figure, const Figure::Arm& arm, const Figure::Arm& leg, Shape& shape, float side) {
    const auto& joints = figure.skeleton.joints;
    const auto& m = RaccoonMeasures;
    // The measures hold for the left side, at positive x. Multiplying by `side` mirrors them: the
    // hand at x = 0.72 goes to -0.72 for the right arm.
    const Vector3 across(side, 1, 1), shoulder = m.shoulder * across, elbow = m.elbow * across, hand = m.hand * across;
    shape.FollowChain({arm.upper, arm.lower, arm.end},
                      {joints[arm.upper].place, joints[arm.lower].place, joints[arm.end].place}, 0.09f);
    shape.colour = Fur;
    // The arm starts 0.1 inside the shoulder with radius 0, so its closed end is hidden in the
    // body. From there the radius shrinks from 0.112 towards 0.076 at t = 1, just inside the ball
    // of the hand.
    shape.Tube(
        {shoulder - Vector3(0.1f * side, 0, 0), shoulder - Vector3(0.05f * side, 0, 0),
         LerpUnclamped(shoulder, elbow, 0.4f), LerpUnclamped(shoulder, elbow, 0.8f), LerpUnclamped(elbow, hand, 0.2f),
         LerpUnclamped(elbow, hand, 0.6f), LerpUnclamped(elbow, hand, 0.95f)},
        [](float t) { return Vector2(t == 0 ? 0 : 0.112f - 0.036f * t); }, 9);
    shape.Follow(arm.end);
    shape.colour = Ink;
    shape.Ball(hand + Vector3(0.035f * side, 0, 0), {0.1f, 0.085f, 0.09f}, 9, 6);

    const Vector3 ankle = m.ankle * across;
    shape.FollowChain({leg.upper, leg.lower, leg.end},
                      {joints[leg.upper].place, joints[leg.lower].place, joints[leg.end].place}, 0.04f);
    shape.colour = Fur;
    // One straight limb from the hip to just above the ankle; the measured knee is not used here,
    // and the bend comes from the three joints of the chain.
    shape.RoundLimb(m.hip * across, ankle + Vector3(0, 0.03f, 0), 0.13f, 0.09f, 9);
    shape.Follow(leg.end);
    shape.colour = Ink;
    // The sole nearly touches the ground: the ankle is at 0.07 and the ball is 0.068 high from its
    // middle, which leaves 0.002.
    shape.Ball(ankle + Vector3(0, 0, 0.12f), {0.118f, 0.068f, 0.17f}, 10, 6, 0.9f);
}

void AddHead(Figure& figure, Shape& shape, Shape& eyeShape) {
    const int head = figure.head;
    shape.Follow(head);
    shape.colour = Fur;
    shape.Ball(RaccoonHead, RaccoonHeadRadius, 20, 11);
    // Joint and colour are set anew in each pass, because the ear leaves the shape on its own
    // joint and in cream.
    for (float side : {-1.0f, 1.0f}) {
        shape.Follow(head);
        shape.colour = Fur; // a tuft on the cheek
        // Flattened, 0.18 by 0.14 at the root. The formula alone would end at 0.015, so t = 1 is
        // forced to 0 to close the point.
        shape.Tube(
            {RaccoonHead + Vector3(side * 0.3f, -0.04f, 0), RaccoonHead + Vector3(side * 0.42f, -0.09f, -0.01f),
             RaccoonHead + Vector3(side * 0.52f, -0.135f, -0.02f), RaccoonHead + Vector3(side * 0.6f, -0.17f, -0.03f)},
            [](float t) { return Vector2(t == 1 ? 0 : 0.18f - 0.165f * t, t == 1 ? 0 : 0.14f - 0.125f * t); }, 8);

        // The ear leans outward by 0.42 for 1 up, about 23 degrees. `up` is used twice, for the
        // tip of the swinging joint and for the axis of the drawn ear, so that both agree.
        const Vector3 root = RaccoonHead + Vector3(side * 0.28f, 0.2f, -0.02f),
                      up = Normalised(Vector3(side * 0.42f, 1, 0));
        const int ear =
            figure.AddSwinging(side > 0 ? "earLeft" : "earRight", head, root,
                               {.tip = up * 0.25f, .stiffness = 26, .damping = 0.25f, .air = 0.5f, .furthest = 25});
        shape.Follow(ear);
        // The ear is drawn upright from its own root and `place` gives it the lean. Without the
        // restoring line below, the lean would carry over to the rest of the head.
        const Matrix kept = shape.place;
        shape.place = Place(root, FromTo(Up, up), Vector3(1));
        shape.colour = Ink;
        shape.Ball({0, 0.1f, 0}, {0.128f, 0.175f, 0.07f}, 12, 7);
        shape.colour = Cream;
        shape.Lay(Oval({0, 0.1f}, {0.075f, 0.112f}, 12), Shape::FrontOf({0, 0.1f, 0}, {0.128f, 0.175f, 0.07f}), 0.014f,
                  0.06f);
        shape.place = kept;
    }

    // Outlines of the face count from the middle of the head. The lifts set the order of the
    // layers: cream 0.013, mask 0.023, eye 0.033, pupil 0.042; equal lifts would make two layers
    // flicker through each other.
    const auto ground = Shape::FrontOf(RaccoonHead, RaccoonHeadRadius);
    const auto lay = [&](const Outline& outline, Colour32 colour, float above, float edge = 0.13f) {
        shape.colour = colour;
        shape.Lay(outline, ground, above, edge);
    };
    shape.Follow(head);
    lay(Blob({{-0.42f, -0.02f},
              {-0.33f, 0.13f},
              {-0.17f, 0.19f},
              {0, 0.06f},
              {0.17f, 0.19f},
              {0.33f, 0.13f},
              {0.42f, -0.02f},
              {0.3f, -0.17f},
              {0.12f, -0.24f},
              {-0.12f, -0.24f},
              {-0.3f, -0.17f}},
             3),
        Cream, 0.013f);

    // Adds the joints that the grin and the open mouth follow further down, so it has to come
    // before them.
    const Figure::Face face = figure.AddFace(RaccoonHead, RaccoonHead + Vector3(0, -0.02f, 0.3f));
    for (bool mirrored : {false, true}) {
        // The outlines are written for positive x, and the second pass mirrors them, so a change
        // to one side reaches both.
        const auto half = [&](Outline outline) { return mirrored ? Mirrored(std::move(outline)) : outline; };
        shape.Follow(head); // the mask: two sails that meet at the nose
        lay(half(Blob({{0.02f, 0.015f},
                       {0.12f, 0.115f},
                       {0.25f, 0.105f},
                       {0.4f, -0.03f},
                       {0.35f, -0.115f},
                       {0.2f, -0.115f},
                       {0.07f, -0.05f}},
                      3)),
            Ink, 0.023f);
        // No Follow is needed for eyeShape, since MakeRaccoon ties the whole part to the joint
        // `eyes`.
        eyeShape.colour = Unlit(RaccoonEye);
        eyeShape.Lay(half(Blob({{0.1f, -0.002f},
                                {0.175f, 0.026f},
                                {0.258f, 0.034f},
                                {0.272f, -0.004f},
                                {0.25f, -0.048f},
                                {0.205f, -0.074f},
                                {0.155f, -0.076f},
                                {0.112f, -0.048f}},
                               2)),
                     ground, 0.033f, 0.2f);
        eyeShape.colour = Ink;
        eyeShape.Lay(half(Blob({{0.15f, 0.01f},
                                {0.196f, 0.027f},
                                {0.206f, -0.012f},
                                {0.192f, -0.046f},
                                {0.168f, -0.052f},
                                {0.146f, -0.022f}},
                               2)),
                     ground, 0.042f, 0.2f);
    }
    shape.Follow(head);
    // The muzzle reaches z = 0.47, beyond the head's 0.40, so the mouths are laid on the muzzle
    // and not on `ground`.
    const Vector3 muzzle = RaccoonHead + Vector3(0, -0.115f, 0.29f), muzzleRadius(0.135f, 0.095f, 0.12f);
    shape.colour = Cream;
    shape.Ball(muzzle, muzzleRadius, 12, 7);
    shape.colour = Ink;
    shape.Ball(RaccoonHead + Vector3(0, -0.055f, 0.4f), {0.055f, 0.042f, 0.04f}, 9, 5);
    const auto onMuzzle = Shape::FrontOf(muzzle, muzzleRadius);
    shape.Follow(face.smile); // a lopsided grin
    shape.Lay(Stroke({{-0.082f, -0.03f}, {-0.03f, -0.055f}, {0.03f, -0.05f}, {0.1f, -0.01f}}, 0.02f, 3), onMuzzle,
              0.008f, 0.2f);
    // This mouth overlaps the grin but has a joint of its own, so the two can be moved separately.
    shape.Follow(face.shout);
    shape.colour = Mouth;
    shape.Lay(Oval({0.005f, -0.045f}, {0.05f, 0.034f}, 10), onMuzzle, 0.009f, 0.2f);
}

void AddTail(Figure& figure, Shape& shape) {
    // Joints and mesh sample the same curve, 10 places for the one and 37 for the other, so the
    // joints run along the middle of the tail.
    const std::vector<Vector3> places = EvenPath(TailAtRest(), TailJoints);
    std::vector<int> joints;
    for (int i = 0; i < TailJoints; ++i)
        joints.push_back(
            figure.skeleton.Add("tail" + std::to_string(i + 1), i == 0 ? figure.hips : joints.back(), places[i]));
    shape.FollowChain(joints, places, 0.11f);
    constexpr int pieces = 37, red = 28;
    shape.Tube(
        EvenPath(TailAtRest(), pieces),
        [](float t) {
            // The tail thickens from 0.07 to 0.2 at t = 0.625 and keeps that until the brush.
            // There u runs from 0 to 1: the size first swells by about 2% at u = 0.2, then falls
            // to 0 at the tip.
            float size = 0.07f + 0.13f * std::sin(std::min(t * 1.6f, 1.0f) * Pi / 2);
            if (t > 0.72f) { // the brush
                const float u = (t - 0.72f) / 0.28f;
                size *= (1 + 0.4f * u) * (1 - std::pow(u, 1.8f));
            }
            return Vector2(size);
        },
        12,
        [](float t) {
            // Stripes are four rings wide, starting with fur: rings 0 to 3 fur, 4 to 7 ink, and so
            // on to fur at 24 to 27. From ring 28 on, the tip is red.
            const int ring = static_cast<int>(t * pieces);
            return ring >= red ? Danger : ring / 4 % 2 ? Ink : Fur;
        });
}

}

Vector3 OnPear(Vector2 p) {
    // The smoothed outline is worked out at the first call and kept. Path takes points in space,
    // hence the z of 0.
    static const std::vector<Vector3> line = [] {
        std::vector<Vector3> through;
        for (Vector2 step : Pear) through.emplace_back(step, 0);
        return Path(through, 10);
    }();
    // Starts at 1 and stops at the last point, so that i - 1 and i are both valid even for heights
    // outside the pear.
    size_t i = 1;
    while (i + 1 < line.size() && line[i].y < p.y) ++i;
    const float radius = Lerp(line[i - 1].x, line[i].x, (p.y - line[i - 1].y) / (line[i].y - line[i - 1].y));
    // Depth follows from the circle at that height: radius 0.385 and x = 0.1 give about 0.37.
    // Where x comes near or passes the radius, the floor of 0.01 keeps the root real and the depth
    // at 0.1.
    return {p, std::sqrt(std::max(0.01f, radius * radius - p.x * p.x))};
}

const std::vector<Vector3>& TailAtRest() {
    // Leaves the body 0.24 behind its middle, swings to the left and climbs to 1.8, higher than
    // the top of the head at 1.395.
    static const std::vector<Vector3> path{{0, 0.26f, -0.24f},     {0.3f, 0.25f, -0.44f}, {0.58f, 0.5f, -0.48f},
                                           {0.62f, 0.95f, -0.42f}, {0.5f, 1.36f, -0.38f}, {0.62f, 1.8f, -0.34f}};
    return path;
}

Model MakeRaccoon(bool far, ClipMaker clips) {
    Figure figure(RaccoonMeasures, Vector3(1));
    Shape shape;
    // Has to be set before anything is drawn. The helpers add the same joints whatever the detail,
    // so both versions share one skeleton.
    shape.detail = far ? 0.5f : 1;
    AddBody(figure, shape);
    AddLimbs(figure, figure.leftArm, figure.leftLeg, shape, 1);
    AddLimbs(figure, figure.rightArm, figure.rightLeg, shape, -1);
    Shape eyes;
    AddHead(figure, shape, eyes);
    AddTail(figure, shape);
    figure.skeleton.Add("sail", figure.root, {0, 1.4f, 0.1f});

    Model model{.name = far ? "raccoon_far" : "raccoon", .skeleton = figure.skeleton};
    // The far version gets no clips, even if the caller passes a ClipMaker.
    if (!far) model.clips = clips(figure);
    model.parts.push_back({"body", std::move(shape)});
    model.parts.push_back({"eyes", std::move(eyes), figure.skeleton.Find("eyes")});
    return model;
}

Model MakeRaccoonSail() {
    Shape shape; // from the bar that the hands hold, at the origin
    const Vector3 peak(0, 1.16f, -0.05f), keel(0, 0.28f, -0.28f);
    for (float side : {-1.0f, 1.0f}) {
        const Vector3 wing(side * 1.3f, 0.14f, -0.2f);
        // Five bands from the peak down to the edge between wing and keel. Band 1 runs from 0.2 to
        // 0.4 of the way; band 0 starts at the peak itself, where a and b coincide, so it is a
        // triangle.
        for (int i = 0; i < 5; ++i) {
            shape.colour = i % 2 ? Paper : Danger;
            const float from = i / 5.0f, to = (i + 1) / 5.0f;
            const Vector3 a = LerpUnclamped(peak, wing, from), b = LerpUnclamped(peak, keel, from),
                          c = LerpUnclamped(peak, keel, to), d = LerpUnclamped(peak, wing, to);
            // Two quads with opposite winding make the cloth visible from both sides. Mirroring x
            // turns the winding over, so the order is swapped to let the first quad face the same
            // way in both halves.
            if (side > 0) {
                shape.Quad(a, b, c, d);
                shape.Quad(d, c, b, a);
            } else {
                shape.Quad(d, c, b, a);
                shape.Quad(a, b, c, d);
            }
        }
        shape.colour = Ink;
        shape.RoundLimb(peak, wing, 0.022f, 0.022f, 5);
        shape.RoundLimb(Vector3(side * 0.56f, 0, 0), Vector3(side * 0.4f, 0.5f, -0.13f), 0.014f, 0.014f, 5);
    }
    shape.RoundLimb({-0.58f, 0, 0}, {0.58f, 0, 0}, 0.026f, 0.026f, 6);
    shape.RoundLimb(peak, keel, 0.018f, 0.018f, 5);
    return RigidModel("raccoon_sail", std::move(shape));
}

}
