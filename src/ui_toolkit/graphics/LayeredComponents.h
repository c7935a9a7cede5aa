#pragma once

#include "engine/drawing/Renderer.h"
#include "engine/interface/Canvas.h"

namespace Brenvik::ScreenStack::Components {

/// Keeps the sorting order of its object at a fixed distance from that of the canvas it stands in, so that a screen
/// which opens on top also covers the effects of this one. It throws at its start if there is no canvas above it.
class LayeredComponentBase : public Engine::Component {
public:
    Engine::Ref<Engine::Canvas> relativeCanvas;

    /// For objects that move to another canvas, or whose canvas has another order now.
    void UpdateSortingOrder(Engine::Canvas& canvas);
    void WhenStarted() override;

    static void Register();

protected:
    virtual void OnStart() {}
    virtual void UpdateOrderInLayer(const Engine::Canvas& canvas) = 0;
};

/// For a nested canvas. The distance is the order that it was written with.
class LayeredCanvasComponent : public LayeredComponentBase {
protected:
    void UpdateOrderInLayer(const Engine::Canvas& canvas) override;

private:
    std::optional<int> layerOffset;
};

/// For particles. The distance is the order that they were written with.
class LayeredParticleComponent : public LayeredComponentBase {
protected:
    void UpdateOrderInLayer(const Engine::Canvas& canvas) override;

private:
    std::optional<int> layerOffset;
};

class LayeredRendererComponent : public LayeredComponentBase {
public:
    int orderInLayer = 0;
    Engine::Ref<Engine::Renderer> targetRenderer; // the one beside it unless set; without any nothing happens

protected:
    void UpdateOrderInLayer(const Engine::Canvas& canvas) override;
};

}
