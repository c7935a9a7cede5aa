#include "ui_toolkit/TextSettings.h"

#include "engine/registry/Class.h"

namespace Brenvik {

void TextSettings::Register() {
    Engine::RecordClass<TextSetting>("TextSetting")
        .Field("SettingName", &TextSetting::settingName)
        .Field("Font", &TextSetting::font)
        .Field("TextColor", &TextSetting::textColor)
        .Field("UseOutline", &TextSetting::useOutline)
        .Field("OutlineColor", &TextSetting::outlineColor)
        .Field("OutlineDistance", &TextSetting::outlineDistance)
        .Field("UseShadow", &TextSetting::useShadow)
        .Field("ShadowColor", &TextSetting::shadowColor)
        .Field("ShadowDistance", &TextSetting::shadowDistance)
        .Field("Material", &TextSetting::material);
    Engine::Class<TextSettings, Engine::Asset>("TextSettings").Field("Settings", &TextSettings::settings);
}

}
