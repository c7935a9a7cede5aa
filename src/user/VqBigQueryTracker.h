/*
 * Gives the game's screens, pauses and performance readings one set of overridable hooks, each of
 * which takes its arguments and drops them. Nothing is kept between calls, so their order has no
 * effect here. Sending isn't redefined, so UserManager's call of SendEventsToBackend reaches the
 * base class.
 */
#pragma once

#include <array>
#include <optional>

#include "core/analytics/BigQueryTracker.h"

namespace Brenvik::Velmora {

class BaseGameState;

/// The game's own analytics events. Not built yet: they aren't recorded.
class VqBigQueryTracker : public BigQueryTracker {
public:
    // frameCount is a plain count, so 120 frames in a duration of 2000 make 60 a second.
    struct ScreenDurationData {
        int64_t duration = 0, frameCount = 0, loadingTime = 0; // times in ms
    };

    virtual void Init() {}
    virtual void OnAppPause() {}
    virtual void OnAppResume() {}

    virtual void StartScreenChange([[maybe_unused]] const BaseGameState* newState) {}
    virtual void TryAddScreenEnterEvent([[maybe_unused]] const std::string& previousScreen,
                                        [[maybe_unused]] const std::string& currentScreen,
                                        [[maybe_unused]] const std::string& lastAction) {}
    // Gives zeros, so a caller that works out a frame rate has to check duration before dividing.
    virtual ScreenDurationData GetScreenDurationData() { return {}; }
    // An absent loadingTime can be told from a measured 0.
    virtual void AddScreenEnterEvent([[maybe_unused]] const std::string& previousScreen,
                                     [[maybe_unused]] const std::string& currentScreen,
                                     [[maybe_unused]] const std::string& lastAction, [[maybe_unused]] int64_t duration,
                                     [[maybe_unused]] int64_t frameCount,
                                     [[maybe_unused]] std::optional<int64_t> loadingTime) {}

    virtual void AddGameInfoFps([[maybe_unused]] const std::string& quality, [[maybe_unused]] const std::string& source,
                                [[maybe_unused]] int64_t fps) {}
    virtual void AddGameInfoLoadingTime([[maybe_unused]] int64_t milliseconds, [[maybe_unused]] int64_t processorCount) {}
    virtual void AddLowMemoryWarningEvent([[maybe_unused]] const std::string& data) {}

    virtual void AddGameFeaturesAchievementsView() {}
    virtual void AddGameFeaturesAchievementsWon([[maybe_unused]] const std::string& name) {}
};

}
