/*
 * Holds the run while a pod opens and the player chooses. `OnBegin` takes input, boosts and
 * camera; the hero's clip then calls `OnPrepare` and `OnOpen`, which bring the near plane close
 * and fire the selection's transition. `OnEnd` always returns input, double coins and near plane,
 * but the rest only when it is cut short.
 */
#include "run/interludes/GadgetPod.h"

#include "characters/animation/CharacterAnimationEvents.h"
#include "engine/drawing/Camera.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/PickUpsController.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "screens/states/GameAction.h"

namespace Brenvik::Velmora {

void GadgetPod::Begin() {
    if (MayBegin()) Interlude::Begin();
}

void GadgetPod::OnBegin() {
    isChoosing = false;
    run.OnDisableInput();
    RunnerEvents::onHighScoreApproachBlocked(true);
    PickUps().PauseBoosts(true, false);
    PickUps().ShowDoubleCoins(false);
    Hero().SetAllowedInputFilter(MoveActions::None);
    Camera().SetAnimatedCameraMode({});
    run.FireUntilTaken(GameAction::GadgetSelection);
}

void GadgetPod::OnPrepare() {
    constexpr float CloseUp = 0.2f;
    // Stores the camera's own value once. If the event came twice without this check, 0.2 would be
    // stored as that value and stay after the pod.
    if (IsOn() && !nearClipPlane) nearClipPlane = std::exchange(Camera().camera->near, CloseUp);
}

void GadgetPod::OnOpen() {
    // The clips are listened to even when no pod is on.
    if (IsOn()) run.FireUntilTaken(GameAction::GadgetSelectionTransition);
}

void GadgetPod::OnEnd(Ending ending) {
    run.OnEnableInput();
    PickUps().ShowDoubleCoins(true);
    if (const auto own = std::exchange(nearClipPlane, std::nullopt)) Camera().camera->near = *own;
    if (ending == Ending::Played) return;
    PickUps().PauseBoosts(false, true);
    Hero().ClearAllowedInputFilter();
    Camera().SetCameraMode(CameraFollowPlayer::CameraFollowMode::Normal);
    Hero().canMove = true;
    RunnerEvents::onHighScoreApproachBlocked(false);
    run.runnerUiController->SetState(RunnerUIController::State::Runner);
}

void GadgetPod::Listen(CharacterAnimationEvents& events, bool listen) {
    events.onPrepareGadgetSelection.AddOrRemove(listen, this, &GadgetPod::OnPrepare);
    events.onTriggerGadgetSelection.AddOrRemove(listen, this, &GadgetPod::OnOpen);
}

// Going from one to the other keeps the pod on; a different state after them cuts it short.
std::span<const std::string_view> GadgetPod::States() const {
    static constexpr std::string_view states[]{"OpenPod", "ChooseGadget"};
    return states;
}

}
