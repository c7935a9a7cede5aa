#include "core/session/AppTiming.h"

#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/Assert.h"
#include "core/util/LastTime.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

namespace {
const std::string SinceStart = "!start", SinceFirstStart = "!firstStart", SinceAppUpdate = "!appUpdate";
}

void AppTiming::Init(RunningTimesStorage storage) {
    Assert::State(!inited, "Already inited");
    firstStartTime = UserPrefs::GetDateTime("GameState.FirstStartDateTime");
    if (firstStartTime == DateTime::Least) {
        firstStartTime = UtcNow();
        isFirstStart = true;
        UserPrefs::SetDateTime("GameState.FirstStartDateTime", firstStartTime);
        UserPrefs::Save();
    }
    appUpdateTime = UserPrefs::GetDateTime("AppTiming.AppUpdateTime", UtcNow());
    lastRunningTimesUpdate = UtcNow();
    pauseTime = UserPrefs::GetDateTime("AppSession.PauseTime", UtcNow());
    runningTimesStorage = std::move(storage);
    idRunningTimes = runningTimesStorage.Read();
    inited = true;

    ResetRunningTime(SinceStart, false);
    // What older versions counted.
    if (!idRunningTimes.contains(SinceFirstStart))
        ResetRunningTime(SinceFirstStart, {UserPrefs::GetLong("AdManager.TimeSpentInApp")}, false);
    CheckAppUpdate();
    UserPrefs::SaveDelayed();
}

void AppTiming::CheckAppUpdate() {
    std::string appVersion = AppPlugin::AppVersion();
    if (UserPrefs::GetString("AppTiming.LastAppVersion") == appVersion) return;
    appUpdateTime = UtcNow();
    ResetRunningTime(SinceAppUpdate, false);
    UserPrefs::SetDateTime("AppTiming.AppUpdateTime", appUpdateTime);
    UserPrefs::SetString("AppTiming.LastAppVersion", appVersion);
}

void AppTiming::OnAppPause() {
    pauseTime = UtcNow();
    UserPrefs::SetDateTime("AppSession.PauseTime", pauseTime);
    UpdateAllRunningTimes(true, true);
}

void AppTiming::OnAppResume() {
    lastFrameNumber = -1;
    lastRunningTimesUpdate = UtcNow();
}

DateTime AppTiming::UtcNow() const {
    if (int64_t frame = Clock::FrameCount(); frame != lastFrameNumber) {
        cachedUtcTime = Clock::UtcNow();
        lastFrameNumber = frame;
    }
    return cachedUtcTime;
}

void AppTiming::CheckInited() const { Assert::State(inited, "Not inited"); }

DateTime AppTiming::FirstStartTime() const {
    CheckInited();
    return firstStartTime;
}
bool AppTiming::IsFirstStart() const {
    CheckInited();
    return isFirstStart;
}
DateTime AppTiming::AppUpdateTime() const {
    CheckInited();
    return appUpdateTime;
}
DateTime AppTiming::PauseTime() const {
    CheckInited();
    return pauseTime;
}

TimeSpan AppTiming::GetRunningTime(const std::string& id, TimeSpan otherwise, bool addFirstStart) const {
    CheckInited();
    TimeSpan time;
    if (auto found = idRunningTimes.find(id); found != idRunningTimes.end()) {
        time = found->second;
    } else {
        if (!addFirstStart) return otherwise;
        auto first = idRunningTimes.find(SinceFirstStart);
        time = otherwise + (first == idRunningTimes.end() ? TimeSpan() : first->second);
    }
    return time + LastTime(lastRunningTimesUpdate).Since(UtcNow()).value_or(TimeSpan());
}

TimeSpan AppTiming::ResetRunningTime(const std::string& id, TimeSpan time, bool write) {
    UpdateAllRunningTimes(false, false);
    TimeSpan before = GetRunningTime(id);
    idRunningTimes[id] = time;
    runningTimesStorage.Write(idRunningTimes, write);
    return before;
}

void AppTiming::UpdateAllRunningTimes(bool save, bool write) {
    CheckInited();
    for (auto& [id, time] : idRunningTimes) time = GetRunningTime(id);
    lastRunningTimesUpdate = UtcNow();
    if (save) runningTimesStorage.Write(idRunningTimes, write);
}

}
