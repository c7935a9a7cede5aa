#include "effects/trails/Trail.h"

#include "animation/GameTime.h"
#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void Trail::Init() {
    points.reserve(MaxPointsCount);
    vertices.reserve(2 * MaxPointsCount);
    triangles.reserve(6 * MaxPointsCount);
    GetObject().SetActive(false);
}

void Trail::WhenEnabled() {
    Renderer::WhenEnabled();
    Clear(); // what it left elsewhere isn't joined to where it is now
    BuildRibbon();
}

void Trail::OnUpdate() {
    const auto isDead = [&](const Point& point) {
        const float age = GameTime::time - point.timeCreated;
        return age > lifeTime || age < 0;
    };
    while (!points.empty() && isDead(points.back())) points.pop_back();
    if (emit) EmitPoint();
    BuildRibbon();
}

void Trail::OffsetWorld(Engine::Vector3 shift) {
    for (Point& point : points) point.position += shift;
    lastPosition += shift;
}

void Trail::EmitPoint() {
    const Engine::Vector3 position = GetTransform().Position();
    Point head{GameTime::time, fullLength, position, Engine::LookRotation(position - lastPosition)};
    lastPosition = position;
    while (points.size() < 2) points.insert(points.begin(), head);

    const float distance = Engine::Distance(points[1].position, position);
    fullLength += distance;
    if (distance > maxVertexDistance && points.size() < MaxPointsCount) {
        head.length = fullLength;
        points.insert(points.begin(), head);
    } else {
        head.length = points[0].length;
        points[0] = head;
    }
}

void Trail::BuildRibbon() {
    vertices.clear();
    triangles.clear();
    if (points.size() < 3) {
        fullLength = 0;
        return;
    }
    for (const Point& point : points) {
        const float age = (GameTime::time - point.timeCreated) / lifeTime;
        const Engine::Colour32 colour = Engine::ToColour32(colorGradient->Evaluate(age));
        const Engine::Vector3 aside =
            Engine::Rotate(point.rotation, Engine::Right) * (width->Evaluate(age) * widthMultiplier / 2);
        const float u = point.length - (dragUV ? points[0].length : 0);
        const auto left = static_cast<uint32_t>(vertices.size());
        vertices.push_back({point.position - aside, colour, {u, 0}, Engine::Vector2(0)});
        vertices.push_back({point.position + aside, colour, {u, 1}, Engine::Vector2(0)});
        if (left > 0) triangles.insert(triangles.end(), {left - 2, left - 1, left, left + 1, left, left - 1});
    }
}

Engine::Bounds Trail::WorldBounds() const {
    Engine::Bounds bounds{GetTransform().Position(), Engine::Zero};
    for (const Engine::Vertex& vertex : vertices) bounds.Include(vertex.position);
    return bounds;
}

void Trail::Draw(Engine::DrawList& list) {
    if (triangles.empty() || !SharedMaterial()) return;
    list.Add({.vertices = vertices,
              .triangles = triangles,
              .material = SharedMaterial(),
              .values = &values,
              .sortingOrder = sortingOrder,
              .distance = std::max(0.0f, list.DistanceOf(lastPosition))});
}

void Trail::Register() {
    Engine::Class<Trail, Renderer>("Trail")
        .Field("LifeTime", &Trail::lifeTime)
        .Field("ColorGradient", &Trail::colorGradient)
        .Field("Width", &Trail::width)
        .Field("WidthMultiplier", &Trail::widthMultiplier)
        .Field("MaxVertexDistance", &Trail::maxVertexDistance)
        .Field("DragUV", &Trail::dragUV)
        .Field("Emit", &Trail::emit);
}

}
