#pragma once

#include "core/prefs/UserPrefs.h"
#include "engine/registry/Records.h"
#include "events/missions/SpecialEventState.h"
#include "kinds/GoalState.h"

namespace Brenvik::Velmora {

inline bool IsSound(const GoalState& goal) {
    return goal.goalType != GoalType::None && goal.eventType != EventType::None && goal.goalNumber >= 0 &&
           goal.rewardAmount >= 0 && goal.progress >= 0;
}

inline bool IsSound(const SpecialEventState& mission) { return IsSound(*mission.MakeGoal()); }

/// Missions and goals are stored as a JSON array of texts, each of which is the JSON of one record.
template <class T> void StoreRecords(std::string_view key, const Engine::List<std::shared_ptr<T>>& records) {
    Engine::Json texts = Engine::Json::Array();
    for (const auto& record : records) texts.Add(Engine::ToJson(*record).ToText());
    UserPrefs::SetString(key, texts.ToText());
}

/// Leaves out what can't be read, or isn't `IsSound`.
template <class T> Engine::List<std::shared_ptr<T>> LoadRecords(std::string_view key) {
    Engine::List<std::shared_ptr<T>> records;
    for (const Engine::Json& text : UserPrefs::GetJson(key).Items()) {
        auto record = std::make_shared<T>(Engine::FromJson<T>(Engine::Json::TryParse(text.AsText())));
        if (IsSound(*record))
            records.push_back(std::move(record));
        else
            UserPrefs::KeepUnreadable(key);
    }
    return records;
}

}
