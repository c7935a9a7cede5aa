/*
 * Runs a gadget stage from entry to exit. PrepareGadget picks the stage's controller and starts
 * listening to blocks, whose nodes become the thief's path; SetGadgetStageLength needs the gadget
 * type set there, and OnWhiteScreenToGadgetStage brings him in. In each frame OnUpdate moves him,
 * then checks whether he or his box has been reached. Entered blocks start the chases, and events
 * of his clips lead through hit, drop and collection. Reset undoes all of it, and a null
 * activeGadgetController means that no stage is on.
 */
#include "run/setpieces/gadgets/RunnerGadgetsController.h"

#include "characters/CharacterInstance.h"
#include "characters/VqCharacterController.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerEvents.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/gadgets/JetpackBossController.h"
#include "run/setpieces/gadgets/animation/GadgetAnimationEvents.h"
#include "run/setpieces/gadgets/stages/BaseGadgetController.h"
#include "screens/haptics/HapticManager.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Keeps the division in BossMovementSpeed from dividing by zero when no chase length is set.
constexpr float LeastChaseLength = 0.01f;
constexpr float LeastLead = 14; // nearer than this he isn't any faster, or he would be far ahead within one picture
constexpr float NodeReach = 0.1f;
constexpr float BoxReach = 0.5f;
constexpr float BoardChaseFactor = 1.5f;
constexpr size_t UsualMovementNodes = 128;

}

void RunnerGadgetsController::Init(RunnerController& runner) {
    // A second call must not run the thief's OnAwake again, which would make another box effect.
    // The pointer also tells EndRun and DistanceToPlayer whether there is a run to work on.
    if (runnerController) return;
    runnerController = &runner;
    characterPathKinematics = runner.characterPathKinematics;
    bossMovementNodes.reserve(UsualMovementNodes);
    jetpackBossController->OnAwake(runner);
    for (const auto& descriptor : gadgetControllerDescriptors) descriptor.gadgetController->Init(runner);
}

BaseGadgetController* RunnerGadgetsController::GetGadgetControllerByType(GadgetType gadgetType) const {
    for (const auto& descriptor : gadgetControllerDescriptors)
        if (descriptor.gadgetType == gadgetType) return &*descriptor.gadgetController;
    // It throws rather than returning null, so callers needn't check. With two descriptors of one
    // type, the first wins.
    throw ArgumentError("Unsupported gadgetType = " + std::string(NameOf(gadgetType)));
}

float RunnerGadgetsController::PlayerZ() const { return characterPathKinematics->worldSpacePosition.z; }

// Into the stage and out of it

void RunnerGadgetsController::PrepareGadget(CharacterInstance& character, GadgetType gadgetType) {
    // First, because it may throw: an unsupported type then leaves the state below as it was.
    activeGadgetController = GetGadgetControllerByType(gadgetType);
    characterInstance = &character;
    currentGadgetType = gadgetType;
    activeGadgetController->PrepareGadget(character);
    // Blocks that spawn before this add no nodes, so the stage has to be prepared before its
    // blocks are laid.
    ListenToBlocks(true);
}

void RunnerGadgetsController::SetGadgetStageLength(float chaseLength, float speedChaseLength) {
    chaseDistance = chaseLength;
    // The board's chase is stretched: a length of 200 becomes 300, and stays 200 for the others.
    speedChaseDistance = speedChaseLength * (currentGadgetType == GadgetType::SupersonicBoard ? BoardChaseFactor : 1);
}

