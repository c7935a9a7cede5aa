// One pentatonic tune of eight bars, arranged for each world.

#include <array>
#include <cmath>

#include "Instruments.h"
#include "Library.h"

namespace {

/// A sign for each eighth: a degree of the scale (8, 9 and A are 1, 2 and 3 an octave up), "-" holds, "." rests.
constexpr std::string_view Tune = "1.35-356"
                                  "8-65-3-."
                                  "6.68-653"
                                  "5-32--.."
                                  "1.35-356"
                                  "8-9A-98."
                                  "6-865-32"
                                  "3-21--..";
/// The answer, in long notes. It ends open, on the fifth chord, and leads back.
constexpr std::string_view Bridge = "6---5-6-"
                                    "5---3---"
                                    "6---8-6-"
                                    "5-----.."
                                    "6---5-6-"
                                    "8---9-8-"
                                    "6-5-3-2-"
                                    "2-----5.";
constexpr int Bars = 8, EighthsInBar = 8;

struct Mode {
    std::array<int, 7> semitones;
    std::array<int, 7> pentatonic;         // the degree that each sign of the tune stands for
    std::string_view chords, bridgeChords; // the degree of the root, for each half bar
};
constexpr std::array<int, 7> AsWritten{1, 2, 3, 4, 5, 6, 7}, MinorPentatonic{1, 3, 4, 0, 5, 7, 0};
constexpr Mode Major{{0, 2, 4, 5, 7, 9, 11}, AsWritten, "1166445511664511", "4411445544662555"};
constexpr Mode Minor{{0, 2, 3, 5, 7, 8, 10}, MinorPentatonic, "1513773315647341", "3317715533663766"};
constexpr Mode Dorian{{0, 2, 3, 5, 7, 9, 10}, MinorPentatonic, "1514773315147341", "3317715533113733"};
constexpr Mode Lydian{{0, 2, 4, 6, 7, 9, 11}, AsWritten, "1166225511662511", "6611665566662555"};

struct Arrangement {
    const char* key; // the tune's first note
    Mode mode;
    float tempo;
    Instrument lead, secondLead; // the second takes the tune when it comes round again
    float drums = 1;             // 0: only the shaker
    bool bass = true;
    bool clayDrums = false;
    bool driving = false; // the bass plays every eighth
    float room = 0.3f;
    int rounds = 4;
};

class Band {
public:
    explicit Band(const Arrangement& arrangement)
        : arrangement(arrangement), eighth(30 / arrangement.tempo),
          tape(Recording::Loop(static_cast<double>(arrangement.rounds * Bars * EighthsInBar) * eighth)) {}

    Recording Play() {
        for (int round = 0; round < arrangement.rounds; ++round) {
            PlayTune(round);
            for (int bar = round * Bars; bar < (round + 1) * Bars; ++bar) {
                if (round % 2 == 0 && arrangement.bass && arrangement.drums > 0)
                    PlayOffbeats(bar);
                else
                    PlayBrokenChords(bar);
                PlayPad(bar);
            }
        }
        // The rhythm section stays dry, or it would blur.
        tape.Room(arrangement.room, 1.5f);
        for (int bar = 0; bar < arrangement.rounds * Bars; ++bar) {
            if (arrangement.bass) PlayBass(bar);
            PlayDrums(bar);
        }
        return tape;
    }

private:
    /// `degree` counts from 1, and on through the octaves in both directions.
    float Pitch(int degree) const {
        const int octave = (degree - 1 + 70) / 7 - 10;
        const int semitones = 12 * octave + arrangement.mode.semitones[static_cast<size_t>(degree - 1 - 7 * octave)];
        return Hz(arrangement.key) * std::exp2(static_cast<float>(semitones) / 12);
    }
    /// The third of four rounds.
    static bool IsBridge(int round) { return round % 4 == 2; }
    /// A note of the chord (0 its root, 1 its third, 2 its fifth), in the octave from `lowest` up.
    float ChordNote(int bar, int beat, int note, float lowest) const {
        const std::string_view chords = IsBridge(bar / Bars) ? arrangement.mode.bridgeChords : arrangement.mode.chords;
        const int root = chords[static_cast<size_t>(bar % Bars * 2 + beat / 4)] - '0';
        const float pitch = Pitch(root + 2 * note);
        return pitch / std::exp2(std::floor(std::log2(pitch / lowest)));
    }
    void Strike(int bar, float beat, const Samples& sound, float gain) {
        tape.Add((static_cast<float>(bar * EighthsInBar) + beat) * static_cast<double>(eighth), sound,
                 gain * Chance(0.88f, 1));
    }

