#pragma once

#include "engine/objects/Callbacks.h"

namespace Brenvik::Velmora {

/// The run's clock. Every run component takes its step from it, so that a pause, slow motion and the slow start after
/// a pause affect them all at once. Times are seconds. Outside a run nobody advances it, and it keeps its last values.
class GameTime {
public:
    /// However long the engine's frame took, the run advances by this much at most.
    static constexpr float LongestStep = 0.1f;

    inline static float time = 0;      // the sum of the scaled steps since `Reset`
    inline static float deltaTime = 0; // this frame's scaled step; 0 while paused
    inline static float nonScaledTime = 0;
    inline static float nonScaledDeltaTime = 0;
    inline static bool paused = false;
    inline static bool slowMotion = false; // it is armed or running
    inline static float normalTimeScale = 1;
    /// Raised with the new scale on every change of it.
    inline static Engine::CallbackList<float> gameTimeChanged;

    static float TimeScaling() { return timeScale; }
    static void SetTimeScaling(float value);
    /// The engine's time since `Reset`, pauses included.
    static float RealTime();

    static void Reset();
    static void Pause();
    /// The clock goes on at `resumeSpeedTimeScale`. It eases towards the normal scale from there, and jumps to it once
    /// a positive duration is over. `timeScaling` only raises a change of its own.
    static void Resume(float timeScaling, float resumeSpeedDuration, float resumeSpeedTimeScale);
    /// Replaces the slow motion that is armed or running. Duration and delay count unscaled time.
    static void StartSlowMotion(float duration, float timeScale, float delay);
    /// Once per frame. A new scale applies from the next frame's step on.
    static void Advance(float frameTime);

private:
    static void AdvanceSlowMotion(float step);
    static void AdvanceResumeSpeed(float step);

    inline static double startTime = 0;
    inline static float timeScale = 1;
    inline static float slowMotionDuration = 0;
    inline static float slowMotionTimeScale = 1;
    inline static float slowMotionDelay = 1;
    inline static float resumeSpeedDuration = 0;
    inline static bool resumingSpeedEnhanced = false;
};

}
