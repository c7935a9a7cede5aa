#pragma once

#include "Auditor.h"
#include "Explorer.h"

namespace Journey {

/// The step `soak`: the explorer plays under the auditor's eyes, for so many frames or until it has been killed so many
/// times. Each start of the game is a child of the process that runs the soak, so a kill is a real SIGKILL.
class Soak {
public:
    Soak(const Step& step, const std::string& dataFolder);

    /// Calls `startGame` in one child after the other, and prints what was played. Returns an exit code, as that does.
    int Run(const std::function<int()>& startGame);

    // For `startGame`.
    int Starts() const { return starts; }
    /// Where the clock goes on; empty at the first start.
    std::string Date();
    /// Throws Failure for what the auditor finds, for a screen that can't be left, and for a heap that grows.
    void Play(Player& player, uint64_t seed);

private:
    bool IsOver() { return wantedKills > 0 ? kills >= wantedKills : tally.Frames() >= wantedFrames; }
    bool HasEndedWell(int status);
    void Watch();
    void PlayUntilKilled(Explorer& explorer, Player& player);
    void PlayAndWeigh(Explorer& explorer, Player& player);
    void Print();

    std::string dataFolder;
    int64_t wantedFrames = 0;
    int wantedKills = 0;
    int starts = 0;
    int kills = 0;
    std::mt19937_64 random;
    Tally tally;
    Auditor auditor;

    // Of the running game.
    std::string state;
    std::optional<int64_t> killFrame;
};

}
