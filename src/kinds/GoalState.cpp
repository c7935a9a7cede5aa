/*
 * Describes a mission's state to the registry, field by field under a fixed name, and writes a
 * state out as JSON text for ToString.
 */
#include "kinds/GoalState.h"

#include "engine/registry/Class.h"
#include "engine/registry/Records.h"

namespace Brenvik::Velmora {

using namespace Engine;

std::string GoalState::ToString() const { return ToJson(*this).ToText(); }

void GoalState::Register() {
    // Only this enumeration is named here; GoalType, Worlds and RewardType are used by the fields
    // below but are not registered in this method.
    Enumeration<EventType>("EventType", {{"None", EventType::None},
                                         {"Running", EventType::Running},
                                         {"NonRunning", EventType::NonRunning},
                                         {"Special", EventType::Special}});
    // Lists every data member of the struct, so a new member needs its own entry here to be known
    // to the registry.
    RecordClass<GoalState>("GoalState")
        .Field("EventType", &GoalState::eventType)
        .Field("GoalNumber", &GoalState::goalNumber)
        .Field("GoalType", &GoalState::goalType)
        .Field("World", &GoalState::world)
        .Field("StageName", &GoalState::stageName)
        .Field("RewardType", &GoalState::rewardType)
        .Field("RewardAmount", &GoalState::rewardAmount)
        .Field("Progress", &GoalState::progress)
        .Field("GoalL10N", &GoalState::goalL10N)
        .Field("OneRun", &GoalState::oneRun)
        .Field("HighScore", &GoalState::highScore)
        .Field("GoalAttemptSeqNum", &GoalState::goalAttemptSeqNum)
        .Field("Difficulty", &GoalState::difficulty);
}

}
