#pragma once

#include <span>

#include "core/localisation/LocalizationHelper.h"
#include "engine/values/Format.h"

namespace Brenvik {

/// Every text that the player reads, by key, in the current language.
class LocalizationManager {
public:
    static constexpr const char* DefaultLanguage = "en";

    LocalizationManager();
    virtual ~LocalizationManager() = default;

    const std::string& Language() const { return language; }
    /// The player's own choice, kept in the preferences; empty without one.
    std::string overriddenLanguage;

    /// Without loading, or when that fails, texts stay those of the language loaded last.
    void ChangeLanguage(std::string_view langCode, bool loadLocalizations);

    /// A key without a text is shown itself.
    std::string GetText(std::string_view key, std::span<const Engine::FormatArgument> args = {}) const;

protected:
    virtual KeyTranslations LoadLocalizationAsset(const std::string& langCode);

private:
    const std::string* Find(std::string_view key) const;

    std::string language = DefaultLanguage;
    KeyTranslations keyTranslations;
    KeyTranslations defaultKeyTranslations; // of keys whose translation is empty
    std::string keyTranslationsLanguage;    // which one is loaded
};

}
