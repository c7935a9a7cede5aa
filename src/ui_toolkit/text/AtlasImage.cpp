#include "ui_toolkit/text/AtlasImage.h"

#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

CanvasAtlas* AtlasImage::GetCanvasAtlas() {
    if (!canvasAtlas) canvasAtlas = GetComponentInParent<CanvasAtlas>();
    return canvasAtlas;
}

void AtlasImage::SetSpriteName(const std::string& name) {
    SetSprite(!name.empty() && GetCanvasAtlas() ? canvasAtlas->GetSprite(name) : nullptr);
}

void AtlasImage::SetSpriteAndMaterialWithName(const std::string& name, int occurrence) {
    if (name.empty() || !GetCanvasAtlas()) return SetSpriteAndMaterial(nullptr, nullptr);
    const auto entry = canvasAtlas->GetSpriteAndMaterial(name, occurrence);
    SetSpriteAndMaterial(entry.sprite, entry.material);
}

void AtlasImage::SetSpriteAndMaterialWithSprite(const Sprite* wanted) {
    const auto entry = GetCanvasAtlas() ? canvasAtlas->GetSpriteAndMaterial(wanted) : CanvasAtlas::Entry();
    SetSpriteAndMaterial(entry.sprite, entry.material);
}

void AtlasImage::SetSpriteAndMaterial(Sprite* newSprite, Material* newMaterial) {
    SetMaterial(newMaterial);
    SetSprite(newSprite);
}

void AtlasImage::BuildMesh(InterfaceMesh& built) {
    if (updateOnRectTransformDimensionsChange) return Image::BuildMesh(built);
    const Vector2 size = GetRectangle().Size();
    if (kept && kept->size != size && kept->sprite.Get() == GetSprite() && kept->colour == GetColour()) {
        built = kept->mesh;
        return;
    }
    Image::BuildMesh(built);
    kept = Kept{built, GetSprite(), GetColour(), size};
}

void AtlasImage::Register() {
    Class<AtlasImage, Image>("AtlasImage")
        .Field("UpdateOnRectTransformDimensionsChange", &AtlasImage::updateOnRectTransformDimensionsChange);
}

}
