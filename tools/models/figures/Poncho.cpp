/*
 * Makes the poncho as a lofted bell of cloth and hangs it from eight swinging joints. `OnCloth`
 * gives the shape at rest, and cloth, flap tips and chest sign are all measured from it, so a
 * change there moves them together. `AddPoncho` adds the joints first, because the weights of the
 * vertices name them, then draws cloth, sign and collar. Last it leaves a function in
 * `figure.after` that pulls the flaps towards the hands when a pose spreads the poncho.
 */
#include "figures/Poncho.h"

#include <algorithm>

#include "figures/Hero.h"

namespace Models {
namespace {

// Places on the cloth: an angle round the body, 0 on its left, a quarter turn in front; and 0 at the neck, 1 at the
// hem.
constexpr int Around = 24;

// The power below 1 widens the cloth quickly at the shoulders: half way down the radius is already
// 0.28 of the 0.39 at the hem. The hem hangs at 0.535 in front and 0.415 behind. `inside` narrows
// the radius but leaves the height.
Vector3 OnCloth(float angle, float down, float inside = 0) {
    const float hem = 0.475f + 0.06f * std::sin(angle); // longer behind
    const float radius = 0.1f + 0.29f * std::pow(down, 0.66f) - inside;
    return {std::cos(angle) * radius * 1.07f, LerpUnclamped(0.9f, hem, down), std::sin(angle) * radius};
}

/// Eight flaps hang from the neck; the cloth between two follows both.
struct Flap {
    const char* name;
    float angle; // in turns
};
// Angles must rise from 0, as the search in the weights relies on it, and the order must match the
// enum below.
constexpr Flap Flaps[]{{"ponchoLeft", 0},           {"ponchoFrontLeft", 0.12f}, {"ponchoFront", 0.25f},
                       {"ponchoFrontRight", 0.38f}, {"ponchoRight", 0.5f},      {"ponchoBackRight", 0.62f},
                       {"ponchoBack", 0.75f},       {"ponchoBackLeft", 0.88f}};
enum { LeftSide, FrontLeft, Front, FrontRight, RightSide, BackRight, Back, BackLeft, FlapCount };

}

/// Gives every other square of the outer cloth another colour. `first` is where the cloth's triangles begin.
static void AddChequers(Shape& shape, size_t first, Colour32 colour) {
    constexpr int FirstRow = 3, LastRow = 5, CornersOfAPatch = 6;
    for (int row = FirstRow; row <= LastRow; ++row) {
        for (int patch = 0; patch < Around; ++patch) {
            // Squares are two patches wide and twelve go round. Patches 5 and 6 both give 3, so
            // one square sits in the middle of the front; patches 23 and 0 give 12 and 0, both
            // even, so the pattern closes.
            if ((row + (patch + 1) / 2) % 2 == 0) continue;
            for (int corner = 0; corner < CornersOfAPatch; ++corner) {
                uint32_t& index = shape.triangles[first + (row * Around + patch) * CornersOfAPatch + corner];
                // Neighbouring patches share vertices, and recolouring those would blur the edges.
                // Each corner gets a copy that differs in colour alone.
                Shape::Vertex vertex = shape.vertices[index];
                vertex.colour = colour;
                index = static_cast<uint32_t>(shape.vertices.size());
                shape.vertices.push_back(vertex);
            }
        }
    }
}

void AddPoncho(Figure& figure, Shape& shape, const PonchoCloth& cloth) {
    const Colour32 colour = cloth.colour;
    std::array<int, FlapCount> joints;
    for (int i = 0; i < FlapCount; ++i) {
        const float angle = Flaps[i].angle * 2 * Pi;
        const Vector3 pivot = Vector3(std::cos(angle) * 0.1f, 0.87f, std::sin(angle) * 0.09f) * figure.size;
        const Vector3 tip = OnCloth(angle, 1) * figure.size - pivot;
        const Vector3 out(std::cos(angle), 0, std::sin(angle));
        // The swing is held to at most 0.1 further in than at rest: for the left flap at size 1
        // the tip lies 0.317 out from its pivot, which makes `leastOut` 0.217.
        joints[i] = figure.AddSwinging(Flaps[i].name, figure.spine, pivot,
                                       {.tip = tip,
                                        .stiffness = 15,
                                        .damping = 0.3f,
                                        .weight = 0.9f,
                                        .air = 0.9f,
                                        .furthest = 75,
                                        .leastOut = Dot(tip, out) - 0.1f,
                                        .out = out});
    }

    const Vector3 size = figure.size;
    const int spine = figure.spine;
    // Shares each point between the spine and the two flaps on either side of it. Captures are
    // copies, since the shape keeps this function after `AddPoncho` returns.
    shape.weights = [joints, size, spine](Vector3 point) {
        point /= size;
        auto turns = static_cast<float>(std::atan2(double{point.z}, double{point.x}) / (2 * M_PI));
        if (turns < 0) turns += 1;
        int from = FlapCount - 1;
        while (from > 0 && Flaps[from].angle > turns) --from;
        const int to = (from + 1) % FlapCount;
        // After the last flap comes the first, a full turn on: at 0.94 turns the flaps are 7 and
        // 0, the gap is 1 - 0.88 = 0.12, and each gets half.
        const float gap = (to == 0 ? 1 : Flaps[to].angle) - Flaps[from].angle;
        const float between = (turns - Flaps[from].angle) / gap;
        // 1 from height 0.88 up, 0 from 0.62 down. Squared, it lets go early: at 0.75 the spine
        // has only a quarter.
        const float held = Clamp01((point.y - 0.62f) / 0.26f); // the shoulders carry it
        Weights weights;
        weights.Add(spine, held * held);
        weights.Add(joints[from], (1 - held * held) * (1 - between));
        weights.Add(joints[to], (1 - held * held) * between);
        weights.Normalise();
        return weights;
    };

    // Outside from the neck to the hem, then the lining back up.
    struct Line {
        float down, inside;
        Colour32 colour;
        bool sharp = false;
    };
    // A strip takes the colour of the line it starts from, so the mark at 0.68 colours the band
    // down to 0.8.
    std::vector<Line> lines{{0, 0, colour},     {0.12f, 0, colour},     {0.28f, 0, colour},
                            {0.48f, 0, colour}, {0.68f, 0, cloth.mark}, {0.8f, 0, colour}};
    if (cloth.chequers) {
        // Drops the band and spaces the lines so that strips 3 to 5 are about equally tall.
        // `AddChequers` counts on these rows.
        lines.resize(3);
        lines.insert(lines.end(), {{0.46f, 0, colour}, {0.64f, 0, colour}, {0.82f, 0, colour}});
    }
    lines.insert(lines.end(),
                 {{1, 0, colour, true}, {0.985f, 0.022f, Lining, true}, {0.6f, 0.022f, Lining}, {0.2f, 0.03f, Lining}});
    std::vector<Shape::Ring> rings;
    for (const Line& line : lines) {
        Shape::Ring ring{{}, line.sharp};
        for (int i = 0; i < Around; ++i) ring.points.push_back(OnCloth(2 * Pi * i / Around, line.down, line.inside));
        rings.push_back(std::move(ring));
    }
    // The shape may hold triangles already, so the chequers count from here.
    const size_t first = shape.triangles.size();
    shape.part = UpperBody;
    shape.Loft(rings, [&](int strip) { return lines[strip].colour; });
    if (cloth.chequers) AddChequers(shape, first, *cloth.chequers);

    // The sign on the chest.
    shape.colour = cloth.mark;
    // Still drawn with the cloth's weights, so the sign bends with it. With chequers it is smaller
    // and higher, as they begin at about 0.73 in front.
    shape.Lay(
        cloth.chequers ? Sail({0.005f, 0.785f}, 0.045f) : Sail({0.01f, 0.735f}, 0.08f),
        [](Vector2 p) {
            float low = 0, high = 1; // how far down the cloth this height is
            const float angle = Pi / 2;
            // Halves the range until the cloth's height matches p.y; height falls as `down` grows,
            // so a middle that is too high becomes the new `low`.
            for (int i = 0; i < 20; ++i) (OnCloth(angle, (low + high) / 2).y > p.y ? low : high) = (low + high) / 2;
            const float radius = OnCloth(angle, low).z;
            return Vector3(p, std::sqrt(std::max(0.0f, radius * radius - p.x * p.x)));
        },
        0.01f, 0.07f);

    // A rolled collar.
    shape.Follow(figure.neck);
    shape.colour = cloth.chequers.value_or(colour);
    shape.Lathe({0, 0.905f, 0}, {{0.1f, -0.05f}, {0.172f, -0.055f}, {0.21f, -0.012f}, {0.2f, 0.032f}, {0.14f, 0.055f}},
                14);

    // In a jump the side flaps go with the hands, and those beside them draw in so that the sail's lower edges curve.
    const auto tipAtRest = [size](int flap) { return OnCloth(Flaps[flap].angle * 2 * Pi, 1) * size; };
    // Keeps a reference to the figure, which must therefore stay where it is as long as this is
    // used.
    figure.after = [&figure, joints, tipAtRest, size](const Pose& pose, Frame& frame, std::vector<Matrix>& places) {
        if (pose.spread <= 0) return;
        const auto tipOf = [&](int flap) {
            return TransformPoint(places[joints[flap]], tipAtRest(flap) - figure.skeleton.joints[joints[flap]].place);
        };
        // Turns a flap towards `to` and stretches it to reach. Bring each flap just once per pose:
        // the scale is overwritten, and a second call would measure the flap already stretched.
        const auto bring = [&](int flap, Vector3 to, float share) {
            const int joint = joints[flap];
            const Vector3 pivot(places[joint][3]), tip = tipOf(flap);
            to = LerpUnclamped(tip, to, share);
            to.y = std::max(to.y, figure.ground);
            figure.Aim(joint, tip - pivot, to - pivot, frame, places);
            frame[joint].scale = Vector3(Distance(to, pivot) / Distance(tip, pivot));
            figure.Update(joint, frame, places);
        };
        const Vector3 left(places[figure.leftArm.end][3]), right(places[figure.rightArm.end][3]);
        const Vector3 alongBack = (Vector3(0, 0.4f, -0.25f) * size - figure.skeleton.joints[figure.spine].place);
        const Vector3 hanging = TransformPoint(places[figure.spine], alongBack);
        // Goes first, because the flaps beside it are placed from its new tip. The front flap is
        // never brought and only serves as a measure.
        bring(Back, hanging, pose.spread * 0.8f);
        const Vector3 front = tipOf(Front), back = tipOf(Back), lift(0, 0.04f, 0);
        bring(LeftSide, left, pose.spread);
        bring(RightSide, right, pose.spread);
        bring(BackLeft, LerpUnclamped(back, left, 0.3f) + lift, pose.spread);
        bring(BackRight, LerpUnclamped(back, right, 0.3f) + lift, pose.spread);
        bring(FrontLeft, LerpUnclamped(front, left, 0.3f) + lift, pose.spread);
        bring(FrontRight, LerpUnclamped(front, right, 0.3f) + lift, pose.spread);
    };
}

}
