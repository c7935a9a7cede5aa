#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "screens/performance/TimingHistogram.h"
#include "screens/states/GameStates.h"

namespace Engine {
class Graphic;
class Text;
}

namespace Brenvik::Velmora {

class VqGameStateManager;

/// Shows frame rate, memory and the frames' histogram once a second, and flashes the screen at a long frame. With a
/// state manager it starts anew in each state. Times are real seconds.
class PerformanceMonitor : public Engine::Component {
public:
    static constexpr int FramesToSkipInState = 180; // they load things, and would spoil the histogram
    static constexpr float StutterThreshold = 0.04f;
    static constexpr double UpdateInterval = 1;

    Engine::Wired<VqGameStateManager> stateManager;

    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    static void Register();

private:
    void Reset();
    void ShowReadout(double now);
    Engine::Routine MeasureFrames();
    void OnEndOfFrame();
    Engine::Routine Flash();

    bool flashOnStutter = false;
    Engine::Ref<Engine::Text> uiText, histoText;
    Engine::Ref<Engine::Graphic> stutterFlash;

    TimingHistogram timingHistogram;
    double lastInterval = 0; // when the last readout was made
    double frameStartTime = 0;
    int framesCount = 0; // since the last readout
    int readouts = 0;
    float sumOfRates = 0;
    int histogramFramesProcessed = 0;
    std::optional<GameStates> lastState;
    Engine::RoutineHandle measuring, flashing;
};

}
