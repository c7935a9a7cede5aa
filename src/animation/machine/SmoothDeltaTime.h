/*
 * Averages a sliding window of frame times, so that one long frame shows only in part.
 */
#pragma once

#include <numeric>
#include <vector>

namespace Brenvik::Velmora::Animation {

/// The mean of the last few frame times.
class SmoothDeltaTime {
public:
    explicit SmoothDeltaTime(size_t count) : slots(count) { deltaTimes.reserve(count); }

    void Update(float newDeltaTime) {
        if (deltaTimes.size() == slots) deltaTimes.erase(deltaTimes.begin());
        deltaTimes.push_back(newDeltaTime);
        // Dividing by the times held so far keeps the mean right before the window is full.
        deltaTime = std::accumulate(deltaTimes.begin(), deltaTimes.end(), 0.0f) / static_cast<float>(deltaTimes.size());
    }
    float DeltaTime() const { return deltaTime; }

private:
    size_t slots;
    std::vector<float> deltaTimes;
    float deltaTime = 0;
};

}
