#pragma once

#include <functional>
#include <string>

namespace Journey {

/// Looks six times a second whether the hero of a run, or its score in the sun, can be seen, for the step `watch`.
class SightWatch {
public:
    /// Three looks in a row that find it hidden call back, with the block that the hero runs through.
    std::function<void(const std::string&)> whenHidden;

    /// "hero" or "score".
    void Start(const std::string& what);
    /// Throws Failure if it was hidden for longer than a third of a second.
    void Stop();
    void EndFrame();

private:
    bool IsInSight() const;

    std::string subject; // empty while nobody looks
    int frames = 0, looks = 0, looksHidden = 0;
    int hiddenInARow = 0, timesHidden = 0;
    std::string where;
};

}
