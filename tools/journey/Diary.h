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

    /// Notes the top state, the island, its boss and the friends. Gives the names of the entries that are new.
    std::vector<std::string> Look();
    /// Prints the line behind the minute and the balances.
    void Print(const std::string& line) const;
    /// Call it before the game is started again.
    void Close() const;

private:
    double playedEarlier, running;
};

}