void RunnerGadgetsController::OnWhiteScreenToGadgetStage() {
    currentDistanceRan = 0;
    // Without this the first frame would count the way since the last stage as progress.
    previousWorldZPosition = PlayerZ();
    minDistance = IntroDistance;

    JetpackBossController& boss = *jetpackBossController;
    // Has to come before the two setters below, which do nothing while he is inactive.
    boss.Init();
    boss.SetJetpackGadgetType(currentGadgetType);
    ListenToBoss(true);
    // He starts on the first node if blocks have spawned already, otherwise straight ahead of the
    // hero at the intro distance.
    previousBossPosition = bossMovementNodes.empty()
                               ? characterPathKinematics->worldSpacePosition + Forward * minDistance
                               : bossMovementNodes[0];
    boss.GetTransform().SetPosition(previousBossPosition);
    moveBossBetweenNodes = true;
    boss.SetJetpackAction(JetpackBossAction::IntroStartBox);

    runnerController->runnerUiController->PlayShowUIAnimation(false, false);
    runnerController->runnerUiController->EnableGadgetUI(true);
    characterInstance->TryEnableGadgetColors(true, currentGadgetType);
    activeGadgetController->OnWhiteScreenToGadgetStage();
}

// Hides the thief only. The stage's state lasts until OnWhiteScreenFromGadgetStage, which still
// needs the active controller.
void RunnerGadgetsController::OnPortalEntered() { jetpackBossController->Reset(); }

void RunnerGadgetsController::OnWhiteScreenFromGadgetStage() {
    // Before Reset, which lets go of the controller.
    activeGadgetController->OnWhiteScreenFromGadgetStage();
    Reset();
    runnerController->runnerUiController->EnableGadgetUI(false);
    characterPathKinematics->worldSpacePosition.y = 0;
    characterPathKinematics->ResetToStartPosition();
}

void RunnerGadgetsController::EndRun() {
    // A run may end before Init, and Reset uses the runner without a check.
    if (!runnerController) return;
    if (activeGadgetController) activeGadgetController->EndRun();
    Reset();
    currentDistanceRan = 0;
}

void RunnerGadgetsController::Reset() {
    // While the active controller is still set, since it has to be told that the speed is off.
    EnableSuperSpeed(false);
    if (characterInstance) characterInstance->TryEnableGadgetColors(false, GadgetType::None);
    if (activeGadgetController) activeGadgetController->Reset();
    activeGadgetController = nullptr;
    characterInstance = nullptr;
    currentGadgetType = GadgetType::None;

    ListenToBlocks(false);
    ListenToBoss(false);
    jetpackBossController->Reset();
    // The box may lie in the world or hang on the hero's joint by now, and the thief's own Reset
    // doesn't bring it back.
    jetpackBossController->ReparentBox();
    bossMovementNodes.clear();
    currentBossMovementIndex = 0;
    moveBossBetweenNodes = false;
    inBossChase = false;
    inFinalBossChase = false;
    inBoxCollect = false;
    bossDefeated = false;
    hasBossFallen = false;
    // OnFinalChaseStart takes the input away, and this is where it comes back, even if the run
    // ends in the middle of that chase.
    runnerController->OnEnableInput();
}

void RunnerGadgetsController::OnCrash() {
    // The thief waits while the hero lies there. Once defeated he has been stopped for good by
    // OnBossHitEnd, and neither this nor OnSaveMe may change that.
    if (!bossDefeated) moveBossBetweenNodes = false;
}

void RunnerGadgetsController::OnSaveMe() {
    currentSpeedIncrease = 0; // it has grown while the hero lay there
    if (!bossDefeated) moveBossBetweenNodes = true;
}

// Shifts each world position kept here along with the world. Take an offset of -1000 in z: the
// hero goes from 1005 to 5 and the previous z from 1004 to 4, so the frame still counts as 1. Left
// out, it would count as -999.
void RunnerGadgetsController::OffsetTo000(Vector3 offset) {
    if (!activeGadgetController) return;
    for (Vector3& node : bossMovementNodes) node += offset;
    previousBossPosition += offset;
    portalPosition += offset;
    previousWorldZPosition += offset.z;
    jetpackBossController->OffsetTo000(offset);
}

// The hero's actions

void RunnerGadgetsController::TrySetAnimationAction(MainCharacterAnimationController::Action action) {
    // Outside a stage there is nobody to pass this on to, and the action is dropped; the same goes
    // for the three below.
    if (activeGadgetController) activeGadgetController->TrySetAnimationAction(action);
}

