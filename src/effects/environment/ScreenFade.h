#pragma once

#include "engine/drawing/Renderer.h"

namespace Brenvik::Velmora {

/// A quad that fills the picture of the camera it stands under, or of the main camera when it stands under none. Its
/// material gives the colour, and the material's "_Transparency" how much it covers.
class ScreenVeil : public Engine::Renderer {
public:
    Engine::Bounds WorldBounds() const override;
    void Draw(Engine::DrawList& list) override;
};

/// What fades and dips have in common: a quad that covers the screen more or less. They do nothing while it is hidden.
class ScreenFade : public Engine::Component {
public:
    Engine::Ref<Engine::Renderer> meshRenderer;
    Engine::Ref<Engine::Material> material; // left out, the quad gets a copy of its own
    bool paused = false;

    void OnAwake();
    void ForceStopFade() { meshRenderer->SetShown(false); }

    static void Register();

protected:
    void Cover(float transparency);
    /// Shows the quad, and lets it go on if it was paused.
    void Begin(float transparency);
    bool IsRunning() const { return meshRenderer->IsShown() && !paused; }
};

}
