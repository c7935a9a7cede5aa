#pragma once

#include <algorithm>
#include <functional>

#include "shapes/Outline.h"
#include "shapes/Palette.h"

namespace Models {

/// How much a point follows each of up to four joints.
class Weights {
public:
    std::array<uint8_t, 4> joint{};
    std::array<float, 4> share{};

    Weights() = default;
    explicit Weights(int single) { Add(single, 1); }
    void Add(int newJoint, float newShare); // the smallest of five is dropped
    void Normalise();
};

/// Triangles with colours and weights, put together from simple bodies. `place`, `colour`, `part` and `weights` are the
/// brush: they hold for what is added next. Front faces turn counterclockwise.
class Shape {
public:
    struct Vertex {
        Vector3 position, normal;
        Colour32 colour;
        Weights weights;
        uint8_t part = 0;
    };
    std::vector<Vertex> vertices;
    std::vector<uint32_t> triangles;

    Matrix place{1};
    Colour32 colour = Paper;
    int part = 0;                            // of a hero's skin, see SkinPart
    float detail = 1;                        // below 1 round bodies have fewer sides
    std::function<Weights(Vector3)> weights; // by the place in the model; none for rigid things

    void Follow(int joint);
    /// What lies between joints of a chain bends softly: `softness` is how far from a joint its neighbours still pull.
    void FollowChain(std::vector<int> joints, std::vector<Vector3> places, float softness);

    /// A skin over closed rings with equal numbers of points; a ring of one point is a tip. Sharp rings keep an edge.
    struct Ring {
        std::vector<Vector3> points;
        bool sharp = false;
    };
    void Loft(const std::vector<Ring>& rings, const std::function<Colour32(int strip)>& paint = {});

    /// `boxy` below 1 makes it squarer.
    void Ball(Vector3 centre, Vector3 radius, int around = 12, int up = 8, float boxy = 1);
    /// `radius` by the place along the path, 0 to 1: across and along `flat`, which is the direction it may be thinner
    /// in. A path that ends where it begins makes a ring.
    void Tube(const std::vector<Vector3>& path, const std::function<Vector2(float)>& radius, int around = 8,
              const std::function<Colour32(float)>& paint = {}, Vector3 flat = {0, 0, 1});
    void RoundLimb(Vector3 from, Vector3 to, float radiusFrom, float radiusTo, int around = 8);
    /// Turned round the y axis; the profile is (radius, height), bottom to top.
    void Lathe(Vector3 centre, const std::vector<Vector2>& profile, int around = 12, bool sharp = false);
    void Box(Vector3 centre, Vector3 half, float bevel = 0.03f);
    /// A flat shape that looks along z.
    void Flat(const Outline& outline, float z, bool towardsBack = false);
    /// A flat shape laid on curved ground: `ground` lifts a point of the outline into space.
    void Lay(const Outline& outline, const std::function<Vector3(Vector2)>& ground, float above,
             float longestEdge = 0.12f);
    void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d,
              Vector3 normal = Zero); // counterclockwise; `normal` for the light
    void Triangle(Vector3 a, Vector3 b, Vector3 c);
    /// Light falls on the vertices from `first` on as on one round body that stands on `centre`, not on its flat sides.
    void LightAsRound(size_t first, Vector3 centre = Zero);

    /// Lifts (x, y) onto the front of an ellipsoid.
    static std::function<Vector3(Vector2)> FrontOf(Vector3 centre, Vector3 radius);

private:
    int Sides(int wanted) const { return std::max(std::min(wanted, 5), RoundToInt(wanted * detail)); }
    uint32_t Add(Vector3 position, Vector3 normal);
};

}
