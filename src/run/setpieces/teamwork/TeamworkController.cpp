/*
 * Runs a teamwork checkpoint, at which the runner frees a friend from a big raccoon.
 * `PrepareTeamwork` puts a copy of an unlocked character below the raccoon and lends both figures
 * to the two animation controllers. The callbacks of the checkpoint then take the state from Idle
 * through Waiting to Freeing, while the events of the clips time the effects, the clearing of
 * obstacles and the leaving. Several of those handlers only raise flags, on which `OnLateUpdate`
 * acts. `Init` has to come first, and `Dismiss` leads back to Idle from any state.
 */
#include "run/setpieces/teamwork/TeamworkController.h"

#include "animation/AnimationStateMachine.h"
#include "animation/GameTime.h"
#include "animation/machine/StateMachineCheck.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/MainCharacterAnimationController.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "effects/superpower/SuperpowerController.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/ContentCheck.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/camera/CameraShakeController.h"
#include "run/controller/Clearing.h"
#include "run/controller/RunnerController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/enemies/BigTeamworkRaccoonObstacle.h"
#include "run/setpieces/raccoons/RaccoonAnimationController.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "run/setpieces/teamwork/TeamworkAnimationController.h"
#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"
#include "screens/haptics/HapticManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

void TeamworkController::Init(CharacterManager& characters, RunnerController& runner) {
    using Self = TeamworkController;
    // A second call does nothing, so no listener is added twice. `EndRun` also takes this pointer
    // as the sign that the setup was done.
    if (runnerController) return;
    characterManager = &characters;
    runnerController = &runner;
    // `OnAwake` finds the events components that `AnimationEvents()` dereferences below, so both
    // calls must come before the listeners are added.
    raccoonAnimationController->OnAwake();
    trappedAnimationController->OnAwake();
    raccoonScratchMarksSequence = &Instantiate(*raccoonScratchMarksSequenceReference, &GetTransform());

    // It listens for good, and its state says what counts.
    TeamworkAnimationEvents::onTeamworkAlert.Add(this, &Self::OnTeamworkAlert);
    TeamworkAnimationEvents::onTeamworkCheckpointHit.Add(this, &Self::OnTeamworkCheckpointHit);
    TeamworkAnimationEvents::onTeamworkCheckpointExit.Add(this, &Self::OnTeamworkExit);
    TeamworkAnimationEvents& ofFriend = trappedAnimationController->AnimationEvents();
    ofFriend.onSlowMotionStart.Add(this, &Self::OnSlowMotionStart);
    ofFriend.onRaccoonKO.Add(this, &Self::OnRaccoonKO);
    ofFriend.onFriendDashStart.Add(this, &Self::OnFriendDashStart);
    ofFriend.onFriendDashEnd.Add(this, &Self::OnFriendDashEnd);
    ofFriend.onSequenceEnd.Add(this, &Self::OnSequenceEnd);
    TeamworkAnimationEvents& ofRaccoon = raccoonAnimationController->AnimationEvents();
    ofRaccoon.onRaccoonStartPushback.Add(this, &Self::OnRaccoonPushbackStart);
    ofRaccoon.onRaccoonEndPushback.Add(this, &Self::OnRaccoonPushbackEnd);
    ofRaccoon.onRaccoonScratch.Add(this, &Self::OnRaccoonScratch);
    ofRaccoon.onRaccoonDisappear.Add(this, &Self::OnRaccoonDisappear);
    ofRaccoon.onRaccoonDespawn.Add(this, &Self::OnRaccoonDespawn);
}

CharacterInstance* TeamworkController::TrappedCharacter() const { return trappedCharacter; }

// ---------------------------------------------------------------- setting the scene

void TeamworkController::PrepareTeamwork(BigTeamworkRaccoonObstacle* bigTeamworkRaccoon) {
    // Otherwise `Dismiss` would call `OnRaccoonDespawn` on the very obstacle that is being set up
    // here.
    if (raccoon.Get() == bigTeamworkRaccoon) raccoon = nullptr; // it has been through its pool since
    Dismiss();
    raccoon = bigTeamworkRaccoon;
    const std::string skinId = characterManager->GetRandomUnlockedCharacterSkinId(characterManager->selectedCharacter);
    // Without a character to free there is no scene. The raccoon leaves at once and the state
    // stays Idle, as `Dismiss` left it, so the alert, the hit and the exit of this checkpoint are
    // ignored.
    if (skinId.empty()) {
        TryDespawnRaccoon();
        return;
    }
    trappedCharacter = &characterManager->InstantiateCharacterCopy(skinId);
    PrepareTrappedCharacter(raccoon->GetTransform());
    PrepareTrappedCharacterVfx();
    PrepareRaccoon();
    // The handlers take Waiting to mean that the friend, the raccoon and the dash sequence are all
    // there, so it is set only after the three steps above.
    state = State::Waiting;
    SetTeamworkAnimationAction(TeamworkAnimationAction::TeamworkIdle);
}

