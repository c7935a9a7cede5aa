#pragma once

#include <functional>
#include <string>

namespace Journey {

/// Looks six times a second whether the hero of a run can be seen, for the step `watch`.
class HeroWatch {
public:
    /// Three looks in a row that find him hidden call back, with the block that he runs through.
    std::function<void(const std::string&)> whenHidden;

    void Start() { isOn = true; }
    /// Throws Failure if he was hidden for longer than a third of a second.
    void Stop();
    void EndFrame();

private:
    /// Of what would show of him if he were alone, 0 to 1.
    static float PartInSight();

    bool isOn = false;
    int frames = 0, looks = 0, looksHidden = 0;
    int hiddenInARow = 0, timesHidden = 0;
    std::string where;
};

}
