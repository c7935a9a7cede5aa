#pragma once

#include <random>

#include "journey/Player.h"
#include "journey/Screen.h"

namespace Mutants {

/// A player who expects nothing of a screen but that it can be left. He opens all that home offers, taps about in it,
/// and runs to a game over.
class Tour {
public:
    static inline bool printsTaps = false;

    /// `runFrame` gives false once the game has quit.
    Tour(const std::function<bool()>& runFrame, uint64_t seed);

    // These throw Journey::Failure if there is no way to a home that takes touches.
    void GoHome();
    void VisitEverything();
    void RedeemCoupon(const std::string& code);
    void RunToGameOver();
    /// Leaves the game for so long, as in "10m".
    void ComeBackAfter(const std::string& time);

private:
    using Button = Journey::Screen::Button;

    void Do(std::vector<std::string> step);
    void Wait(int frames);
    void Tap(const Button& button);
    /// Taps the first of these that works. Returns false if none does.
    bool TapOneOf(std::initializer_list<const char*> names);
    void TapAbout(int taps);
    void TryToLeave(int attempt);

    Journey::Player player;
    std::mt19937_64 random;
};

}
