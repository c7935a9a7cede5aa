#pragma once

#include <initializer_list>

#include "Instruments.h"

/// Three takes of what is heard all the time. `record` gets the factor by which each one's pitch differs.
template <class Record> std::vector<Recording> Takes(Record record) {
    std::vector<Recording> takes;
    for (float pitch : {1.0f, 1.12f, 0.89f}) takes.push_back(record(pitch));
    return takes;
}

/// Notes one after another, `pace` seconds apart.
inline Recording& AddNotes(Recording& tape, double at, double pace, Instrument instrument,
                           std::initializer_list<const char*> notes, float gain = 1) {
    for (const char* note : notes) {
        tape.Add(at, instrument(Hz(note), static_cast<float>(pace)), gain);
        at += pace;
    }
    return tape;
}

inline Recording Notes(double pace, Instrument instrument, std::initializer_list<const char*> notes) {
    Recording tape;
    return AddNotes(tape, 0, pace, instrument, notes);
}

/// A chime, as an instrument.
inline Samples Chime(float pitch, float) { return Ting(pitch, 0.11f); }

/// Coins that tumble over one another for a while.
inline Recording& AddCoins(Recording& tape, double at, int count, float gain = 1) {
    constexpr const char* Pitches[] = {"A6", "E6", "B6", "D7", "D6"};
    for (int i = 0; i < count; ++i) {
        tape.Add(at, Ting(Hz(Pitches[i * 3 % 5]), 0.05f), gain * Chance(0.4f, 0.8f));
        at += Chance(0.03f, 0.065f);
    }
    return tape;
}

/// Boards that break and clatter down.
inline Recording& AddSplinters(Recording& tape, double at, int count) {
    tape.Add(at, Hiss(1800, 0.035f), 0.9f);
    for (int i = 0; i < count; ++i) {
        tape.Add(at, Wood(Chance(280, 950), 0.025f), 0.8f / (1 + 0.35f * static_cast<float>(i)));
        at += Chance(0.02f, 0.07f);
    }
    return tape;
}
