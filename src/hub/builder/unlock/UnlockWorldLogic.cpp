/*
 * Takes one unlock show from its start to its clean-up. An instance of the prefab plays the
 * celebration, its first event starts the scroll to the new world, and its second one has the
 * instance destroyed. Init has to supply the scroll controller beforehand, as the first event uses
 * it.
 */
#include "hub/builder/unlock/UnlockWorldLogic.h"

#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/unlock/BuilderUnlockWorldController.h"
#include "hub/builder/world/WorldController.h"
#include "kinds/BuilderEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void UnlockWorldLogic::Init(BuilderScrollController& scrollController) { builderScrollController = &scrollController; }

void UnlockWorldLogic::OnUpdate() {
    if (unlockWorldInstance) unlockWorldInstance->OnUpdate();
}

void UnlockWorldLogic::PlayUnlockWorldEffect(WorldController& previousWorld, WorldController& unlockingWorld) {
    // Beside the finished world, not below it: that is switched off as the scroll leaves it, and the show goes on.
    const Transform& finished = previousWorld.GetTransform();
    unlockWorldInstance = &Instantiate(*builderUnlockWorldControllerPrefab, finished.Parent());
    unlockWorldInstance->GetTransform().SetPosition(finished.Position());
    unlockWorldInstance->Init(previousWorld, unlockingWorld);
    // Listens before the sequence starts, so the event cannot be missed however early it comes.
    BuilderEvents::onWorldUnlockCelebrationFinish.AddOnce(this, &UnlockWorldLogic::OnWorldCelebrationFinish);
    unlockWorldInstance->UnlockWorld();
}

void UnlockWorldLogic::OnWorldCelebrationFinish() {
    BuilderEvents::onWorldUnlockCelebrationFinish.Remove(this, &UnlockWorldLogic::OnWorldCelebrationFinish);
    builderScrollController->TryScrollToNextWorld(true, true, false, true);
    // Added only now, so an end of the show counts once the scroll has been asked for.
    BuilderEvents::onWorldUnlockFinish.AddOnce(this, &UnlockWorldLogic::OnUnlockScrollEnd);
}

void UnlockWorldLogic::OnUnlockScrollEnd() {
    BuilderEvents::onWorldUnlockFinish.Remove(this, &UnlockWorldLogic::OnUnlockScrollEnd);
    // The regular end goes the same way as an early one, since the shared materials need their
    // reflection cleared in both cases.
    Cancel();
}

void UnlockWorldLogic::Cancel() {
    if (!unlockWorldInstance) return;
    unlockWorldInstance->Cancel();
    // The reference is emptied before the object is destroyed, so OnUpdate and a second Cancel
    // find nothing to do.
    Destroy(&std::exchange(unlockWorldInstance, nullptr)->GetObject());
}

void UnlockWorldLogic::Register() {
    Class<UnlockWorldLogic, Component>("UnlockWorldLogic")
        .Field("BuilderUnlockWorldControllerPrefab", &UnlockWorldLogic::builderUnlockWorldControllerPrefab);
}

}
