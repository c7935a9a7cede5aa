/*
 * Adds to the timing of the base class the rule of which state changes may carry an advert. The
 * base's `OnUpdate` reaches `PrepareAd` here, which loads through `AdPlugin`, and the plugin
 * answers through `SetAdReady`. The order for showing is `CanShowTimeoutedInterstitialAd`,
 * `ShowInterstitial`, then `HideInterstitial`, which clears the way for the next load. The last
 * miss is remembered so that a repeat is not sent again.
 */
#include "monetisation/ads/InterstitialAdManager.h"

#include "core/analytics/TrackingManager.h"
#include "core/platform/AppPlugin.h"
#include "core/util/Entries.h"
#include "engine/values/Json.h"
#include "engine/values/Text.h"
#include "monetisation/ads/AdManager.h"
#include "monetisation/ads/AdPlugin.h"

namespace Brenvik::Velmora {

using namespace Engine;

void InterstitialAdManager::Init() {
    // The defaults come first, because the base's `Init` may call `UpdateGridData`, whose list has
    // to replace them.
    allowedTransitions = PrepareDefaultInterstitialTransitions();
    AdConfigurationManager::Init();
}

void InterstitialAdManager::UpdateGridData(const Json& gridData) {
    const Json settings = gridData["ad"]["aC"];
    if (!settings.Exists()) return;
    UpdateAdShowTimeouts(settings["iTs"]);
    UpdateAdPreloadTimeouts(settings["iPTs"]);
    UpdateFirstAdPrepareConditions(settings["fIPT"], settings["fIPSS"]);
    UpdateTransitionsAllowingInterstitials(settings["iSTs"]);
}

void InterstitialAdManager::UpdateTransitionsAllowingInterstitials(const Json& transitions) {
    if (!transitions.Exists()) return;
    // From here on there is a list, even if it stays empty, and an empty one allows no change at
    // all.
    allowedTransitions.emplace();
    ForEachEntry(transitions, "transitions with an advert", [this](const Json& item) {
        if (!item.IsObject()) throw ArgumentError("It would allow every transition");
        // A blank name matches every state: an item with only "t" set to "Menu" lets any state
        // lead into Menu.
        allowedTransitions->emplace_back(Trim(item["f"].AsText()), Trim(item["t"].AsText()));
    });
}

bool InterstitialAdManager::PrepareAd() {
    if (!AdConfigurationManager::PrepareAd()) return false;
    adPlugin->LoadInterstitialAd();
    return true;
}

bool InterstitialAdManager::QuitWithPostitial() { return adPlugin->QuitWithPostitial(); }

// Takes the current state first, the reverse of `ShowInterstitial`. The reasons are gathered
// before the report, so one event can say "time-out_not-ready".
bool InterstitialAdManager::CanShowTimeoutedInterstitialAd(const std::string& currentState,
                                                           const std::string& previousState) {
    if (!adManager->AdsEnabled()) return false;
    std::vector<std::string> reasons;
    if (!IsShowTimeoutOver()) reasons.push_back("time-out");
    if (!AdReady()) reasons.push_back("not-ready");
    if (!IsTransitionAllowed(previousState, currentState)) reasons.push_back("transition-disabled");
    if (!reasons.empty()) ReportInterstitialOpportunityMissReason(previousState, currentState, Join(reasons, "_"));
    return reasons.empty();
}

bool InterstitialAdManager::IsTransitionAllowed(const std::string& previousState,
                                                const std::string& currentState) const {
    return !allowedTransitions || std::ranges::any_of(*allowedTransitions, [&](const auto& allowed) {
        return DoStateNamesMatch(allowed.first, previousState) && DoStateNamesMatch(allowed.second, currentState);
    });
}

bool InterstitialAdManager::DoStateNamesMatch(const std::string& configStateName, const std::string& stateName) const {
    return IsBlank(configStateName) || configStateName == "*" || configStateName == stateName;
}

void InterstitialAdManager::ShowInterstitial(const std::string& previousState, const std::string& currentState) {
    // The names are stored before the plugin is called, since a cancel by the phone is reported
    // with them.
    previousStateName = previousState;
    currentStateName = currentState;
    AppPlugin::onNativeDialogCancel.Add(this, &InterstitialAdManager::OnNativeDialogCanceled);
    ShowAd();
    adPlugin->ShowInterstitialAd();
}

void InterstitialAdManager::HideInterstitial() {
    HideAd();
    // Marks the advert as used and sets the time for loading the next one.
    SetAdReady(false);
    AppPlugin::onNativeDialogCancel.Remove(this, &InterstitialAdManager::OnNativeDialogCanceled);
    // After this, a miss equal to the last one is sent again.
    ResetInterstitialOpportunity();
}

void InterstitialAdManager::OnNativeDialogCanceled() {
    ReportInterstitialOpportunityMissReason(previousStateName, currentStateName, "canceled-by-native");
}

void InterstitialAdManager::ReportInterstitialOpportunityMissReason(const std::string& previousState,
                                                                    const std::string& currentState,
                                                                    const std::string& reason) {
    Assert::HasText(currentState, "currentState");
    Assert::HasText(reason, "reason");
    const Miss miss{previousState, currentState, reason};
    // Only the last miss is compared, so the row A, A, B, A sends three events.
    if (std::exchange(lastInterstitialOpportunityMiss, miss) == miss) return;
    trackingManager->AddEvent("ads", "interstitial-opportunity-fail", previousState + "_" + currentState, reason,
                              std::nullopt, std::nullopt, "", "");
}

}
