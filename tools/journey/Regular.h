#pragma once

#include <random>
#include <set>

#include "Diary.h"
#include "autopilot/Autopilot.h"

namespace Journey {

class Player;

/// A sensible player who never pays. He runs about as long as a person would, follows the tutorials' hand, opens his
/// boxes, claims what he has earned, buys the cheapest upgrade, and closes all else. He reads the game's managers for
/// what its screens would tell him, and acts by touches alone.
class Regular {
public:
    Regular(Player& player, Autopilot& autopilot, uint64_t seed);

    /// Plays for so long, and on until the next run would begin. Throws Failure if he finds no way to a run.
    void Play(double seconds);

private:
    // One look at a screen, and at most one touch.
    void Act();
    void AtHome();
    void AtGameOver();
    void InBuilder();
    void AtBoxes();
    void AtMissions();
    void AtAdvert(double seconds);

    void Run();
    double ChooseRunSeconds();
    /// Starts one by that button, unless it is time for a rest or for the session's end.
    void GoRunning(const std::string& button);
    /// The button at home that leads to something worth a visit, or empty.
    std::string NextErrand() const;

    /// Touches the first of them that works.
    bool TryTap(std::initializer_list<std::string> names);
    void Pass(double seconds);
    void KeepDiary();

    Player& player;
    Autopilot& autopilot;
    std::mt19937_64 random;
    Diary diary;
    std::set<std::string> visited;   // errands since the last run
    double end = 0;                  // of the session, in seconds of play
    double lastRun = 0;              // likewise
    int runs = 0, runsThatBuilt = 0; // in this session
    bool hasBuilt = false;           // since the last run
    bool hasTriedMission = false;
    bool isDone = false;
};

}
