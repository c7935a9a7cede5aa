// Loops: spoiled islands have wind, restored ones birds; and what goes on under the hero for a while.

#include "Instruments.h"
#include "Library.h"

namespace {

// Two chances in one call would be drawn in the order that the compiler likes.

/// Gusts that overlap.
Recording Wind(float seconds, float gust, float pitch, float focus) {
    Recording wind = Recording::Loop(seconds);
    for (float at = 0; at < seconds; at += gust / 5) {
        const float gain = Chance(0.4f, 1);
        const float to = pitch * Chance(0.8f, 1.6f), from = pitch * Chance(0.6f, 1.2f);
        wind.Add(at, Cloth(gust * Chance(0.8f, 1.3f), from, to, focus), gain);
    }
    return wind;
}

/// The Paint Tub's two fans, which never quite keep time.
Recording Putter() {
    Recording putter = Recording::Loop(2);
    for (int beat = 0; beat < 24; ++beat) putter.Add(beat / 12.0, Glide(0.07f, 330, 190, 0.02f), beat % 2 ? 0.6f : 1);
    for (int beat = 0; beat < 22; ++beat) putter.Add(beat / 11.0, Glide(0.06f, 440, 260, 0.02f), 0.5f);
    return putter;
}

Recording Birds(float seconds) {
    Recording birds = Recording::Loop(seconds);
    for (float at = 0.3f; at < seconds - 0.5f; at += Chance(0.7f, 1.7f)) {
        const float pitch = Chance(2100, 3600), bend = Chance(0.7f, 1.4f), pace = Chance(0.07f, 0.17f);
        const float nearness = Chance(0.25f, 1);
        const auto calls = static_cast<int>(Chance(2, 6));
        for (int call = 0; call < calls; ++call) {
            const float start = pitch * (1 - 0.03f * static_cast<float>(call));
            birds.Add(at + pace * static_cast<float>(call), Glide(pace * 0.7f, start, start * bend, 0.02f), nearness);
        }
    }
    birds.Room(0.5f, 1.2f);
    for (float at = 0; at < seconds; at += 1) birds.Add(at, Cloth(4, 500, 800, 0.7f), 0.07f);
    return birds;
}

}

void AddAmbiences(Library& library) {
    library.Add("ambience/wind", Wind(12, 4, 480, 4), {.loudness = Level::Ambience, .group = "AmbienceSpoiled"});
    library.Add("ambience/birds", Birds(14), {.loudness = Level::Ambience - 3, .group = "AmbienceRestored"});
    library.Add("ambience/harbour", Birds(17), {.loudness = Level::Ambience - 6}); // around the Daysailer

    const Playing underfoot{.loudness = Level::Faint - 2, .group = "SFXGameLoopable"};
    library.Add("run/wind", Wind(6, 2, 800, 1.5f), {.loudness = Level::Ambience, .group = "SFXGameLoopable"});
    library.Add("run/tub", Putter(), {.loudness = Level::Ambience, .group = "SFXGameLoopable"});
    library.Add("run/rope", Wind(2, 0.6f, 1700, 9), underfoot);
    Recording roll = Wind(2, 0.5f, 260, 1);
    for (int crunch = 0; crunch < 24; ++crunch) {
        const float gain = Chance(0.2f, 0.6f);
        roll.Add(crunch / 12.0, Hiss(Chance(900, 1800), 0.02f), gain);
    }
    library.Add("run/roll", roll, underfoot);
}
