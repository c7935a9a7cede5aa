#pragma once

#include "core/session/RunningTimesStorage.h"

namespace Brenvik {

/// The app's sense of time: one UTC time for a whole frame, first start, last update, last pause, and running times.
/// Time spent paused or closed never counts as running time. Main thread only.
class AppTiming {
public:
    void Init(RunningTimesStorage storage = RunningTimesStorage());
    void OnAppPause();
    void OnAppResume();

    Engine::DateTime UtcNow() const;

    // From `Init` on; before it they throw.
    Engine::DateTime FirstStartTime() const;
    bool IsFirstStart() const; // this process is the very first one
    Engine::DateTime AppUpdateTime() const;
    Engine::DateTime PauseTime() const;

    /// An unknown id has been running since the first start, on top of `otherwise`, unless `addFirstStart` is off.
    Engine::TimeSpan GetRunningTime(const std::string& id, Engine::TimeSpan otherwise = {},
                                    bool addFirstStart = true) const;
    /// Gives back what it was just before. `write` also asks for a delayed save.
    Engine::TimeSpan ResetRunningTime(const std::string& id, bool write) { return ResetRunningTime(id, {}, write); }
    Engine::TimeSpan ResetRunningTime(const std::string& id, Engine::TimeSpan time, bool write);
    void UpdateAllRunningTimes(bool save, bool write);

private:
    void CheckInited() const;
    void CheckAppUpdate();

    mutable int64_t lastFrameNumber = -1;
    mutable Engine::DateTime cachedUtcTime;
    Engine::DateTime lastRunningTimesUpdate;
    RunningTimesStorage runningTimesStorage;
    RunningTimes idRunningTimes;
    bool inited = false, isFirstStart = false;
    Engine::DateTime firstStartTime, appUpdateTime, pauseTime;
};

}
