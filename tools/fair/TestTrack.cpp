/*
 * Drives the running game over chosen blocks and tells how the hero fared. The constructor leads
 * the game from its home into a run. Try clears the track, lays the route with the game's own
 * block objects and steers frame by frame until the hero is past the route or has a mishap, while
 * Ride takes the blocks that the game deals in a gadget's stage. The trials share one run until
 * StartAgain replaces it. Each frame goes through RunFrame, which throws when the game quits or
 * logs an error.
 */
#include "TestTrack.h"

#include "../journey/autopilot/Lessons.h"
#include "app/Main.h"
#include "economy/purchases/PurchaseHelper.h"
#include "engine/base/Log.h"
#include "hub/builder/BuilderManager.h"
#include "run/controller/PlaceablesOnTrack.h"
#include "run/controller/RunnerController.h"
#include "run/movement/collision/CollisionController.h"
#include "run/movement/input/RunnerInputController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/placeables/boss/BossQTETrigger.h"
#include "run/placeables/pickups/Pickup.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/placeables/track/Portal.h"
#include "run/record/RunnerStateData.h"
#include "run/setpieces/boss/BossFightController.h"
#include "run/states/RunnerEntryData.h"
#include "run/states/RunnerState.h"
#include "run/streaming/LevelBlockBehaviour.h"
#include "run/streaming/WorldStreamingController.h"
#include "run/track/BossStageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/states/VqGameStateManager.h"

