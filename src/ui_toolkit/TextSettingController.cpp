#include "ui_toolkit/TextSettingController.h"

#include "engine/registry/Class.h"

namespace Brenvik {
namespace {

void SetEffect(Engine::Shadow* effect, bool use, Engine::Colour colour, Engine::Vector2 distance) {
    if (!effect) return;
    if (use) {
        effect->SetColour(colour);
        effect->distance = distance;
    }
    effect->SetEnabled(use);
}

}

void TextSettingController::WhenCreated() {
    textSetting = textSettings->settings[static_cast<size_t>(indexOfSetting)];
    ApplySettings();
}

void TextSettingController::SetTextSetting(const std::string& name) {
    for (auto& setting : textSettings->settings) {
        if (setting.settingName != name) continue;
        textSetting = setting;
        ApplySettings();
    }
}

void TextSettingController::SetComponents() {
    text = GetComponent<Engine::Text>();
    outline = GetComponent<Engine::Outline>();
    for (Engine::Shadow* effect : GetObject().GetComponents<Engine::Shadow>())
        if (typeid(*effect) != typeid(Engine::Outline)) {
            shadow = effect;
            break;
        }
}

void TextSettingController::ApplySettings() {
    if (!text || (textSetting.useOutline && !outline) || (textSetting.useShadow && !shadow)) SetComponents();
    text->font = textSetting.font;
    text->SetColour(textSetting.textColor);
    text->SetMaterial(textSetting.material);
    SetEffect(outline, textSetting.useOutline, textSetting.outlineColor, textSetting.outlineDistance);
    SetEffect(shadow, textSetting.useShadow, textSetting.shadowColor, textSetting.shadowDistance);
    if (!text->bestFit) {
        text->mostSize = text->size;
        text->bestFit = true;
    }
    text->MarkAll();
}

void TextSettingController::Register() {
    Engine::Class<TextSettingController, Engine::Component>("TextSettingController")
        .Field("TextSettings", &TextSettingController::textSettings)
        .Field("indexOfSetting", &TextSettingController::indexOfSetting)
        .Field("Text", &TextSettingController::text)
        .Field("Outline", &TextSettingController::outline)
        .Field("Shadow", &TextSettingController::shadow);
}

}
