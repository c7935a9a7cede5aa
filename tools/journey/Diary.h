#pragma once

#include <string>
#include <vector>

namespace Journey {

/// Prints what a player has come to, and when. It keeps its figures in the preferences, so that they last over a
/// restart and a journey can ask for them: "Diary.Rusty-met" is the minute of play at which that happened.
class Diary {
public:
    Diary();

    /// Seconds of play since the first start. Time away from the game doesn't count.
    double Played() const;
    /// The part of them that was spent in runs.
    double Running() const { return running; }
    void AddRunning(double seconds) { running += seconds; }

    /// Notes the top state, the island, its boss, the friends, and what the player owns of gadgets and outfits. Gives
    /// the names of the entries that are new. "Diary.longest-wait" has the most minutes that have passed without a new
    /// possession, friend or island until all bosses are beaten.
    std::vector<std::string> Look();
    /// Prints the line behind the minute and the balances.
    void Print(const std::string& line) const;
    /// Call it before the game is started again.
    void Close() const;

private:
    double playedEarlier, running;
};

}
