#include "ui_toolkit/graphics/LayeredComponents.h"

#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"

namespace Brenvik::ScreenStack::Components {

using namespace Engine;

void LayeredComponentBase::WhenStarted() {
    if (!relativeCanvas) {
        const Transform* parent = GetTransform().Parent();
        Canvas* canvas = parent ? parent->GetComponentInParent<Canvas>() : nullptr;
        if (!canvas) throw NullReferenceError("LayeredComponent [" + Name() + "] should be inside a canvas.");
        UpdateSortingOrder(*canvas);
    }
    OnStart();
}

void LayeredComponentBase::UpdateSortingOrder(Canvas& canvas) {
    relativeCanvas = &canvas;
    UpdateOrderInLayer(canvas);
}

void LayeredCanvasComponent::UpdateOrderInLayer(const Canvas& canvas) {
    const Ref own(GetComponent<Canvas>());
    if (!layerOffset) layerOffset = own->sortingOrder;
    own->ownOrder = true;
    own->sortingOrder = canvas.sortingOrder + *layerOffset;
}

void LayeredParticleComponent::UpdateOrderInLayer(const Canvas& canvas) {
    const Ref particles(GetComponent<Particles>());
    if (!layerOffset) layerOffset = particles->sortingOrder;
    particles->sortingOrder = canvas.sortingOrder + *layerOffset;
}

void LayeredRendererComponent::UpdateOrderInLayer(const Canvas& canvas) {
    if (!targetRenderer) targetRenderer = GetComponent<Renderer>();
    if (targetRenderer) targetRenderer->sortingOrder = canvas.sortingOrder + orderInLayer;
}

void LayeredComponentBase::Register() {
    Class<LayeredComponentBase, Component>("LayeredComponentBase");
    Class<LayeredCanvasComponent, LayeredComponentBase>("LayeredCanvasComponent");
    Class<LayeredParticleComponent, LayeredComponentBase>("LayeredParticleComponent");
    Class<LayeredRendererComponent, LayeredComponentBase>("LayeredRendererComponent")
        .Field("orderInLayer", &LayeredRendererComponent::orderInLayer)
        .Field("targetRenderer", &LayeredRendererComponent::targetRenderer);
}

}
