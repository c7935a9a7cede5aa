#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class AdPlugin;

/// Whether there are adverts at all, the banner at the foot of the screen, and the player's opt-out of tracking.
class AdManager : public Engine::Object {
public:
    static constexpr const char* AdInterestBasedTrackingDisabledKey = "AdManager.AdInterestBasedTrackingDisabledKey";

    Engine::Wired<AdPlugin> adPlugin;
    Engine::CallbackList<> adHeightChanged;

    /// Tells the phone of the stored opt-out.
    virtual void Init();
    virtual bool AdsEnabled() const;

    virtual bool AdInterestBasedTrackingDisabled() const { return adInterestBasedTrackingDisabled; }
    virtual void SetAdInterestBasedTrackingDisabled(bool value);

    virtual bool BannerEnabled() const { return bannerEnabled; }
    /// Enabling is ignored, and not remembered, while there are no adverts.
    virtual void SetBannerEnabled(bool value);
    virtual int BannerHeightInPx() const { return bannerEnabled ? bannerHeightInPx : 0; }
    virtual void SetBannerHeightInPx(int value);
    /// In the units of a container of that height which spans the screen.
    virtual float BannerHeightInPxNormalized(float containerHeight) const;
    virtual void OnOfflineBannerAdClicked(const std::string& /*adId*/) {}
    virtual void TriggerAdHeightChanged() { adHeightChanged(); }

private:
    bool bannerEnabled = false;
    int bannerHeightInPx = 0;
    bool adInterestBasedTrackingDisabled = false;
};

}