    void PlayTune(int round) {
        const Instrument instrument = round % 3 == 0 ? arrangement.lead : arrangement.secondLead;
        const bool blown = instrument == Flute || instrument == Reed;
        const std::string_view tune = IsBridge(round) ? Bridge : Tune;
        for (size_t at = 0; at < tune.size(); ++at) {
            if (tune[at] == '-' || tune[at] == '.') continue;
            const int sign = tune[at] == 'A' ? 10 : tune[at] - '0';
            const float pitch =
                Pitch(arrangement.mode.pentatonic[static_cast<size_t>(sign - 1) % 7] + (sign > 7 ? 7 : 0));
            const auto length = static_cast<float>(std::min(tune.find_first_not_of('-', at + 1), tune.size()) - at);
            const float accent = at % 2 == 0 ? 1 : 0.85f;
            Strike(round * Bars, static_cast<float>(at), instrument(pitch, (length - 0.25f) * eighth),
                   accent * (blown ? 0.62f : 1));
            if (round > 0 && !blown)
                Strike(round * Bars, static_cast<float>(at), arrangement.lead(pitch / 2, eighth), 0.35f);
        }
    }

    void PlayOffbeats(int bar) {
        for (int beat : {1, 3, 5, 7})
            for (int note = 0; note < 3; ++note)
                Strike(bar, static_cast<float>(beat + 0.02 * note), Pluck(ChordNote(bar, beat, note, 225), eighth / 2),
                       0.2f);
    }

    void PlayBrokenChords(int bar) {
        constexpr int Notes[EighthsInBar] = {0, 2, 1, 2, 0, 2, 1, 2};
        const Instrument instrument = arrangement.lead == Marimba && arrangement.drums > 0 ? Marimba : Harp;
        for (int beat = 0; beat < EighthsInBar; ++beat)
            Strike(bar, static_cast<float>(beat),
                   instrument(ChordNote(bar, beat, Notes[beat], Notes[beat] == 0 ? 160 : 240), eighth), 0.3f);
    }

    void PlayPad(int bar) {
        const bool changes = ChordNote(bar, 0, 0, 100) != ChordNote(bar, 4, 0, 100);
        const int length = changes ? 4 : EighthsInBar;
        for (int beat = 0; beat < EighthsInBar; beat += length)
            for (int note = 0; note < 3; ++note)
                Strike(bar, static_cast<float>(beat),
                       Pad(ChordNote(bar, beat, note, 200), static_cast<float>(length - 1) * eighth), 0.06f);
    }

    void PlayBass(int bar) {
        // "r" is the root, "f" the fifth, "o" the root's octave.
        const std::string_view line = arrangement.driving     ? "rrorrrof"
                                      : arrangement.drums > 0 ? "r..rr.f."
                                                              : "r...r...";
        for (int beat = 0; beat < EighthsInBar; ++beat) {
            const char sign = line[static_cast<size_t>(beat)];
            if (sign == '.') continue;
            const size_t next = std::min(line.find_first_not_of('.', static_cast<size_t>(beat) + 1), line.size());
            const float pitch = ChordNote(bar, beat, sign == 'f' ? 2 : 0, 70) * (sign == 'o' ? 2 : 1);
            Strike(bar, static_cast<float>(beat),
                   Pluck(pitch, (static_cast<float>(next) - static_cast<float>(beat) - 0.3f) * eighth), 0.55f);
            // A phone plays nothing below 300 Hz: two octaves up, the line is heard there too.
            Strike(bar, static_cast<float>(beat),
                   Pluck(pitch * 4, (static_cast<float>(next) - static_cast<float>(beat) - 0.3f) * eighth), 0.3f);
        }
    }

    void PlayDrums(int bar) {
        constexpr float Shakes[] = {0.25f, 0.12f, 0.4f, 0.15f};
        const float drums = arrangement.drums;
        for (int sixteenth = 0; sixteenth < 2 * EighthsInBar; sixteenth += drums > 0 ? 1 : 2)
            Strike(bar, static_cast<float>(sixteenth) / 2, Hiss(6500, 0.022f), Shakes[sixteenth % 4]);
        if (drums == 0) return;
        for (float beat : {0.0f, 4.0f}) {
            Strike(bar, beat, Drum(62, 0.07f), 0.6f * drums);
            Strike(bar, beat, Wood(430, 0.02f), 0.45f * drums);
        }
        for (float beat : {2.0f, 6.0f}) {
            if (arrangement.driving) Strike(bar, beat, Drum(62, 0.07f), 0.6f * drums);
            Strike(bar, beat, Wood(1150, 0.014f), 0.5f * drums);
            Strike(bar, beat, Hiss(2200, 0.03f), 0.6f * drums);
        }
        if (arrangement.clayDrums)
            for (float beat : {0.0f, 1.5f, 3.0f, 5.0f, 5.5f, 7.0f})
                Strike(bar, beat, Drum(Pitch(beat < 2 ? -6 : -2), 0.06f), 0.45f);
        if (bar % 4 == 3) // a fill leads into the next phrase
            for (int i = 0; i < 4; ++i)
                Strike(bar, 6 + static_cast<float>(i) / 2, Drum(Pitch(-2 - 2 * i), 0.05f), 0.35f * drums);
    }

