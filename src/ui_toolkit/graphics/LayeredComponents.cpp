#include "ui_toolkit/graphics/LayeredComponents.h"

#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"

namespace Brenvik::ScreenStack::Components {

using namespace Engine;

/// An inner canvas without an order of its own is drawn in that of the one around it.
static int OrderOf(const Canvas& canvas) {
    if (canvas.IsRoot() || canvas.ownOrder) return canvas.sortingOrder;
    return OrderOf(*Ref(canvas.GetTransform().Parent()->GetComponentInParent<Canvas>()));
}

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
    own->sortingOrder = OrderOf(canvas) + *layerOffset;
}

void LayeredParticleComponent::UpdateOrderInLayer(const Canvas& canvas) {
    const Ref particles(GetComponent<Particles>());
    if (!layerOffset) layerOffset = particles->sortingOrder;
    particles->sortingOrder = OrderOf(canvas) + *layerOffset;
}

void LayeredRendererComponent::UpdateOrderInLayer(const Canvas& canvas) {
    if (!targetRenderer) targetRenderer = GetComponent<Renderer>();
    if (targetRenderer) targetRenderer->sortingOrder = OrderOf(canvas) + orderInLayer;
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
