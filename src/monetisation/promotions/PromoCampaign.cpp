#include "monetisation/promotions/PromoCampaign.h"

#include "core/platform/AppPlugin.h"
#include "core/util/LastTime.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "ui_toolkit/web/WebImageManager.h"

namespace Brenvik {

using namespace Engine;

std::string PromoCampaign::ToString() const {
    return Format("[PromoCampaign: Tag={0}, Id={1}, ActionUrl={2}, ImpressionUrl={3}, ClickUrl={4}, PreviewUrl={5}, "
                  "PreviewPath={6}, AppId={7}, FirstPresentedToUserTime={8}, Validity={9}, ImpressionLimit={10}, "
                  "Impressions={11}, WasPresentedToUser={12}, SequenceTimeout={13}, AppInstalled={14}, "
                  "AutoHideTimeout={15}, IsPreviewImageCached={16}, Valid={17}]",
                  Tag(), id, actionUrl, impressionUrl, clickUrl, previewUrl,
                  CachedObject::PathOf(previewUrl, pictureFolder), appId, firstPresentedToUserTime, validity,
                  impressionLimit, impressions, wasPresentedToUser, sequenceTimeout, appInstalled, autoHideTimeout,
                  previewImage && previewImage->IsReady(), Valid());
}

void PromoCampaign::Init(const PromoRecord& record, const std::string& cachePath) {
    PromoRecord::operator=(record);
    CheckIfAppInstalled();
    pictureFolder = cachePath;
}

void PromoCampaign::FetchPreview() {
    if (!previewImage) previewImage = WebImageManager::Preload(previewUrl, pictureFolder);
}

bool PromoCampaign::Valid() const {
    const auto shownFor = LastTime(firstPresentedToUserTime).Since();
    return shownFor && *shownFor <= validity && impressions < impressionLimit && !appInstalled;
}

void PromoCampaign::CheckIfAppInstalled() {
    if (!IsBlank(appId)) appInstalled = AppPlugin::IsAppInstalled(appId);
}

void PromoCampaign::WasPresented() {
    if (!wasPresentedToUser) firstPresentedToUserTime = Clock::UtcNow();
    wasPresentedToUser = true;
    if (impressions < INT_MAX) ++impressions;
}

}
