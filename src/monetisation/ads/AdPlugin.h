#pragma once

#include <optional>

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class AdManager;
class InterstitialAdManager;

/// The phone's side of banners and interstitials.
class AdPlugin : public Engine::Component {
public:
    static constexpr const char* ActivityGetter = "getAdManager";

    Engine::Wired<AdManager> adManager;
    Engine::Wired<InterstitialAdManager> interstitialAdManager;

    /// The phone is asked once; later it tells of changes by itself.
    bool AdsEnabled();
    void SetAdTrackingDisabled(bool disabled);
    void SetBannerAdVisible(bool visible);
    void LoadInterstitialAd();
    void ShowInterstitialAd();
    bool QuitWithPostitial();
    /// Throws ArgumentError for a height that no banner on this screen can have.
    void SetBannerAdHeight(int pixels);

    static void Register();

private:
    void OnAdsEnabled(const std::string& text);
    void OnBannerAdHeight(const std::string& text);
    void OnOfflineBannerAdClicked(const std::string& adId);
    void OnInterstitialAdLoaded(const std::string&);
    void OnInterstitialAdClosed(const std::string&);
    void OnPostitialAdReady(const std::string&) {} // `QuitWithPostitial` finds out by itself

    std::optional<bool> adsEnabled;
};

}
