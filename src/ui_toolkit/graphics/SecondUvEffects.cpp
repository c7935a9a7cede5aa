#include "ui_toolkit/graphics/SecondUvEffects.h"

#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

/// `topAndFoot` turns a glyph's relative height into the two values of y.
static void WriteGlyphUv2(InterfaceMesh& mesh, std::pair<float, float> (*topAndFoot)(float height)) {
    auto& vertices = mesh.vertices;
    if (vertices.size() < 4) return;
    const float firstHeight = vertices[2].uv.y - vertices[0].uv.y;
    for (size_t i = 0; i + 4 <= vertices.size(); i += 4) {
        const float height = vertices[i + 2].uv.y - vertices[i].uv.y;
        const auto [top, foot] = topAndFoot(firstHeight != 0 ? height / firstHeight : 1);
        vertices[i].uv2 = vertices[i + 1].uv2 = {0, top};
        vertices[i + 2].uv2 = vertices[i + 3].uv2 = {0, foot};
    }
}

void AddNormalizedUv2::Change(InterfaceMesh& mesh) {
    const Rect rect = Ref(GetComponent<Rectangle>())->GetRect();
    for (Vertex& vertex : mesh.vertices)
        vertex.uv2 = {InverseLerp(rect.x, rect.x + rect.width, vertex.position.x),
                      InverseLerp(rect.y, rect.y + rect.height, vertex.position.y)};
}

void FontUIFixTop::Change(InterfaceMesh& mesh) {
    WriteGlyphUv2(mesh, [](float height) { return std::pair(height, 0.0f); });
}

void FontUIFixBottom::Change(InterfaceMesh& mesh) {
    WriteGlyphUv2(mesh, [](float height) { return std::pair(1.0f, 1 - height); });
}

void RegisterSecondUvEffects() {
    Class<AddNormalizedUv2, VertexEffect>("AddNormalizedUv2");
    Class<FontUIFixTop, VertexEffect>("FontUIFixTop");
    Class<FontUIFixBottom, VertexEffect>("FontUIFixBottom");
}

}
