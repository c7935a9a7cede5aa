/*
 * Tells the engine's registry about a list of debug missions and the record that each entry
 * consists of, so both can be handled by field name.
 */
#include "debug/SpecialEventDefaultGoalTypesConfiguration.h"

#include "engine/registry/Class.h"
#include "run/track/WorldData.h"

namespace Brenvik::Velmora {

void SpecialEventDefaultGoalTypesConfiguration::Register() {
    Engine::RecordClass<DefaultDebugGoalType>("DefaultDebugGoalType")
        .Field("GoalType", &DefaultDebugGoalType::goalType)
        .Field("WorldData", &DefaultDebugGoalType::worldData)
        .Field("StageName", &DefaultDebugGoalType::stageName)
        .Field("GoalAmount", &DefaultDebugGoalType::goalAmount)
        .Field("OneRun", &DefaultDebugGoalType::oneRun);
    using Self = SpecialEventDefaultGoalTypesConfiguration;
    // Registered as a kind of Asset, with the list as its one field; the entries' own fields come
    // from the record above.
    Engine::Class<Self, Engine::Asset>("SpecialEventDefaultGoalTypesConfiguration")
        .Field("DefaultGoalTypes", &Self::defaultGoalTypes);
}

}