void TeamworkController::PrepareTrappedCharacter(Transform& raccoonTransform) {
    VqCharacterController& model = *trappedCharacter->characterController;
    model.GetTransform().SetParent(&raccoonTransform, false);
    model.ChangeToNormalMaterials();
    model.EnableGlow(false);
    // The copy's own machine and controller are switched off and its clip is stopped, because
    // `trappedAnimationController` plays on the same clip player from here on. Two drivers would
    // fight over the pose.
    trappedCharacter->animationStateMachine->SetEnabled(false);
    trappedCharacter->mainCharacterAnimationController->enabled = false;
    model.animation->Stop();
    // `TryDespawnTrappedCharacter` left this object inactive, and an inactive controller gets
    // neither updates nor actions.
    trappedAnimationController->GetObject().SetActive(true);
    trappedAnimationController->Init(model.animation, trappedCharacter->characterType, &model.GetTransform());
}

void TeamworkController::PrepareTrappedCharacterVfx() {
    VqCharacterController& model = *trappedCharacter->characterController;
    const CharacterType type = trappedCharacter->characterType;
    const CharacterCustomizations& roster = *characterManager->characterCustomizations;
    model.InstantiateCheckpointHit(roster.checkpointHitReference, type);
    Transform& hit = model.checkpointHit->GetTransform();
    // The factor applies to the scale that the effect already has: 1 becomes 0.8, and 0.5 becomes
    // 0.4.
    hit.SetLocalScale(hit.LocalScale() * 0.8f);
    model.InstantiateSuperpower(roster.GetSkinGroupByType(type).superpowerReference);
    model.superpowerController->EnableTrail(false);
    // It hangs on a joint of this friend, so each friend gets a new one.
    teamworkDashSequence = &Instantiate(*teamworkDashSequenceReference, model.vfxJoint.Get());
    teamworkDashSequence->Play(CharacterTypeUtils::CharacterTypeAsString(type), true);
    teamworkDashSequence->Play("Alert", false);
}

void TeamworkController::PrepareRaccoon() {
    RaccoonCharacterController& model = *raccoon->GetRaccoonCharacterController();
    RaccoonAnimationController& own = *model.raccoonAnimationController;
    // As with the friend, the raccoon's own controller and machine give way, and its clip player
    // is lent out. It counts as no hero, hence `CharacterType::None`.
    own.SetEnabled(false);
    own.animationStateMachine->SetEnabled(false);
    raccoonAnimationController->GetObject().SetActive(true);
    raccoonAnimationController->Init(own.animation, CharacterType::None, &model.GetTransform());
    // The marks go along with the raccoon until the scratching stops. While their parent isn't
    // this controller, `TryDespawnRaccoon` knows that they still have to be taken back.
    raccoonScratchMarksSequence->GetTransform().SetParent(model.rootJoint);
}

void TeamworkController::SetTeamworkAnimationAction(TeamworkAnimationAction action) {
    // The controller of a figure that has left is inactive and is passed over.
    for (TeamworkAnimationController* controller : {trappedAnimationController, raccoonAnimationController})
        if (controller->ActiveAndEnabled()) controller->SetAnimationAction(action);
}

// ---------------------------------------------------------------- frames

void TeamworkController::OnUpdate(float deltaTime) {
    // A teleport clears the track, and the friend doesn't stay without the raccoon.
    if (raccoon && !raccoon->GetObject().ActiveSelf()) Dismiss();
    trappedAnimationController->TryUpdate(deltaTime);
    raccoonAnimationController->TryUpdate(deltaTime);
}

// The order matters. Despawning also lowers the clearing flag of the figure that leaves, and the
// clearing below dereferences the figures on the strength of those flags alone. The move comes
// before the clearing, so that obstacles are cleared around the places where the figures stand in
// this frame.
void TeamworkController::OnLateUpdate() {
    // Not inside the events that ask for it: their machines still need the figures then.
    if (shouldDespawnRaccoon) TryDespawnRaccoon();
    if (shouldDespawnFriend) TryDespawnTrappedCharacter();
    if (state == State::Freeing) MoveWithPlayer();
    if (shouldClearWithDash)
        runnerController->clearing->ClearObstaclesWithTeamworkFriend(
            trappedCharacter->characterController->vfxJoint->Position(), false);
    if (shouldClearWithRaccoon)
        runnerController->clearing->ClearObstaclesWithRaccoon(
            raccoon->GetRaccoonCharacterController()->animatedJoint->Position(), false);
    // Comes last, so that the friend's own late update finds it where it was moved to.
    if (trappedCharacter) trappedCharacter->OnLateUpdate();
}

