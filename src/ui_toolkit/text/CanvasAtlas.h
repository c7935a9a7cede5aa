#pragma once

#include "engine/drawing/Material.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Component.h"
#include "engine/objects/List.h"

namespace Brenvik {

/// The sprites that the atlas images below it may show, each with its name and the material it needs.
class CanvasAtlas : public Engine::Component {
public:
    /// Both are none if the atlas has no such entry.
    struct Entry {
        Engine::Sprite* sprite = nullptr;
        Engine::Material* material = nullptr;
    };

    // The lists run side by side. Names may repeat, and names and materials may be left out at the end.
    Engine::List<std::string> spriteNames;
    Engine::List<Engine::Ref<Engine::Sprite>> sprites;
    Engine::List<Engine::Ref<Engine::Material>> spriteMaterials;

    Engine::Sprite* GetSprite(std::string_view name) const { return GetSpriteAndMaterial(name, 0).sprite; }
    /// `occurrence` counts the entries of that name from 0.
    Entry GetSpriteAndMaterial(std::string_view name, int occurrence) const;
    Entry GetSpriteAndMaterial(const Engine::Sprite* sprite) const;

    static void Register();

private:
    Entry EntryAt(size_t index) const;
};

}
