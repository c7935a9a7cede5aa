/*
 * Carries the character along on a hook for as long as a clip lasts. The touch attaches the
 * character and starts updates, which move the swing to the character's z and step the clip by
 * hand. Events in the clip then call OnSwingRelease and OnSwingEnd, under the names given in
 * Register. The isSwinging flag tells these steps whether this swing holds the character.
 */
#include "run/placeables/triggers/Swing.h"

#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/values/Format.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/GoalType.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Swing::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    BaseTrigger::ApplyPlaceableProxyData(data, offset);
    ShowAt(0);
}

// Playing, setting the time, sampling and stopping again poses the clip at one moment, without
// leaving it to run by a clock of its own. The position is therefore kept in the time field
// between frames.
void Swing::ShowAt(float seconds) {
    time = seconds;
    animator->Play();
    animator->Find(animator->clip->Name())->time = seconds;
    animator->Sample();
    animator->Stop();
}

void Swing::OnDeSpawn(PrefabPoolManager* ppm) {
    // Its clip won't get there any more.
    OnSwingRelease();
    // The order matters: this clears isSwinging, without which OnSwingRelease does nothing. After
    // a swing that has already ended, both calls pass without effect.
    OnSwingEnd();
    BaseTrigger::OnDeSpawn(ppm);
}

void Swing::TriggerAction() {
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    // The second swing neither starts its clip nor counts for the goal.
    if (character.isSwinging) return; // between two lanes the character touches two swings
    character.StartSwing(hookJoint);
    isSwinging = true;
    StartUpdates();
    const GoalType goal = swingType == SwingType::Vine ? GoalType::SwingVine : GoalType::SwingCrane;
    runnerController->specialEventsManager->TryToUpdateGoal(goal, 1);
}

void Swing::OnUpdate(float deltaTime, CharacterPathKinematics* characterPathKinematics) {
    if (isSwinging) {
        Vector3 position = GetTransform().Position();
        // Only z follows the character; x and y stay as placed.
        position.z = characterPathKinematics->worldSpacePosition.z;
        GetTransform().SetPosition(position);
    }
    // The clip goes by the run's clock, or it would let go during a pause.
    const float before = time;
    // This overwrites time, so the old value is saved first. A step from 1.00 to 1.02 seconds then
    // calls the events between these two moments, after the pose is set.
    ShowAt(time + deltaTime);
    animator->clip->CallEvents(before, time, false, GetObject());
}

void Swing::OnSwingRelease() {
    if (isSwinging && runnerController) runnerController->characterPathKinematics->ReleaseSwing();
}

void Swing::OnSwingEnd() {
    // Clearing the flag first makes a second call harmless, such as the one from OnDeSpawn after
    // the clip's own.
    if (!std::exchange(isSwinging, false) || !runnerController) return;
    CharacterPathKinematics& character = *runnerController->characterPathKinematics;
    if (character.isSwinging) character.EndSwing(); // a crash may have torn them off
}

// While the character hangs on, the point lies 15 units further along Forward.
Vector3 Swing::DeSpawnPosition() const { return BaseTrigger::DeSpawnPosition() + Forward * (isSwinging ? 15.0f : 0); }

static void CheckSwing(Object& object, ContentCheck& check) {
    const auto& swing = static_cast<const Swing&>(object);
    if (!swing.hookJoint) check.Mistake("it needs a hookJoint");
    if (!swing.animator || !swing.animator->clip) {
        check.Mistake("it needs an animator with a clip");
        // The events below are read through the clip, so the check can't go on without one.
        return;
    }
    for (const std::string name : {"OnSwingRelease", "OnSwingEnd"})
        if (std::ranges::count(swing.animator->clip->events, name, &Clip::Event::method) == 0)
            check.Mistake(Format("its clip has to call {0}, or the character hangs for good", name));
}

void Swing::Register() {
    Enumeration<SwingType>("SwingType", {{"Crane", SwingType::Crane}, {"Vine", SwingType::Vine}});
    Class<Swing, BaseTrigger>("Swing")
        .Field("animator", &Swing::animator)
        .Field("hookJoint", &Swing::hookJoint)
        .Field("swingType", &Swing::swingType)
        .Call("OnSwingRelease", &Swing::OnSwingRelease)
        .Call("OnSwingEnd", &Swing::OnSwingEnd);
    ContentCheck::Add(typeid(Swing), &CheckSwing);
}

}
