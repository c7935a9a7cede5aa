#pragma once

#include "engine/interface/Image.h"
#include "ui_toolkit/text/CanvasAtlas.h"

namespace Brenvik {

/// An image that takes sprites and their materials from the nearest atlas above it. What the atlas lacks, or the lack
/// of an atlas, leaves it without a sprite.
class AtlasImage : public Engine::Image {
public:
    bool updateOnRectTransformDimensionsChange = true; // off: a new size alone doesn't change its vertices

    CanvasAtlas* GetCanvasAtlas();
    std::string SpriteName() const { return GetSprite() ? GetSprite()->Name() : std::string(); }
    void SetSpriteName(const std::string& name);
    void SetSpriteAndMaterialWithName(const std::string& name, int occurrence);
    void SetSpriteAndMaterialWithSprite(const Engine::Sprite* wanted);
    void SetSpriteAndMaterial(Engine::Sprite* newSprite, Engine::Material* newMaterial);

    void BuildMesh(Engine::InterfaceMesh& built) override;

    static void Register();

private:
    /// What it built last, while sizes are ignored.
    struct Kept {
        Engine::InterfaceMesh mesh;
        Engine::Ref<Engine::Sprite> sprite;
        Engine::Colour colour;
        Engine::Vector2 size;
    };
    Engine::Ref<CanvasAtlas> canvasAtlas;
    std::optional<Kept> kept;
};

}
