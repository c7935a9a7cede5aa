#include "engine/drawing/DrawList.h"
#include "engine/drawing/Mesh.h"
#include "engine/particles/Particles.h"

namespace Engine {
namespace {

/// The part of the texture that a particle shows at its age: frames run along the rows, the top one first.
Rect FrameAt(const Particles& particles, float age) {
    const int columns = std::max(particles.columns, 1), rows = std::max(particles.rows, 1), count = columns * rows;
    const int frame = Clamp(FloorToInt(age * static_cast<float>(count)), 0, count - 1);
    const float width = 1.0f / static_cast<float>(columns), height = 1.0f / static_cast<float>(rows);
    return {static_cast<float>(frame % columns) * width, 1 - static_cast<float>(frame / columns + 1) * height, width,
            height};
}

}

void Particles::Draw(DrawList& list) {
    static Material& usual = *Material::Make("particle").release();
    const Material& material = SharedMaterial() ? *SharedMaterial() : usual;
    const Matrix place = local ? GetTransform().LocalToWorld() : Matrix(1.0f);
    const float scale = local ? Length(Vector3(place[0])) : 1;
    const auto shownPart = [&](Vector3 position) {
        return clearance > 0 ? Clamp01(2 * Distance(position, list.Eye()) / clearance - 1) : 1;
    };

    if (facing == Facing::Mesh) { // in the material's colours, all of them at once
        if (!mesh) return;
        for (auto& particle : living)
            list.AddMesh(*mesh, 0, material, &values,
                         place * Place(particle.position, AngleAxis(particle.rotation, Normalised(Vector3(1, 1, 0.5f))),
                                       Vector3(particle.size * shownPart(TransformPoint(place, particle.position)))),
                         sortingOrder);
        return;
    }

    static auto& vertices = *new std::vector<Vertex>;
    vertices.clear();
    for (auto& particle : living) {
        const Vector3 position = TransformPoint(place, particle.position);
        const float half = particle.size * scale * shownPart(position) / 2;
        Vector3 aside = list.Aside(), up = list.Upwards();
        if (facing == Facing::Flat) {
            aside = Right;
            up = Forward;
        }
        float length = 1;
        if (const Vector3 velocity = TransformVector(place, particle.velocity);
            facing == Facing::Stretched && SquaredLength(velocity) > 0) {
            up = Normalised(velocity);
            aside = Normalised(Cross(up, position - list.Eye()));
            length = std::max(stretch, 0.0f);
        } else if (particle.rotation != 0) {
            const float angle = particle.rotation * ToRadians;
            const Vector3 turned = aside * std::cos(angle) + up * std::sin(angle);
            up = up * std::cos(angle) - aside * std::sin(angle);
            aside = turned;
        }
        aside *= half;
        up *= half * length;
        const Colour32 colour = ToColour32(particle.colour);
        const Rect uv = FrameAt(*this, particle.life > 0 ? particle.age / particle.life : 0);
        vertices.push_back({position - aside + up, colour, {uv.x, uv.y + uv.height}, {}});
        vertices.push_back({position + aside + up, colour, {uv.x + uv.width, uv.y + uv.height}, {}});
        vertices.push_back({position + aside - up, colour, {uv.x + uv.width, uv.y}, {}});
        vertices.push_back({position - aside - up, colour, {uv.x, uv.y}, {}});
    }
    list.Add({.vertices = vertices,
              .material = &material,
              .values = &values,
              .sortingOrder = sortingOrder,
              .distance = std::max(0.0f, list.DistanceOf(GetTransform().Position()))});
}

}
