#include "core/localisation/LocalizationManager.h"

#include "core/localisation/LanguageCodes.h"
#include "core/localisation/LocalizationSchema.h"
#include "engine/storage/Preferences.h"

namespace Brenvik {

namespace {
constexpr const char* LocalizationTag = "LocalizationManager";
}

LocalizationManager::LocalizationManager()
    : overriddenLanguage(Engine::Preferences::GetText("LocalizationManager.OverriddenLanguage")) {}

void LocalizationManager::ChangeLanguage(std::string_view langCode, bool loadLocalizations) {
    std::string code = LanguageCodes::Parse(langCode);
    LocalizationSchema::Verbose(LocalizationTag, "ChangeLanguage(" + code + ")");
    if (code != language) {
        language = code;
        LocalizationSchema::Debug(LocalizationTag, "Language changed to: " + code);
    }
    if (!loadLocalizations || keyTranslationsLanguage == code) return;

    auto translations = LoadLocalizationAsset(code);
    KeyTranslations defaults;
    if (std::ranges::any_of(translations, [](auto& entry) { return entry.second.empty(); })) {
        auto all = LoadLocalizationAsset(DefaultLanguage);
        for (auto& [key, text] : translations)
            if (auto found = text.empty() ? all.find(key) : all.end(); found != all.end()) defaults.insert(*found);
    }
    keyTranslations = std::move(translations);
    defaultKeyTranslations = std::move(defaults);
    keyTranslationsLanguage = code;
}

std::string LocalizationManager::GetText(std::string_view key, std::span<const Engine::FormatArgument> args) const {
    if (args.empty()) {
        const std::string* text = Find(key);
        return text ? *text : std::string(key);
    }
    // One of a thing may have a text of its own. Where a language lacks it, its text for many serves, and no English
    // one.
    if (args.front().ToText() == "1") {
        const auto one = keyTranslations.find(std::string(key) + ".1");
        if (one != keyTranslations.end() && !one->second.empty()) return Engine::Format(one->second, args);
    }
    const std::string* text = Find(key);
    return text ? Engine::Format(*text, args) : std::string(key);
}

const std::string* LocalizationManager::Find(std::string_view key) const {
    auto translation = keyTranslations.find(key);
    if (translation == keyTranslations.end()) {
        LocalizationSchema::Warning(LocalizationTag, "Translation for key '" + std::string(key) + "' not found");
        return nullptr;
    }
    if (!translation->second.empty()) return &translation->second;
    auto standard = defaultKeyTranslations.find(key);
    if (standard == defaultKeyTranslations.end()) {
        LocalizationSchema::Warning(LocalizationTag,
                                    "Default translation for key '" + std::string(key) + "' not found");
        return nullptr;
    }
    return &standard->second;
}

KeyTranslations LocalizationManager::LoadLocalizationAsset(const std::string& langCode) {
    return LocalizationHelper::LoadLocalizationAssets(langCode);
}

}
