#include "core/prefs/UserPrefs.h"
#include "economy/boxes/BountyBoxesState.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/boxes/screens/BountyBoxesUIController.h"
#include "economy/videos/VqVideoClipManager.h"
#include "screens/states/VqGameStateManager.h"
#include "user/analytics/VqBigQueryTracker.h"

namespace Brenvik::Velmora {

class VideoState;

using namespace Engine;

void BountyBoxesState::WatchFreeBoxVideo() {
    if (!gameStateManager->boxesManager->HasFreeBoxes()) return;
    if (!freeBoxVideo.IsStillAvailable()) return freeBoxVideo.ExplainRefusal();
    ReportVideoOfferEvent(VideoFlow::FreeBox, VideoEventType::CLICK, VqVideoClipManager::EmptyRewardedAdData);
    freeBoxVideo.Watch({this, &BountyBoxesState::OnFreeBoxVideoEnd});
}

void BountyBoxesState::OnFreeBoxVideoEnd(const RewardedAdData& adData) {
    ReportVideoEnd(VideoFlow::FreeBox, adData);
    freeBoxVideo.Leave();
    if (adData.IsCompleted()) OpenBox(BoxType::Free, "video");
}

void BountyBoxesState::WatchRaccoonBoxVideo() {
    if (!raccoonBoxVideo.IsAvailable()) {
        ReportOpenedWithoutVideo("video"); // it was offered, so the player gets the box
        OpenBox(BoxType::Raccoon, "video");
        return;
    }
    ReportVideoOfferEvent(VideoFlow::RaccoonsBox, VideoEventType::CLICK, VqVideoClipManager::EmptyRewardedAdData);
    raccoonBoxVideo.Watch({this, &BountyBoxesState::OnRaccoonBoxVideoEnd});
}

void BountyBoxesState::OnRaccoonBoxVideoEnd(const RewardedAdData& adData) {
    const UserPrefs::OneSave oneSave;
    ReportVideoEnd(VideoFlow::RaccoonsBox, adData);
    now->isRaccoonBoxPaid = adData.IsCompleted();
    raccoonBoxVideo.Leave();
    now->isRaccoonBoxPaid = false;
    if (adData.IsCompleted()) OpenBox(BoxType::Raccoon, "video");
}

void BountyBoxesState::ReportVideoEnd(const std::string& offer, const RewardedAdData& adData) {
    ReportVideoOfferEvent(offer, adData.IsCompleted() ? VideoEventType::COMPLETE : VideoEventType::FAIL, adData);
}

void BountyBoxesState::OnVideoAvailabilityChange(bool) {
    if (now->isShown) now->screen->UpdateRaccoonBoxVideoAvailability();
}

void BountyBoxesState::OnRaccoonBoxOfferShow(bool hasVideo, bool hasOtherOption) {
    if (now->isRaccoonBoxPaid) return;
    if (hasVideo) {
        if (std::exchange(now->raccoonBoxSpeedUpEvent, true) != true)
            ReportVideoOfferEvent(VideoFlow::RaccoonsBox, VideoEventType::SHOW,
                                  VqVideoClipManager::EmptyRewardedAdData);
    } else if (hasOtherOption && !gameStateManager->IsCurrent<VideoState>()) {
        if (std::exchange(now->raccoonBoxSpeedUpEvent, false) != false)
            gameStateManager->bqTracker->AddNoVideoOffersEvent(VideoEventType::SHOW, VideoFlow::RaccoonsBox, Tag());
    }
}

void BountyBoxesState::OnFreeBoxOfferShow(bool hasVideo) {
    if (!std::exchange(now->freeBoxVideoEvent, hasVideo) && hasVideo)
        gameStateManager->bqTracker->ReportVideoOfferEvent(VideoFlow::FreeBox, VideoEventType::SHOW,
                                                           VqVideoClipManager::EmptyRewardedAdData, 0, Tag(),
                                                           Json::Object());
}

void BountyBoxesState::ReportVideoOfferEvent(const std::string& offer, VideoEventType type,
                                             const RewardedAdData& adData) {
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    const bool isRaccoonBox = offer == VideoFlow::RaccoonsBox;
    Json details = Json::Object();
    if (isRaccoonBox && boxes.IsRaccoonBoxOpening())
        details.Set("TimeLeft", boxes.GetRaccoonBoxTimeLeft().ticks / TimeSpan::PerSecond);
    const bool hasBoth = isRaccoonBox && now->screen && now->screen->IsNonVideoOptionAvailable();
    gameStateManager->bqTracker->ReportVideoOfferEvent(offer, type, hasBoth ? "both" : "", adData, std::nullopt, Tag(),
                                                       details);
}

void BountyBoxesState::ReportOpenedWithoutVideo(const std::string& source) {
    for (const VideoEventType step : {VideoEventType::CLICK, VideoEventType::COMPLETE})
        gameStateManager->bqTracker->AddNoVideoOffersEvent(step, VideoFlow::RaccoonsBox, Tag());
    ReportBoxAvailable("raccoons-box", source);
}

void BountyBoxesState::ReportBoxAvailable(const std::string& boxId, const std::string& source) {
    gameStateManager->bqTracker->CreateBuilder("box-info", "box-available")->SetP1(boxId).SetP2(source).Add();
}

}
