#include "animation/GameTime.h"

#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

void GameTime::SetTimeScaling(float value) {
    if (value == timeScale) return;
    timeScale = value;
    gameTimeChanged(value);
}

float GameTime::RealTime() { return static_cast<float>(Engine::Clock::SinceStart() - startTime); }

void GameTime::Reset() {
    paused = false;
    slowMotion = false;
    slowMotionDelay = 1;
    normalTimeScale = 1;
    time = 0;
    nonScaledTime = 0;
    startTime = Engine::Clock::SinceStart();
    SetTimeScaling(1);
}

void GameTime::Pause() {
    paused = true;
    SetTimeScaling(0);
}

void GameTime::Resume(float timeScaling, float duration, float resumeSpeedTimeScale) {
    paused = false;
    SetTimeScaling(timeScaling);
    resumeSpeedDuration = duration;
    resumingSpeedEnhanced = duration > 0;
    SetTimeScaling(resumeSpeedTimeScale);
}

void GameTime::StartSlowMotion(float duration, float scale, float delay) {
    slowMotion = true;
    slowMotionDelay = delay;
    slowMotionTimeScale = scale;
    slowMotionDuration = duration;
}

void GameTime::Advance(float frameTime) {
    if (paused) {
        deltaTime = 0;
        return;
    }
    const float step = std::min(frameTime, LongestStep);
    nonScaledTime += step;
    deltaTime = step * timeScale;
    if (slowMotion) AdvanceSlowMotion(step);
    if (resumingSpeedEnhanced) AdvanceResumeSpeed(step);
    time += deltaTime;

    const bool slowedDown = slowMotion && slowMotionDuration > 0 && slowMotionDelay <= 0;
    SetTimeScaling(Engine::Lerp(timeScale, slowedDown ? slowMotionTimeScale : normalTimeScale, step));
    nonScaledDeltaTime = step;
}

void GameTime::AdvanceSlowMotion(float step) {
    if (slowMotionDelay > 0) slowMotionDelay -= step;
    if (slowMotionDelay > 0) return;
    SetTimeScaling(slowMotionTimeScale);
    if (slowMotionDuration > 0) {
        slowMotionDuration -= step * normalTimeScale;
    } else {
        SetTimeScaling(normalTimeScale);
        slowMotion = false;
    }
}

void GameTime::AdvanceResumeSpeed(float step) {
    if (resumeSpeedDuration > 0) {
        resumeSpeedDuration -= step * normalTimeScale;
    } else {
        SetTimeScaling(normalTimeScale);
        resumingSpeedEnhanced = false;
    }
}

}
