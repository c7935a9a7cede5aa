#include "effects/environment/FadeInFadeOutController.h"

#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr float FadeCovered = 0.5f;
static constexpr float FadeUncovered = 1;

void FadeInFadeOutController::FadeIn(float newSpeed, float newDelay, Callback<> action) {
    Start(true, newSpeed, newDelay);
    if (action) fadeAction = std::move(action);
}

void FadeInFadeOutController::FadeOut(float newSpeed, float newDelay) { Start(false, newSpeed, newDelay); }

void FadeInFadeOutController::Start(bool in, float newSpeed, float newDelay) {
    fadingIn = in;
    timer = in ? 0 : FadeCovered;
    speed = newSpeed;
    delay = newDelay;
    finishedFade = false;
    Begin(fadingCurve->Evaluate(timer));
}

void FadeInFadeOutController::FadeInInstant() {
    fadingIn = true;
    timer = FadeCovered;
    Cover(1);
    meshRenderer->SetShown(true);
}

void FadeInFadeOutController::FadeOutInstant() {
    Cover(0);
    meshRenderer->SetShown(false);
}

void FadeInFadeOutController::OnUpdate() {
    if (delay > 0) {
        delay -= Clock::FrameStep();
        return;
    }
    if (!IsRunning()) return;

    const bool arrived = timer >= (fadingIn ? FadeCovered : FadeUncovered);
    if (!arrived) timer += Clock::FrameStep() * speed;
    Cover(Clamp01(fadingCurve->Evaluate(timer)));
    if (!arrived) return;

    // The action comes last, because it may start the next fade or destroy this one.
    const bool actionIsDue = !finishedFade;
    if (fadingIn)
        finishedFade = true;
    else
        meshRenderer->SetShown(false);
    if (actionIsDue) TryInvokeAction();
}

void FadeInFadeOutController::TryInvokeAction() { std::exchange(fadeAction, nullptr)(); }

void FadeInFadeOutController::Register() {
    Class<FadeInFadeOutController, ScreenFade>("FadeInFadeOutController")
        .Field("FadingCurve", &FadeInFadeOutController::fadingCurve);
}

}
