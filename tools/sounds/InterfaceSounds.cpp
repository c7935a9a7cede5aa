// Buttons and papers are wood and cloth; rewards are bells.

#include "Library.h"
#include "Phrases.h"

namespace {

const Playing Touch{.loudness = Level::Soft};
const Playing Ticking{.loudness = Level::Faint + 3, .priority = "Low"};

void AddControls(Library& library) {
    library.Add("press", Recording().Add(0, Wood(Hz("A4"), 0.025f)), Touch);
    library.Add("release", Recording().Add(0, Wood(Hz("D5"), 0.045f)), Touch);
    library.Add("open",
                Recording()
                    .Add(0, Cloth(0.26f, 600, 2400), 0.7f)
                    .Add(0.09, Wood(Hz("D5"), 0.1f))
                    .Add(0.17, Wood(Hz("A5"), 0.12f)),
                Touch);
    library.Add("close",
                Recording()
                    .Add(0, Cloth(0.22f, 2400, 500), 0.7f)
                    .Add(0.04, Wood(Hz("E5"), 0.08f))
                    .Add(0.11, Wood(Hz("D5"), 0.1f)),
                Touch);
    library.Add("ui/switch", Recording().Add(0, Wood(Hz("E5"), 0.012f)).Add(0.05, Wood(Hz("B5"), 0.02f)), Touch);
    library.Add("ui/tick", Recording().Add(0, Wood(Hz("B5"), 0.016f)), Ticking);
    library.Add("ui/pop", Recording().Add(0, Glide(0.07f, 420, 1050)).Add(0.03, Wood(Hz("B5"), 0.02f), 0.5f), Touch);
    library.Add("ui/whoosh", Recording().Add(0, Cloth(0.3f, 600, 2200)), {.loudness = Level::Soft - 3});
    library.Add("ui/deal",
                Recording()
                    .Add(0, Cloth(0.14f, 900, 2600), 0.7f)
                    .Add(0.1, Wood(Hz("A4"), 0.04f))
                    .Add(0.19, Wood(Hz("D5"), 0.05f)),
                {.loudness = Level::Soft, .instanceLimit = 1});
    library.Add("ui/stamp",
                Recording().Add(0, Drum(140, 0.045f)).Add(0, Wood(330, 0.03f)).Add(0, Hiss(1700, 0.02f), 0.6f));
}

void AddRewards(Library& library) {
    Recording count; // as long as a number counts up
    for (int i = 0; i < 12; ++i) count.Add(0.05 * i, Wood(Hz("D5") * (1 + static_cast<float>(i) / 11), 0.014f));
    library.Add("ui/count", count, Touch);
    library.Add("ui/count_end", Notes(0.06, Chime, {"A5", "D6"}), Touch);
    library.Add("ui/bar_fill", Notes(0.07, Marimba, {"D4", "E4", "A4", "B4", "D5", "E5", "A5"}), Touch);
    Recording box;
    box.Add(0, Wood(220, 0.04f)).Add(0.08, Wood(330, 0.04f)).Add(0.12, Cloth(0.35f, 600, 2600), 0.6f);
    library.Add("ui/box", AddNotes(box, 0.22, 0.06, Bell, {"D5", "A5", "D6"}, 0.6f).Room(0.3f, 1.2f));
    library.Add("ui/reward", Notes(0.075, Celesta, {"D5", "F#5", "A5", "D6"}).Room(0.4f, 1.2f));
    Recording fanfare = Notes(0.12, Marimba, {"D5", "F#5", "A5", "F#5", "A5", "B5"});
    AddNotes(fanfare, 0.72, 0.02, Bell, {"D4", "A4", "F#5", "D6"}, 0.6f).Add(0.72, Flute(Hz("D6"), 0.7f), 0.3f);
    library.Add("ui/high_score", fanfare.Room(0.4f, 1.4f), {.priority = "High"});
}

void AddCurrencies(Library& library) {
    Recording gained, spent;
    library.Add("ui/coins_gain", AddCoins(gained, 0, 11), Touch);
    library.Add("ui/coins_spend", AddCoins(spent, 0, 4).Add(0.2, Wood(Hz("D4"), 0.05f)), Touch);
    library.Add("ui/gems_gain", Notes(0.05, Celesta, {"A5", "D6", "E6", "A6"}).Room(0.3f, 1), Touch);
    library.Add("ui/gems_spend", Notes(0.06, Celesta, {"E6", "D6", "A5"}), Touch);
    library.Add("ui/tokens_gain", Notes(0.06, Bell, {"A4", "D5", "A5"}), Touch);
    library.Add("ui/tokens_spend", Notes(0.07, Bell, {"A5", "D5"}).Add(0.14, Wood(Hz("D4"), 0.04f)), Touch);
}

void AddBoxes(Library& library) {
    library.Add("ui/box_knock", Recording().Add(0, Wood(196, 0.035f)).Add(0, Drum(120, 0.03f), 0.6f),
                {.loudness = Level::Soft, .pitchSpread = 0.1f});
    library.Add(
        "ui/no_room", // for a box that fits nowhere
        Recording().Add(0, Wood(Hz("D4"), 0.05f)).Add(0.1, Wood(Hz("A3"), 0.07f)).Add(0.1, Drum(110, 0.04f), 0.5f),
        {.loudness = Level::Soft});
    Recording beam = Recording::Loop(6); // it may sound for minutes, so it only shimmers
    double at = 0;
    for (const char* note : {"D5", "A5", "E5", "B5", "A5", "D6", "E5", "A5"}) {
        beam.Add(at, Celesta(Hz(note)));
        at += 0.75;
    }
    library.Add("ui/box_beam", beam, {.loudness = Level::Ambience - 3});
}

}

void AddInterfaceSounds(Library& library) {
    AddControls(library);
    AddRewards(library);
    AddCurrencies(library);
    AddBoxes(library);
}
