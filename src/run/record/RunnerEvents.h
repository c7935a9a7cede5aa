#pragma once

#include "engine/maths/Vectors.h"
#include "engine/objects/Callbacks.h"
#include "kinds/ClearType.h"
#include "kinds/GadgetType.h"

namespace Brenvik::Velmora {

class LevelBlockData;
class PlaceableObject;
enum class BoostType : int;
enum class SupersonicBoardWorldState : int;

/// What happens in a run, for whoever wants to know. Listeners are called at once, inside the raising call.
struct RunnerEvents {
    inline static Engine::CallbackList<ClearType> onRaccoonHit; // it took its final hit
    inline static Engine::CallbackList<> onCheckpointHit;
    inline static Engine::CallbackList<BoostType> onPickupCollected;
    inline static Engine::CallbackList<bool> onSuperpower; // true when it starts, false when it ends
    inline static Engine::CallbackList<> onFireProjectile;
    inline static Engine::CallbackList<int, float, int> onCocokingSpawned; // level, z, index
    inline static Engine::CallbackList<float, int> onCocokingDestroyed;    // z, index
    inline static Engine::CallbackList<PlaceableObject*, ClearType> onPlaceableObjectCleared;
    inline static Engine::CallbackList<GadgetType> onGadgetStarted;
    inline static Engine::CallbackList<> onSpeedRampEnter;
    inline static Engine::CallbackList<> onGrindStart;
    inline static Engine::CallbackList<> onGrindEnd;
    inline static Engine::CallbackList<LevelBlockData*, Engine::Vector3> onLevelBlockSpawned;
    inline static Engine::CallbackList<LevelBlockData*> onLevelBlockEntered;
    inline static Engine::CallbackList<> onDropPodSpawned;
    inline static Engine::CallbackList<int> onDropPodImminent; // the lane that the pod was launched from
    /// True when the display of the approaching high score must stop, false when it may go on.
    inline static Engine::CallbackList<bool> onHighScoreApproachBlocked;
    inline static Engine::CallbackList<SupersonicBoardWorldState> onSupersonicBoardWorldStateChange;
};

}
