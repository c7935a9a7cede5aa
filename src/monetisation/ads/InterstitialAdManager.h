#pragma once

#include <optional>
#include <string>
#include <utility>

#include "core/state/GameStateManager.h"
#include "monetisation/ads/AdConfigurationManager.h"

namespace Brenvik {
class TrackingManager;
}

namespace Brenvik::Velmora {

/// Adverts over the whole screen: which changes of state may carry one, and analytics for each chance that was missed.
/// Its settings are "ad"."aC" of the remote configuration.
class InterstitialAdManager : public AdConfigurationManager, public IInterstitialAdManager {
public:
    using Transitions = std::vector<std::pair<std::string, std::string>>; // names of states, from and to

    Engine::Wired<TrackingManager> trackingManager;

    void Init() override;
    bool PrepareAd() override;
    bool QuitWithPostitial() override;

    /// Whether the time-out is over, an advert is ready, and this change of state may carry it. A refusal is reported.
    virtual bool CanShowTimeoutedInterstitialAd(const std::string& currentState, const std::string& previousState);
    virtual void ShowInterstitial(const std::string& previousState, const std::string& currentState);
    virtual void HideInterstitial();
    /// The same miss is reported once until an advert has been shown.
    virtual void ReportInterstitialOpportunityMissReason(const std::string& previousState,
                                                         const std::string& currentState, const std::string& reason);

protected:
    const char* TicksSpentInAppKey() const override { return "AdManager.TimeSpentInApp"; }
    const char* CanStartShowingAdsKey() const override { return "AdManager.CanStartShowingInterstitials"; }
    void UpdateGridData(const Engine::Json& gridData) override;

    /// Without a list every change is allowed.
    virtual std::optional<Transitions> PrepareDefaultInterstitialTransitions() const { return std::nullopt; }
    virtual bool DoStateNamesMatch(const std::string& configStateName, const std::string& stateName) const;

private:
    struct Miss {
        std::string previousState, currentState, reason;
        bool operator==(const Miss&) const = default;
    };

    bool IsTransitionAllowed(const std::string& previousState, const std::string& currentState) const;
    void UpdateTransitionsAllowingInterstitials(const Engine::Json& transitions);
    void ResetInterstitialOpportunity() { lastInterstitialOpportunityMiss.reset(); }
    void OnNativeDialogCanceled();

    std::optional<Transitions> allowedTransitions;
    std::optional<Miss> lastInterstitialOpportunityMiss;
    std::string previousStateName, currentStateName; // of the advert that shows
};

}
