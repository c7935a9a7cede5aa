#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/interface/InterfaceMesh.h"

namespace Brenvik::Velmora {

class PictureLens;

/// The paper that the picture after a run is printed on: a narrow margin, and a broad foot on whose edge the hero sits.
/// It stands in the scene, so that some are before it and some behind; the sitter's shadow falls on it.
class PaperFrame : public Engine::Renderer {
public:
    static constexpr float Margin = 18;
    float edge = 698; // of the foot, below the top of the picture
    Engine::Ref<Engine::SkinnedRenderer> sitter;
    float distance = 13.95f; // ahead of the camera

    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;

    static void Register();

private:
    void MakeMaterials();
    void DrawShadow(Engine::DrawList& list);

    std::unique_ptr<Engine::Material> paper, marked, shadow, cleared;
    Engine::InterfaceMesh mesh;
    std::vector<Engine::Matrix> bones;
};

}
