#include "screens/numbers/ProgressBarController.h"

#include "engine/objects/Routine.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

void ProgressBarController::SetProgress(float fraction) {
    progress = CalculateProgress(fraction);
    Show();
}

void ProgressBarController::Show() {
    const float shown = emptying.Running() ? std::max(progress, leftOfLast) : progress;
    if (fillImage)
        fillImage->SetFillAmount(shown);
    else if (fillMask)
        fillMask->SetFillAmount(shown);
    else if (fillArc)
        fillArc->SetAmount(shown);
}

void ProgressBarController::BeginAnew() {
    emptying.Stop();
    emptying = StartRoutine(RunEmpty());
}

Engine::Routine ProgressBarController::RunEmpty() {
    constexpr float Seconds = 0.15f;
    for (float passed = 0; passed < Seconds; passed += Engine::Clock::FrameStep()) {
        leftOfLast = CalculateProgress(1 - passed / Seconds);
        Show();
        co_await Engine::NextFrame();
    }
    leftOfLast = 0;
    Show();
}

void ProgressBarController::Register() {
    Engine::Class<ProgressBarController, Engine::Component>("ProgressBarController")
        .Field("FillImage", &ProgressBarController::fillImage)
        .Field("FillMask", &ProgressBarController::fillMask)
        .Field("FillArc", &ProgressBarController::fillArc)
        .Field("MinProgress", &ProgressBarController::minProgress)
        .Field("MaxProgress", &ProgressBarController::maxProgress);
}

}
