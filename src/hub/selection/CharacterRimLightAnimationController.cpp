/*
 * Animates `_RimSmooth` on the materials of some renderers for a set time. `Play` saves each
 * material's rim offset and colour and sets the initial ones, `OnUpdate` moves the value along the
 * curve, and `EndPlaying` puts offset and colour back. The timer counts down and also tells
 * whether it is playing.
 */
#include "hub/selection/CharacterRimLightAnimationController.h"

#include "engine/drawing/Renderer.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CharacterRimLightAnimationController::Play() {
    // Must come first: a second `Play` would otherwise save the initial values as if they were the
    // material's own.
    EndPlaying();
    timer = duration;
    for (const auto& renderer : meshRenderers) {
        Material& material = *renderer->SharedMaterial();
        // If two renderers share a material with offset 0.1, the first entry holds 0.1 and the
        // second 0.5. Undoing them backwards ends on 0.1.
        rimsBeforePlaying.push_back(
            {&material, material.values.GetFloat("_RimOffset"), material.values.GetColour("_RimColor")});
        material.values.SetFloat("_RimOffset", initialRimOffset);
        material.values.SetColour("_RimColor", initialRimColor);
    }
}

void CharacterRimLightAnimationController::OnUpdate() {
    static const ValueId RimSmooth("_RimSmooth");
    if (!Playing()) return;
    // With the default values and 1.5 seconds left, the curve is read at 0.25 and gives -2 + 3 *
    // 0.25 = -1.25.
    const float smooth = Lerp(minimumValue, maximumValue, curve->Evaluate((duration - timer) / duration));
    for (const Rim& rim : rimsBeforePlaying)
        if (rim.material) rim.material->values.SetFloat(RimSmooth, smooth);
    timer -= Clock::FrameStep();
    if (timer <= 0) EndPlaying();
}

void CharacterRimLightAnimationController::EndPlaying() {
    timer = 0;
    // Backwards, since renderers may share a material.
    for (; !rimsBeforePlaying.empty(); rimsBeforePlaying.pop_back()) {
        const Rim& rim = rimsBeforePlaying.back();
        if (!rim.material) continue;
        rim.material->values.SetFloat("_RimOffset", rim.offset);
        rim.material->values.SetColour("_RimColor", rim.colour);
    }
}

void CharacterRimLightAnimationController::Register() {
    using This = CharacterRimLightAnimationController;
    Class<This, Component>("CharacterRimLightAnimationController")
        .Field("MeshRenderers", &This::meshRenderers)
        .Field("Curve", &This::curve)
        .Field("Duration", &This::duration)
        .Field("MinimumValue", &This::minimumValue)
        .Field("MaximumValue", &This::maximumValue)
        .Field("InitialRimOffset", &This::initialRimOffset)
        .Field("InitialRimColor", &This::initialRimColor);
}

}
