/*
 * Builds a coloured, weighted triangle mesh by appending simple bodies to two shared lists. Ball,
 * Tube and Lathe describe rings and hand them to Loft, RoundLimb goes through Tube, and Box is
 * made of Quad and Triangle. Vertices pass through the private Add, which applies the brush as it
 * stands at that moment, so place, colour, part and weights must be set before a body is added.
 * Triangles hold indices into the vertex list, so its order must not change afterwards.
 * LightAsRound comes last, as it rewrites the normals of vertices already there.
 */
#include "shapes/Shape.h"

#include <algorithm>
#include <map>

namespace Models {

// ---------------------------------------------------------------- weights

void Weights::Add(int newJoint, float newShare) {
    // Shares of nothing take no slot; FollowChain relies on this, as it offers every joint of the
    // chain for each point.
    if (newShare <= 0) return;
    // The test for a positive share is needed because empty slots also name joint 0.
    for (int i = 0; i < 4; ++i)
        if (share[i] > 0 && joint[i] == newJoint) {
            share[i] += newShare;
            return;
        }
    // An empty slot has share 0 and so is found first. With 0.5, 0.3, 0.15 and 0.05 taken, a new
    // 0.1 replaces the 0.05, while a new 0.02 is turned away.
    const auto least = std::min_element(share.begin(), share.end()) - share.begin();
    if (share[least] >= newShare) return;
    share[least] = newShare;
    joint[least] = static_cast<uint8_t>(newJoint);
}

// Brings the sum back to 1 after Add has dropped a share. At least one share must be positive, or
// the division is by zero.
void Weights::Normalise() {
    const float sum = share[0] + share[1] + share[2] + share[3];
    for (int i = 0; i < 4; ++i) {
        share[i] /= sum;
        if (share[i] == 0) joint[i] = 0;
    }
}

// Binds the vertices added from now on wholly to one joint; earlier ones keep their weights.
void Shape::Follow(int joint) {
    weights = [joint](Vector3) { return Weights(joint); };
}

// The function made here copies its arguments, so it may outlive them. It needs at least as many
// places as joints, and neighbouring places must differ, since their distance is a divisor. One
// more place than joints marks the chain's end.
void Shape::FollowChain(std::vector<int> joints, std::vector<Vector3> places, float softness) {
    weights = [=](Vector3 point) {
        // How far along the chain the point is, as a length from its first joint.
        float along = 0, nearest = 1e9f, before = 0;
        std::vector<float> starts;
        for (size_t i = 0; i < places.size(); ++i) {
            starts.push_back(before);
            if (i + 1 == places.size()) break;
            const Vector3 piece = places[i + 1] - places[i];
            const float length = Length(piece);
            // The first piece may run below 0 and the last above 1, so points beyond the ends get
            // a length beyond the chain. With places at 0, 1 and 2 on a line, a point at 2.5 has t
            // 1.5 on the second piece, and along becomes 2.5. The distance is still measured to
            // the piece itself, hence the separate Clamp01 below.
            float t = Dot(point - places[i], piece) / (length * length);
            if (i > 0) t = std::max(t, 0.0f);
            if (i + 2 < places.size()) t = std::min(t, 1.0f);
            const float distance = Distance(point, places[i] + piece * Clamp01(t));
            if (distance < nearest) {
                nearest = distance;
                along = before + t * length;
            }
            before += length;
        }
        Weights result;
        for (size_t i = 0; i < joints.size(); ++i) {
            const auto passed = [&](size_t joint) { // 0 well before a joint, 1 well behind it
                if (joint == 0) return 1.0f;
                if (joint >= joints.size()) return 0.0f;
                // A smooth step from `softness` before the joint to `softness` behind it. With
                // softness 0.1 and a joint at 1, a point at 0.95 gives t 0.25 and a result of
                // about 0.16; the joint before it keeps the other 0.84.
                const float t = Clamp01((along - starts[joint]) / (2 * softness) + 0.5f);
                return t * t * (3 - 2 * t);
            };
            // The differences cancel along the chain, so the shares add up to passed(0) minus
            // passed(size), which is 1.
            result.Add(joints[i], passed(i) - passed(i + 1));
        }
        result.Normalise();
        return result;
    };
}

// ---------------------------------------------------------------- surfaces

uint32_t Shape::Add(Vector3 position, Vector3 normal) {
    const Vector3 placed = TransformPoint(place, position);
    // The inverse transpose keeps normals upright on their surface when `place` scales unevenly:
    // stretched to twice the width, (1, 1, 0) must become (0.5, 1, 0) before normalising. `place`
    // therefore has to be invertible.
    const Vector3 turned = Normalised(Vector3(glm::transpose(glm::inverse(glm::mat3(place))) * normal));
    // Weights are asked for the placed point, so the places given to FollowChain are in the
    // model's space, not the brush's. Without a weights function all shares stay 0.
    vertices.push_back({placed, turned, colour, weights ? weights(placed) : Weights(), static_cast<uint8_t>(part)});
    return static_cast<uint32_t>(vertices.size() - 1);
}

// Works in two passes: the first sums face normals for each ring and finds which way is out, the
// second adds vertices and triangles strip by strip. Rings may be listed in either direction, as
// the winding is corrected here.
void Shape::Loft(const std::vector<Ring>& rings, const std::function<Colour32(int)>& paint) {
    const int strips = static_cast<int>(rings.size()) - 1;
    size_t around = 1;
    for (const Ring& ring : rings) around = std::max(around, ring.points.size());
    // A tip answers with its one point for every i, and other rings wrap round, so i + 1 closes
    // the last face.
    const auto at = [&](int ring, size_t i) { return rings[ring].points.size() == 1 ? size_t{0} : i % around; };
    const auto point = [&](int ring, size_t i) { return rings[ring].points[at(ring, i)]; };

    // Which way round the faces look outwards.
    Vector3 middle{0};
    for (const Ring& ring : rings)
        for (const Vector3& p : ring.points) middle += p / float(ring.points.size() * rings.size());
    float volume = 0;
    std::vector<std::vector<Vector3>> below(rings.size()), above(rings.size()); // normals of both sides of a ring
    for (size_t i = 0; i < rings.size(); ++i)
        below[i] = above[i] = std::vector<Vector3>(rings[i].points.size(), Vector3(0));
    for (int strip = 0; strip < strips; ++strip)
        for (size_t i = 0; i < around; ++i) {
            const Vector3 a = point(strip, i), b = point(strip, i + 1), c = point(strip + 1, i + 1),
                          d = point(strip + 1, i);
            const Vector3 normal = Cross(c - a, d - b); // twice the area long
            // Adds up a signed measure of volume about the middle. It turns negative when the
            // rings run so that the faces look inwards; `side` then flips both normals and
            // winding.
            volume += Dot(normal, (a + b + c + d) * 0.25f - middle);
            // The normals aren't normalised yet, so large faces weigh more in the sum than small
            // ones.
            above[strip][at(strip, i)] += normal;
            above[strip][at(strip, i + 1)] += normal;
            below[strip + 1][at(strip + 1, i)] += normal;
            below[strip + 1][at(strip + 1, i + 1)] += normal;
        }
    const float side = volume < 0 ? -1.0f : 1.0f;

    const Colour32 kept = colour;
    std::vector<uint32_t> lower, upper; // vertices of the two rings of a strip
    Colour32 lastColour{};
    for (int strip = 0; strip < strips; ++strip) {
        if (paint) colour = paint(strip);
        const auto addRing = [&](int ring, bool forStripAbove) {
            std::vector<uint32_t> added;
            for (size_t i = 0; i < rings[ring].points.size(); ++i) {
                Vector3 normal = forStripAbove ? above[ring][i] : below[ring][i];
                // A smooth ring blends the faces on both sides of it; a sharp one keeps them
                // apart.
                if (!rings[ring].sharp) normal = above[ring][i] + below[ring][i];
                added.push_back(Add(rings[ring].points[i], normal * side));
            }
            return added;
        };
        // Vertices are shared between strips unless the ring is sharp or the colour changes,
        // because a vertex carries just one normal and one colour.
        if (strip == 0 || rings[strip].sharp || !(colour == lastColour))
            lower = addRing(strip, true);
        else
            lower = upper;
        upper = addRing(strip + 1, false);
        lastColour = colour;
        for (size_t i = 0; i < around; ++i) {
            uint32_t a = lower[at(strip, i)], b = lower[at(strip, i + 1)];
            uint32_t c = upper[at(strip + 1, i + 1)], d = upper[at(strip + 1, i)];
            if (side < 0) {
                std::swap(a, b);
                std::swap(c, d);
            }
            // At a tip two corners of the face are the same vertex, so one of its two triangles
            // has no area and is left out.
            if (a != b) triangles.insert(triangles.end(), {a, b, c});
            if (c != d) triangles.insert(triangles.end(), {a, c, d});
        }
    }
    // Painting used the brush's colour, so it is put back for the next body.
    colour = kept;
}

// Rings run from the bottom pole to the top, with a tip at each. Sides scales the counts by
// `detail`: 12 at detail 0.25 would be 3 and is raised to 5.
void Shape::Ball(Vector3 centre, Vector3 radius, int around, int up, float boxy) {
    around = Sides(around);
    up = Sides(up);
    // A power below 1 pushes values towards 1 or -1 and keeps their sign: with boxy 0.5, 0.25
    // becomes 0.5, which fills out the corners.
    const auto squared = [&](float x) { return boxy == 1 ? x : std::copysign(std::pow(std::abs(x), boxy), x); };
    std::vector<Ring> rings;
    for (int i = 0; i <= up; ++i) {
        Ring ring;
        const float height = Pi * i / up;
        if (i == 0 || i == up)
            ring.points = {centre + Vector3(0, i == 0 ? -radius.y : radius.y, 0)};
        else
            for (int j = 0; j < around; ++j) {
                const float turn = 2 * Pi * j / around, wide = squared(std::sin(height));
                ring.points.push_back(centre + radius * Vector3(wide * squared(std::cos(turn)),
                                                                -squared(std::cos(height)),
                                                                wide * squared(std::sin(turn))));
            }
        rings.push_back(std::move(ring));
    }
    Loft(rings);
}

// Sets a ring across the path at each of its points, of which there must be at least two. An end
// stays open unless its radius across is below 0.003, which makes it a tip.
void Shape::Tube(const std::vector<Vector3>& path, const std::function<Vector2(float)>& radius, int around,
                 const std::function<Colour32(float)>& paint, Vector3 flat) {
    around = Sides(around);
    std::vector<Ring> rings;
    const int last = static_cast<int>(path.size()) - 1;
    const bool closed = Distance(path[0], path[last]) < 0.001f;
    Vector3 thin = flat;
    for (int i = 0; i <= last; ++i) {
        // In a closed path the last point repeats the first, so the neighbour before point 0 is
        // last - 1 and the one after the last is 1. Both seam rings thus get the same direction.
        const int before = closed && i == 0 ? last - 1 : std::max(i - 1, 0);
        const int after = closed && i == last ? 1 : std::min(i + 1, last);
        const Vector3 along = Normalised(path[after] - path[before]);
        // A flat direction almost parallel to the path leaves nothing to project, so another axis
        // takes its place.
        if (i == 0 && std::abs(Dot(along, thin)) > 0.95f) thin = std::abs(along.x) < 0.9f ? Right : Up;
        // Starts from the previous ring's direction and removes the part along the path, so the
        // tube doesn't twist suddenly from ring to ring.
        thin = Normalised(thin - along * Dot(thin, along));
        const Vector3 wide = Cross(thin, along);
        const Vector2 size = radius(float(i) / last);
        Ring ring;
        if (size.x < 0.003f)
            ring.points = {path[i]};
        else
            for (int j = 0; j < around; ++j) {
                const float turn = 2 * Pi * j / around;
                ring.points.push_back(path[i] + wide * (std::cos(turn) * size.x) + thin * (std::sin(turn) * size.y));
            }
        rings.push_back(std::move(ring));
    }
    if (!paint) return Loft(rings);
    // Colour is taken at the strip's middle: with five strips, the first asks for 0.1.
    Loft(rings, [&](int strip) { return paint((strip + 0.5f) / last); });
}

// Six rings make two half balls with a straight piece between them. At height 0.7 the ring has
// about 0.71 of the radius; at 1 it has none, so Tube closes the end with a tip.
void Shape::RoundLimb(Vector3 from, Vector3 to, float radiusFrom, float radiusTo, int around) {
    const Vector3 along = Normalised(to - from);
    std::vector<Vector3> path;
    std::vector<float> sizes;
    for (float height : {-1.0f, -0.7f, 0.0f}) {
        path.push_back(from + along * radiusFrom * height);
        sizes.push_back(radiusFrom * std::sqrt(1 - height * height));
    }
    for (float height : {0.0f, 0.7f, 1.0f}) {
        path.push_back(to + along * radiusTo * height);
        sizes.push_back(radiusTo * std::sqrt(1 - height * height));
    }
    // Tube passes i / 5 for the six points, and rounding t * 5 recovers the index despite float
    // error.
    Tube(path, [&](float t) { return Vector2(sizes[static_cast<size_t>(RoundToInt(t * 5))]); }, around);
}

void Shape::Lathe(Vector3 centre, const std::vector<Vector2>& profile, int around, bool sharp) {
    around = Sides(around);
    std::vector<Ring> rings;
    for (const Vector2& p : profile) {
        Ring ring{{}, sharp};
        if (p.x < 0.003f)
            ring.points = {centre + Vector3(0, p.y, 0)};
        else
            for (int j = 0; j < around; ++j) {
                // The half step turns flat sides towards the axes: with four sides the corners lie
                // at 45, 135, 225 and 315 degrees.
                const float turn = 2 * Pi * (j + 0.5f) / around;
                ring.points.push_back(centre + Vector3(std::cos(turn) * p.x, p.y, std::sin(turn) * p.x));
            }
        rings.push_back(std::move(ring));
    }
    Loft(rings);
}

// Takes three vertices of its own, so the face is lit flat and shares no normal with its
// neighbours.
void Shape::Triangle(Vector3 a, Vector3 b, Vector3 c) {
    const Vector3 normal = Cross(b - a, c - a);
    for (Vector3 p : {a, b, c}) triangles.push_back(Add(p, normal));
}

void Shape::Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal) {
    if (normal == Zero) normal = Cross(c - a, d - b);
    // Counting on from `first` works because Add always appends.
    const uint32_t first = Add(a, normal);
    for (Vector3 p : {b, c, d}) Add(p, normal);
    triangles.insert(triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
}

// `place` must still be the one the vertices were added with, since foot and up are derived from
// it.
void Shape::LightAsRound(size_t first, Vector3 centre) {
    const Vector3 foot = TransformPoint(place, centre);
    const Vector3 up = Normalised(TransformPoint(place, centre + Up) - foot);
    // Heights are rounded to thousandths of a unit so that vertices of one level meet under the
    // same key despite float error.
    const auto heightOf = [&](const Vertex& vertex) { return RoundToInt(Dot(vertex.position - foot, up) * 1000); };
    std::map<int, std::pair<float, int>> rises; // of all sides that meet at a height, and how many they are
    for (size_t i = first; i < vertices.size(); ++i) {
        auto& [sum, count] = rises[heightOf(vertices[i])];
        sum += Dot(vertices[i].normal, up);
        ++count;
    }
    for (size_t i = first; i < vertices.size(); ++i) {
        const Vector3 fromFoot = vertices[i].position - foot;
        const Vector3 outwards = fromFoot - up * Dot(fromFoot, up);
        // Vertices on the axis have no outward direction and keep their normals.
        if (Length(outwards) < 0.001f) continue;
        const auto [sum, count] = rises[heightOf(vertices[i])];
        const float rise = sum / static_cast<float>(count);
        // The two parts are at right angles and make a unit vector: a rise of 0.6 leaves 0.8
        // outwards.
        vertices[i].normal = up * rise + Normalised(outwards) * std::sqrt(std::max(0.0f, 1 - rise * rise));
    }
}

void Shape::Box(Vector3 centre, Vector3 half, float bevel) {
    // Stays below the smallest half size, so the flat faces never shrink to nothing: a half of
    // 0.02 allows 0.018.
    bevel = std::min(bevel, std::min({half.x, half.y, half.z}) * 0.9f);
    // Each corner of the box splits into three points, one for each face. With half (1, 1, 1) and
    // bevel 0.1, the corner (1, 1, 1) lies at (1, 0.9, 0.9) on the x face.
    const auto corner = [&](Vector3 side, int face) { // the corner's point on the face along that axis
        Vector3 inner = half - Vector3(bevel);
        inner[face] = half[face];
        return centre + side * inner;
    };
    // Compares the quad's normal with the direction from the box's centre and reverses the order
    // if it looks inwards, so callers needn't care about winding.
    const auto outwards = [&](Vector3 a, Vector3 b, Vector3 c, Vector3 d) {
        if (Dot(Cross(c - a, d - b), a + c - 2.0f * centre) > 0)
            Quad(a, b, c, d);
        else
            Quad(d, c, b, a);
    };
    for (int axis = 0; axis < 3; ++axis) {
        const int u = (axis + 1) % 3, w = (axis + 2) % 3;
        const auto side = [&](float along, float a, float b) {
            Vector3 result;
            result[axis] = along;
            result[u] = a;
            result[w] = b;
            return result;
        };
        for (float end : {-1.0f, 1.0f})
            outwards(corner(side(end, -1, -1), axis), corner(side(end, 1, -1), axis), corner(side(end, 1, 1), axis),
                     corner(side(end, -1, 1), axis));
        // Without a bevel the three points of a corner coincide, and edges and corners would have
        // no area.
        if (bevel <= 0) continue;
        for (float a : {-1.0f, 1.0f}) // the edges along this axis
            for (float b : {-1.0f, 1.0f})
                outwards(corner(side(-1, a, b), u), corner(side(1, a, b), u), corner(side(1, a, b), w),
                         corner(side(-1, a, b), w));
    }
    if (bevel <= 0) return;
    for (int i = 0; i < 8; ++i) {
        const Vector3 side(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1);
        // Mirroring along one axis reverses the turn, so the sign of the product decides the order
        // of the points.
        if (side.x * side.y * side.z > 0)
            Triangle(corner(side, 0), corner(side, 1), corner(side, 2));
        else
            Triangle(corner(side, 0), corner(side, 2), corner(side, 1));
    }
}

void Shape::Flat(const Outline& outline, float z, bool towardsBack) {
    const auto first = static_cast<uint32_t>(vertices.size());
    for (Vector2 p : outline) Add(Vector3(p, z), Vector3(0, 0, towardsBack ? -1 : 1));
    for (auto [a, b, c] : Triangulate(outline)) {
        // Seen from behind, the same order turns the other way, so two corners change places.
        if (towardsBack) std::swap(b, c);
        for (int i : {a, b, c}) triangles.push_back(first + static_cast<uint32_t>(i));
    }
}

std::function<Vector3(Vector2)> Shape::FrontOf(Vector3 centre, Vector3 radius) {
    return [=](Vector2 p) {
        const float x = p.x / radius.x, y = p.y / radius.y;
        // On an ellipsoid of radius 1, x 0.6 gives a depth of 0.8. The floor of 0.02 keeps the
        // root real at and beyond the rim, where the depth stays at about 0.14 of radius.z.
        return centre + Vector3(p, radius.z * std::sqrt(std::max(0.02f, 1 - x * x - y * y)));
    };
}

// Refines the flat triangles first and lifts the points afterwards; `longestEdge` must be above 0
// for the splitting to end.
void Shape::Lay(const Outline& outline, const std::function<Vector3(Vector2)>& ground, float above, float longestEdge) {
    Outline points = outline;
    auto pieces = Triangulate(outline);
    // Halve the longest edge, in both triangles that share it, so that the shape follows the ground without cracks.
    const auto split = [&] {
        int a = 0, b = 0;
        // Starting from the limit means that just longer edges are found; if there are none, a and
        // b stay equal. Lengths are measured on the ground, not in the outline.
        float length = longestEdge;
        for (const auto& piece : pieces)
            for (int i = 0; i < 3; ++i) {
                const float edge = Distance(ground(points[piece[i]]), ground(points[piece[(i + 1) % 3]]));
                if (edge > length) {
                    length = edge;
                    a = piece[i];
                    b = piece[(i + 1) % 3];
                }
            }
        if (a == b) return false;
        const int half = static_cast<int>(points.size());
        points.push_back((points[a] + points[b]) * 0.5f);
        std::vector<std::array<int, 3>> next;
        for (const auto& piece : pieces) {
            const auto atA = std::find(piece.begin(), piece.end(), a), atB = std::find(piece.begin(), piece.end(), b);
            next.push_back(piece);
            if (atA == piece.end() || atB == piece.end()) continue;
            next.push_back(piece);
            // The triangle (a, b, c) becomes (half, b, c) and (a, half, c). Replacing a corner in
            // its slot keeps the winding.
            next[next.size() - 2][atA - piece.begin()] = half;
            next.back()[atB - piece.begin()] = half;
        }
        pieces = std::move(next);
        return true;
    };
    while (split()) {
    }

    const auto first = static_cast<uint32_t>(vertices.size());
    for (Vector2 p : points) {
        const float step = 0.002f;
        // The slopes along x and y are taken across a small step to both sides; their cross
        // product points to +z on level ground.
        const Vector3 normal = Normalised(Cross(ground(p + Vector2(step, 0)) - ground(p - Vector2(step, 0)),
                                                ground(p + Vector2(0, step)) - ground(p - Vector2(0, step))));
        Add(ground(p) + normal * above, normal);
    }
    for (const auto& piece : pieces)
        for (int i : piece) triangles.push_back(first + static_cast<uint32_t>(i));
}

}
