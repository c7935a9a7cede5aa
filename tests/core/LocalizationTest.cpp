/*
 * Follows a text from a device's language code to what a label shows. The code is first fitted to
 * a supported language; a LocalizationManager then loads that language and English, and looks a
 * key up in the one, then in the other, and at last returns the key itself. Translations replaces
 * the loading by tables in memory, while the later tests load from files added to Engine::Content.
 */
#include "core/Register.h"
#include "core/localisation/L10n.h"
#include "core/localisation/LanguageCodes.h"
#include "core/localisation/LocalizationHelper.h"
#include "core/localisation/LocalizationManager.h"
#include "core/localisation/Localizer.h"
#include "engine/Register.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/frame/Frame.h"

using namespace Brenvik;

namespace {

TEST(LanguageCodes, FitWhatDevicesSay) {
    auto before = LanguageCodes::supported;
    // `supported` is shared by the whole program, hence the copy that is put back at the end.
    // Without "hi", hi-IN falls to English like the unknown nl.
    std::erase(LanguageCodes::supported, "hi");
    for (auto& [device, expected] : std::vector<std::pair<const char*, const char*>>{{"en", "en"},
                                                                                     {" DE ", "de"},
                                                                                     {"pt-BR", "pt"},
                                                                                     {"zh_TW", "zh-hant"},
                                                                                     {"zh-Hans-CN", "zh"},
                                                                                     {"hi-IN", "en"},
                                                                                     {"nl", "en"},
                                                                                     {"", "en"}})
        EXPECT_EQ(LanguageCodes::Parse(device), expected) << device;
    LanguageCodes::supported = before;
}

struct Translations : LocalizationManager {
    // An empty text counts as missing: only.english falls back to English, and nowhere, which
    // English lacks too, ends as its key.
    std::map<std::string, KeyTranslations> languages{
        {"en", {{"play", "Play"}, {"coins", "{0} coins"}, {"only.english", "Rules"}, {"braces", "{0}"}}},
        {"de", {{"play", "Spielen"}, {"coins", "{0:#,0} Münzen"}, {"only.english", ""}, {"nowhere", ""}}}};
    int loads = 0;
    // Throws for an unknown language as the real loader does; `loads` counts the attempt before
    // that.
    KeyTranslations LoadLocalizationAsset(const std::string& code) override {
        ++loads;
        if (!languages.contains(code)) throw Engine::NullReferenceError("no " + code);
        return languages[code];
    }
};

TEST(Localization, FallsBackToEnglishAndThenToTheKey) {
    Translations texts;
    texts.ChangeLanguage("de-AT", true);
    // de-AT was already fitted to de, so this asks for the language in use and loads nothing.
    texts.ChangeLanguage("de", true);
    EXPECT_EQ(texts.loads, 2); // German, and English for what it lacks
    const Engine::FormatArgument amount[] = {12345};
    EXPECT_EQ(texts.GetText("play"), "Spielen");
    EXPECT_EQ(texts.GetText("coins", amount), "12,345 Münzen");
    // Without arguments the pattern is returned as it stands. A key that stands in for its text
    // isn't formatted either.
    EXPECT_EQ(texts.GetText("coins"), "{0:#,0} Münzen");
    EXPECT_EQ(texts.GetText("only.english"), "Rules");
    EXPECT_EQ(texts.GetText("nowhere", amount), "nowhere");
    EXPECT_EQ(texts.GetText("{0} unknown", amount), "{0} unknown");
}

TEST(Localization, OneOfAThingHasItsOwnText) {
    Translations texts;
    texts.languages["en"]["coins.1"] = "a coin";
    // An empty singular leads to the German text for any number and not to the English singular,
    // hence "1 Münzen" below.
    texts.languages["de"]["coins.1"] = "";
    texts.ChangeLanguage("en", true);
    const Engine::FormatArgument one[] = {1};
    const Engine::FormatArgument two[] = {2};
    EXPECT_EQ(texts.GetText("coins", one), "a coin");
    EXPECT_EQ(texts.GetText("coins", two), "2 coins");
    texts.ChangeLanguage("de", true);
    EXPECT_EQ(texts.GetText("coins", one), "1 Münzen");
}

TEST(Localization, ALanguageThatDoesNotLoadLeavesTheTextsInUse) {
    Translations texts;
    texts.ChangeLanguage("de", true);
    EXPECT_THROW(texts.ChangeLanguage("fr", true), Engine::NullReferenceError);
    // The language's name has changed although its texts didn't load. Passing false leaves it at
    // that; true tries the load again, even though the language is the same.
    EXPECT_EQ(texts.Language(), "fr");
    EXPECT_EQ(texts.GetText("play"), "Spielen");
    texts.languages["fr"] = {{"play", "Jouer"}};
    texts.ChangeLanguage("fr", false);
    EXPECT_EQ(texts.GetText("play"), "Spielen");
    texts.ChangeLanguage("fr", true);
    EXPECT_EQ(texts.GetText("play"), "Jouer");
}

TEST(Localization, ThePackHasTheKeysOnceAndLanguagesInAnyOrder) {
    Engine::RegisterEngine();
    RegisterCore();
    Engine::Content::AddFile("Localizations/key.json", R"({"type": "LocalizationAsset", "keysOf": "en"})");
    Engine::Content::AddFile("Localizations/en.json",
                             R"({"type": "LocalizationAsset", "texts": {"a": "A", "b": "B", "c": "C"}})");
    Engine::Content::AddFile("Localizations/de.json",
                             R"({"type": "LocalizationAsset", "texts": {"c": "Z", "a": "Ä"}})");
    Engine::Content::AddFile("Localizations/fr.json", R"({"type": "LocalizationAsset", "texts": {"d": "D"}})");
    // The keys are those of the English file, so b is there with an empty text, and the order in
    // the German file doesn't matter. The French file has a key that English lacks, which is an
    // error.
    EXPECT_EQ(LocalizationHelper::LoadLocalizationAssets("de"), (KeyTranslations{{"a", "Ä"}, {"b", ""}, {"c", "Z"}}));
    EXPECT_THROW(LocalizationHelper::LoadLocalizationAssets("fr"), Engine::ContentError);
    EXPECT_THROW(LocalizationHelper::LoadLocalizationAssets("it"), Engine::NullReferenceError);
    // The misspelt field is refused, and the error has to suggest the right one.
    Engine::Content::AddFile("Localizations/es.json", R"({"type": "LocalizationAsset", "text": {"a": "A"}})");
    try {
        LocalizationHelper::LoadLocalizationAssets("es");
        ADD_FAILURE() << "nobody would know why there is no text";
    } catch (const Engine::ContentError& error) {
        EXPECT_THAT(error.what(), testing::HasSubstr(R"(did you mean "texts"?)"));
    }
    Engine::Content::Close();
}

TEST(Localization, ALabelShowsItsAuthoredTextAsKey) {
    Engine::RegisterEngine();
    RegisterCore();
    Engine::Content::AddFile("Localizations/key.json", R"({"type": "LocalizationAsset", "keysOf": "en"})");
    Engine::Content::AddFile("Localizations/en.json",
                             R"({"type": "LocalizationAsset", "texts": {"home.max": "Full", "coins": "{0} coins"}})");
    Engine::Content::AddFile("label.json", R"({"Text": {"text": "home.max"}, "Localizer": {"AllCaps": true}})");
    L10n::ChangeLanguage("en");
    auto& label = Engine::Instantiate(*Engine::Content::Load<Localizer>("label"));
    // The authored text is the key and is replaced once a frame has run. Localize, further down,
    // acts at once and leaves `key` alone.
    EXPECT_EQ(label.GetText().GetText(), "home.max");
    Engine::Frame::Run();
    EXPECT_EQ(label.GetText().GetText(), "FULL");
    label.Localize("coins", 3);
    EXPECT_EQ(label.GetText().GetText(), "3 COINS");
    EXPECT_EQ(label.key, "home.max");

    // Earlier tests may have logged errors, and the count below is to be that of Init alone.
    Engine::Log::ForgetErrors();
    L10n::Init("it");
    EXPECT_EQ(L10n::Language(), "en");
    EXPECT_EQ(Engine::Log::ErrorsSoFar().count, 0) << "a language that isn't there is no mistake";
    Engine::Scene::Clear();
    Engine::Content::Close();
}

TEST(Localization, OnlyScriptsOfTheirOwnNeedGlyphs) {
    // Answers 0 for whatever text it is given, like a font without glyphs. French passes even so,
    // Korean doesn't.
    auto nothingShows = [](const std::string&) { return 0.0f; };
    EXPECT_TRUE(LocalizationHelper::CheckLanguageRendering("fr", nothingShows));
    EXPECT_FALSE(LocalizationHelper::CheckLanguageRendering("ko", nothingShows));
}

}
