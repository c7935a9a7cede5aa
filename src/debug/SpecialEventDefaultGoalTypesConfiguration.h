#pragma once

#include "engine/objects/Asset.h"
#include "engine/objects/List.h"
#include "engine/objects/Ref.h"
#include "kinds/GoalType.h"

namespace Brenvik::Velmora {

class WorldData;

/// A running mission as a debug menu would start it.
struct DefaultDebugGoalType {
    GoalType goalType = GoalType::None;
    Engine::Ref<WorldData> worldData;
    std::string stageName;
    int goalAmount = 1;
    bool oneRun = false;
};

/// Missions for debug menus to offer. No menu has such an entry so far.
class SpecialEventDefaultGoalTypesConfiguration : public Engine::Asset {
public:
    Engine::List<DefaultDebugGoalType> defaultGoalTypes;

    static void Register();
};

}