namespace Fair {
namespace {

using namespace Engine;
using namespace Brenvik::Velmora;
using Journey::Autopilot;

// A minute at 60 frames a second. RunUntil throws after it, Try allows it once for each block of
// the route, and Ride twice for a whole ride.
constexpr int LongestWait = 60 * 60; // frames, also for one block
constexpr float LongestStep = 5;     // of the hero in a frame

VqGameStateManager& States() { return Main::Instance()->GetGameStateManager(); }

}

TestTrack::TestTrack(std::function<bool()> runFrame) : runFrame(std::move(runFrame)) {
    // Only the length is set. LayAhead repeats this block behind the route, so that the hero has
    // ground under him while it is seen how he leaves the last leg.
    runOut.length = 100;
    const auto isHome = [] { return States().CurrentState() && States().CurrentState()->Tag() == std::string("Home"); };
    // The condition also acts: once the game is at home it fires Go in each frame until the action
    // is accepted.
    RunUntil([&] { return isHome() && States().FireAction(GameAction::Go); }, "the game doesn't get to its home");
    WaitForLanding();
}

RunnerController& TestTrack::Run() const { return *States().Of<RunnerState>().runnerController; }

CharacterPathKinematics& TestTrack::Hero() const { return *Run().characterPathKinematics; }

const UniverseData& TestTrack::Universe() const { return *Run().universeData; }

// Frames and runs

void TestTrack::RunFrame() {
    if (!runFrame()) throw std::runtime_error("the game has quit");
    if (const Log::Errors errors = Log::ErrorsSoFar(); errors.count > 0)
        throw std::runtime_error("the game logged: " + errors.first.front());
}

void TestTrack::RunUntil(const std::function<bool()>& holds, const char* what) {
    // The condition is asked before the first frame, so nothing runs if it holds already.
    for (int frames = 0; !holds(); ++frames) {
        if (frames == LongestWait) throw std::runtime_error(what);
        RunFrame();
    }
}

void TestTrack::WaitForLanding() {
    const auto hasLanded = [this] {
        // CurrentRun is asked first, so that Run() isn't reached for while there is no run.
        return Autopilot::CurrentRun() && !Run().isIntroTransition && Hero().currentInputFilter == MoveActions::All;
    };
    RunUntil(hasLanded, "the run doesn't start");
}

void TestTrack::StartAgain() {
    States().Of<RunnerState>().TryToEndRun();
    RunFrame(); // a bump of this moment would keep the hero from the clip of the landing
    // The old run has to be gone before the new one is opened, or WaitForLanding could take the
    // old one for it.
    RunUntil([] { return !Autopilot::CurrentRun(); }, "the run doesn't end");
    States().Open<RunnerState>(std::make_shared<RunnerEntryData>(RunnerEntryData{.restart = true}));
    WaitForLanding();
}

// A trial

TestTrack::Outcome TestTrack::Try(WorldData& world, const Route& route, int lane) {
    ClearTrack(world);
    // Only the first leg decides whether there is a fight. This has to follow ClearTrack, which
    // cleans up the scene of the fight before.
    if (const auto* stage = dynamic_cast<const BossStageData*>(route.front().stage)) StartFight(*stage->bossData);
    LayAhead(route);
    // LayAhead has just made the first block of the route the spawning one. The hero's path has to
    // start on that block, so the order of these lines matters.
    Run().activeLevelBlockBehaviour = Run().currentSpawningLevelBlockBehaviour;
    Hero().SetInitialPathMesh(Run().activeLevelBlockBehaviour);
    Hero().OnLateUpdate(false); // the climb starts by where the model is

    Outcome outcome;
    const auto length = static_cast<int>(route.size());
    int entered = -1;
    for (int frames = 0; outcome.fault.empty(); ++frames) {
        // LayAhead numbers blocks from 0 after each clearing, so the index is also the place in
        // the route. Any index from `length` on is a run-out block.
        const int index = Run().activeLevelBlockBehaviour->LevelBlockIndex();
        if (std::exchange(entered, index) != index && index < length) PutIntoLane(lane);
        if (index >= length) {
            // Past the route, the trial ends in the first frame in which the hero runs plainly,
            // and the run is kept for the next trial. Until then the autopilot goes on steering
            // over the run-out, and a mishap there still counts as a fault.
            if (RunsPlainly()) return outcome;
            outcome.spillsOver = true;
        }
        LayAhead(route);
        RemoveHelp();
        autopilot.Steer(Journey::Aim::Survive);
        RunFrame();
        outcome.fault = frames > LongestWait * length ? "is stuck" : Mishap();
    }
    // The place is read from the hero and his block, so it must be taken before StartAgain does
    // away with that run.
    outcome.fault = WithPlace(outcome.fault);
    StartAgain();
    return outcome;
}

TestTrack::Outcome TestTrack::Ride(GadgetType gadget, int lane) {
    if (autopilot.LetGo()) RunFrame();
    StartAgain();
    States().purchaseHelper->GiveGadgets(gadget, 1, "fair", "fair");
    Run().OnGadgetObtained(gadget, gadget, {});
    RunUntil([this] { return Run().inGadgetStage; }, "the gadget's stage doesn't begin");

    Outcome outcome;
    const LevelBlockBehaviour* entered = nullptr;
    for (int frames = 0; Run().inGadgetStage && outcome.fault.empty(); ++frames) {
        const LevelBlockBehaviour& block = *Run().activeLevelBlockBehaviour;
        // Blocks that the game deals have no place in a route, so a new one is noticed by its
        // object instead of its index.
        if (std::exchange(entered, &block) != &block) {
            outcome.entered.push_back({block.stageData, block.levelBlock});
            // While the player can't steer, as during the mounting, the hero stays where the game
            // has him. The block is noted all the same.
            if (Run().runnerInputController->InputEnabled()) PutIntoLane(lane);
        }
        autopilot.Steer(Journey::Aim::Survive);
        RunFrame();
        outcome.fault = frames > 2 * LongestWait ? "is stuck" : Mishap();
    }
    // Leaving the stage without a mishap isn't enough: a ride that brought no box is a fault too.
    if (outcome.fault.empty() && Run().runnerStateData->gadgetBoxesReceived == 0) outcome.fault = "has no box";
    if (!outcome.fault.empty()) outcome.fault = WithPlace(outcome.fault);
    return outcome;
}

void TestTrack::ClearTrack(WorldData& world) {
    if (autopilot.LetGo()) RunFrame();
    RunnerController& run = Run();
    run.bossFightController->CleanupScene();
    // Pools and colliders are renewed only when the world changes, so trials in the same world
    // follow each other without that work.
    if (run.worldStreamingController->CurrentWorldData() != &world) {
        run.prefabPoolManager->Init({&world});
        run.collisionController->RefreshStaticColliderField();
        run.TeleportToNewWorld(&world, true, true);
    }
    run.canDropGadgetPod = false;
    Hero().ClearDynamicTriggers();
    run.RemoveAllLevelBlocks();
    run.OffsetTo000();
    Hero().ResetToStartPosition();
    // Makes LayAhead begin with the first leg again.
    blocksLaid = 0;
}

/// Pots and vats only fall while there is a boss to throw them.
void TestTrack::StartFight(BossData& boss) {
    RunnerController& run = Run();
    run.bossFightController->Init(run, States().builderManager->StateLogic(), *States().bossCharacterManager,
                                  *run.gameAudioEventManager, 0, boss, true, false, nullptr);
    run.bossFightController->StartRun(true);
}

/// Lays each block just before the run would deal one of its own. Empty ones follow the route.
void TestTrack::LayAhead(const Route& route) {
    RunnerController& run = Run();
    WorldData* world = run.worldStreamingController->CurrentWorldData();
    // With the hero at 200 and a view of 150, blocks are laid until the last ends at 355 or
    // beyond. After a step of up to 5 the track still covers the whole view, so the run has no gap
    // to fill.
    const float horizon = Hero().worldSpacePosition.z + world->maxViewDistance + LongestStep;
    // A reference to the run's own field: setting `last` below also tells the run which block is
    // the newest.
    auto& last = run.lastGeneratedLevelBlockBehaviour;
    for (; !last || last->endPosition.z < horizon; ++blocksLaid) {
        const bool isOfRoute = blocksLaid < std::ssize(route);
        const Leg leg = isOfRoute ? route[static_cast<size_t>(blocksLaid)] : Leg{route.back().stage, &runOut};
        if (isOfRoute) leg.stage->SetCurrentLevelBlocksType(leg.block->type);

        auto* block = static_cast<LevelBlockBehaviour*>(run.prefabPoolManager->SpawnLevelBlockBehaviour());
        block->Init(leg.block, run.prefabPoolManager, last, leg.stage, world, &run, run.positionOffset, blocksLaid,
                    true);
        if (last) last->AddChild(block);
        if (!run.currentSpawningLevelBlockBehaviour) run.currentSpawningLevelBlockBehaviour = block;
        last = block;
    }
}

/// Takes away what would hide a hit or lead off the track: shields, superpowers, portals and the boss's line.
void TestTrack::RemoveHelp() {
    // Walked from the back, since despawning may take the object out of the list during the walk.
    WalkFromTheBack(Run().placeables->nearObstacles, [this](PlaceableObject& placeable) {
        const auto* pickup = dynamic_cast<const Pickup*>(&placeable);
        const bool protects = pickup && (pickup->boost == BoostType::Shield || pickup->boost == BoostType::Power);
        const bool leadsOff =
            dynamic_cast<const Portal*>(&placeable) || dynamic_cast<const BossQTETrigger*>(&placeable);
        if (protects || leadsOff) Run().placeables->DespawnPlaceableObject(&placeable, true);
    });
}

void TestTrack::PutIntoLane(int lane) {
    if (Journey::IsCarried(Run())) return;
    autopilot.Forget();
    // A change of lane that is still under way would otherwise carry the hero on from the lane he
    // is put into.
    Hero().changingLane = false;
    Hero().PositionCharacterOnLane(lane);
    Hero().UpdateChangeLaneMesh();
}

bool TestTrack::RunsPlainly() const {
    const CharacterPathKinematics& hero = Hero();
    // Being in the air still counts as plain while `animateJump` is set. Without it the hero is in
    // flight, and the route spills over.
    return hero.currentRunnerState == Runner::RunnerState::Running && !Journey::IsCarried(Run()) &&
           (hero.animateJump || !hero.IsInTheAir()) && !hero.increasedSpeed && hero.rooftopHeight == 0;
}

std::string TestTrack::Mishap() const {
    const CharacterPathKinematics& hero = Hero();
    // The limit goes up with the roof: at a rooftop height of 6 the hero falls below 5, on the
    // ground below -1. This is asked first, so a hero who falls and crashes is said to fall.
    if (hero.fallenDown || hero.worldSpacePosition.y < hero.rooftopHeight - 1) return "falls";
    if (!hero.crashed && !hero.isInWobble) return "";
    const CollidableObject* obstacle = Run().collisionController->lastCollidableObjectHit;
    return Format("{0} {1}", hero.crashed ? "crashes into" : "bumps into", obstacle ? obstacle->Name() : "something");
}

std::string TestTrack::WithPlace(const std::string& mishap) const {
    const LevelBlockBehaviour& block = *Run().activeLevelBlockBehaviour;
    const float way = Hero().worldSpacePosition.z - block.levelBlockPosition.z;
    // A row is a quarter of a second at the stage's speed, counted from 1. At speed 20, a way of
    // 33 gives 33 * 4 / 20 = 6.6, which is row 7.
    const int row = 1 + static_cast<int>(way * 4 / static_cast<float>(block.stageData->playerSpeed));
    return Format("the hero {0} in row {1} of {2}", mishap, row, block.levelBlock->Name());
}

}
