#pragma once

#include "engine/objects/Asset.h"
#include "kinds/GoalType.h"

namespace Engine {
class Sprite;
}

namespace Brenvik::Velmora {

/// Keys of texts. The two descriptions take the amount as their argument.
struct EventL10N {
    std::string l10NTitle, l10N, l10NOneRun, l10NReminder;
};

struct SpecialStageData {
    int worldNumber = 0;
    std::string stage; // the name of one of that world's mission stages
};

/// What a downloaded table can't say about a goal.
struct GoalData {
    std::string goalName; // in those tables
    GoalType goalType = GoalType::None;
    EventL10N eventL10N;
    Engine::Ref<Engine::Sprite> eventIcon;
    Engine::List<SpecialStageData> specialEventStages;

    /// Null if the goal can't be played in that world.
    const std::string* GetStageDataForWorld(int worldNumber) const;
    const std::string& DescriptionKey(bool oneRun) const { return oneRun ? eventL10N.l10NOneRun : eventL10N.l10N; }
};

class SpecialEventsGoalsData : public Engine::Asset {
public:
    Engine::List<GoalData> goalsDatas;

    /// `None` for an unknown name.
    GoalType GetGoalTypeForIndex(const std::string& name) const;
    /// A blank one for a type without an entry.
    GoalData GetGoal(GoalType goalType) const;
    std::string GetGoalL10NForIndex(GoalType goalType, bool oneRun) const {
        return GetGoal(goalType).DescriptionKey(oneRun);
    }

    static void Register();
};

}
