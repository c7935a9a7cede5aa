/*
 * Shows a renderer, starts its animation and runs a stored callback when the animation asks for
 * it. FadeInOut stores the callback before it sets the trigger, and the renderer stays shown after
 * the peak until Reset hides it.
 */
#include "effects/environment/DipToOrrinSequenceController.h"

#include "engine/animation/Animator.h"
#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void DipToOrrinSequenceController::OnAwake() { renderer->SetShown(false); }

void DipToOrrinSequenceController::FadeInOut(Callback<> atPeak, float) {
    peakDelegate = std::move(atPeak);
    renderer->SetShown(true);
    FadeIn();
}

void DipToOrrinSequenceController::FadeIn() {
    isFadeIn = true;
    animator->SetTrigger("Fading");
}

// The member is emptied before the callback runs, so a callback that starts the next dip does not
// lose its new delegate.
void DipToOrrinSequenceController::CallDipToOrrinDelegate() { std::exchange(peakDelegate, nullptr)(); }

void DipToOrrinSequenceController::Reset() {
    isFadeIn = false;
    peakDelegate = nullptr;
    renderer->SetShown(false);
}

void DipToOrrinSequenceController::Register() {
    using Dip = DipToOrrinSequenceController;
    Class<Dip, Component>("DipToOrrinSequenceController")
        .Field("Renderer", &Dip::renderer)
        .Field("Animator", &Dip::animator)
        .Uses({"Fading"})
        .Call("CallDipToOrrinDelegate", &Dip::CallDipToOrrinDelegate, 15401947080620972912u);
}

}
