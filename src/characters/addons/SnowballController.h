#pragma once

#include "characters/CharacterType.h"
#include "characters/addons/AddOnController.h"

namespace Engine {
class Clip;
class ClipPlayer;
}

namespace Brenvik::Velmora {

/// The snowball that a hero rolls in. It gathers debris, cracks shortly before its time is up, and bursts.
class SnowballController : public AddOnController {
public:
    enum class SnowballState : int { NormalLoop, AboutToBreak, BreakLoop, Explode };

    static constexpr float BreakingStartTime = 1.2f; // seconds before the end

    Engine::List<Engine::Ref<Engine::SceneObject>> debris;
    Engine::Vector3 rotationVector{0}; // degrees a second for each unit of speed
    Engine::Ref<Pentaro::Orrin::OrrinSequence> snowballEffectsSequence;
    Engine::Ref<Pentaro::Orrin::OrrinSequence> chargeSequence; // the hero's save-me charge
    float chargeDuration = 0;                                  // seconds before the end
    Engine::Ref<Engine::Transform> snowballTransform;
    Engine::Ref<Engine::Clip> breakLoopClip, explodeClip, aboutToBreakClip, normalLoopClip;
    Engine::Ref<Engine::ClipPlayer> animation;

    using AddOnController::Init;
    void Init(Pentaro::Orrin::OrrinSequence* sequence);
    void EnableSnowball(bool enable);
    void StartSnowball(CharacterType hero);
    /// It turns as fast as the hero runs.
    void OnUpdate(float deltaTime, float durationLeft, float heroSpeed);
    void SnowballCharge();
    /// The clip in which the ball cracks calls this at its end.
    void OnAboutToBreakEnd();
    void SnowballExplode();
    /// Some of what it hits sticks to it.
    void OnObstacleHit();
    void EndSnowball();
    SnowballState ActiveState() const { return activeState; }

    static void Register();

private:
    void Enter(SnowballState state, Engine::Clip& clip);

    SnowballState activeState = SnowballState::NormalLoop;
    bool chargeActive = false;
    int obstaclesHit = 0;
};

}
