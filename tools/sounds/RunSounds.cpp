// Good things are wood, cloth and bells; paint is wet. Tuned sounds keep to D, E, F#, A and B, which fit every world's
// key.

#include "Library.h"
#include "Phrases.h"

namespace {

const Playing Movement{.loudness = Level::Soft - 3, .pitchSpread = 0.06f};
const Playing Blow{.loudness = Level::Loud, .priority = "High", .pitchSpread = 0.05f};
const Playing Reward{.loudness = Level::Clear, .priority = "High"};

void AddMovements(Library& library) {
    library.Add("run/step", Recording().Add(0, Drum(170, 0.018f)).Add(0, Hiss(2400, 0.012f), 1.2f),
                {.loudness = Level::Faint - 2, .priority = "Low", .pitchSpread = 0.12f});
    library.Add("run/lane", Recording().Add(0, Cloth(0.17f, 900, 2400)), Movement);
    library.Add("run/jump", Recording().Add(0, Cloth(0.3f, 500, 2200)).Add(0, Glide(0.15f, 290, 590), 0.35f), Movement);
    library.Add("run/land", Takes([](float pitch) {
                    return Recording().Add(0, Drum(150 * pitch, 0.035f)).Add(0, Hiss(900 * pitch, 0.03f), 0.6f);
                }),
                Movement);
    library.Add("run/land_hard",
                Recording().Add(0, Drum(110, 0.08f)).Add(0, Wood(220, 0.05f), 0.7f).Add(0, Hiss(700, 0.09f), 0.8f));
    library.Add("run/slide", Recording().Add(0, Cloth(0.6f, 2400, 600, 0.8f)).Add(0.03, Drum(160, 0.03f), 0.5f),
                Movement);
    library.Add("run/whoosh", Recording().Add(0, Cloth(0.5f, 400, 2000, 2)), Movement);
    library.Add("run/pass_by", Recording().Add(0, Cloth(0.7f, 1100, 300, 2)), Movement);
    library.Add("run/start",
                Notes(0.07, Marimba, {"D5", "E5", "A5", "D6"}).Add(0, Cloth(0.5f, 500, 2600), 0.6f).Room(0.3f, 0.9f),
                Reward);
    library.Add("run/super_jump",
                Recording().Add(0, Glide(0.55f, 190, 880, 0.07f)).Add(0.05, Cloth(0.8f, 400, 2800), 0.8f));
    library.Add("run/speed_ramp",
                Notes(0.045, Chime, {"A4", "D5", "E5", "A5", "D6"}).Add(0, Cloth(0.8f, 400, 3200, 2), 1.6f));
    library.Add(
        "run/rooftop",
        Notes(0.06, Harp, {"D4", "A4", "D5", "E5", "A5", "B5"}).Add(0, Cloth(1, 400, 2200), 1.2f).Room(0.4f, 1.2f));
    library.Add(
        "run/head_start",
        Recording().Add(0, Drum(110, 0.1f)).Add(0, Cloth(1.6f, 300, 3400, 2.5f)).Add(0, Glide(1.1f, 220, 880), 0.25f),
        Reward);
}

void AddHits(Library& library) {
    library.Add("run/side_hit",
                Recording().Add(0, Wood(240, 0.05f)).Add(0, Drum(140, 0.04f)).Add(0, Wet(0.15f, 600), 0.5f), Blow);
    Recording crash;
    crash.Add(0, Drum(95, 0.11f), 1.4f).Add(0, Wood(190, 0.08f)).Add(0.03, Wet(0.45f, 480));
    library.Add("run/crash", AddSplinters(crash, 0, 5).Room(0.2f, 0.7f), Blow);
    library.Add("run/fall", Recording().Add(0, Glide(1.1f, 1100, 260, 0.015f)).Add(0, Cloth(1.1f, 1600, 400), 0.6f));
    library.Add("run/splash", Recording().Add(0, Wet(0.8f, 380)).Add(0, Cloth(0.7f, 3200, 1400, 0.6f), 0.6f), Blow);
    library.Add("run/paint", Recording().Add(0, Wet(0.3f, 560)), {.pitchSpread = 0.12f});
    Recording smash;
    library.Add("run/smash", AddSplinters(smash, 0, 7).Add(0, Drum(130, 0.05f)), {.pitchSpread = 0.12f});
    Recording explosion;
    explosion.Add(0, Drum(70, 0.2f), 1.3f).Add(0, Hiss(380, 0.2f), 1.2f).Add(0.08, Wet(0.7f, 420), 0.7f);
    library.Add("run/explosion", AddSplinters(explosion, 0, 6).Room(0.3f, 1), Blow);
    library.Add("run/shockwave",
                Recording().Add(0, Drum(98, 0.12f)).Add(0, Cloth(0.6f, 1800, 350)).Add(0, Bell(Hz("A3")), 0.4f), Blow);
    library.Add("run/horn", Recording()
                                .Add(0, Reed(Hz("E4"), 0.1f))
                                .Add(0, Reed(Hz("G4"), 0.1f))
                                .Add(0.2, Reed(Hz("E4"), 0.3f))
                                .Add(0.2, Reed(Hz("G4"), 0.3f)));
    library.Add("run/laser", Recording().Add(0, Glide(0.15f, 1900, 620)).Add(0, Ting(Hz("A6"), 0.03f), 0.3f), Movement);
}

void AddPickups(Library& library) {
    const Playing coin{.loudness = Level::Soft - 6, .instanceLimit = 3, .climbs = true};
    library.Add("run/coin", Recording().Add(0, Ting(Hz("A5"), 0.06f)).Add(0, Wood(Hz("A5"), 0.015f), 0.4f), coin);
    library.Add("run/coin_double", Recording().Add(0, Ting(Hz("A5"), 0.05f)).Add(0.05, Ting(Hz("A6"), 0.05f), 0.6f),
                coin);
    Recording box;
    library.Add("run/coin_box", AddCoins(AddSplinters(box, 0, 3), 0.04, 9), Reward);
    library.Add("run/token", Notes(0.06, Celesta, {"B5", "E6"}));

    library.Add("run/shield", Notes(0.08, Bell, {"D4", "A4", "D5"}).Add(0, Cloth(0.45f, 400, 1600), 0.7f).Room(0.3f, 1),
                Reward);
    library.Add("run/shield_break",
                Notes(0.04, Chime, {"E6", "B5", "A5", "E5", "B4"}).Add(0, Drum(120, 0.07f)).Add(0, Hiss(3600, 0.09f)),
                Blow);
    library.Add("run/magnet",
                Notes(0.07, Marimba, {"A4", "E5", "A5"}).Add(0, Glide(0.5f, 440, 880, 0.05f), 0.4f).Room(0.3f, 1),
                Reward);
    library.Add("run/double_coins", Notes(0.065, Chime, {"D5", "D6", "E5", "E6", "A5", "A6"}).Room(0.3f, 1), Reward);
    library.Add(
        "run/power",
        Notes(0.045, Harp, {"D4", "E4", "A4", "B4", "D5", "E5", "A5"}).Add(0.32, Bell(Hz("D6"))).Room(0.4f, 1.2f),
        Reward);
    library.Add("run/expire", Notes(0.13, Marimba, {"A5", "E5", "D5"}), {.loudness = Level::Soft, .instanceLimit = 1});
    Recording superpower;
    superpower.Add(0, Drum(73, 0.16f), 1.4f).Add(0, Cloth(1.3f, 300, 3000, 1.5f), 1.3f);
    library.Add("run/superpower", AddNotes(superpower, 0, 0.03, Bell, {"D4", "A4", "D5", "E5"}, 0.5f).Room(0.4f, 1.3f),
                Blow);
    library.Add("run/combo", Notes(0.06, Marimba, {"A4", "A5"}), {.loudness = Level::Soft, .climbs = true});
}

void AddPlaces(Library& library) {
    Recording portal = Notes(0.06, Celesta, {"A4", "B4", "D5", "E5", "A5", "B5", "D6", "E6", "A6"});
    library.Add("run/portal", portal.Add(0, Cloth(1.3f, 300, 3600, 3), 1.5f).Room(0.7f, 1.8f), Reward);
    Recording checkpoint; // paper tears, and the poster is whole again
    for (int rip = 0; rip < 9; ++rip) checkpoint.Add(0.022 * rip, Hiss(Chance(1500, 4200), 0.014f), 0.9f);
    checkpoint.Add(0, Drum(110, 0.08f));
    library.Add("run/checkpoint", AddNotes(checkpoint, 0.14, 0.09, Bell, {"D5", "E5", "A5"}, 0.7f).Room(0.3f, 1.2f),
                Blow);
    Recording saved = Notes(0.09, Harp, {"D4", "A4", "D5", "E5", "A5"});
    library.Add("run/save_me", saved.Add(0, Cloth(0.9f, 300, 2400), 0.8f).Add(0.5, Bell(Hz("D6"))).Room(0.5f, 1.4f),
                Reward);
    Recording pod;
    pod.Add(0, Cloth(0.35f, 1400, 500)).Add(0.25, Drum(130, 0.05f)).Add(0.25, Wood(300, 0.04f));
    library.Add("run/pod", AddNotes(pod, 0.4, 0.08, Chime, {"A5", "D6"}, 0.6f));
    library.Add("run/bell", Recording().Add(0, Bell(Hz("A4"))).Add(0, Bell(Hz("A3")), 0.5f).Room(0.4f, 1.5f), Reward);
    library.Add("run/chimes", Notes(0.08, Celesta, {"E6", "A6", "D6", "B6", "E6", "A5"}).Room(0.5f, 1.4f),
                {.loudness = Level::Soft});
}

}

void AddRunSounds(Library& library) {
    AddMovements(library);
    AddHits(library);
    AddPickups(library);
    AddPlaces(library);
}
