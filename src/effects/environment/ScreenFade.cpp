#include "effects/environment/ScreenFade.h"

#include "engine/drawing/DrawList.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

Bounds ScreenVeil::WorldBounds() const { return {Zero, Vector3(1e6f)}; }

void ScreenVeil::Draw(DrawList& list) {
    const Camera* above = GetComponentInParent<Camera>();
    const Camera* camera = list.GetCamera();
    if (!camera || camera != (above ? above : Camera::Main()) || !SharedMaterial()) return;
    // Far larger than any lens sees.
    constexpr float Reach = 10;
    const float ahead = camera->near * 2;
    std::array<Vertex, 4> corners;
    corners[0].position = {-Reach, -Reach, ahead};
    corners[1].position = {-Reach, Reach, ahead};
    corners[2].position = {Reach, Reach, ahead};
    corners[3].position = {Reach, -Reach, ahead};
    for (Vertex& corner : corners) corner.colour = ToColour32(White);
    const Transform& eye = camera->GetTransform();
    list.Add({.vertices = corners,
              .material = SharedMaterial(),
              .place = Place(eye.Position(), eye.WorldRotation(), One),
              .sortingOrder = sortingOrder});
}

void ScreenFade::OnAwake() {
    if (!material) material = &meshRenderer->OwnMaterial();
}

void ScreenFade::Cover(float transparency) {
    static const ValueId Transparency("_Transparency");
    OnAwake();
    material->values.SetFloat(Transparency, transparency);
}

void ScreenFade::Begin(float transparency) {
    paused = false;
    Cover(transparency);
    meshRenderer->SetShown(true);
}

void ScreenFade::Register() {
    Class<ScreenVeil, Renderer>("ScreenVeil");
    Class<ScreenFade, Component>("ScreenFade")
        .Field("MeshRenderer", &ScreenFade::meshRenderer)
        .Field("Material", &ScreenFade::material);
}

}
