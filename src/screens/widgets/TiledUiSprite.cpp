#include "screens/widgets/TiledUiSprite.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TiledUiSprite::SetSprite(Sprite* value) {
    if (sprite == value) return;
    sprite = value;
    MarkAll();
}

void TiledUiSprite::SetNativeHeight() { GetRectangle().SetHeight(SpriteHeight()); }

Texture* TiledUiSprite::GetTexture() const { return sprite ? sprite->texture.Get() : nullptr; }

int TiledUiSprite::TilesCount() const {
    constexpr int Most = 4096;
    if (TileWidth() <= 0) return 0;
    return Clamp(FloorToInt((GetRectangle().Size().x - 2 * EdgeWidth()) / TileWidth()), 0, Most);
}

void TiledUiSprite::BuildMesh(InterfaceMesh& mesh) {
    if (!sprite) return;
    const Rect place = GetRectangle().GetRect(), uv = sprite->Uv();
    const float edge = uv.width * EdgeSpriteWidth() / SpriteWidth(), edgeWidth = EdgeWidth(), tileWidth = TileWidth();
    float x = place.x + (place.width - TiledSpriteWidth()) / 2;
    auto add = [&](float width, float from, float uvWidth) {
        mesh.AddQuad({x, place.y, width, place.height}, {from, uv.y, uvWidth, uv.height}, GetColour());
        x += width;
    };
    add(edgeWidth, uv.x, edge);
    for (int i = TilesCount(); i > 0; --i) add(tileWidth, uv.x + edge, uv.width - edge);
    add(edgeWidth, uv.x + edge, -edge); // the left end, mirrored
}

void TiledUiSprite::Register() {
    Class<TiledUiSprite, Graphic>("TiledUiSprite")
        .Property("Sprite", &TiledUiSprite::GetSprite, &TiledUiSprite::SetSprite);
}

}
