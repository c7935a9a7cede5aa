#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Transform;
class Canvas;
class SceneObject;
}

namespace Brenvik::Velmora {

class BaseGameState;
class VqGameStateManager;

enum class TutorialMode : int { Point, Click, SwipeLeft, SwipeRight, SwipeUp, SwipeDown, FastClick };

/// Not built yet: what all tutorials use.
class TutorialHelper {
public:
    static inline Engine::Wired<VqGameStateManager> gameStateManager;

    static void Hide() {}
    static void SetTargetAndRotation(Engine::Transform*, float /*degrees*/) {}
    static void SetMode(TutorialMode) {}
    /// Without a state the hand shows on any.
    static void ShowWithDelay(float /*seconds*/, BaseGameState*, Engine::Callback<>) {}
    static void Instantiate(Engine::SceneObject* /*hand*/, Engine::SceneObject* /*dim*/, Engine::Canvas& /*main*/,
                            Engine::Canvas& /*overlay*/) {}
};

}
