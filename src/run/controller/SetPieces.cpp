/*
 * Controls the gadget sequence and prepares the boss for a run. A gadget passes from the pod,
 * begun by TryTriggerGadgetSelection, through OnGadgetObtained and the mounting to
 * TryTriggerTeleportToGadgetStage, which consumes it and begins its portal. currentGadget and
 * currentGadgetWorld carry the choice between these steps, so the last one needs a TryStartGadget
 * that succeeded. OnGadgetStageEnd closes the sequence, and ResetGadgets also covers a run given
 * up halfway. The boss is set up either for a fight or for a flyby.
 */
#include "run/controller/RunnerController.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "core/logging/KvLog.h"
#include "core/session/TimeUtils.h"
#include "economy/gadgets/GadgetsManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/interludes/Interludes.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerManager.h"
#include "run/setpieces/boss/BossData.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/track/BossStageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "user/progress/BuilderStateLogic.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

bool RunnerController::CanSpawnGadgets() const {
    const RunnerStateData& record = *runnerStateData;
    return tutorialManager->IsFirstGadgetCollectTutorialDone() && gadgetsManager->HasGadgetsEnabled() &&
           !record.IsSpecialEvent() && !record.isBossFightActive && !record.isTestRun;
}

bool RunnerController::CanStartTutorial() const {
    return !runnerStateData->isBossFightActive && !runnerStateData->IsSpecialEvent() && !isInBenchmarkMode;
}

void RunnerController::TryTriggerGadgetSelection(int launchedFromLane) {
    // A player who has changed lanes since the launch gets no selection.
    if (characterPathKinematics->currentLane != launchedFromLane) return;
    if (!gadgetsManager->HasGadgetsEnabled()) return; // the server has switched them off since the pod was laid
    interludes->pod.Begin();
}

void RunnerController::OnGadgetObtained(GadgetType gadget, GadgetType firstShown, const List<std::string>& displayed) {
    currentGadget = gadget;
    Resume(1);
    // Mounting begins only if the gadget and its world are valid. Otherwise the pod is cut short,
    // and the run goes on without a gadget stage.
    if (TryStartGadget(gadget, firstShown, displayed)) {
        interludes->pod.End(Interlude::Ending::Played);
        interludes->mounting.Begin(gadget);
    } else {
        interludes->pod.End(Interlude::Ending::CutShort);
    }
    // The manager's selection is cleared after success and failure alike, so it does not carry
    // over to the next pod.
    gadgetsManager->SetCurrentlySelectedGadget(GadgetType::None);
}

bool RunnerController::TryStartGadget(GadgetType gadget, GadgetType firstShown, const List<std::string>& displayed) {
    if (gadget == GadgetType::None) {
        KvLog::ErrorT(Tag, "GadgetType is none, cannot use gadget");
        return false;
    }
    // Both checks come before the run record is written, so gadgetInfo keeps its earlier contents
    // when the start is refused.
    WorldData* world = universeData->GetWorldForGadgetType(gadget);
    if (!world) {
        KvLog::ErrorT(Tag, "GadgetWorld is null, cannot use gadget of type:{0}", NameOf(gadget));
        return false;
    }
    currentGadget = gadget;
    currentGadgetWorld = world;

    GadgetInfo& info = runnerStateData->gadgetInfo;
    info.gadgetStartTime = TimeUtils::CurrentTimeMillis();
    info.gadgetType = gadget;
    // World and speed come from the active level block, which is still the track where the gadget
    // was picked up and not the gadget's own world.
    info.worldId = activeLevelBlockBehaviour->worldData->Name();
    info.speedAtPickup = activeLevelBlockBehaviour->stageData->playerSpeed;
    info.firstGadgetShown = firstShown;
    info.gadgetsDisplayed = displayed;
    return true;
}

void RunnerController::TryTriggerTeleportToGadgetStage() {
    // The crash is tested first, so a crashed player does not use up the gadget. If the manager
    // refuses to consume it, the music and interludes stay as they are.
    if (characterPathKinematics->crashed || !runnerManager->TryConsumeGadget(currentGadget)) return;
    gameAudioEventManager->gadgetMusic = currentGadgetWorld->music.runnerAudio;
    SetMusicState(MusicState::Gadget);
    interludes->mounting.End(Interlude::Ending::Played);
    interludes->gadgetPortal.Begin();
}

void RunnerController::OnGadgetStageEnd() {
    runnerStateData->AddRunInfoGadgetActivatedEvent();
    currentGadget = GadgetType::None;
    inGadgetStage = false;
    characterPathKinematics->currentRunnerState = Runner::RunnerState::Running;
    runnerGadgetsController->OnPortalEntered();
}

void RunnerController::ResetGadgets() {
    // Inside the stage the full ending has to run, because it also resets the runner state and
    // tells the gadgets controller.
    if (inGadgetStage) OnGadgetStageEnd();
    // The run may have been given up on the way from the pod to the stage.
    currentGadget = GadgetType::None;
}

void RunnerController::InitBossFightController(RunnerStateData& data, bool fromIntroStory) {
    const auto& worlds = universeData->allWorlds;
    const int worldIndex = worlds.IndexOf(data.currentWorld);
    // Fight and flyby share this setup and differ in the boss and in the one that follows. The
    // flag for an active fight is read from the record at the call.
    const auto init = [&](BossData& boss, BossData* nextBoss) {
        bossFightController->Init(*this, *builderProgress, *bossCharacterManager, *gameAudioEventManager, worldIndex,
                                  boss, data.isBossFightActive, data.IsSpecialEvent(), nextBoss);
    };

    if (data.isBossFightActive) {
        BossData& boss = *data.bossStage->bossData;
        BossData* nextBoss = nullptr;
        // A caged character needs the boss of the following world too. Among five worlds, index 2
        // takes the boss of index 3, while index 4 fails the assertion because 5 is not below the
        // count.
        if (boss.HasCagedCharacter()) {
            Assert::IsTrue(worldIndex + 1 < worlds.Count(),
                           "There is no next world, boss stage data should not have caged character");
            nextBoss = worlds[worldIndex + 1]->bossStage->bossData;
        }
        init(boss, nextBoss);
        // Outside special events there is no goal, and StartRun then receives false. A goal may
        // also be missing within an event, hence the null test below.
        const auto goal = data.IsSpecialEvent() ? specialEventsManager->GetCurrentRunningGoal() : nullptr;
        bossFightController->StartRun(goal && goal->oneRun);
        return;
    }

    // The boss of the world that the player is rebuilding flies past.
    const int rebuilt = builderProgress->CurrentWorldIndex();
    // An index outside the list, such as -1 or the count itself, ends the method before the boss
    // controller is initialised. The same goes for a world without a boss stage or boss data.
    if (rebuilt < 0 || rebuilt >= worlds.Count()) return;
    const BossStageData* stage = worlds[rebuilt]->bossStage;
    if (!stage || !stage->bossData) return;
    init(*stage->bossData, nullptr);
    bossFightController->StartFlyby(fromIntroStory, !isInBenchmarkMode && !tutorialManager->IsRunningTutorialDone());
}

}
