#include "monetisation/promotions/PromoManager.h"

#include <algorithm>

#include "core/analytics/TrackingManager.h"
#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/rest/RestCallMaker.h"
#include "core/threading/MainExecutor.h"
#include "core/util/Assert.h"
#include "core/util/BuildConfig.h"
#include "core/util/LastTime.h"
#include "engine/time/Clock.h"
#include "ui_toolkit/web/CachedImage.h"

namespace Brenvik {

using namespace Engine;

AnyPromoManager::AnyPromoManager()
    : maxDurationOfNoLanConnectivity(BuildConfig::IsDevel() ? TimeSpan::FromMinutes(5) : TimeSpan::FromHours(12)) {}

void AnyPromoManager::Init() {
    if (UserPrefs::HasKey(LastLanConnectivityTimePrefKey()))
        lastWifiConnectivityTime = UserPrefs::GetDateTime(LastLanConnectivityTimePrefKey());
    else
        MarkWiFiConnectivity();

    const std::vector<CampaignPtr> stored = ReadCampaigns(promoCampaignPersister->LoadCampaign());
    campaign = stored.empty() ? nullptr : stored.front();
    if (campaign) campaign->FetchPreview(); // the configuration may be late
    campaignHistory = UserPrefs::GetCollectionAsList(CampaignHistoryPrefKey());
    OnGridChange({});
    eventBus->AddListener(CommonEvent::GridChanged, this, &AnyPromoManager::OnGridChange);
}

void AnyPromoManager::OnAppResume() {
    if (AppPlugin::IsLanOrWiFiNetworkAvailable()) MarkWiFiConnectivity();
    if (campaign) campaign->OnAppResume();
}

void AnyPromoManager::MarkWiFiConnectivity() {
    lastWifiConnectivityTime = Clock::UtcNow();
    UserPrefs::SetDateTime(LastLanConnectivityTimePrefKey(), lastWifiConnectivityTime);
    UserPrefs::SaveDelayed();
}

// Choosing

void AnyPromoManager::OnGridChange(Value) {
    if (!gridManager->Ready()) return;
    campaigns = ReadCampaigns(gridManager->JsonData()["ad"][GridCampaignJsonKey()]);
    RefreshCampaigns();
}

void AnyPromoManager::RefreshCampaigns() {
    if (campaign && campaign->appInstalled) {
        campaignHistory.push_back(campaign->id);
        campaign = SelectNextCampaign();
    }
    if (!campaign || !campaign->Valid() || !CampaignInGrid(*campaign)) campaign = SelectNextCampaign();
    if (campaign) campaign->FetchPreview();
    SaveCampaign(campaign);
}

AnyPromoManager::CampaignPtr AnyPromoManager::SelectNextCampaign() const {
    const CampaignPtr next = FindNextCampaign();
    if (next) next->CheckIfAppInstalled();
    return next;
}

AnyPromoManager::CampaignPtr AnyPromoManager::FindNextCampaign() const {
    CampaignPtr first;
    for (const CampaignPtr& candidate : campaigns) {
        if (std::ranges::count(campaignHistory, candidate->id) > 0) continue;
        candidate->FetchPreview();
        if (!candidate->previewImage->HasFailed()) return candidate;
        if (!first) first = candidate;
    }
    return first;
}

bool AnyPromoManager::CampaignInGrid(const PromoCampaign& sought) const {
    return std::ranges::any_of(campaigns, [&](const CampaignPtr& listed) { return listed->id == sought.id; });
}

bool AnyPromoManager::CampaignExpired() const {
    return campaign && ((campaign->wasPresentedToUser && !campaign->Valid()) || campaign->appInstalled);
}

void AnyPromoManager::SaveCampaign(const CampaignPtr& saved) {
    if (saved != campaign) return;
    if (campaign)
        promoCampaignPersister->SaveCampaign(WriteCampaign(*campaign));
    else
        promoCampaignPersister->DeleteCampaign();
}

// Showing

bool AnyPromoManager::CanShow() {
    if (!campaign || !AppPlugin::IsNetworkAvailable()) return false;
    if (!campaign->previewImage->IsReady()) {
        const bool isUnseen = !campaign->wasPresentedToUser;
        if (isUnseen && campaign->previewImage->HasFailed() && FindNextCampaign() != campaign) RefreshCampaigns();
        return false;
    }
    if (CampaignExpired()) {
        RefreshCampaigns();
        return false;
    }
    return AppPlugin::IsLanOrWiFiNetworkAvailable() ||
           !LastTime(lastWifiConnectivityTime).IsWithin(maxDurationOfNoLanConnectivity);
}

void AnyPromoManager::WasPresented(CampaignPtr shown) {
    if (!shown->wasPresentedToUser) {
        campaignHistory.push_back(shown->id);
        if (campaignHistory.size() > CampaignHistoryLength) campaignHistory.erase(campaignHistory.begin());
        UserPrefs::SetCollection(CampaignHistoryPrefKey(), campaignHistory);
    }
    shown->WasPresented();
    SaveCampaign(shown);
    if (CampaignExpired()) RefreshCampaigns();
    trackingManager->AddEvent("dream-ad", "dream-show", AnalyticsName(), shown->id, std::nullopt, std::nullopt, "", "");
    MakeImpressionToBackend(*shown);
}

void AnyPromoManager::Open(const PromoCampaign& tapped) {
    trackingManager->AddEvent("dream-ad", "dream-click", AnalyticsName(), tapped.id, std::nullopt, std::nullopt, "",
                              "");
    MakeClickToBackend(tapped);
    MakeAction(tapped);
}

void AnyPromoManager::MakeAction(const PromoCampaign& tapped) { AppPlugin::ResolveAndOpenUrl(tapped.actionUrl); }

void AnyPromoManager::CallBackend(const std::string& url) {
    if (!IsBlank(url)) RestCallMaker::DoGet(*mainExecutor, url, AppPlugin::UserAgentName(), BackendCallTimeout());
}

// The picture

std::shared_ptr<Engine::Texture> AnyPromoManager::Texture(const PromoCampaign& of) const {
    Assert::IsTrue(of.previewImage && of.previewImage->IsReady(), "creative not yet ready");
    return of.previewImage->GetTexture();
}

}