void TeamworkController::MoveWithPlayer() {
    // Both figures keep the distance to the runner that was measured at the hit. If that was 5, a
    // runner at z 130 puts them at 135, with x and y at 0 whatever the runner's own are.
    const float z = runnerController->characterPathKinematics->worldSpacePosition.z + distanceToCharacterOnImpact;
    if (trappedCharacter) trappedCharacter->characterController->GetTransform().SetPosition({0, 0, z});
    if (raccoon) raccoon->GetTransform().SetPosition({0, 0, z});
}

// ---------------------------------------------------------------- the game's moments

void TeamworkController::OnTeamworkAlert() {
    // During Freeing, an alert would cut into the `TeamworkAction` that is already playing.
    if (state == State::Waiting) SetTeamworkAnimationAction(TeamworkAnimationAction::TeamworkAlert);
}

void TeamworkController::OnTeamworkCheckpointHit() {
    if (state != State::Waiting) return;
    state = State::Freeing;
    Transform& captive = trappedCharacter->characterController->GetTransform();
    const float runnerZ = runnerController->characterPathKinematics->worldSpacePosition.z;
    // With the friend at z 105 and the runner at 100 this gives 5. If the runner is already past
    // it, at 106, the -1 becomes 0, and the friend is never held behind the runner.
    distanceToCharacterOnImpact = std::max(captive.Position().z - runnerZ, 0.0f);
    // Off the raccoon's transform, the friend can play its clip to the end after the raccoon has
    // gone.
    captive.SetParent(&GetTransform());
    SetTeamworkAnimationAction(TeamworkAnimationAction::TeamworkAction);
    runnerController->cameraFollowPlayer->cameraShakeController->Shake(0.4f, 0.5f, 0);
    teamworkDashSequence->Play("Stop", true);
}

void TeamworkController::OnTeamworkExit() {
    using Side = MainCharacterAnimationController::LookBackSide;
    // After a hit the state is Freeing, so leaving the checkpoint doesn't break off the scene.
    // Only a runner who missed a waiting friend looks back, to the right from lane 0 and to the
    // left from the others.
    if (state != State::Waiting) return;
    const CharacterPathKinematics& runner = *runnerController->characterPathKinematics;
    runner.mainCharacterAnimationController->SetTeamworkLookBackAnimation(runner.currentLane == 0 ? Side::Right
                                                                                                  : Side::Left);
    Dismiss();
}

// ---------------------------------------------------------------- the clips' moments

void TeamworkController::OnRaccoonPushbackStart() {
    runnerController->hapticManager->SendHapticEvent("TeamWork");
    // `OnLateUpdate` clears around the raccoon in each frame while this is set.
    // `TryDespawnRaccoon` lowers it at the latest.
    shouldClearWithRaccoon = true;
}

// The hands are read once, at the start. `TryDespawnRaccoon` also calls this with `false`, when
// `raccoon` may already be null, so the stopping branch must not touch the raccoon.
void TeamworkController::OnRaccoonScratch(bool enable) {
    if (enable) {
        const RaccoonCharacterController& model = *raccoon->GetRaccoonCharacterController();
        raccoonScratchMarksSequence->SetVectorParameter("LeftHandPosition", {model.leftHandJoint->Position(), 0});
        raccoonScratchMarksSequence->SetVectorParameter("RightHandPosition", {model.rightHandJoint->Position(), 0});
    } else {
        raccoonScratchMarksSequence->GetTransform().SetParent(&GetTransform()); // the marks stay where they were drawn
    }
    raccoonScratchMarksSequence->Play(enable ? "Start" : "Stop", false);
}

void TeamworkController::OnSlowMotionStart() {
    runnerController->hapticManager->SendHapticEvent("TeamWork2");
    GameTime::StartSlowMotion(0.75f, 0.1f, 0);
    runnerController->hapticManager->SendHapticEvent("KillTeamworkRaccoon");
}

void TeamworkController::OnRaccoonKO() {
    trappedCharacter->characterController->checkpointHit->Play("Hit", false);
    runnerController->cameraFollowPlayer->cameraShakeController->Shake(0.25f, 0.25f, 0.1f);
}

void TeamworkController::OnRaccoonDisappear() { raccoon->OnRaccoonDisappear(); }

void TeamworkController::OnRaccoonDespawn() {
    shouldDespawnRaccoon = true;
    // The runner cheers as soon as the raccoon is done for, without waiting for the friend's
    // sequence to end.
    runnerController->characterPathKinematics->mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::RunCheer);
}

void TeamworkController::OnFriendDashStart() {
    teamworkDashSequence->Play("Start", false);
    trappedCharacter->characterController->superpowerController->EnableTrail(true, TrailTypes::TeamworkDash);
    // From here until the dash ends or the friend leaves, `OnLateUpdate` clears around the
    // friend's joint in each frame.
    shouldClearWithDash = true;
}

