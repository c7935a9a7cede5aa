/*
 * Runs the life of one current campaign: restoring it, replacing it, fetching its picture and
 * reporting views and taps. Changes of the grid, failed downloads and expiry all lead to
 * `RefreshCampaigns`, which keeps or replaces the campaign, starts its download and stores the
 * result. The history of ids keeps campaigns from being chosen again. A download can end after the
 * current campaign has changed, so methods work on the pointer they were given and compare it with
 * `campaign` where that matters.
 */
#include "monetisation/promotions/PromoManager.h"

#include <algorithm>

#include "core/analytics/TrackingManager.h"
#include "core/assets/TextureLoader.h"
#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/rest/Download.h"
#include "core/rest/RestCallMaker.h"
#include "core/threading/MainExecutor.h"
#include "core/util/Assert.h"
#include "core/util/BuildConfig.h"
#include "core/util/LastTime.h"
#include "engine/drawing/Texture.h"
#include "engine/http/Http.h"
#include "engine/time/Clock.h"

namespace Brenvik {

using namespace Engine;

AnyPromoManager::AnyPromoManager()
    : maxDurationOfNoLanConnectivity(BuildConfig::IsDevel() ? TimeSpan::FromMinutes(5) : TimeSpan::FromHours(12)) {}

void AnyPromoManager::Init() {
    // Without a stored time the wait for mobile data starts now, so on a new installation it takes
    // the full 12 hours, or 5 minutes in a development build.
    if (UserPrefs::HasKey(LastLanConnectivityTimePrefKey()))
        lastWifiConnectivityTime = UserPrefs::GetDateTime(LastLanConnectivityTimePrefKey());
    else
        MarkWiFiConnectivity();

    const std::vector<CampaignPtr> stored = ReadCampaigns(promoCampaignPersister->LoadCampaign());
    campaign = stored.empty() ? nullptr : stored.front();
    campaignHistory = UserPrefs::GetCollectionAsList(CampaignHistoryPrefKey());
    // The grid may be ready before the listener is added, so its state is read once by hand. The
    // stored campaign must be in place by then, or `RefreshCampaigns` would choose a new one and
    // overwrite it.
    OnGridChange({});
    eventBus->AddListener(CommonEvent::GridChanged, this, &AnyPromoManager::OnGridChange);
}

void AnyPromoManager::OnAppResume() {
    if (AppPlugin::IsLanOrWiFiNetworkAvailable()) MarkWiFiConnectivity();
    const CampaignPtr resumed = campaign; // another takes its place if the picture's address is refused at once
    if (!resumed) return;
    RetrieveContent(resumed);
    resumed->OnAppResume();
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
    // An installed app's campaign goes into the history first, since `SelectNextCampaign` skips
    // only ids found there.
    if (campaign && campaign->appInstalled) {
        campaignHistory.push_back(campaign->id);
        campaign = SelectNextCampaign();
    }
    if (!campaign || !campaign->Valid() || !CampaignInGrid(*campaign)) campaign = SelectNextCampaign();
    if (campaign) RetrieveContent(campaign);
    // Read again after `RetrieveContent`, which may have replaced the campaign. With none left
    // this deletes the stored one.
    SaveCampaign(campaign);
}

AnyPromoManager::CampaignPtr AnyPromoManager::SelectNextCampaign() const {
    // The sort key: a cached picture gets the least time and wins, otherwise the oldest try does.
    // With A tried at 10:00, B at 9:50 and C cached, C is chosen, and without C it is B. The
    // strict comparison below keeps the list's order among equals.
    const auto failedAt = [](const CampaignPtr& candidate) {
        return candidate->isPreviewImageCached ? DateTime::Least : candidate->lastPreviewImageDownloadTry;
    };
    CampaignPtr next;
    for (const CampaignPtr& candidate : campaigns) {
        if (std::ranges::count(campaignHistory, candidate->id) > 0) continue;
        if (!next || failedAt(candidate) < failedAt(next)) next = candidate;
    }
    if (next) next->CheckIfAppInstalled();
    return next;
}

bool AnyPromoManager::CampaignInGrid(const PromoCampaign& sought) const {
    return std::ranges::any_of(campaigns, [&](const CampaignPtr& listed) { return listed->id == sought.id; });
}

bool AnyPromoManager::CampaignExpired() const {
    return campaign && ((campaign->wasPresentedToUser && !campaign->Valid()) || campaign->appInstalled);
}

void AnyPromoManager::SaveCampaign(const CampaignPtr& saved) {
    // A screen may still report a campaign that is no longer current. Saving it would overwrite
    // its successor in the store.
    if (saved != campaign) return;
    if (campaign)
        promoCampaignPersister->SaveCampaign(WriteCampaign(*campaign));
    else
        promoCampaignPersister->DeleteCampaign();
}

// Showing

bool AnyPromoManager::CanShow() {
    if (!campaign || !AppPlugin::IsNetworkAvailable() || !campaign->isPreviewImageCached) return false;
    // The answer is no even if a successor is found at once; the next call judges that one.
    if (CampaignExpired()) {
        RefreshCampaigns();
        return false;
    }
    return AppPlugin::IsLanOrWiFiNetworkAvailable() ||
           !LastTime(lastWifiConnectivityTime).IsWithin(maxDurationOfNoLanConnectivity);
}

// Takes the pointer by value, because `RefreshCampaigns` may drop the manager's own while `shown`
// is still needed for the tracking and the backend call.
void AnyPromoManager::WasPresented(CampaignPtr shown) {
    if (!shown->wasPresentedToUser) {
        campaignHistory.push_back(shown->id);
        // The 21st entry pushes out the oldest, whose campaign can then be chosen again if the
        // configuration still lists it.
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

std::unique_ptr<Engine::Texture> AnyPromoManager::Texture(const PromoCampaign& of) const {
    Assert::IsTrue(of.isPreviewImageCached, "creative not yet ready");
    return TextureLoader::LoadImageFile(of.previewPath);
}

// Does nothing while another download runs, when the picture is cached, or within the retry
// timeout of the last try. Such a call is dropped, not queued.
void AnyPromoManager::RetrieveContent(const CampaignPtr& of) {
    if (isCreativeRetrieving || of->isPreviewImageCached || !CanRetryToDownloadPreviewImage(*of)) return;
    mainExecutor->StartRoutine(RetrieveImage(of));
}

bool AnyPromoManager::CanRetryToDownloadPreviewImage(const PromoCampaign& of) const {
    return !LastTime(of.lastPreviewImageDownloadTry).IsWithin(PreviewImageDownloadRetryTimeout());
}

// The order matters: the file is written only after the body has been decoded as an image, so an
// error page never lands at the preview path.
static bool IsValidImageAndSaved(const HttpRequest& request, const std::string& path) {
    return request.Error().empty() && TextureLoader::IsImage(request.Body()) &&
           TextureLoader::LoadImage(request.Body()) && Files::Write(path, request.Body());
}

// Holds the campaign by value, as the routine outlives the caller's reference.
Routine AnyPromoManager::RetrieveImage(CampaignPtr of) {
    isCreativeRetrieving = true;
    const auto request = StartDownload(of->previewUrl);
    co_await Until([&] { return request->Finished(); });
    // Must be cleared before `RefreshCampaigns` below, or `RetrieveContent` would refuse the next
    // campaign's picture.
    isCreativeRetrieving = false;
    const bool success = IsValidImageAndSaved(*request, of->previewPath);
    of->OnPreviewImageDownload(success);
    // A fresh configuration has meanwhile replaced a campaign that was never shown by its copy.
    if (campaign && campaign->previewPath == of->previewPath) campaign->OnPreviewImageDownload(success);
    if (!success) RefreshCampaigns();
}

}
