#pragma once

#include "engine/objects/Callbacks.h"

namespace Brenvik {

/// Runs an action when the time is up. Its owner ticks it.
class CountdownTimer {
public:
    explicit CountdownTimer(Engine::Callback<> action) : action(std::move(action)) {}

    float timer = 0; // seconds left
    bool started = false, paused = false;
    Engine::Callback<> action;

    bool IsTimerSet() const { return timer > 0; }
    bool IsCountingDown() const { return timer > 0 && !paused; }

    /// Without a duration the action runs at once.
    void Start(float duration) {
        if (duration <= 0) return FireAndReset();
        started = true;
        timer = duration;
        paused = false;
    }
    void Pause() { paused = true; }
    void Resume() { paused = false; }
    void Reset() {
        started = paused = false;
        timer = 0;
    }

    void OnUpdate(float deltaTime) {
        if (!IsCountingDown()) return;
        timer -= deltaTime;
        if (timer <= 0) FireAndReset();
    }

    void Fire() { action(); }
    /// Starting the timer inside its own action has no effect.
    void FireAndReset() {
        Fire();
        Reset();
    }
};

}
