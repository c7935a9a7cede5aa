/*
 * Checks that a head start is allowed, then swaps the track while the teleport runs. `Begin` opens
 * the tunnel, `OnWarmedUp` clears the blocks and starts the leap in streaming and camera, and
 * `Arrive` sets the hero up anew before it loads a first block.
 */
#include "run/interludes/HeadStart.h"

#include "characters/CharacterInstance.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/controller/RunnerController.h"
#include "run/hud/RunnerUIController.h"
#include "run/interludes/Interludes.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/tutorials/RunnerTutorialsController.h"

namespace Brenvik::Velmora {

// The hero must not have crashed, and must be on a block of the start world; without an active
// block the answer is no. The head start's own `-` in `Rules` refuses a second tap while it is on.
bool HeadStart::CanBegin() const {
    const LevelBlockBehaviour* block = run.activeLevelBlockBehaviour;
    return !Hero().crashed && block && block->worldData == run.startWorld && MayBegin();
}

void HeadStart::Begin() {
    if (!CanBegin()) return;
    run.runnerUiController->TriggerHeadStart();
    run.headStartAudio.Play();
    Teleport::Begin();
    Camera().EnableTunnel(CameraFollowPlayer::TunnelType::Portal);
    run.canDropGadgetPod = false;
}

void HeadStart::OnWarmedUp() {
    run.RemoveAllLevelBlocks();
    run.worldStreamingController->TriggerHeadStart();
    Camera().HeadStart(*run.runnerStateData->currentWorld, Hero().worldSpacePosition);
}

void HeadStart::Arrive() {
    run.interludes->EndAll(); // the hero begins anew, and their clips would have ended them
    run.runnerStateData->activeCharacter->Reset();
    run.characterAnimationController->SetAnimationAction(MainCharacterAnimationController::Action::Start);
    Hero().PositionCharacterOnLane(1);
    Hero().StandUp();
    run.runnerTutorialsController->Resume();
    // The blocks are still there when the run ends early in the teleport.
    run.RemoveAllLevelBlocks();
    // Runs on an empty track: the old blocks are gone, and the new one is loaded below.
    run.OffsetTo000();
    run.worldStreamingController->SwitchToGadgetIntro();
    run.LoadInitialWorldLevelBlock(nullptr);
    run.runnerUiController->TriggerHeadStartClose();
}

}
