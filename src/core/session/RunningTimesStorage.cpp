#include "core/session/RunningTimesStorage.h"

#include "core/prefs/UserPrefs.h"

namespace Brenvik {

using Engine::Json;

RunningTimes RunningTimesStorage::Read() const {
    RunningTimes runningTimes;
    for (auto& item : UserPrefs::GetJson(prefKey).Items())
        runningTimes[item["id"].AsText()] = Engine::TimeSpan::FromTicks(item["time"].AsInt64());
    return runningTimes;
}

void RunningTimesStorage::Write(const RunningTimes& runningTimes, bool write) const {
    Json array = Json::Array();
    for (auto& [id, time] : runningTimes) array.Add(Json::Object({{"id", id}, {"time", time.ticks}}));
    UserPrefs::SetJson(prefKey, array);
    if (write) UserPrefs::SaveDelayed();
}

}
