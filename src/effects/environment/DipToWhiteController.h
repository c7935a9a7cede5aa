#pragma once

#include "effects/environment/ScreenFade.h"
#include "engine/maths/Curve.h"

namespace Brenvik::Velmora {

/// Covers the screen for a moment, and calls back at the peak. Its owner updates it every frame.
class DipToWhiteController : public ScreenFade {
public:
    /// How much is covered, from time 0 to 1.
    std::shared_ptr<Engine::Curve> dipToBlackAC = std::make_shared<Engine::Curve>();
    bool keepStateAfterFinish = false;

    /// The speed is in lengths of the curve a second, and the peak is a time of the curve.
    void Fade(float newSpeed, float peakTime, Engine::Callback<> atPeak);
    void OnUpdate();

    static void Register();

private:
    Engine::Callback<> peakDelegate;
    float timer = 0;
    float speed = 1;
    float delegateTime = 0.5f;
};

}
