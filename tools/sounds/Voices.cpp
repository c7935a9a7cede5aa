// The heroes and the raccoons call out in syllables of no language.

#include "Library.h"
#include "Phrases.h"

namespace {

struct Hero {
    const char* name;
    float pitch, throat;
    const char *effort, *ouch, *cheerOpens, *cheerEnds; // vowels
};

constexpr Hero Heroes[] = {
    {"kasimo", 290, 1.15f, "au", "au", "ia", "u"}, {"mirena", 370, 1.25f, "ia", "ou", "ui", "i"},
    {"dorvo", 165, 0.98f, "o", "u", "o", "o"},     {"tibbo", 470, 1.4f, "iu", "ai", "i", "ie"},
    {"osker", 225, 1.08f, "ei", "oi", "e", "ei"},
};

void AddHero(Library& library, const Hero& hero) {
    const auto say = [&](const Syllable& syllable) { return Voice(syllable, hero.pitch, hero.throat); };
    const std::string name = std::string("voices/") + hero.name;
    const Playing playing{.loudness = Level::Soft, .instanceLimit = 1, .pitchSpread = 0.06f};
    Playing nowAndThen = playing;
    nowAndThen.percentHeard = 30;
    library.Add(name + "_jump", Recording().Add(0, say({hero.effort, 0.12f, {1, 1.3f, 1.25f}, 0.03f})), nowAndThen);
    library.Add(name + "_hurt", Recording().Add(0, say({hero.ouch, 0.32f, {1.3f, 1.5f, 0.75f}})), playing);
    Recording cheer;
    cheer.Add(0, say({hero.cheerOpens, 0.15f, {0.95f, 1.15f, 1.2f}}), 0.8f);
    cheer.Add(0.15, say({hero.cheerEnds, 0.36f, {1.45f, 1.9f, 1.3f}, 0.04f}));
    library.Add(name + "_cheer", cheer.Room(0.15f, 0.6f), playing);
}

Samples Squeak(float length, float pitch) { return Voice({"ie", length, {0.9f, 1.5f, 0.8f}}, pitch, 1.55f); }

void AddRaccoons(Library& library) {
    const Playing hit{.loudness = Level::Clear - 3, .priority = "High", .instanceLimit = 3, .pitchSpread = 0.1f};
    const Playing chatter{.loudness = Level::Soft - 7, .priority = "Low", .instanceLimit = 1, .pitchSpread = 0.12f};
    library.Add("raccoons/hit", Takes([](float pitch) {
                    Recording small;
                    small.Add(0, Drum(190 * pitch, 0.04f)).Add(0, Wood(520 * pitch, 0.035f));
                    return small.Add(0, Hiss(1500, 0.02f), 0.6f).Add(0.04, Squeak(0.2f, 720 * pitch), 0.55f);
                }),
                hit);
    Recording big;
    big.Add(0, Drum(115, 0.08f), 1.3f).Add(0, Wood(260, 0.06f)).Add(0, Hiss(900, 0.03f), 0.7f);
    library.Add("raccoons/hit_big", big.Add(0.05, Voice({"ou", 0.26f, {1.2f, 1.2f, 0.7f}}, 190, 1.1f), 0.7f), hit);
    library.Add("raccoons/squeak", Takes([](float pitch) { return Recording().Add(0, Squeak(0.16f, 800 * pitch)); }),
                chatter);
    const auto taunt = Takes([](float pitch) {
        Recording laugh;
        for (int i = 0; i < 4; ++i)
            laugh.Add(0.1 * i,
                      Voice({"ei", 0.065f, {1, 1.1f, 0.9f}, 0.02f}, (760 - 45 * static_cast<float>(i)) * pitch, 1.5f));
        return laugh;
    });
    Playing seldom = chatter;
    seldom.percentHeard = 40;
    library.Add("raccoons/taunt", taunt, seldom);
    library.Add("raccoons/poof", Recording().Add(0, Cloth(0.28f, 1500, 400, 0.7f)).Add(0, Glide(0.07f, 380, 900), 0.4f),
                chatter);
    Recording slam; // against the screen, and down it
    slam.Add(0, Drum(150, 0.05f)).Add(0, Wet(0.2f, 650)).Add(0.22, Glide(0.45f, 1250, 760, 0.04f), 0.2f);
    library.Add("raccoons/slam", slam, hit);
}

}

void AddVoices(Library& library) {
    for (const Hero& hero : Heroes) AddHero(library, hero);
    AddRaccoons(library);
}
