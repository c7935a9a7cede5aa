/*
 * Leads the run into a chosen world. OnPlaced resets the gate, chooses the world and plays the
 * sequence named after it; the trigger then hands that same world to the controller and plays
 * Hide. Without a controller, OnPlaced stops after the reset and chooses nothing.
 */
#include "run/placeables/track/Portal.h"

#include "characters/animation/MainCharacterAnimationController.h"
#include "engine/maths/Random.h"
#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerStateData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "sequencer/OrrinSequence.h"
#include "sound/AudioEventManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void Portal::OnPlaced() {
    CollidableObject::OnPlaced();
    // OnUpdate moves the gate, so a reused copy would otherwise start where the last hero left it.
    gate->SetLocalScale(One);
    gate->SetLocalPosition(Zero);
    for (Transform* view : gate->Children()) view->GetObject().SetActive(false);
    if (!runnerController) return;
    nextWorld = ChooseNextWorld();
    ++runnerController->runnerStateData->portalInfos[nextWorld->Name()].spawnedCount;
    if (portalSequence->Playing()) portalSequence->Stop();
    portalSequence->Play(NameOf(nextWorld->world), false);
    StartUpdates();
}

WorldData* Portal::ChooseNextWorld() const {
    const RunnerStateData& run = *runnerController->runnerStateData;
    // A boss fight takes precedence and leads to the world after the current one in allWorlds;
    // otherwise a previous world, if there is one, comes before the draw.
    if (run.isBossFightActive) {
        const UniverseData& universe = *runnerController->universeData;
        return universe.GetWorldByIndex(universe.allWorlds.IndexOf(run.currentWorld) + 1);
    }
    if (run.previousWorld) return run.previousWorld;
    WorldData* chosen = run.currentWorld;
    int candidates = 0;
    // Draws one in a single pass. If Range leaves out its upper bound, the nth candidate replaces
    // the choice with chance 1/n: three candidates end up with 1/3 each. Without candidates, the
    // current world stays.
    for (const Ref<WorldData>& world : run.unlockedWorlds)
        if (world != run.currentWorld && world->IsValid() && Random::Range(0, ++candidates) == 0) chosen = world;
    return chosen;
}

void Portal::OnCustomTriggerEnter(CollidableObject*) {
    ++runnerController->runnerStateData->portalInfos[nextWorld->Name()].usedCount;
    runnerController->TriggerPortal(nextWorld);
    if (portalSFX) AudioEventManager::PlayOneShot(portalSFX);
    portalSequence->Play("Hide", false);
    runnerController->characterAnimationController->SetAnimationAction(
        MainCharacterAnimationController::Action::PortalTransitionStart);
}

/// The gate stays before the hero, who would be hidden behind it until it has closed.
void Portal::OnUpdate(float, CharacterPathKinematics* hero) {
    constexpr float Distance = 1.2f;
    // With the portal at z 100, the gate stays in place while the hero is at 97, and stands 0.7
    // further on when he is at 99.5.
    const float ahead = hero->worldSpacePosition.z + Distance - GetTransform().Position().z;
    gate->SetLocalPosition(Forward * std::max(ahead, 0.0f));
}

void Portal::Register() {
    Class<Portal, CollidableObject>("Portal")
        .Field("portalSequence", &Portal::portalSequence)
        .Uses({"Hide", "World1", "World2", "World3", "World4", "World5", "World6"})
        .Field("gate", &Portal::gate)
        .Field("portalSFX", &Portal::portalSFX);
}

}