void RunnerGadgetsController::TrySetHitAnimationAction(MainCharacterAnimationController::HitAction hitAction) {
    if (activeGadgetController) activeGadgetController->TrySetHitAnimationAction(hitAction);
}

void RunnerGadgetsController::TrySetFightAction(MainCharacterAnimationController::FightAction fightAction) {
    if (activeGadgetController) activeGadgetController->TrySetFightAction(fightAction);
}

void RunnerGadgetsController::TrySetAnimationInAir(bool enable) {
    if (activeGadgetController) activeGadgetController->TrySetAnimationInAir(enable);
}

// The blocks

void RunnerGadgetsController::ListenToBlocks(bool listen) {
    RunnerEvents::onLevelBlockSpawned.AddOrRemove(listen, this, &RunnerGadgetsController::OnLevelBlockSpawned);
    RunnerEvents::onLevelBlockEntered.AddOrRemove(listen, this, &RunnerGadgetsController::OnLevelBlockEntered);
}

void RunnerGadgetsController::OnLevelBlockSpawned(LevelBlockData* levelBlockData, Vector3 levelBlockPosition) {
    // Nodes are relative to their block: one at z 10 in a block at z 300 is stored as 310.
    // MoveBossRaccoon takes them in list order, so blocks have to spawn in the order in which they
    // are run.
    for (const Vector3& node : levelBlockData->movementNodes) bossMovementNodes.push_back(node + levelBlockPosition);
    if (levelBlockData->type == LevelBlockData::Types::Portal && !bossMovementNodes.empty())
        portalPosition = bossMovementNodes[bossMovementNodes.Count() - 1];
}

void RunnerGadgetsController::OnLevelBlockEntered(LevelBlockData* levelBlockData) {
    if (levelBlockData->type != LevelBlockData::Types::Special) return;
    if (levelBlockData->subType == LevelBlockData::SubTypes::Outro) return OnFinalChaseStart();
    // The board's chase begins at its weir.
    const bool isIntro = levelBlockData->subType == LevelBlockData::SubTypes::Intro;
    // An intro starts the chase for the bike only, and a special block that is neither intro nor
    // outro for the ship only.
    if (currentGadgetType == (isIntro ? GadgetType::JetBike : GadgetType::LaserShip)) OnChaseStart();
}

// A frame

void RunnerGadgetsController::OnUpdate(float deltaTime) {
    if (!activeGadgetController) return;
    activeGadgetController->OnUpdate(deltaTime);
    if (isSuperSpeed) {
        // The added speed grows with time up to TopSpeed, and is passed on anew in each frame.
        currentSpeedIncrease = Clamp(currentSpeedIncrease + deltaTime * SpeedIncreasePerTick, 0.0f, TopSpeed);
        characterPathKinematics->IncreaseSpeed(currentSpeedIncrease, 0, false);
    }

    MoveBossRaccoon(deltaTime);
    jetpackBossController->TryUpdate(deltaTime);
    // He is removed only once TryUpdate is through with his animators. The exchange clears the
    // flag as it reads it, so this happens once.
    if (std::exchange(hasBossFallen, false)) RemoveFallenBoss();
    if (inFinalBossChase) {
        if (DistanceToPlayer() < activeGadgetController->BossHitDistance()) OnCatchUpToBoss();
    } else if (inBoxCollect) {
        // A box already behind the hero gives a negative distance and counts as reached, so a long
        // frame can't skip it.
        if (jetpackBossController->gadgetBox->GetTransform().Position().z - PlayerZ() < BoxReach) OnBoxCollect();
    }
    UpdateProgress();
}

