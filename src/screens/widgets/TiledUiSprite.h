#pragma once

#include "engine/drawing/Texture.h"
#include "engine/interface/Graphic.h"

namespace Brenvik::Velmora {

/// A strip with as many whole tiles as fit, between two equal ends. The sprite's left border is the end.
class TiledUiSprite : public Engine::Graphic {
public:
    Engine::Sprite* GetSprite() const { return sprite; }
    void SetSprite(Engine::Sprite* value);
    void SetNativeHeight();
    int TilesCount() const; // for its present width

    float EdgeSpriteWidth() const { return sprite->border.x; } // in pixels of the sprite, as the next two
    float SpriteWidth() const { return sprite->PixelRect().width; }
    float SpriteHeight() const { return sprite->PixelRect().height; }
    float TransformHeight() const { return GetRectangle().Size().y; }
    float EdgeWidth() const { return EdgeSpriteWidth() * TransformHeight() / SpriteHeight(); }
    float TileWidth() const { return SpriteWidth() - EdgeSpriteWidth(); }
    float TiledSpriteWidth() const { return 2 * EdgeWidth() + TileWidth() * static_cast<float>(TilesCount()); }

    Engine::Texture* GetTexture() const override;
    void BuildMesh(Engine::InterfaceMesh& mesh) override;

    static void Register();

private:
    Engine::Ref<Engine::Sprite> sprite;
};

}
