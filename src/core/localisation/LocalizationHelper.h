#pragma once

#include <functional>
#include <map>
#include <string>

namespace Brenvik {

using KeyTranslations = std::map<std::string, std::string, std::less<>>;
/// Tells how wide a text shows.
using TextWidth = std::function<float(const std::string& text)>;

class LocalizationHelper {
public:
    /// Whether the content pack has its texts.
    static bool HasLanguage(const std::string& langCode);
    /// Key to text, from the content pack. Throws when an asset is missing, when the two don't fit, and for a key that
    /// stands there twice.
    static KeyTranslations LoadLocalizationAssets(const std::string& langCode);

    /// Whether the font has glyphs for the language's script.
    static bool CheckLanguageRendering(const std::string& langCode, const TextWidth& width);
};

}
