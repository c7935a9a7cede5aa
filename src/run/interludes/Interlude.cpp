/*
 * Carries an interlude from `Begin` to `End`. `Begin` clears the way, marks it as on and calls
 * `OnBegin`. `End` calls `OnEnd`, then lets those still on take again what they share.
 */
#include "run/interludes/Interlude.h"

#include <algorithm>

#include "run/controller/RunnerController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"

namespace Brenvik::Velmora {

bool Interlude::MayBegin() const { return run.interludes->MayBegin(*this); }

void Interlude::Begin() {
    // Must precede `isOn`: a new kite ends the old one here, and would otherwise end itself.
    run.interludes->MakeWayFor(*this);
    isOn = true;
    hasEnteredItsStates = false;
    OnBegin();
}

void Interlude::End(Ending ending) {
    // Cleared first, so an `End` from within `OnEnd` does nothing.
    if (!std::exchange(isOn, false)) return;
    OnEnd(ending);
    run.interludes->LetOthersTakeAgain();
}

void Interlude::OnStateEntered(std::string_view state) {
    if (!isOn) return;
    // Other states don't count until one of its own has been entered.
    const bool isItsOwn = std::ranges::find(States(), state) != States().end();
    if (isItsOwn)
        hasEnteredItsStates = true;
    else if (hasEnteredItsStates)
        OnStatesLeft();
}

CharacterPathKinematics& Interlude::Hero() const { return *run.characterPathKinematics; }
CameraFollowPlayer& Interlude::Camera() const { return *Hero().cameraFollowPlayer; }
PickUpsController& Interlude::PickUps() const { return *Hero().pickUpsController; }
VqCharacterController& Interlude::Model() const { return *Hero().characterController; }
MainCharacterAnimationController& Interlude::Animation() const { return *Hero().mainCharacterAnimationController; }

}