    const Arrangement arrangement;
    const float eighth; // seconds
    Recording tape;
};

void AddTune(Library& library, const std::string& name, const Arrangement& arrangement, float quieter = 0) {
    library.Add("music/" + name, Band(arrangement).Play(),
                {.loudness = Level::Music - quieter,
                 .group = "Music",
                 .priority = "Epic",
                 .beatsPerMinute = arrangement.tempo});
}

void AddWorld(Library& library, const std::string& name, Arrangement arrangement) {
    AddTune(library, name, arrangement);
    arrangement.bass = false;
    arrangement.drums = 0;
    arrangement.room += 0.2f;
    arrangement.rounds = 1;
    AddTune(library, name + "_rooftop", arrangement);
}

void AddGadget(Library& library, const std::string& name, Arrangement arrangement) {
    arrangement.tempo = 150;
    arrangement.drums = 1;
    arrangement.driving = true;
    AddTune(library, name, arrangement);
}

void AddStings(Library& library) {
    const Playing sting{.loudness = Level::Soft - 1, .group = "Music", .priority = "High", .instanceLimit = 1};
    // Of the notes that all keys share, since it ends any world's music.
    Recording outro;
    double at = 0;
    for (const char* note : {"E5", "D5", "B4", "A4"}) {
        outro.Add(at, Marimba(Hz(note)));
        at += 0.15 + at * 0.2;
    }
    outro.Add(at, Marimba(Hz("D4"))).Add(at, Harp(Hz("A3")), 0.5f).Add(at, Pluck(Hz("D2"), 0.8f), 0.7f);
    library.Add("music/outro", outro.Room(0.4f, 1.5f), sting);

    // The result of a run: it has ended already, so this one looks up again.
    Recording result;
    at = 0;
    for (const char* note : {"A4", "D5", "F#5", "A5"}) {
        result.Add(at, Marimba(Hz(note)));
        at += 0.12;
    }
    for (const char* note : {"D5", "F#5", "D6"}) result.Add(at, Bell(Hz(note)), 0.5f);
    library.Add("music/result", result.Add(at, Pluck(Hz("D3"), 0.8f), 0.7f).Room(0.4f, 1.5f), sting);

    Recording victory;
    at = 0;
    for (const char* note : {"E4", "G#4", "B4", "E5", "B4", "E5", "G#5"}) {
        victory.Add(at, Marimba(Hz(note))).Add(at, Reed(Hz(note), 0.09f), 0.4f);
        at += 0.125;
    }
    for (const char* note : {"E4", "G#4", "E5", "B5"})
        victory.Add(at, Bell(Hz(note)), 0.5f).Add(at, Flute(Hz(note), 0.9f), 0.3f);
    victory.Add(at, Drum(62, 0.1f)).Add(at, Hiss(6000, 0.25f), 0.2f);
    library.Add("music/victory", victory.Room(0.4f, 1.5f), sting);
}

}

void AddMusic(Library& library) {
    const Arrangement saffron{.key = "D5", .mode = Major, .tempo = 120, .lead = Marimba, .secondLead = Flute};
    const Arrangement frost{
        .key = "B4", .mode = Minor, .tempo = 112, .lead = Celesta, .secondLead = Bell, .drums = 0.7f, .room = 0.5f};
    const Arrangement heather{.key = "G4", .mode = Major, .tempo = 126, .lead = Bell, .secondLead = Flute};
    const Arrangement kiln{.key = "E4",
                           .mode = Dorian,
                           .tempo = 132,
                           .lead = Reed,
                           .secondLead = Marimba,
                           .clayDrums = true,
                           .room = 0.2f};
    const Arrangement willow{
        .key = "G4", .mode = Lydian, .tempo = 116, .lead = Harp, .secondLead = Celesta, .drums = 0.6f, .room = 0.5f};
    AddWorld(library, "saffron", saffron);
    AddWorld(library, "frost", frost);
    AddWorld(library, "heather", heather);
    AddWorld(library, "kiln", kiln);
    AddWorld(library, "willow", willow);

    AddGadget(library, "jetbike", frost);
    AddGadget(library, "lasership", saffron);
    AddGadget(library, "board", kiln);

    Arrangement boss{.key = "E4",
                     .mode = Minor,
                     .tempo = 140,
                     .lead = Reed,
                     .secondLead = Bell,
                     .clayDrums = true,
                     .driving = true,
                     .room = 0.2f};
    AddTune(library, "boss", boss);
    boss.key = "E5";
    boss.lead = Marimba;
    boss.drums = 1.5f;
    boss.rounds = 1;
    AddTune(library, "boss_attack", boss);

    Arrangement hub = saffron;
    hub.tempo = 84;
    hub.drums = 0;
    hub.room = 0.45f;
    AddTune(library, "hub", hub, -1); // it plays alone, and shouldn't fall far below a run
    hub.key = "B4";
    hub.mode = Minor;
    hub.rounds = 1;
    AddTune(library, "spoiled", hub, 2);

    AddStings(library);
}