void RunnerGadgetsController::UpdateProgress() {
    if (!runnerController->inGadgetStage) return;
    // With 50 of 200 run, the bar stands at 0.25; with no length set it stays empty. This frame's
    // way is added below, so the bar is one frame behind.
    const float progress = chaseDistance > 0 ? Clamp01(currentDistanceRan / chaseDistance) : 0;
    runnerController->runnerUiController->UpdateGadgetProgressBar(progress);
    currentDistanceRan += PlayerZ() - previousWorldZPosition;
    previousWorldZPosition = PlayerZ();
}

// Measured along z only, and negative once the hero has passed him.
float RunnerGadgetsController::DistanceToPlayer() const {
    return runnerController ? jetpackBossController->GetTransform().Position().z - PlayerZ() : 0;
}

float RunnerGadgetsController::BossMovementSpeed() const {
    const float running = characterPathKinematics->runningSpeed;
    // Slower than the hero, by just so much that a lead of minDistance is used up over the chase.
    // With a length of 100 and a lead of 20 he flies at 0.8 of the running speed, 80 while the
    // hero runs 100.
    if (inBossChase)
        return running * (speedChaseDistance - minDistance) / std::max(speedChaseDistance, LeastChaseLength);
    const float distance = DistanceToPlayer();
    // Outside the chase he holds his lead: with minDistance 40 he flies at running speed when 40
    // ahead and at twice that when 20 ahead. If the hero has passed him, it is twice the running
    // speed as well.
    return distance < 0 ? 2 * running : running * minDistance / std::max(distance, LeastLead);
}

void RunnerGadgetsController::MoveBossRaccoon(float deltaTime) {
    const float lead = DistanceToPlayer();
    // Too far ahead, he hovers until the hero has closed up to minDistance.
    if (!moveBossBetweenNodes || lead > minDistance) return;
    const bool hasNode = currentBossMovementIndex < bossMovementNodes.Count();
    // The direction runs from where he passed the last node, not from where he is now, so it stays
    // constant between nodes. When the nodes run out he flies straight on.
    const Vector3 direction =
        hasNode ? Normalised(bossMovementNodes[currentBossMovementIndex] - previousBossPosition) : Forward;
    // Near the hero he is so fast that a long frame would throw him out of the stage, and the box with him.
    const float step = std::min(BossMovementSpeed() * deltaTime, minDistance - lead);
    Transform& boss = jetpackBossController->GetTransform();
    boss.SetPosition(boss.Position() + direction * step);
    // A long step may pass several nodes, and he must not turn back to one of them.
    while (currentBossMovementIndex < bossMovementNodes.Count() &&
           bossMovementNodes[currentBossMovementIndex].z - boss.Position().z < NodeReach) {
        ++currentBossMovementIndex;
        // The next stretch starts from where he really is, which may be beyond the node.
        previousBossPosition = boss.Position();
    }
}

// The chase

void RunnerGadgetsController::EnableSuperSpeed(bool enable) {
    isSuperSpeed = enable;
    // The active controller hears of it in both directions, but only switching off resets the
    // speed below.
    if (activeGadgetController) activeGadgetController->EnableSuperSpeed(enable);
    runnerController->cameraFollowPlayer->EnhanceSuperspeedTunnel(enable);
    if (enable) return;
    characterPathKinematics->ResetIncreasedSpeed();
    currentSpeedIncrease = 0;
}

void RunnerGadgetsController::OnChaseStart() {
    if (!activeGadgetController) return;
    // From here BossMovementSpeed lets the hero gain on him.
    inBossChase = true;
    EnableSuperSpeed(true);
    activeGadgetController->OnChaseStart();
}

void RunnerGadgetsController::OnFinalChaseStart() {
    // The hero can't steer from here until Reset, so the catch-up in OnUpdate comes by speed
    // alone.
    runnerController->OnDisableInput();
    inBossChase = true;
    inFinalBossChase = true;
    jetpackBossController->SetJetpackAction(JetpackBossAction::Chased);
    activeGadgetController->OnFinalChaseStart();
}

