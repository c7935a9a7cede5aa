/*
 * Swaps the material of a target for a copy and puts the original back when the component is
 * destroyed. The base class holds both materials and decides when to swap, while the subclasses
 * reach the actual image or renderer.
 */
#include "effects/timeline/TimelineShaderComponent.h"

#include "engine/interface/Image.h"
#include "engine/registry/Class.h"

namespace Brenvik {

// Remembers the material at the first call, so ask before anything else replaces it.
Engine::Material* TimelineShaderComponent::OriginalMaterial() {
    if (!originalMaterial) originalMaterial = GetBindingMaterial();
    return originalMaterial;
}

void TimelineShaderComponent::AssignAnimatedMaterial() {
    // While the copy is on the target, the binding returns that copy. Taking it for the original
    // would lose the real one.
    if (!IsAnimating()) originalMaterial = GetBindingMaterial();
    animatedMaterial = originalMaterial->Copy();
    animatedMaterial->SetName("AnimatedMaterial");
    SetBindingMaterial(animatedMaterial.get());
}

void TimelineShaderComponent::WhenDestroyed() {
    // Reverting writes through the target, which may already be gone or never have been set.
    if (TargetObject()) RevertMaterial();
}

Engine::SceneObject* TimelineImageShaderComponent::TargetObject() const {
    return targetImage ? &targetImage->GetObject() : nullptr;
}
Engine::Material* TimelineImageShaderComponent::GetBindingMaterial() const { return targetImage->GetMaterial(); }
void TimelineImageShaderComponent::SetBindingMaterial(Engine::Material* material) {
    targetImage->SetMaterial(material);
}

void TimelineShaderComponent::Register() {
    // The original is a field so that it stays loaded while its copy is drawn.
    Engine::Class<TimelineShaderComponent, Component>("TimelineShaderComponent")
        .Field("originalMaterial", &TimelineShaderComponent::originalMaterial);
    Engine::Class<TimelineImageShaderComponent, TimelineShaderComponent>("TimelineImageShaderComponent")
        .Field("targetImage", &TimelineImageShaderComponent::targetImage);
    Engine::Class<TimelineRendererShaderComponent, TimelineShaderComponent>("TimelineRendererShaderComponent")
        .Field("targetRenderer", &TimelineRendererShaderComponent::targetRenderer);
}

}
