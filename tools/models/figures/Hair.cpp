/*
 * Builds the heroes' hair, and the skin and cap that share one map of the head. A point on the
 * head is given by its angle from a crown pole and a turn around it; rings of such points are
 * lofted from either pole until they meet at the hairline. Each hairdo first lays the cap, then
 * adds swinging joints to the figure and tells the shape to follow them before adding what hangs
 * there. Joint places are multiplied by the hero's size, but points given to the shape are not,
 * because the shape's own placement scales them.
 */
#include "figures/Hero.h"

namespace Models {

// The hair grows round a point behind and above the head's middle, out to the hairline.
static const Vector3 Crown = Normalised(Vector3(0, 0.5f, -0.87f));

/// How far the hairline is from the crown, in degrees: over the forehead, behind the ears, above the nape.
static float Hairline(float turn) { // 0: on top
    const float up = std::cos(turn);
    // Both sides give 86 degrees where `up` is 0, so the line has no step there. It reaches 108
    // over the forehead and 104 at the nape.
    return up > 0 ? 86 + 22 * up * up : 86 + 18 * up * up;
}

static Vector3 OnHead(float degrees, float turn, float height) {
    // At right angles to the crown, pointing up and forward, so that turn 0 runs towards the
    // forehead. At 0 degrees the point is the crown itself and at 180 the opposite pole, whatever
    // the turn; height 1 is the head's surface.
    const Vector3 top = Cross(Crown, Right) * -1.0f;
    const float away = degrees * ToRadians;
    return HeadCentre + HeadRadius * height *
                            (Crown * std::cos(away) + (top * std::cos(turn) + Right * std::sin(turn)) * std::sin(away));
}

// `from` is the pole to start at: 0 for the crown, 180 for the one opposite. A share of 1 lands on
// the hairline from either, which is what makes skin and hair meet.
static void AddHeadPart(Shape& shape, int around, const std::vector<Vector2>& profile, float from) {
    std::vector<Shape::Ring> rings;
    for (Vector2 step : profile) { // share of the way to the hairline, height
        Shape::Ring ring;
        // At the pole every turn gives the same point, so one is enough to close the shape.
        for (int i = 0; i < (step.x == 0 ? 1 : around); ++i) {
            // The half step keeps the points even on the left and right of the head.
            const float turn = 2 * Pi * (i + 0.5f) / around;
            ring.points.push_back(OnHead(from + step.x * (Hairline(turn) - from), turn, step.y));
        }
        rings.push_back(std::move(ring));
    }
    shape.Loft(rings);
}

void AddSkin(Shape& shape) {
    // The last ring goes past the hairline, so that the skin runs on beneath the hair: where the
    // line is at 108 degrees, it ends at 180 + 1.06 * (108 - 180), about 103.7. Joint and colour
    // are left to the caller.
    AddHeadPart(shape, 26, {{0, 1}, {0.15f, 1}, {0.3f, 1}, {0.45f, 1}, {0.6f, 1}, {0.75f, 1}, {0.9f, 1}, {1.06f, 1}},
                180);
}

// The thickness is a multiple of the head's radius, not a length. The rim is halfway between it
// and the skin, 1.04 for 1.08, and the last ring at 0.98 dips below the skin, so that no open edge
// shows.
void AddCrown(Shape& shape, float thickness) {
    const float rim = 0.5f + 0.5f * thickness;
    AddHeadPart(shape, 24,
                {{0, thickness},
                 {0.22f, thickness},
                 {0.44f, thickness},
                 {0.66f, thickness},
                 {0.86f, thickness},
                 {0.97f, rim},
                 {1, 0.98f}},
                0);
}

static void AddCap(const Figure& figure, Shape& shape, Colour32 colour) {
    // Joint and colour hold for what is added after them, so both come before the crown.
    shape.Follow(figure.head);
    shape.colour = colour;
    AddCrown(shape, 1.08f);
}

/// Thick in the middle, pointed at the end.
static std::function<Vector2(float)> Blade(float width, float flatness = 0.8f) {
    return [=](float t) {
        // Full width at t = 0, about 0.79 of it at 0.5 and nothing at 1. The max keeps a t rounded
        // past 1 from giving pow a negative base, which would be NaN.
        const float size = width * std::pow(std::max(0.0f, 1 - t * t), 0.8f);
        return Vector2(size, size * flatness);
    };
}

/// Three swept sails.
void KasimoHair(Figure& figure, Shape& shape, const HeroLook& look) {
    AddCap(figure, shape, look.colour);
    struct Lock {
        const char* name;
        float angle, depth, back, length, width;
    };
    for (const Lock& lock :
         {Lock{"hairTop", 2.55f, 0.03f, 0.13f, 1.2f, 0.235f}, Lock{"hairMiddle", 1.62f, -0.02f, 0.12f, 1.0f, 0.19f},
          Lock{"hairSide", 0.78f, -0.06f, 0.1f, 0.8f, 0.155f}}) {
        std::vector<Vector3> path;
        for (int i = 0; i <= 11; ++i) {
            // Each lock turns by 1.25 radians on its way out. The top one goes from 2.55 to 1.3
            // while its distance grows from 0.14 to 0.74.
            const float t = i / 11.0f, angle = lock.angle - 1.25f * t,
                        out = 0.14f + 0.5f * std::pow(t, 1.1f) * lock.length;
            path.push_back(HeadCentre + Vector3(std::cos(angle) * out, 0.05f + std::sin(angle) * out,
                                                lock.depth - lock.back * t * t));
        }
        // The joint sits at the fourth point, so the stretch before it stays with the head and
        // only the rest swings.
        const Vector3 root = path[3] * look.size, tip = path.back() * look.size;
        const int joint = figure.AddSwinging(
            lock.name, figure.head, root,
            {.tip = tip - root, .stiffness = 21, .damping = 0.28f, .weight = 0.6f, .air = 0.45f, .furthest = 14});
        shape.FollowChain({figure.head, joint}, {HeadCentre * look.size, root, tip}, 0.2f);
        shape.Tube(path, Blade(lock.width), 8);
    }
    // Without this the fringe would swing with the last lock.
    shape.Follow(figure.head);
    for (int i = 0; i < 3; ++i) { // a fringe swept the same way
        const float x = -0.2f + i * 0.17f;
        shape.Tube(
            Path({HeadCentre + Vector3(x - 0.06f, 0.3f, 0.16f), HeadCentre + Vector3(x, 0.245f, 0.27f),
                  HeadCentre + Vector3(x + 0.09f, 0.165f, 0.335f), HeadCentre + Vector3(x + 0.2f, 0.06f, 0.315f)},
                 2),
            Blade(0.115f), 7);
    }
}

/// A long braid that ends in a leaf, and a fringe to one side.
void MirenaHair(Figure& figure, Shape& shape, const HeroLook& look) {
    AddCap(figure, shape, look.colour);
    // The fringe still follows the head, as set by the cap, so it has to come before the braid's
    // chain. It starts about 0.036 wide, is widest near t = 0.44 and ends at 0.004.
    shape.Tube(Path({HeadCentre + Vector3(0.19f, 0.25f, 0.17f), HeadCentre + Vector3(0, 0.26f, 0.25f),
                     HeadCentre + Vector3(-0.22f, 0.17f, 0.235f), HeadCentre + Vector3(-0.345f, -0.02f, 0.12f),
                     HeadCentre + Vector3(-0.355f, -0.17f, 0.06f)},
                    3),
               [](float t) {
                   const float size = 0.105f * std::sin((t * 0.9f + 0.1f) * Pi) + 0.004f;
                   return Vector2(size, size * 0.62f);
               },
               8, {}, {0, 0.3f, 1});

    const std::vector<Vector3> line{
        HeadCentre + Vector3(0, 0.27f, -0.2f),      HeadCentre + Vector3(0.04f, 0.4f, -0.4f),
        HeadCentre + Vector3(0.15f, 0.22f, -0.55f), HeadCentre + Vector3(0.25f, -0.08f, -0.53f),
        HeadCentre + Vector3(0.33f, -0.35f, -0.5f), HeadCentre + Vector3(0.42f, -0.6f, -0.5f)};
    const std::vector<Vector3> path = Path(line, 5);
    std::vector<int> joints{figure.head};
    std::vector<Vector3> places{line[0] * look.size};
    constexpr const char* names[]{"braidTop", "braidMiddle", "braidEnd"};
    // Indices into `line`. The first joint spans points 1 to 3, the second 3 to 4 and the last 4
    // to 5, so each tip is the next joint's place.
    constexpr int starts[]{1, 3, 4};
    for (int i = 0; i < 3; ++i) {
        const Vector3 from = line[starts[i]] * look.size, to = line[i < 2 ? starts[i + 1] : 5] * look.size;
        // Each joint hangs on the one before, so a swing passes down the braid, and the stiffness
        // falls from 9 to 7 towards the end. `out` points backwards because the braid hangs behind
        // the body.
        joints.push_back(figure.AddSwinging(names[i], joints.back(), from,
                                            {.tip = to - from,
                                             .stiffness = 9.0f - i,
                                             .damping = 0.45f,
                                             .air = 0.6f,
                                             .furthest = 75,
                                             .leastOut = i == 0 ? -0.02f : -0.12f,
                                             .out = {0, 0, -1}}));
        places.push_back(from);
    }
    // One more place than there are joints: the end of the braid, after the last joint.
    places.push_back(line[5] * look.size);
    shape.FollowChain(joints, places, 0.09f);
    shape.Tube(
        path,
        [](float t) {
            // The last fifth, stretched to 0 to 1. The second term starts the leaf at 0.035 and
            // fades to 0, so it still ends in a point.
            if (t > 0.8f)
                return Vector2(0.1f * std::sin(std::pow((t - 0.8f) * 5, 0.7f) * Pi) + 0.035f * (1 - t) * 5); // the leaf
            // Five bulges over the first 0.8, each a little smaller than the last; the braid
            // narrows to 0.062 between them.
            return Vector2(0.062f + 0.078f * std::abs(std::sin(t / 0.8f * 5 * Pi)) * (1.1f - 0.45f * t));
        },
        8, [&](float t) { return t > 0.76f && t < 0.84f ? Ink : look.colour; });
}

/// A block, cut flat.
void DorvoHair(Figure& figure, Shape& shape, const HeroLook& look) {
    AddCap(figure, shape, look.colour);
    const Vector3 root = (HeadCentre + Vector3(0, 0.12f, 0)) * look.size,
                  tip = (HeadCentre + Vector3(0, 0.5f, 0)) * look.size;
    const int joint = figure.AddSwinging(
        "hair", figure.head, root,
        {.tip = tip - root, .stiffness = 26, .damping = 0.22f, .weight = 0.6f, .air = 0.5f, .furthest = 9});
    shape.FollowChain({figure.head, joint}, {HeadCentre * look.size, root, tip}, 0.2f);
    std::vector<Shape::Ring> rings;
    for (const Vector3& step :
         {Vector3(0.27f, 0.08f, 1), Vector3(0.345f, 0.03f, 1), Vector3(0.362f, 0.09f, 0), Vector3(0.37f, 0.28f, 0),
          Vector3(0.383f, 0.43f, 0), Vector3(0.365f, 0.472f, 0), Vector3(0.32f, 0.49f, 1), Vector3(0, 0.495f, 0)}) {
        Shape::Ring ring{{}, step.z > 0};
        constexpr float round = 0.12f; // the corners
        if (step.x == 0)
            ring.points = {HeadCentre + Vector3(0, step.y, 0)};
        else
            for (int i = 0; i < 16; ++i) {
                // Four corners of four points each, 30 degrees apart. Neighbouring corners share
                // an angle, such as 90 degrees for i = 3 and 4, and the flat side runs between
                // those two points.
                const float turn = (i / 4 * 90 + i % 4 * 30) * ToRadians, middle = (i / 4 * 90 + 45) * ToRadians;
                const auto along = [&](float part, float corner) {
                    // The corner's middle picks the side, because at a shared angle the cosine or
                    // sine is about 0 and its sign says nothing. For a half width of 0.345 the
                    // corner is centred at 0.225 and reaches out by 0.12.
                    return std::copysign(step.x - round, corner) + round * part;
                };
                const float forward = along(std::sin(turn), std::sin(middle));
                // The tilt is full at height 0.03 and gone at 0.49, so the lower edge slopes while
                // the top stays flat.
                const float slope = 0.28f * forward * (0.49f - step.y) / 0.46f; // lower behind
                ring.points.push_back(HeadCentre + Vector3(along(std::cos(turn), std::cos(middle)), step.y + slope,
                                                           forward * 0.95f - 0.015f));
            }
        rings.push_back(std::move(ring));
    }
    shape.Loft(rings);
}

/// A sprout with two leaves.
void TibboHair(Figure& figure, Shape& shape, const HeroLook& look) {
    AddCap(figure, shape, look.colour);
    for (float side : {-1.0f, 1.0f}) {
        const std::vector<Vector3> line{
            HeadCentre + Vector3(side * 0.01f, 0.3f, -0.03f), HeadCentre + Vector3(side * 0.05f, 0.47f, -0.03f),
            HeadCentre + Vector3(side * 0.2f, 0.6f, -0.05f), HeadCentre + Vector3(side * 0.38f, 0.55f, -0.08f)};
        const Vector3 root = line[0] * look.size, tip = line[3] * look.size;
        const int joint =
            figure.AddSwinging(side > 0 ? "leafLeft" : "leafRight", figure.head, root,
                               {.tip = tip - root, .stiffness = 15, .damping = 0.18f, .weight = 0.8f, .air = 0.9f});
        shape.FollowChain({figure.head, joint}, {HeadCentre * look.size, root, tip}, 0.06f);
        shape.Tube(
            Path(line, 4),
            [](float t) {
                const float size = 0.024f + 0.09f * std::sin(std::pow(t, 1.2f) * Pi);
                // The formula would leave a blunt end of 0.024 at t = 1, so the tip is closed by
                // hand.
                return t == 1 ? Vector2(0) : Vector2(size, size * 0.7f);
            },
            8);
    }
}

/// A disc.
void OskerHair(Figure& figure, Shape& shape, const HeroLook& look) {
    AddCap(figure, shape, look.colour);
    // The joint is low in the disc and may turn by 9 degrees at most, so the whole disc tips a
    // little as one piece.
    const Vector3 root = (HeadCentre + Vector3(0, 0.05f, -0.08f)) * look.size,
                  tip = (HeadCentre + Vector3(0, 0.55f, -0.12f)) * look.size;
    const int joint = figure.AddSwinging(
        "hair", figure.head, root,
        {.tip = tip - root, .stiffness = 24, .damping = 0.2f, .weight = 0.7f, .air = 0.6f, .furthest = 9});
    shape.FollowChain({figure.head, joint}, {HeadCentre * look.size, root, tip}, 0.25f);
    shape.Ball(HeadCentre + Vector3(0, 0.17f, -0.13f), {0.5f, 0.46f, 0.38f}, 28, 16);
}

}
