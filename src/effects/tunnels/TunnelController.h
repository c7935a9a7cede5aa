#pragma once

#include "effects/tunnels/TunnelType.h"
#include "engine/objects/Component.h"

namespace Engine {
class Particles;
class Renderer;
}
namespace Pentaro::Orrin {
class OrrinSequence;
}

namespace Brenvik::Velmora {

class TunnelRings;

/// What a hero gives their tunnels.
struct TunnelLook {
    std::string hero; // as sequences know them
    Engine::Colour light = Engine::White, middle = Engine::White, dark = Engine::White;
};

/// The tunnels, speed lines and wind before the run's camera, which makes a new copy for each hero.
class TunnelController : public Engine::Component {
public:
    using OrrinSequence = Pentaro::Orrin::OrrinSequence;

    Engine::Ref<Engine::SceneObject> tunnelParent;
    Engine::Ref<Engine::Renderer> superpowerTunnelRenderer;
    Engine::Ref<Engine::Renderer> superpowerFlareRenderer; // slow devices leave both flares out
    Engine::Ref<Engine::Renderer> portalFlareRenderer;
    Engine::Ref<OrrinSequence> tunnelSuperpowerSequence;
    Engine::Ref<OrrinSequence> superspeedSequence;
    Engine::Ref<OrrinSequence> tunnelPortalSequence;
    Engine::Ref<OrrinSequence> tunnelGadgetSequence;
    Engine::Ref<Engine::SceneObject> speedVignette;
    Engine::Ref<Engine::Particles> windEffect;

    void Init(TunnelLook heroLook);
    /// Ends the tunnel that shows and opens this one. The action is called once, when a portal's tunnel covers the
    /// screen.
    void Enable(TunnelType type, Engine::Callback<> action = nullptr);
    bool HasSun() const;
    /// Its sun opens onto the world, like an eye, and the action is called once all of it shows. Another `Enable` ends
    /// that at once, without the call. Returns false if no tunnel shows.
    bool Open(Engine::Callback<> whenOpen);
    /// The name of the `Worlds` flag whose colours the next portal's tunnel has.
    void SetPortalSequenceStartBookmark(const std::string& bookmark) { portalStartBookmark = bookmark; }
    /// With `overrideFOV` the speed lines are fitted to `fov`, in degrees.
    void EnableSuperspeedTunnel(bool enable, bool overrideFOV, float fov, bool enhancedSpeedlines);
    /// Does nothing while the speed lines are hidden.
    void EnhanceSuperspeedTunnel(bool enhance);
    void EnableWindEffect(bool enable);
    /// Ends speed lines and wind at once, with the lines that still fly.
    void ClearLines();

    void EachLateFrame() override;
    void WhenDestroyed() override { StopListening(); }
    static void Register();

private:
    void PlaySuperpower();
    void OnPortalSequenceEnd(OrrinSequence& sequence);
    void OnGadgetSequenceEnd(OrrinSequence& sequence);
    void StopListening();
    TunnelRings& Rings() const;

    std::string portalStartBookmark = "World1";
    TunnelLook look;
    Engine::Callback<> tunnelBlankScreenAction;
    Engine::Callback<> openAction;
    float openingTime = -1; // seconds, while it opens
    bool isSuperspeedSequenceEnabled = false;
};

}
