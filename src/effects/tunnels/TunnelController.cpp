#include "effects/tunnels/TunnelController.h"

#include "effects/environment/EnvironmentShading.h"
#include "effects/scenery/Landscape.h"
#include "effects/tunnels/TunnelRings.h"
#include "engine/particles/Particles.h"
#include "engine/registry/Class.h"
#include "engine/time/ObjectClock.h"
#include "screens/performance/PerformanceManager.h"
#include "sequencer/OrrinSequence.h"

namespace Brenvik::Velmora {

using namespace Engine;

static constexpr float SpeedVignetteHalfHeight = 1.3f;
static constexpr float OpeningDuration = 0.32f;
static constexpr float BeyondTheCorners = 1100;

void TunnelController::Init(TunnelLook heroLook) {
    look = std::move(heroLook);
    tunnelParent->SetActive(false);
    isSuperspeedSequenceEnabled = false;
    if (!IsLowQualityDevice()) return;
    superpowerFlareRenderer->SetShown(false);
    portalFlareRenderer->SetShown(false);
}

void TunnelController::Enable(TunnelType type, Callback<> action) {
    // A sequence that is stopped reports its end too, and would go on in a hidden tunnel.
    StopListening();
    tunnelSuperpowerSequence->Stop();
    tunnelPortalSequence->Stop();
    tunnelGadgetSequence->Stop();
    tunnelParent->SetActive(type != TunnelType::None);
    openingTime = -1;
    Rings().eyeRadius = -1;
    if (action) tunnelBlankScreenAction = std::move(action);

    switch (type) {
    case TunnelType::None:
        break;
    case TunnelType::Superpower:
        PlaySuperpower();
        break;
    case TunnelType::Portal:
        tunnelPortalSequence->Play(portalStartBookmark, false);
        tunnelPortalSequence->onEndDelegate.Add(this, &TunnelController::OnPortalSequenceEnd);
        break;
    case TunnelType::Gadget:
        tunnelGadgetSequence->Play("Jetbike", false);
        tunnelGadgetSequence->onEndDelegate.Add(this, &TunnelController::OnGadgetSequenceEnd);
        break;
    }
}

TunnelRings& TunnelController::Rings() const { return *superpowerTunnelRenderer->GetComponent<TunnelRings>(); }

bool TunnelController::HasSun() const { return Rings().ActiveAndEnabled() && Rings().HasSun(); }

bool TunnelController::Open(Callback<> whenOpen) {
    if (!Rings().ActiveAndEnabled() || !Rings().Shows()) return false;
    openAction = std::move(whenOpen);
    const float cleared =
        (Rings().InnerRadius() - RunLandscape::SunRadius) / (BeyondTheCorners - RunLandscape::SunRadius);
    openingTime = OpeningDuration * std::cbrt(cleared);
    Rings().eyeRadius = Rings().InnerRadius();
    return true;
}

void TunnelController::EachLateFrame() {
    if (openingTime < 0) return;
    openingTime += ObjectClock::FrameStep(*this);
    const float part = openingTime / OpeningDuration;
    Rings().eyeRadius = RunLandscape::SunRadius + (BeyondTheCorners - RunLandscape::SunRadius) * part * part * part;
    if (part >= 1) std::exchange(openAction, nullptr)();
}

void TunnelController::PlaySuperpower() {
    static const ValueId Light("_Tex0Color0");
    static const ValueId Middle("_Tex0Color1");
    static const ValueId Dark("_Tex0Color2");
    ShaderValues& values = superpowerTunnelRenderer->OwnMaterial().values;
    values.SetColour(Light, look.light);
    values.SetColour(Middle, look.middle);
    values.SetColour(Dark, look.dark);
    tunnelSuperpowerSequence->Play(look.hero, false);
}

void TunnelController::OnPortalSequenceEnd(OrrinSequence& sequence) {
    StopListening();
    sequence.Play("End", false);
    // It comes last, because it may switch the tunnel off.
    std::exchange(tunnelBlankScreenAction, nullptr)();
}

void TunnelController::OnGadgetSequenceEnd(OrrinSequence& sequence) {
    StopListening();
    sequence.Play("End", false);
}

void TunnelController::StopListening() {
    if (tunnelPortalSequence) tunnelPortalSequence->onEndDelegate.Remove(this, &TunnelController::OnPortalSequenceEnd);
    if (tunnelGadgetSequence) tunnelGadgetSequence->onEndDelegate.Remove(this, &TunnelController::OnGadgetSequenceEnd);
}

void TunnelController::EnableSuperspeedTunnel(bool enable, bool overrideFOV, float fov, bool enhancedSpeedlines) {
    if (enable) {
        if (overrideFOV)
            speedVignette->GetTransform().SetLocalPosition(
                {0, 0, SpeedVignetteHalfHeight / std::tan(fov / 2 * ToRadians)});
        else
            superspeedSequence->Play(look.hero, true);
        superspeedSequence->Play(enhancedSpeedlines ? "Enhance" : "Normal", true);
    }
    superspeedSequence->Play(enable ? "Show" : "Hide", false);
    isSuperspeedSequenceEnabled = enable;
}

void TunnelController::EnhanceSuperspeedTunnel(bool enhance) {
    if (isSuperspeedSequenceEnabled) superspeedSequence->Play(enhance ? "Enhance" : "Normal", false);
}

void TunnelController::EnableWindEffect(bool enable) {
    if (enable)
        windEffect->Play();
    else
        windEffect->Stop();
}

void TunnelController::ClearLines() {
    superspeedSequence->Play("Hide", true);
    isSuperspeedSequenceEnabled = false;
    speedVignette->GetComponent<Particles>()->Clear();
    windEffect->Stop();
    windEffect->Clear();
}

void TunnelController::Register() {
    using Self = TunnelController;
    Class<Self, Component>("TunnelController")
        .Field("TunnelParent", &Self::tunnelParent)
        .Field("SuperpowerTunnelRenderer", &Self::superpowerTunnelRenderer)
        .Field("SuperpowerFlareRenderer", &Self::superpowerFlareRenderer)
        .Field("PortalFlareRenderer", &Self::portalFlareRenderer)
        .Field("TunnelSuperpowerSequence", &Self::tunnelSuperpowerSequence)
        .Uses({"Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker"})
        .Field("SuperspeedSequence", &Self::superspeedSequence)
        .Uses({"Kasimo", "Mirena", "Dorvo", "Tibbo", "Osker", "Enhance", "Normal", "Show", "Hide"})
        .Field("TunnelPortalSequence", &Self::tunnelPortalSequence)
        .Uses({"World1", "World2", "World3", "World4", "World5", "World6", "End"})
        .Field("TunnelGadgetSequence", &Self::tunnelGadgetSequence)
        .Uses({"Jetbike", "End"})
        .Field("SpeedVignette", &Self::speedVignette)
        .Field("WindEffect", &Self::windEffect);
}

}
