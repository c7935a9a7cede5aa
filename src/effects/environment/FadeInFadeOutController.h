#pragma once

#include "effects/environment/ScreenFade.h"
#include "engine/maths/Curve.h"

namespace Brenvik::Velmora {

/// Covers the screen and stays so until it is told to uncover it. Its owner updates it every frame.
class FadeInFadeOutController : public ScreenFade {
public:
    /// How much is covered: fading in walks it from 0 to 0.5, fading out from there to 1.
    std::shared_ptr<Engine::Curve> fadingCurve = std::make_shared<Engine::Curve>();

    /// The speed is in lengths of the curve a second, the delay in seconds. The action is called once the screen is
    /// covered; without a new one, a pending one stays.
    void FadeIn(float newSpeed, float newDelay, Engine::Callback<> action = nullptr);
    void FadeOut(float newSpeed, float newDelay);
    void FadeInInstant();
    void FadeOutInstant();
    void OnUpdate();
    void TryInvokeAction();
    bool FinishedFade() const { return finishedFade; }

    static void Register();

private:
    void Start(bool in, float newSpeed, float newDelay);

    float timer = 0;
    float speed = 1;
    float delay = 0;
    bool fadingIn = true;
    bool finishedFade = false;
    Engine::Callback<> fadeAction;
};

}
