#pragma once

#include <string_view>

#include "Recording.h"

// Pitches are in hertz and lengths in seconds. Every sound peaks near 1, and begins and ends without a click.

/// "A4" is 440; "F#5" and "Bb3" work too.
float Hz(std::string_view note);
/// A number between the two. The same calls in the same order give the same numbers after `SeedChance`.
float Chance(float least, float most);
void SeedChance(unsigned seed);

/// Plays one note. Struck instruments ring on as they like, whatever the length.
using Instrument = Samples (*)(float pitch, float length);

Samples Marimba(float pitch, float length = 0);
Samples Celesta(float pitch, float length = 0);
Samples Bell(float pitch, float length = 0);
Samples Harp(float pitch, float length = 0);
Samples Pluck(float pitch, float length); // a string that is damped after `length`
Samples Flute(float pitch, float length);
Samples Reed(float pitch, float length);
Samples Pad(float pitch, float length);

/// A block of wood that rings for `ring`.
Samples Wood(float pitch, float ring);
/// A small coin or chime.
Samples Ting(float pitch, float ring);
/// A skin or a body that is hit: its pitch falls at once.
Samples Drum(float pitch, float ring);
/// Noise around a pitch that dies away: shakers, splinters, steps.
Samples Hiss(float pitch, float ring);
/// Cloth in the wind: noise that swells and fades while its pitch moves. A higher `focus` whistles.
Samples Cloth(float length, float from, float to, float focus = 1.2f);
/// A soft tone that slides, wobbling by the fraction `wobble`.
Samples Glide(float length, float from, float to, float wobble = 0);
/// A splat of paint or water.
Samples Wet(float length, float pitch);

/// One sung syllable. The pitch moves through its three values; the vowels, of "aeiou", follow one another.
/// `throat` is 1 for an adult, and higher for smaller speakers.
struct Syllable {
    std::string_view vowels;
    float length;
    float pitch[3];
    float breath = 0; // an "h" before it
};
Samples Voice(const Syllable& syllable, float pitch, float throat);
