#include "monetisation/promotions/PromoCampaign.h"

#include "core/platform/AppPlugin.h"
#include "core/util/CryptoUtils.h"
#include "engine/storage/Files.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik {

using namespace Engine;

std::string PromoCampaign::ToString() const {
    return Format("[PromoCampaign: Tag={0}, Id={1}, ActionUrl={2}, ImpressionUrl={3}, ClickUrl={4}, PreviewUrl={5}, "
                  "PreviewPath={6}, AppId={7}, FirstPresentedToUserTime={8}, Validity={9}, ImpressionLimit={10}, "
                  "Impressions={11}, WasPresentedToUser={12}, SequenceTimeout={13}, AppInstalled={14}, "
                  "AutoHideTimeout={15}, IsPreviewImageCached={16}, Valid={17}]",
                  Tag(), id, actionUrl, impressionUrl, clickUrl, previewUrl, previewPath, appId,
                  firstPresentedToUserTime, validity, impressionLimit, impressions, wasPresentedToUser, sequenceTimeout,
                  appInstalled, autoHideTimeout, isPreviewImageCached, Valid());
}

void PromoCampaign::Init(const PromoRecord& record, const std::string& cachePath) {
    PromoRecord::operator=(record);
    CheckIfAppInstalled();
    previewPath = cachePath + CryptoUtils::Sha1(previewUrl);
    isPreviewImageCached = Files::Exists(previewPath);
    lastPreviewImageDownloadTry = DateTime::Least;
}

bool PromoCampaign::Valid() const {
    const TimeSpan shownFor = Clock::UtcNow() - firstPresentedToUserTime; // less than none once the clock is set back
    return shownFor <= validity && impressions < impressionLimit && !appInstalled;
}

void PromoCampaign::CheckIfAppInstalled() {
    if (!IsBlank(appId)) appInstalled = AppPlugin::IsAppInstalled(appId);
}

void PromoCampaign::WasPresented() {
    if (!wasPresentedToUser) firstPresentedToUserTime = Clock::UtcNow();
    wasPresentedToUser = true;
    if (impressions < INT_MAX) ++impressions;
}

void PromoCampaign::OnPreviewImageDownload(bool success) {
    lastPreviewImageDownloadTry = Clock::UtcNow();
    isPreviewImageCached = success;
}

}
