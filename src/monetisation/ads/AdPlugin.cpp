/*
 * Carries calls between the game and the advert code of the Android activity. Outgoing methods go
 * through `CallAds`; incoming ones are bound by name in `Register`, take text, and pass the news
 * on to `AdManager` or `InterstitialAdManager`. Whether adverts are enabled is kept in
 * `adsEnabled`, which both directions fill.
 */
#include "monetisation/ads/AdPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/util/Assert.h"
#include "engine/drawing/Window.h"
#include "engine/registry/Class.h"
#include "engine/values/Numbers.h"
#include "monetisation/ads/AdManager.h"
#include "monetisation/ads/InterstitialAdManager.h"

namespace Brenvik::Velmora {

template <class T = void>
static T CallAds(std::string_view method, const AndroidPluginManager::Arguments& arguments = {}) {
    return AndroidPluginManager::Instance().CallAnActivityRef<T>(AdPlugin::ActivityGetter, method, arguments);
}

bool AdPlugin::AdsEnabled() {
    // Empty means not asked yet, so a stored false counts as an answer and is not asked for again.
    if (!adsEnabled) adsEnabled = CallAds<bool>("isAdsEnabled");
    return *adsEnabled;
}

void AdPlugin::SetAdTrackingDisabled(bool disabled) { CallAds("setAdTrackingDisabled", {disabled}); }
void AdPlugin::SetBannerAdVisible(bool visible) { CallAds("setBannerAdVisible", {visible}); }
void AdPlugin::LoadInterstitialAd() { CallAds("loadInterstitialAd"); }
void AdPlugin::ShowInterstitialAd() { CallAds("showInterstitialAd"); }
bool AdPlugin::QuitWithPostitial() { return CallAds<bool>("quitWithPostitial"); }

void AdPlugin::SetBannerAdHeight(int pixels) {
    Assert::IsTrue(pixels >= 0 && pixels <= Engine::Window::Height(), "A banner can't be {0} pixels high", pixels);
    adManager->SetBannerHeightInPx(pixels);
}

void AdPlugin::OnAdsEnabled(const std::string& text) {
    adsEnabled = IsTrue(text);
    // Adverts that are switched on bring no banner back; it has to be enabled anew through
    // `AdManager`.
    if (!*adsEnabled && adManager) adManager->SetBannerEnabled(false);
}

// Zero and the full height of the window are accepted. Text that is no number stops here and
// leaves the old height in place.
void AdPlugin::OnBannerAdHeight(const std::string& text) {
    const std::optional<int> pixels = Engine::ParseInt(text);
    if (!pixels) throw Engine::FormatError("The height of the banner is no whole number: " + text);
    SetBannerAdHeight(*pixels);
}

void AdPlugin::OnOfflineBannerAdClicked(const std::string& adId) { adManager->OnOfflineBannerAdClicked(adId); }
void AdPlugin::OnInterstitialAdLoaded(const std::string&) { interstitialAdManager->SetAdReady(true); }
// False also sets the time for the next load, so a closed advert leads to a new request.
void AdPlugin::OnInterstitialAdClosed(const std::string&) { interstitialAdManager->SetAdReady(false); }

void AdPlugin::Register() {
    Engine::Class<AdPlugin, Engine::Component>("AdPlugin")
        .Call("_OnAdsEnabled", &AdPlugin::OnAdsEnabled)
        .Call("_SetBannerAdHeight", &AdPlugin::OnBannerAdHeight)
        .Call("_OnOfflineBannerAdClicked", &AdPlugin::OnOfflineBannerAdClicked)
        .Call("_OnInterstitialAdLoaded", &AdPlugin::OnInterstitialAdLoaded)
        .Call("_OnInterstitialAdClosed", &AdPlugin::OnInterstitialAdClosed)
        .Call("_SetPostitialAdReady", &AdPlugin::OnPostitialAdReady);
}

}
