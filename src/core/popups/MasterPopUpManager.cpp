#include "core/popups/MasterPopUpManager.h"

#include "core/config/GridManager.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/BuildConfig.h"
#include "core/util/LastTime.h"
#include "core/util/SimpleJsonUtils.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

void MasterPopUpManager::Init() {
    OnNewSession();
    InitDebug();
    UpdateConfig(gridManager->JsonData());
    eventBus->AddListener(CommonEvent::NewSession, this, &MasterPopUpManager::OnNewSessionEvent);
    eventBus->AddListener(CommonEvent::GridChanged, this, &MasterPopUpManager::OnGridChanged);
}

void MasterPopUpManager::OnGridChanged(Value document) {
    if (auto json = document.Record<Json>()) UpdateConfig(*json);
}

void MasterPopUpManager::UpdateConfig(const Json& document) {
    config = {};
    Json rules = document["ext"]["pUC"];
    if (!rules.Exists()) return;
    config.startSessionTimeWindowDuration = TimeSpan::FromSeconds(rules["sSWD"].AsInt());
    config.startSessionPopUpCountLimit = rules["sL"].AsInt();
    config.startSessionPopUpPriorityList = SimpleJsonUtils::CreateList(rules["sPL"]);
    config.midSessionTimeWindowDuration = TimeSpan::FromSeconds(rules["mSWD"].AsInt());
    config.midSessionPopUpPriorityList = SimpleJsonUtils::CreateList(rules["mPL"]);
}

void MasterPopUpManager::InitDebug() {
    if (BuildConfig::IsRelease()) return;
    auto read = [](const std::string& name, auto& value, auto get) {
        std::string key = "MasterPopUpManager.Debug." + name;
        if (UserPrefs::HasKey(key)) value = get(key);
    };
    auto flag = [](auto& key) { return UserPrefs::GetBool(key); };
    auto number = [](auto& key) { return UserPrefs::GetInt(key); };
    auto seconds = [](auto& key) { return TimeSpan::FromSeconds(UserPrefs::GetInt(key)); };
    read("Enabled", isDebugEnabled, flag);
    read("BlockadeSuspended", isDebugBlockadeSuspended, flag);
    read("StartSessionTimeWindowDuration", debugStartSessionTimeWindowDuration, seconds);
    read("StartSessionPopUpCountLimit", debugStartSessionPopUpCountLimit, number);
    read("MidSessionTimeWindowDuration", debugMidSessionTimeWindowDuration, seconds);
}

void MasterPopUpManager::OnNewSession() {
    startSessionTimeWindowStartTime = Clock::UtcNow();
    midSessionTimeWindowStartTime = DateTime::Least;
    openedPopUpCount = 0;
}

TimeSpan MasterPopUpManager::StartSessionTimeWindowDuration() const {
    return debugStartSessionTimeWindowDuration.value_or(
        config.startSessionTimeWindowDuration.value_or(DefaultStartSessionTimeWindowDuration()));
}
int MasterPopUpManager::StartSessionPopUpCountLimit() const {
    return debugStartSessionPopUpCountLimit.value_or(
        config.startSessionPopUpCountLimit.value_or(DefaultStartSessionPopUpCountLimit()));
}
const MasterPopUpManager::PopUpIds* MasterPopUpManager::StartSessionPopUpPriorityList() const {
    auto& configured = config.startSessionPopUpPriorityList;
    return configured ? &*configured : DefaultStartSessionPopUpPriorityList();
}
TimeSpan MasterPopUpManager::MidSessionTimeWindowDuration() const {
    return debugMidSessionTimeWindowDuration.value_or(
        config.midSessionTimeWindowDuration.value_or(DefaultMidSessionTimeWindowDuration()));
}
const MasterPopUpManager::PopUpIds* MasterPopUpManager::MidSessionPopUpPriorityList() const {
    auto& configured = config.midSessionPopUpPriorityList;
    return configured ? &*configured : DefaultMidSessionPopUpPriorityList();
}

bool MasterPopUpManager::IsStartSessionTimeWindowActive() const { return IsStartSessionTimeWindow(Clock::UtcNow()); }
bool MasterPopUpManager::IsStartSessionTimeWindow(const DateTime& time) const {
    return !LastTime(startSessionTimeWindowStartTime).IsAhead(time.ToUtc()) &&
           GetElapsedStartSessionTimeWindow(time) <= StartSessionTimeWindowDuration();
}
bool MasterPopUpManager::IsMidSessionTimeWindow(const DateTime& time) const {
    return !LastTime(midSessionTimeWindowStartTime).IsAhead(time.ToUtc()) &&
           GetElapsedMidSessionTimeWindow(time) <= MidSessionTimeWindowDuration();
}
TimeSpan MasterPopUpManager::GetElapsedStartSessionTimeWindow(const DateTime& time) const {
    return time.ToUtc() - startSessionTimeWindowStartTime;
}
TimeSpan MasterPopUpManager::GetElapsedMidSessionTimeWindow(const DateTime& time) const {
    return time.ToUtc() - midSessionTimeWindowStartTime;
}

std::optional<std::string_view> MasterPopUpManager::CheckBlockade(const std::string& popUpId) {
    DateTime now = Clock::UtcNow();
    if (!IsEnabled()) return "popups-disabled";
    if (IsBlockadeSuspended()) return {};
    if (!IsStartSessionTimeWindow(now)) {
        if (IsMidSessionTimeWindow(now)) return "popup-mid-time-window-active";
        return {};
    }
    if (openedPopUpCount >= StartSessionPopUpCountLimit()) return "popup-start-limit-reached";
    const PopUpIds* allowed = StartSessionPopUpPriorityList();
    if (allowed && std::ranges::count(*allowed, popUpId) == 0) return "popup-start-no-priority";
    return {};
}

void MasterPopUpManager::OnPopUpOpen(const std::string&) {
    ++openedPopUpCount;
    DateTime now = Clock::UtcNow();
    if (!IsBlockadeSuspended() && !IsStartSessionTimeWindow(now)) midSessionTimeWindowStartTime = now;
}

void MasterPopUpManager::SortSessionList(PopUpIds& popUpIds) {
    if (IsStartSessionTimeWindowActive())
        SortByStartSessionList(popUpIds);
    else
        SortByMidSessionList(popUpIds);
}
void MasterPopUpManager::SortByStartSessionList(PopUpIds& popUpIds) {
    if (auto priorities = StartSessionPopUpPriorityList()) SortListByPriority(popUpIds, *priorities);
}
void MasterPopUpManager::SortByMidSessionList(PopUpIds& popUpIds) {
    if (auto priorities = MidSessionPopUpPriorityList()) SortListByPriority(popUpIds, *priorities);
}

void MasterPopUpManager::SortListByPriority(PopUpIds& ids, const PopUpIds& priorityIds) {
    auto priority = [&](const std::string& id) { return std::find(priorityIds.begin(), priorityIds.end(), id); };
    // An insertion sort, since this runs every frame and the library's stable sort takes memory.
    for (auto next = ids.begin(); next != ids.end(); ++next)
        std::rotate(std::ranges::upper_bound(ids.begin(), next, priority(*next), {}, priority), next, next + 1);
}

}
