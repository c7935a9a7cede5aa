#pragma once

#include "core/localisation/LocalizationManager.h"

namespace Brenvik {

/// The texts of the game:
///
///     title->SetText(L10n::GetText("Level {0}", level));
class L10n {
public:
    /// The one manager, made on first use.
    static LocalizationManager& Manager();

    /// Picks the player's own language, or that of the device. With `width` given, one that the font can't show gives
    /// way to English; so does one whose texts don't load.
    static void Init(std::string_view deviceLanguageCode, const TextWidth& width = {});
    static void ChangeLanguage(std::string_view langCode, bool loadLocalizations = true);

    static const std::string& Language();
    static bool IsLanguage(std::string_view language);
    static bool IsArabicLanguage();
    static bool IsEasternLanguage();

    template <class... A> static std::string GetText(std::string_view key, const A&... args) {
        const std::array<Engine::FormatArgument, sizeof...(A)> list{Engine::FormatArgument(args)...};
        return Manager().GetText(key, list);
    }
};

}
