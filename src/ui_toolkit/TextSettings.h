#pragma once

#include "engine/drawing/Material.h"
#include "engine/objects/List.h"
#include "engine/text/Font.h"

namespace Brenvik {

/// Looks of texts, by name.
class TextSettings : public Engine::Asset {
public:
    struct TextSetting {
        std::string settingName;
        Engine::Ref<Engine::Font> font;
        Engine::Colour textColor = Engine::Black;
        bool useOutline = false;
        Engine::Colour outlineColor = Engine::Black;
        Engine::Vector2 outlineDistance{0};
        bool useShadow = false;
        Engine::Colour shadowColor = Engine::Black;
        Engine::Vector2 shadowDistance{0};
        Engine::Ref<Engine::Material> material;
    };
    Engine::List<TextSetting> settings;

    static void Register();
};

}