void RunnerGadgetsController::OnCatchUpToBoss() {
    jetpackBossController->SetJetpackAction(JetpackBossAction::Defeat);
    jetpackBossController->PlayBossDefeatVFX();
    activeGadgetController->OnCatchUpToBoss();
    // Clearing these stops the distance check, so he is caught once. He flies on, holding his lead
    // again, until OnBossHitEnd stops him.
    inBossChase = false;
    inFinalBossChase = false;
    EnableSuperSpeed(false);
}

void RunnerGadgetsController::OnBoxCollect() {
    // Cleared first, so the box is counted once although the hero stays within reach.
    inBoxCollect = false;
    ++runnerController->runnerStateData->gadgetBoxesReceived;
    jetpackBossController->PlayBossCollectedVFX(characterInstance->characterController->vfxJoint);
    // After the effect, which has hung the box on the hero's joint, so that it vanishes there.
    jetpackBossController->EnableBox(false);

    RunnerUIController& hud = *runnerController->runnerUiController;
    // If the partner's reward sequence plays, it replaces both the cheer and the usual sequence;
    // if it reports false, those follow as usual.
    if (runnerController->gameStateManager->dmSkinPartManager->isOpenSkinPart && hud.PlaySeqSkinPartGadgetPassReward())
        return;
    characterInstance->mainCharacterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::RunCheer);
    hud.PlayGadgetBoxRewardSequence();
}

// The thief's clips

void RunnerGadgetsController::ListenToBoss(bool listen) {
    using This = RunnerGadgetsController;
    JetpackBossAnimationEvents& events = jetpackBossController->AnimationEvents();
    events.onBossIntroEnd.AddOrRemove(listen, this, &This::OnBossIntroEnd);
    events.onBossChaseEnd.AddOrRemove(listen, this, &This::OnBossChaseEnd);
    events.onCheckpointVFXHit.AddOrRemove(listen, this, &This::OnVFXCheckPointHit);
    events.onBossHitEnd.AddOrRemove(listen, this, &This::OnBossHitEnd);
    // The thief himself listens to this one, as letting go of the box concerns no state here.
    events.onBoxReleased.AddOrRemove(listen, jetpackBossController.Get(), &JetpackBossController::ReleaseBox);
    events.onBoxReadyToCollect.AddOrRemove(listen, this, &This::OnBoxAvailableToCollect);
    events.onBossDefeatEnd.AddOrRemove(listen, this, &This::OnBossDefeatEnd);
}

void RunnerGadgetsController::OnBossChaseEnd() {
    // From 10 to 20: the mesh doubles in size.
    jetpackBossController->ResizeGadgetBox(JetpackBossController::DroppedBoxScale);
}

void RunnerGadgetsController::OnVFXCheckPointHit() {
    jetpackBossController->PlayBossHitVFX(characterInstance->characterType);
    runnerController->hapticManager->SendHapticEvent("Checkpoint");
}

void RunnerGadgetsController::OnBossHitEnd() {
    jetpackBossController->PlayBossDropVFX();
    moveBossBetweenNodes = false;
    // Set together with the stop above, so that OnSaveMe doesn't send him off again.
    bossDefeated = true;
}

void RunnerGadgetsController::RemoveFallenBoss() {
    if (currentGadgetType == GadgetType::LaserShip)
        jetpackBossController->GetTransform().SetPosition(portalPosition);
    else
        jetpackBossController->Reset();
}

void RunnerGadgetsController::Register() {
    using Descriptor = RunnerGadgetControllerDescriptor;
    // The record comes first, as the controller's list of descriptors is made of it.
    RecordClass<Descriptor>("RunnerGadgetControllerDescriptor")
        .Field("gadgetType", &Descriptor::gadgetType)
        .Field("gadgetController", &Descriptor::gadgetController);
    Class<RunnerGadgetsController, Component>("RunnerGadgetsController")
        .Field("jetpackBossController", &RunnerGadgetsController::jetpackBossController)
        .Field("gadgetControllerDescriptors", &RunnerGadgetsController::gadgetControllerDescriptors);
}

}
