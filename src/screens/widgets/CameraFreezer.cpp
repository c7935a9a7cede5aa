#include "screens/widgets/CameraFreezer.h"

#include "engine/drawing/Drawing.h"
#include "engine/drawing/MeshRenderer.h"

namespace Brenvik::Velmora {

using namespace Engine;

CameraFreezer::CameraFreezer() = default;
CameraFreezer::~CameraFreezer() = default;

void CameraFreezer::FreezeFrame(Camera& camera, bool enabled) {
    if (frozen) Unfreeze(); // one at a time, and never the billboard itself
    if (enabled) Freeze(camera);
}

void CameraFreezer::Freeze(Camera& camera) {
    Drawing::TakePicture(camera, picture);
    pictureAspect = camera.Aspect();

    MakeBillboard();
    material->values.SetTexture("_MainTex", picture.get());
    billboard->GetTransform().SetParent(&camera.GetTransform(), false);
    billboard->GetTransform().SetLocalRotation(NoRotation);
    FillView(camera);
    billboard->SetActive(true);

    frozen = &camera;
    savedCullingMask = std::exchange(camera.layers, 1u << FREEZE_LAYER);
}

/// Right behind the near plane, and over its edges where the phone has been folded since.
void CameraFreezer::FillView(const Camera& camera) {
    filledView = camera.Projection();
    const float distance = camera.near * 1.01f;
    const Matrix toCamera = camera.GetTransform().WorldToLocal();
    const Vector3 lowerLeft = TransformPoint(toCamera, camera.ViewportToWorld({0, 0, distance}));
    const Vector3 upperRight = TransformPoint(toCamera, camera.ViewportToWorld({1, 1, distance}));
    const Vector3 view = upperRight - lowerLeft;
    const float height = std::max(view.y, view.x / pictureAspect);
    billboard->GetTransform().SetLocalPosition((lowerLeft + upperRight) / 2.0f);
    billboard->GetTransform().SetLocalScale({height * pictureAspect, height, 1});
}

void CameraFreezer::EachLateFrame() {
    if (!frozen) return;
    frozen->ResetCullingMatrix(); // the run sets its own also while it rests, and that looks past what is so near
    if (billboard && frozen->Projection() != filledView) FillView(*frozen);
}

void CameraFreezer::Unfreeze() {
    frozen->layers = savedCullingMask;
    frozen = nullptr;
    picture.reset();
    if (!billboard) return;
    billboard->GetTransform().SetParent(&GetTransform(), false);
    billboard->SetActive(false);
}

void CameraFreezer::MakeBillboard() {
    if (!quad) {
        quad = std::make_unique<Mesh>();
        quad->positions = {{-0.5f, -0.5f, 0}, {-0.5f, 0.5f, 0}, {0.5f, 0.5f, 0}, {0.5f, -0.5f, 0}};
        quad->uv = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
        quad->subMeshes = {{0, 1, 2, 0, 2, 3}};
        quad->Changed();
        material = Material::Make("unlit");
        material->values.SetFloat("_CurveType", 2); // the world's curve begins at the hero, who may stand far behind
    }
    if (billboard) return; // it goes with a camera that is destroyed
    billboard = &SceneObject::Create("FrozenPicture", &GetTransform());
    billboard->layer = FREEZE_LAYER;
    auto& renderer = billboard->AddComponent<MeshRenderer>();
    renderer.mesh = quad.get();
    renderer.SetSharedMaterial(material.get());
}

}
