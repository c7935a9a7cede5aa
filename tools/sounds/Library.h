#pragma once

#include <filesystem>
#include <string>

#include "Recording.h"

/// Loudness in dB. Music is mastered by its mean, one-shots by their loudest moment, which stands above the music's.
namespace Level {
inline constexpr float Music = -27, Ambience = -33;
inline constexpr float Faint = -27; // repeats all the time: steps, ticks
inline constexpr float Soft = -20, Clear = -17.5f, Loud = -15;
}

/// How a sound is played: what goes into its event's file.
struct Playing {
    float loudness = Level::Clear;
    const char* group = "SFX";
    const char* priority = "Normal";
    int instanceLimit = 2;
    float pitchSpread = 0;    // each play is off by up to this fraction
    float beatsPerMinute = 0; // of music
    int percentHeard = 100;   // the other plays are silent
    bool climbs = false;      // up the scale, when it is played in quick succession
};

/// The folder of sounds. It writes each as an Ogg file with its event beside it, and measures what it wrote.
class Library {
public:
    explicit Library(std::filesystem::path folder) : folder(std::move(folder)) {}

    /// Leaves a file alone that sounds the same. Throws if the sound clips, or a loop clicks at its seam.
    void Add(const std::string& name, const Recording& recording, const Playing& playing = {}) {
        Add(name, std::vector{recording}, playing);
    }
    /// What is heard all the time has several takes, of which one is drawn each time.
    void Add(const std::string& name, const std::vector<Recording>& takes, const Playing& playing = {});

private:
    void AddClip(const std::string& name, const Recording& recording, float loudness);

    std::filesystem::path folder;
};

void AddMusic(Library& library);
void AddAmbiences(Library& library);
void AddRunSounds(Library& library);
void AddVoices(Library& library);
void AddInterfaceSounds(Library& library);
