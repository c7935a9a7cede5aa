/*
 * Measures frames in two ways. EachFrame counts them and makes a readout about once a second,
 * while the MeasureFrames routine runs at the end of each frame, feeds the histogram and looks for
 * stutters. Both share frameStartTime, which EachFrame sets and OnEndOfFrame measures from. Reset
 * starts all the figures anew, on enabling and on a change of state.
 */
#include "debug/performance/PerformanceMonitor.h"

#include <malloc.h>

#include "engine/device/Device.h"
#include "engine/interface/Text.h"
#include "engine/objects/SceneObject.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "screens/states/BaseGameState.h"
#include "screens/states/VqGameStateManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PerformanceMonitor::WhenEnabled() {
    Reset();
    // An earlier flash may have been left partly faded in when the monitor was disabled.
    if (stutterFlash) stutterFlash->GetObject().SetActive(false);
    measuring = StartRoutine(MeasureFrames());
}

// MeasureFrames loops without end, so it has to be stopped from here.
void PerformanceMonitor::WhenDisabled() { measuring.Stop(); }

void PerformanceMonitor::Reset() {
    timingHistogram.Reset();
    histogramFramesProcessed = framesCount = readouts = 0;
    sumOfRates = 0;
    lastInterval = frameStartTime = Clock::RealSinceStart();
}

void PerformanceMonitor::EachFrame() {
    frameStartTime = Clock::RealSinceStart();
    ++framesCount;
    if (frameStartTime > lastInterval + UpdateInterval) ShowReadout(frameStartTime);
}

// The average is the mean of the readouts, not of the frames: readouts of 60 and 30 give 45.
// Dividing by the real interval keeps a late readout correct, as 61 frames in 1.02 seconds give
// 59.8.
void PerformanceMonitor::ShowReadout(double now) {
    constexpr size_t Mebibyte = 1048576;
    const auto fps = static_cast<float>(framesCount / (now - lastInterval));
    ++readouts;
    sumOfRates += fps;
    // Blocks that malloc maps separately are not part of the arena, so hblkhd is added to both the
    // used and the reserved figure.
    const struct mallinfo2 heap = mallinfo2();
    const auto& device = DeviceFacts::Get();
    uiText->SetText(
        Format("FPS:{0}\nAverage FPS:{1:0.00}\nAllocMem:{2}MB\nRsrvdMem:{3}MB\nSysMem:{4}MB\nGPUMem:{5}", fps,
               sumOfRates / static_cast<float>(readouts), static_cast<int>((heap.uordblks + heap.hblkhd) / Mebibyte),
               static_cast<int>((heap.arena + heap.hblkhd) / Mebibyte), device.systemMemory, device.graphicsMemory));
    histoText->SetText(timingHistogram.ToString());
    lastInterval = now;
    framesCount = 0;
}

Routine PerformanceMonitor::MeasureFrames() {
    while (true) {
        co_await EndOfFrame();
        OnEndOfFrame();
    }
}

// Times the span from EachFrame to the end of the frame, not the distance from one frame to the
// next.
void PerformanceMonitor::OnEndOfFrame() {
    const BaseGameState* state = stateManager ? stateManager->CurrentState().Get() : nullptr;
    // An empty lastState differs from every state, so the first one counts as a change too. Reset
    // also moves frameStartTime to now, which keeps the loading frame of a new state from counting
    // as a stutter; it must therefore come before the subtraction.
    if (state && state->GameState() != lastState) {
        lastState = state->GameState();
        Reset();
    }
    const auto seconds = static_cast<float>(Clock::RealSinceStart() - frameStartTime);
    // The first 180 frames are left out and the 181st is the first recorded. Skipped frames can
    // still set off the flash below.
    if (++histogramFramesProcessed > FramesToSkipInState) timingHistogram.AppendTiming(seconds);
    if (seconds > StutterThreshold && flashOnStutter && stutterFlash) {
        // A flash still running would set the colour as well and hide the graphic too early.
        flashing.Stop();
        flashing = StartRoutine(Flash());
    }
}

Routine PerformanceMonitor::Flash() {
    stutterFlash->GetObject().SetActive(true);
    // Alpha rises to 1 and falls back to 0 while counter goes from 0 to 2, which takes 0.2
    // seconds. With frame steps of 0.05 seconds it is 0, 0.5, 1 and 0.5, and then the graphic is
    // switched off.
    for (float counter = 0; counter < 2; counter += 10 * Clock::FrameStep()) {
        stutterFlash->SetColour({1, 1, 1, counter < 1 ? counter : 2 - counter});
        co_await NextFrame();
    }
    stutterFlash->GetObject().SetActive(false);
}

void PerformanceMonitor::Register() {
    Class<PerformanceMonitor, Component>("PerformanceMonitor")
        .Field("FlashOnStutter", &PerformanceMonitor::flashOnStutter)
        .Field("UIText", &PerformanceMonitor::uiText)
        .Field("HistoText", &PerformanceMonitor::histoText)
        .Field("StutterFlash", &PerformanceMonitor::stutterFlash);
}

}
