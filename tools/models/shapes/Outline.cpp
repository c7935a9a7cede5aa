#include "shapes/Outline.h"

#include <algorithm>

namespace Models {

template <class V> static V Smooth(V before, V from, V to, V after, float t) {
    return 0.5f * (2.0f * from + (to - before) * t + (2.0f * before - 5.0f * from + 4.0f * to - after) * t * t +
                   (3.0f * from - before - 3.0f * to + after) * t * t * t);
}

template <class V> static std::vector<V> SmoothLine(const std::vector<V>& through, int steps) {
    std::vector<V> path;
    const int last = static_cast<int>(through.size()) - 1;
    for (int i = 0; i < last; ++i)
        for (int step = 0; step < steps; ++step)
            path.push_back(Smooth(through[std::max(i - 1, 0)], through[i], through[i + 1],
                                  through[std::min(i + 2, last)], float(step) / steps));
    path.push_back(through.back());
    return path;
}

Outline Oval(Vector2 centre, Vector2 radius, int points) {
    Outline outline;
    for (int i = 0; i < points; ++i) {
        const float angle = 2 * Pi * i / points;
        outline.push_back(centre + radius * Vector2(std::cos(angle), std::sin(angle)));
    }
    return outline;
}

Outline Blob(const Outline& through, int steps) {
    Outline outline;
    const int count = static_cast<int>(through.size());
    for (int i = 0; i < count; ++i)
        for (int step = 0; step < steps; ++step)
            outline.push_back(Smooth(through[(i + count - 1) % count], through[i], through[(i + 1) % count],
                                     through[(i + 2) % count], float(step) / steps));
    return outline;
}

Outline Widened(const Outline& outline, float margin) {
    Outline wide;
    const size_t count = outline.size();
    for (size_t i = 0; i < count; ++i) {
        const Vector2 along = Normalised(outline[(i + 1) % count] - outline[(i + count - 1) % count]);
        wide.push_back(outline[i] + Vector2(along.y, -along.x) * margin);
    }
    return wide;
}

Outline Sail(Vector2 centre, float size) {
    Outline outline;
    for (int i = 0; i <= 7; ++i) {
        const float t = i / 7.0f;
        outline.push_back(centre + size * Vector2(-0.62f + 0.95f * t - 0.28f * std::sin(t * Pi), -0.7f + 1.5f * t));
    }
    outline.push_back(centre + size * Vector2(0.42f, -0.7f));
    return outline;
}

Outline Stroke(const Outline& through, float width, int steps) {
    const Outline middle = SmoothLine(through, steps);
    Outline upper, lower;
    const int count = static_cast<int>(middle.size());
    for (int i = 0; i < count; ++i) {
        const Vector2 along = Normalised(middle[std::min(i + 1, count - 1)] - middle[std::max(i - 1, 0)]);
        const float half = width * 0.5f * std::sqrt(std::max(0.04f, 1 - std::pow(2.0f * i / (count - 1) - 1, 2.0f)));
        upper.push_back(middle[i] + Vector2(-along.y, along.x) * half);
        lower.push_back(middle[i] - Vector2(-along.y, along.x) * half);
    }
    upper.insert(upper.end(), lower.rbegin(), lower.rend());
    return upper;
}

Outline Mirrored(Outline outline) {
    for (Vector2& point : outline) point.x = -point.x;
    return outline;
}

static float Turning(Vector2 a, Vector2 b, Vector2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

std::vector<std::array<int, 3>> Triangulate(const Outline& outline) {
    std::vector<int> left(outline.size());
    float area = 0;
    for (size_t i = 0; i < outline.size(); ++i) {
        left[i] = static_cast<int>(i);
        area += Turning({0, 0}, outline[i], outline[(i + 1) % outline.size()]);
    }
    if (area < 0) std::reverse(left.begin(), left.end());

    std::vector<std::array<int, 3>> triangles;
    while (left.size() > 2) {
        // Cut off the corner that makes the best triangle: thin ones shade badly on curved ground.
        const size_t count = left.size();
        size_t best = count;
        float bestShape = -1;
        for (size_t i = 0; i < count; ++i) {
            const int before = left[(i + count - 1) % count], here = left[i], after = left[(i + 1) % count];
            const Vector2 a = outline[before], b = outline[here], c = outline[after];
            const float turn = Turning(a, b, c);
            if (turn <= 1e-9f) continue;
            const bool free = std::none_of(left.begin(), left.end(), [&](int other) {
                if (other == before || other == here || other == after) return false;
                const Vector2 p = outline[other];
                return Turning(a, b, p) >= 0 && Turning(b, c, p) >= 0 && Turning(c, a, p) >= 0;
            });
            const float longest = std::max({SquaredLength(a - b), SquaredLength(b - c), SquaredLength(c - a)});
            if (free && turn / longest > bestShape) {
                best = i;
                bestShape = turn / longest;
            }
        }
        if (best == count) break; // only points on one line are left
        triangles.push_back({left[(best + count - 1) % count], left[best], left[(best + 1) % count]});
        left.erase(left.begin() + static_cast<long>(best));
    }
    return triangles;
}

std::vector<Vector3> Path(const std::vector<Vector3>& through, int steps) { return SmoothLine(through, steps); }

std::vector<Vector3> EvenPath(const std::vector<Vector3>& through, int pieces) {
    const std::vector<Vector3> fine = Path(through, 12);
    std::vector<float> passed{0};
    for (size_t i = 1; i < fine.size(); ++i) passed.push_back(passed.back() + Distance(fine[i - 1], fine[i]));
    std::vector<Vector3> path;
    size_t next = 1;
    for (int i = 0; i <= pieces; ++i) {
        const float wanted = passed.back() * i / pieces;
        while (next + 1 < fine.size() && passed[next] < wanted) ++next;
        path.push_back(
            LerpUnclamped(fine[next - 1], fine[next], (wanted - passed[next - 1]) / (passed[next] - passed[next - 1])));
    }
    return path;
}

}
