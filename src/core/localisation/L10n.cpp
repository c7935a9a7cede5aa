/*
 * Picks the language at start and gives access to the one shared localisation manager, which is
 * built on first use. The language queries read the manager's current language, so they follow
 * each change.
 */
#include "core/localisation/L10n.h"

#include "core/localisation/LanguageCodes.h"
#include "engine/base/Log.h"

namespace Brenvik {

LocalizationManager& L10n::Manager() {
    static LocalizationManager manager;
    return manager;
}

void L10n::Init(std::string_view deviceLanguageCode, const TextWidth& width) {
    auto& chosen = Manager().overriddenLanguage;
    // An overridden language wins over the device's, but still has to pass the checks below.
    std::string code = chosen.empty() ? LanguageCodes::Parse(deviceLanguageCode) : chosen;
    // Without a width function the rendering check is skipped.
    if (width && !LocalizationHelper::CheckLanguageRendering(code, width)) code = LocalizationManager::DefaultLanguage;
    // No mistake, and not to be reported as one: only the first of a session reaches the phone.
    if (!LocalizationHelper::HasLanguage(code)) code = LocalizationManager::DefaultLanguage;
    // If these texts fail to load, the default language is loaded instead, this time outside the
    // guard.
    if (!Engine::Guarded("loading the texts of '" + code + "'", [&] { ChangeLanguage(code); }))
        ChangeLanguage(LocalizationManager::DefaultLanguage);
}

void L10n::ChangeLanguage(std::string_view langCode, bool loadLocalizations) {
    Manager().ChangeLanguage(langCode, loadLocalizations);
}

const std::string& L10n::Language() { return Manager().Language(); }
bool L10n::IsLanguage(std::string_view language) { return Language() == language; }
bool L10n::IsArabicLanguage() { return IsLanguage("ar"); }
bool L10n::IsEasternLanguage() { return LanguageCodes::IsEasternLanguage(Language()); }

}
