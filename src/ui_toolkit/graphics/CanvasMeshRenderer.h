#pragma once

#include "engine/drawing/Mesh.h"
#include "engine/interface/Graphic.h"

namespace Brenvik {

/// Draws a mesh among the graphics of a canvas, with a material copy of its own. The mesh is centred on its origin.
class CanvasMeshRenderer : public Engine::Graphic {
public:
    float scale = 1000;        // units of the canvas for one of the mesh
    bool snapRectangle = true; // the rectangle takes the size of the mesh

    CanvasMeshRenderer() { takesTouches = false; }

    Engine::Mesh* GetMesh() const { return sourceMesh; }
    Engine::Texture* GetTexture() const override { return texture; }
    /// The copy that it draws with, or none without a template.
    Engine::Material* GetMaterial();
    void SetMesh(Engine::Mesh* value);
    void SetTexture(Engine::Texture* value) { texture = value; }
    /// Draws with a copy of it from now on, unless it is the template.
    void SetMaterial(Engine::Material* value);
    void SetMaterialAndTexture(Engine::Material* newMaterial, Engine::Texture* newTexture);
    void SetColor(Engine::Colour value) { SetTint(value); }
    /// Call it after changing the mesh's lists or the scale.
    void Refresh();

    void BuildMesh(Engine::InterfaceMesh& built) override;
    void WhenEnabled() override;

    static void Register();

private:
    void UseCopyOf(const Engine::Material& original);

    Engine::Ref<Engine::Mesh> sourceMesh;
    Engine::Ref<Engine::Material> materialPrefab;
    Engine::Ref<Engine::Texture> texture;
    std::unique_ptr<Engine::Material> materialInstance;
};

}
