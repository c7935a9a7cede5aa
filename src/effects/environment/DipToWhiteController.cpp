/*
 * Moves a screen cover along a curve: Fade rewinds the timer and stores the callback, and OnUpdate
 * advances the time, sets the cover and reports the peak.
 */
#include "effects/environment/DipToWhiteController.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DipToWhiteController::Fade(float newSpeed, float peakTime, Callback<> atPeak) {
    timer = 0;
    speed = newSpeed;
    delegateTime = peakTime;
    peakDelegate = std::move(atPeak);
    Begin(dipToBlackAC->Evaluate(0));
}

void DipToWhiteController::OnUpdate() {
    if (!IsRunning()) return;
    timer += Clock::FrameStep() * speed;
    Cover(dipToBlackAC->Evaluate(timer));
    // Past time 1 the curve has run its length, which takes half a second at speed 2. With
    // keepStateAfterFinish the renderer stays shown.
    if (timer > 1 && !keepStateAfterFinish) meshRenderer->SetShown(false);
    // The callback comes last, because it may start the next dip.
    if (timer >= delegateTime) std::exchange(peakDelegate, nullptr)();
}

void DipToWhiteController::Register() {
    Class<DipToWhiteController, ScreenFade>("DipToWhiteController")
        .Field("DipToBlackAC", &DipToWhiteController::dipToBlackAC)
        .Field("KeepStateAfterFinish", &DipToWhiteController::keepStateAfterFinish);
}

}
