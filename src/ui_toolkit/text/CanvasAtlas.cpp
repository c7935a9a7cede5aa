/*
 * Finds a sprite by its name or by itself and returns it with the material at the same index. Both
 * searches end in EntryAt, and a miss gives an empty entry.
 */
#include "ui_toolkit/text/CanvasAtlas.h"

#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"

namespace Brenvik {

using namespace Engine;

CanvasAtlas::Entry CanvasAtlas::EntryAt(size_t index) const {
    // The materials may be the shorter list; a sprite past their end comes with none.
    return {sprites[index], index < spriteMaterials.size() ? spriteMaterials[index].Get() : nullptr};
}

CanvasAtlas::Entry CanvasAtlas::GetSpriteAndMaterial(std::string_view name, int occurrence) const {
    // The count goes down only where the name matches: among a, b, a, occurrence 1 of a is index
    // 2.
    for (size_t i = 0; i < spriteNames.size(); ++i)
        if (spriteNames[i] == name && occurrence-- == 0) return EntryAt(i);
    return {};
}

CanvasAtlas::Entry CanvasAtlas::GetSpriteAndMaterial(const Sprite* sprite) const {
    const int index = sprite ? sprites.IndexOf(sprite) : -1;
    return index < 0 ? Entry() : EntryAt(static_cast<size_t>(index));
}

void CanvasAtlas::Register() {
    Class<CanvasAtlas, Component>("CanvasAtlas")
        .Field("SpriteNames", &CanvasAtlas::spriteNames)
        .Field("Sprites", &CanvasAtlas::sprites)
        .Field("SpriteMaterials", &CanvasAtlas::spriteMaterials);
    ContentCheck::Add(typeid(CanvasAtlas), [](Object& object, ContentCheck& check) {
        const auto& atlas = static_cast<CanvasAtlas&>(object);
        if (std::max(atlas.spriteNames.size(), atlas.spriteMaterials.size()) > atlas.sprites.size())
            check.Mistake("the atlas has more names or materials than sprites");
    });
}

}
