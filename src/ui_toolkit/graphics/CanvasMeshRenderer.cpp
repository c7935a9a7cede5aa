#include "ui_toolkit/graphics/CanvasMeshRenderer.h"

#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

void CanvasMeshRenderer::UseCopyOf(const Material& original) {
    materialInstance = original.Copy();
    Graphic::SetMaterial(materialInstance.get());
}

Material* CanvasMeshRenderer::GetMaterial() {
    if (!materialInstance && materialPrefab) UseCopyOf(*materialPrefab);
    return materialInstance.get();
}

void CanvasMeshRenderer::SetMaterial(Material* value) {
    if (value && value != materialPrefab.Get()) UseCopyOf(*value);
}

void CanvasMeshRenderer::SetMaterialAndTexture(Material* newMaterial, Texture* newTexture) {
    SetTexture(newTexture);
    SetMaterial(newMaterial);
}

void CanvasMeshRenderer::SetMesh(Mesh* value) {
    sourceMesh = value;
    Refresh();
}

void CanvasMeshRenderer::WhenEnabled() {
    Graphic::WhenEnabled();
    Refresh();
}

void CanvasMeshRenderer::Refresh() {
    if (!ActiveAndEnabled()) return;
    GetMaterial();
    MarkVertices();
    if (sourceMesh && snapRectangle)
        GetRectangle().SetSize(glm::abs(Vector2(sourceMesh->GetBounds().Most()) * 2.0f * scale));
}

void CanvasMeshRenderer::BuildMesh(InterfaceMesh& built) {
    if (!sourceMesh) return;
    const Mesh& source = *sourceMesh;
    for (const auto& triangles : source.subMeshes)
        built.triangles.insert(built.triangles.end(), triangles.begin(), triangles.end());
    if (built.triangles.empty()) return; // vertices alone would be drawn as quads
    for (size_t i = 0; i < source.positions.size(); ++i) {
        const Colour own = i < source.colours.size() ? ToColour(source.colours[i]) : White;
        built.vertices.push_back({.position = source.positions[i] * scale,
                                  .colour = ToColour32(own * GetColour()),
                                  .uv = i < source.uv.size() ? source.uv[i] : Vector2(0),
                                  .uv2 = i < source.uv2.size() ? source.uv2[i] : Vector2(0)});
    }
}

void CanvasMeshRenderer::Register() {
    Class<CanvasMeshRenderer, Graphic>("CanvasMeshRenderer")
        .Field("Mesh", &CanvasMeshRenderer::sourceMesh)
        .Field("MaterialPrefab", &CanvasMeshRenderer::materialPrefab)
        .Field("Texture", &CanvasMeshRenderer::texture)
        .Field("Scale", &CanvasMeshRenderer::scale)
        .Field("SnapRectangle", &CanvasMeshRenderer::snapRectangle);
}

}
