#pragma once

#include "engine/objects/Object.h"
#include "kinds/GoalState.h"

namespace Brenvik::Velmora {

class CharacterPathKinematics;
class RunnerController;
class SpecialEventsManager;

/// Counts the seconds of a mission's run, and brings the run to its end once the goal is reached.
class RunnerSpecialEventController : public Engine::Object {
public:
    void Init(SpecialEventsManager& missions, RunnerController& run, CharacterPathKinematics& kinematics);
    void StartRun();
    void OnUpdate();
    void OnCrash() { timeGoal = GoalType::None; }
    void OnSaveMeUsed() { CheckIfRunForSecondsEvent(); }
    /// Also forgets an end that was still waiting for its moment.
    void EndRun();

private:
    static constexpr float UpdateTimeThreshold = 1; // seconds

    void CheckIfRunForSecondsEvent();
    void OnGoalFinished(GoalType finished, EventType eventType);
    bool IsHeroBusy() const;
    bool IsRideOfGoalOn() const;
    void FinishRun();
    void OnHitGround();

    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<RunnerController> runnerController;
    Engine::Ref<CharacterPathKinematics> characterPathKinematics;
    GoalType timeGoal = GoalType::None; // whose seconds count now
    GoalType goalType = GoalType::None; // the one that was reached
    float refreshRunSecondsWithoutCrashing = 0;
    bool isEndPending = false; // the goal is reached, and the run goes on until the hero is free
};

}