void TeamworkController::OnFriendDashEnd() {
    // An end without a start, or a second end, does nothing. Since `TryDespawnTrappedCharacter`
    // lowers the flag too, the friend is still there past this line.
    if (!std::exchange(shouldClearWithDash, false)) return;
    VqCharacterController& model = *trappedCharacter->characterController;
    // One last clearing where the dash stops, with `true` where the calls in `OnLateUpdate` pass
    // `false`.
    runnerController->clearing->ClearObstaclesWithTeamworkFriend(model.vfxJoint->Position(), true);
    model.superpowerController->EnableTrail(false);
}

// ---------------------------------------------------------------- leaving

void TeamworkController::EndRun() {
    // Before `Init` there is neither a character manager nor a scratch sequence, and `Dismiss`
    // uses both.
    if (runnerController) Dismiss();
}

void TeamworkController::Dismiss() {
    TryDespawnTrappedCharacter(); // first, since the friend may still stand below the raccoon
    TryDespawnRaccoon();
}

void TeamworkController::TryDespawnRaccoon() {
    shouldClearWithRaccoon = false;
    shouldDespawnRaccoon = false;
    raccoonAnimationController->Reset();
    raccoonAnimationController->GetObject().SetActive(false);
    // If the raccoon leaves before its scratching has stopped, the marks must come off its joint
    // first, or they would go away with it.
    if (raccoonScratchMarksSequence->GetTransform().Parent() != &GetTransform()) OnRaccoonScratch(false);
    // The member is cleared before the call, so a despawn that is asked for again from inside it
    // finds no raccoon and doesn't repeat the call.
    if (BigTeamworkRaccoonObstacle* leaving = std::exchange(raccoon, nullptr)) leaving->OnRaccoonDespawn();
}

void TeamworkController::TryDespawnTrappedCharacter() {
    // Freeing ends with the friend, even if the raccoon is still there: `MoveWithPlayer` stops,
    // and the checkpoint's callbacks count for nothing until the next `PrepareTeamwork`.
    state = State::Idle;
    shouldDespawnFriend = false;
    shouldClearWithDash = false;
    // The machine lets go of the friend's clip player before the character that owns it is
    // destroyed.
    trappedAnimationController->Reset();
    trappedAnimationController->GetObject().SetActive(false);
    characterManager->DestroyCharacter(std::exchange(trappedCharacter, nullptr));
}

// Reports a mistake if a controller lacks its machine or the events component beside it, and
// otherwise checks that the state for `TeamworkAction` raises the given events. It reads the
// prefab, because the controller's own copy exists only after `OnAwake`.
static void CheckTeamworkEvents(const TeamworkAnimationController* controller, ContentCheck& check,
                                std::initializer_list<std::string_view> events) {
    const AnimationStateMachine* machine = controller ? controller->animationStateMachinePrefab.Get() : nullptr;
    if (!machine || !machine->GetComponent<TeamworkAnimationEvents>()) {
        check.Mistake("both its animation controllers need a machine with TeamworkAnimationEvents");
        return;
    }
    Animation::StateMachineCheck(*machine, check)
        .Raises(TeamworkAnimationController::ParameterAction, static_cast<int>(TeamworkAnimationAction::TeamworkAction),
                "TeamworkAction", events);
}

void TeamworkController::Register() {
    using Self = TeamworkController;
    // Each list of used names belongs to the sequence field before it and repeats the strings that
    // the code above plays or sets, so the two have to change together.
    Class<Self, Component>("TeamworkController")
        .Field("trappedAnimationController", &Self::trappedAnimationController)
        .Field("raccoonAnimationController", &Self::raccoonAnimationController)
        .Field("raccoonScratchMarksSequenceReference", &Self::raccoonScratchMarksSequenceReference)
        .Uses({"Start", "Stop", "LeftHandPosition", "RightHandPosition"})
        .Field("teamworkDashSequenceReference", &Self::teamworkDashSequenceReference)
        .Uses({"Start", "Stop", "Alert", "Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"});
    // The names must be those that `TeamworkAnimationEvents::Register` gives. The scene relies on
    // these events to go on: without `OnDespawnRaccoon`, for example, the raccoon wouldn't be sent
    // away when its clip is over.
    ContentCheck::Add(typeid(Self), [](Object& object, ContentCheck& check) {
        const auto& teamwork = static_cast<const Self&>(object);
        CheckTeamworkEvents(teamwork.trappedAnimationController, check,
                            {"OnFriendStartDash", "OnFriendEndDash", "OnEndOfSequence"});
        CheckTeamworkEvents(teamwork.raccoonAnimationController, check,
                            {"OnRaccoonPushbackStart", "OnRaccoonPushbackEnd", "OnDespawnRaccoon"});
    });
}

}
