#include "core/localisation/LanguageCodes.h"

#include "engine/values/Format.h"

namespace Brenvik {

std::string LanguageCodes::Parse(std::string_view rawLangCode) {
    std::string code = Engine::ToLower(Engine::Trim(rawLangCode));
    auto contains = [&](std::string_view part) { return code.find(part) != std::string::npos; };
    auto isSupported = [](std::string_view language) { return std::ranges::count(supported, language) > 0; };

    if (code.empty()) return "en";
    if (isSupported(code)) return code;
    if (code.starts_with("zh") && (contains("hant") || contains("tw") || contains("hk") || contains("mo")))
        return isSupported("zh-hant") ? "zh-hant" : "en";
    for (auto& language : supported)
        if (code.starts_with(Engine::ToLower(language))) return language;
    return "en";
}

bool LanguageCodes::IsEasternLanguage(std::string_view langCode) {
    constexpr std::string_view eastern[] = {"zh", "zh-hant", "ar", "ko", "ja", "hi"};
    return std::ranges::count(eastern, langCode) > 0;
}

}
