/*
 * Keeps the state of the banner and the opt-out, passes changes to `AdPlugin`, and calls
 * `adHeightChanged` when the banner's height or visibility changes.
 */
#include "monetisation/ads/AdManager.h"

#include "core/prefs/UserPrefs.h"
#include "engine/drawing/Window.h"
#include "monetisation/ads/AdPlugin.h"

namespace Brenvik::Velmora {

void AdManager::Init() {
    adInterestBasedTrackingDisabled = UserPrefs::GetBool(AdInterestBasedTrackingDisabledKey);
    // The value equals the field, so the setter tells the plugin but stores nothing.
    SetAdInterestBasedTrackingDisabled(adInterestBasedTrackingDisabled);
}

bool AdManager::AdsEnabled() const { return adPlugin->AdsEnabled(); }

void AdManager::SetAdInterestBasedTrackingDisabled(bool value) {
    adPlugin->SetAdTrackingDisabled(value);
    if (std::exchange(adInterestBasedTrackingDisabled, value) == value) return;
    UserPrefs::SetBool(AdInterestBasedTrackingDisabledKey, value);
    UserPrefs::SaveDelayed();
}

void AdManager::SetBannerEnabled(bool value) {
    // Switching off still works once adverts are disabled, which `AdPlugin::OnAdsEnabled` relies
    // on.
    if (value == bannerEnabled || (value && !AdsEnabled())) return;
    bannerEnabled = value;
    adPlugin->SetBannerAdVisible(value);
    TriggerAdHeightChanged();
}

void AdManager::SetBannerHeightInPx(int value) {
    if (std::exchange(bannerHeightInPx, value) != value) TriggerAdHeightChanged();
}

// On a screen 2000 pixels high, a container of 1000 and a banner of 100 give 50.
float AdManager::BannerHeightInPxNormalized(float containerHeight) const {
    const int screenHeight = std::max(Engine::Window::Height(), 1);
    return containerHeight / static_cast<float>(screenHeight) * static_cast<float>(BannerHeightInPx());
}

}
