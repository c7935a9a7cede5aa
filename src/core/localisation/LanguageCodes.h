#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Brenvik {

/// The languages that the game speaks, by code.
class LanguageCodes {
public:
    static inline std::vector<std::string> supported{"en", "zh", "zh-hant", "ru", "es", "pt", "tr",
                                                     "fr", "de", "it",      "ko", "ja", "hi"};

    /// The supported language that fits a device's code best ("pt_BR" gives "pt"), or "en".
    static std::string Parse(std::string_view rawLangCode);
    static bool IsEasternLanguage(std::string_view langCode);
};

}
