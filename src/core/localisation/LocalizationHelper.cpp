#include "core/localisation/LocalizationHelper.h"

#include "core/localisation/LocalizationAsset.h"
#include "core/localisation/LocalizationSchema.h"
#include "engine/content/Content.h"
#include "engine/values/Format.h"

namespace Brenvik {

bool LocalizationHelper::HasLanguage(const std::string& langCode) {
    return Engine::Content::Load<LocalizationAsset>("Localizations/" + langCode) != nullptr;
}

KeyTranslations LocalizationHelper::LoadLocalizationAssets(const std::string& langCode) {
    constexpr const char* Tag = "LocalizationHelper";
    LocalizationSchema::Debug(Tag, "Loading localization key asset");
    auto* keys = Engine::Content::Load<LocalizationAsset>("Localizations/key");
    if (!keys) throw Engine::NullReferenceError("Invalid localization key asset");
    LocalizationSchema::Debug(Tag, "Loading localization translation asset for language=" + langCode);
    auto* texts = Engine::Content::Load<LocalizationAsset>("Localizations/" + langCode);
    if (!texts) throw Engine::NullReferenceError("Invalid localization translation asset for language=" + langCode);

    if (keys->values.size() != texts->values.size())
        throw Engine::ArgumentOutOfRangeError(
            Engine::Format("{0} {1} Number of keys does not match number of translations!", keys->values.Count(),
                           texts->values.Count()));
    KeyTranslations translations;
    for (size_t i = 0; i < keys->values.size(); ++i)
        if (!translations.emplace(keys->values[i], texts->values[i]).second)
            throw Engine::ArgumentError("the key '" + keys->values[i] + "' stands twice in the localization key asset");

    return translations;
}

bool LocalizationHelper::CheckLanguageRendering(const std::string& langCode, const TextWidth& width) {
    constexpr std::pair<std::string_view, const char*> samples[] = {
        {"zh", "特价"}, {"zh-hant", "特价"}, {"ko", "침실"}, {"ja", "ッシ"}};
    for (auto& [language, sample] : samples)
        if (langCode == language) return std::abs(width(sample)) >= 0.01f;
    return true;
}

}
