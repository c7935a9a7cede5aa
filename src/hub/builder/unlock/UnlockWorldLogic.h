#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class BuilderScrollController;
class BuilderUnlockWorldController;
class WorldController;

/// Shows the unlocking of a world: a celebration on the finished one, then the slow scroll to the new one.
class UnlockWorldLogic : public Engine::Component {
public:
    Engine::Ref<BuilderUnlockWorldController> builderUnlockWorldControllerPrefab;

    void Init(BuilderScrollController& scrollController);
    void OnUpdate();
    /// `BuilderEvents::onWorldUnlockFinish` tells the end.
    void PlayUnlockWorldEffect(WorldController& previousWorld, WorldController& unlockingWorld);
    /// Ends a show that is playing, and tells nobody.
    void Cancel();

    static void Register();

private:
    void OnWorldCelebrationFinish();
    void OnUnlockScrollEnd();

    Engine::Ref<BuilderScrollController> builderScrollController;
    Engine::Ref<BuilderUnlockWorldController> unlockWorldInstance; // while it plays
};

}
