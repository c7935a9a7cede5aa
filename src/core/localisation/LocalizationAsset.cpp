#include "core/localisation/LocalizationAsset.h"

#include "engine/content/Content.h"
#include "engine/registry/Class.h"
#include "engine/registry/FieldReader.h"

namespace Brenvik {

namespace {

Engine::Json TextsOfLanguage(const std::string& language) {
    auto file = Engine::Content::Read("Localizations/" + language + ".json");
    if (!file) return {};
    const Engine::Json written = Engine::Json::TryParse(std::string(file->begin(), file->end()))["texts"];
    Engine::Json texts = Engine::Json::Object();
    for (auto& key : written.Names())
        if (!key.starts_with("//")) texts.Set(key, written[key]); // those are the headings of subjects
    return texts;
}

void CheckNames(const Engine::Json& json, Engine::FieldReader& reader) {
    static constexpr std::string_view Known[] = {"type", "texts", "keysOf"};
    for (const std::string& name : json.Names()) {
        if (name.starts_with("//") || std::ranges::find(Known, name) != std::end(Known)) continue;
        const Engine::FieldReader::Place here(reader, name);
        reader.Mistake("a language has no such field" + Engine::DidYouMean(name, Known));
    }
}

void ReadLocalizationAsset(const Engine::Json& json, Engine::Object& object, Engine::FieldReader& reader) {
    CheckNames(json, reader);
    auto& values = static_cast<LocalizationAsset&>(object).values;
    if (json.Has("keysOf")) {
        for (auto& key : TextsOfLanguage(json["keysOf"].AsText()).Names()) values.push_back(key);
        return;
    }
    const Engine::Json texts = json["texts"], english = TextsOfLanguage("en");
    for (auto& key : english.Names()) values.push_back(texts[key].AsText());
    for (auto& key : texts.Names())
        if (!english.Has(key) && !key.starts_with("//")) reader.Mistake("en.json has no text \"" + key + "\"");
}

}

void LocalizationAsset::Register() {
    Engine::Class<LocalizationAsset, Engine::Asset>("LocalizationAsset");
    Engine::Content::AddJsonReader(typeid(LocalizationAsset), &ReadLocalizationAsset);
}

}
