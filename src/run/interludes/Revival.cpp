/*
 * Plays the clip that gets a crashed hero up again. `OnBegin` decides whether he waits or runs on
 * meanwhile, and `OnEnd` resumes the game's time and undoes the wait.
 */
#include "run/interludes/Revival.h"

#include "animation/GameTime.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

void Revival::Begin(bool large) {
    afterLargeCrash = large;
    Interlude::Begin();
}

void Revival::OnBegin() {
    CharacterPathKinematics& hero = Hero();
    Animation().SetAnimationInSaveMe(true);
    const float toClimb = hero.DistanceToDynamicTrigger(DynamicTrigger::DynamicTriggerTypes::StartTransitionUp);
    // He waits above ground level, or when the next climb's distance is no more than his speed: at
    // speed 12, a climb at 10 makes him wait, one at 30 doesn't.
    standsStill = hero.rooftopHeight > 0 || toClimb <= hero.currentSpeed;
    if (standsStill) {
        hero.canMove = false;
        run.OnDisableInput();
    }
    using Action = MainCharacterAnimationController::Action;
    Animation().SetAnimationAction(afterLargeCrash ? Action::SaveMeLarge : Action::SaveMe);
}

void Revival::OnEnd(Ending) {
    GameTime::Resume(0, run.timeToResumeSpeedAfterSaveMe, run.resumeSpeedScaleAfterSaveMe);
    Animation().SetAnimationInSaveMe(false);
    Hero().EndSpecialEventIfDue();
    // Without the wait, this took neither input nor movement, so there is nothing to give back.
    if (!standsStill) return;
    Hero().Reset(Hero().worldSpacePosition, false, true);
    run.OnEnableInput();
}

void Revival::Listen(CharacterAnimationEvents& events, bool listen) {
    events.onSaveMeEnd.AddOrRemove(listen, this, &Revival::Finish);
}

std::span<const std::string_view> Revival::States() const {
    static constexpr std::string_view states[]{"Revive"};
    return states;
}

}
