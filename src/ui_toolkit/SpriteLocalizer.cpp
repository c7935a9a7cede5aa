#include "ui_toolkit/SpriteLocalizer.h"

#include "core/localisation/L10n.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void SpriteLocalizer::LocalizeStatic() {
    if (!image) image = GetComponent<Engine::Image>();
    const int index = languageCodes.IndexOf(L10n::Language());
    if (index >= 0) image->SetSprite(sprites[static_cast<size_t>(index)]);
}

void SpriteLocalizer::Register() {
    Engine::Class<SpriteLocalizer, Engine::Component>("SpriteLocalizer")
        .Field("LanguageCodes", &SpriteLocalizer::languageCodes)
        .Field("Sprites", &SpriteLocalizer::sprites)
        .Field("Image", &SpriteLocalizer::image);
}

}
