#include "engine/drawing/TrailRenderer.h"

#include "engine/drawing/DrawList.h"
#include "engine/time/ObjectClock.h"

namespace Engine {

Bounds TrailRenderer::WorldBounds() const {
    Bounds bounds{GetTransform().Position(), Vector3(width / 2)};
    for (auto& point : points) bounds.Include(Bounds{point.position, Vector3(width / 2)});
    return bounds;
}

void TrailRenderer::OffsetWorld(Vector3 shift) {
    for (Point& point : points) point.position += shift;
}

void TrailRenderer::WhenEnabled() {
    Renderer::WhenEnabled();
    Clear(); // what it left elsewhere isn't joined to where it is now
}

void TrailRenderer::EachLateFrame() {
    const double now = ObjectClock::SinceStart(*this);
    const auto firstAlive =
        std::find_if(points.begin(), points.end(), [&](const Point& point) { return now - point.bornAt < lifeTime; });
    points.erase(points.begin(), firstAlive);
    const Vector3 here = GetTransform().Position();
    if (emitting && lifeTime > 0 && (points.empty() || Distance(points.back().position, here) >= leastStep))
        points.push_back({here, now});
}

void TrailRenderer::Draw(DrawList& list) {
    static Material& usual = *Material::Make("unlit").release();
    if (points.empty() || lifeTime <= 0) return;
    // From the head, which is where the object is now, to the oldest point; two vertices each.
    static auto& vertices = *new std::vector<Vertex>;
    static auto& triangles = *new std::vector<uint32_t>;
    vertices.clear();
    triangles.clear();
    const double now = ObjectClock::SinceStart(*this);
    const size_t count = points.size() + (emitting ? 1 : 0);
    auto at = [&](size_t i) { return emitting && i == 0 ? GetTransform().Position() : points[count - 1 - i].position; };
    for (size_t i = 0; i < count; ++i) {
        const Vector3 here = at(i), along = at(i > 0 ? i - 1 : 0) - at(std::min(i + 1, count - 1));
        const float age =
            emitting && i == 0 ? 0 : Clamp01(static_cast<float>(now - points[count - 1 - i].bornAt) / lifeTime);
        const float part = static_cast<float>(i) / static_cast<float>(std::max<size_t>(count - 1, 1));
        const Vector3 aside =
            Normalised(Cross(along, here - list.Eye())) * (width / 2 * (widthCurve ? widthCurve->Evaluate(part) : 1));
        const Colour32 colour = ToColour32(startColour * (gradient ? gradient->Evaluate(age) : White));
        vertices.push_back({here + aside, colour, {age, 1}, {}});
        vertices.push_back({here - aside, colour, {age, 0}, {}});
        if (i == 0) continue;
        const auto corner = static_cast<uint32_t>(i * 2);
        triangles.insert(triangles.end(), {corner - 2, corner - 1, corner, corner, corner - 1, corner + 1});
    }
    if (triangles.empty()) return;
    const Material* material = SharedMaterial();
    list.Add({.vertices = vertices,
              .triangles = triangles,
              .material = material ? material : &usual,
              .values = &values,
              .sortingOrder = sortingOrder,
              .distance = std::max(0.0f, list.DistanceOf(at(0)))});
}

}
