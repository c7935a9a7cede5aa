#include "monetisation/offers/SpecialOfferHandler.h"

#include "core/analytics/IBigQueryEventBuilder.h"
#include "core/util/LastTime.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "engine/values/Text.h"
#include "monetisation/offers/SpecialOfferParser.h"
#include "ui_toolkit/web/WebImageManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

SpecialOfferHandler::SpecialOfferHandler(const std::shared_ptr<SpecialOffer>& offer,
                                         const SpecialOfferParser& offerParser)
    : SaleHandler(offer), specialOffer(offer), parser(offerParser) {}

SpecialOfferHandler::~SpecialOfferHandler() = default;

std::string SpecialOfferHandler::ToString() {
    return Format(
        "[SpecialOfferHandler: IsActive={0}, ActiveTimeLeft={1}, AreImagesReady={2}, HaveImagesFailed={3}, {4}]",
        isActive, ActiveTimeLeft(), AreImagesReady(), HaveImagesFailed(), specialOffer->ToString());
}

Json SpecialOfferHandler::OfferToJson() const { return parser.ToJson(*specialOffer); }

// Whether it can be sold

TimeSpan SpecialOfferHandler::ActiveTimeLeft() {
    if (!isActive) return TimeSpan();
    BeginAnewIfAhead();
    DateTime end = specialOffer->expirationTime;
    if (specialOffer->timeLimit != TimeSpan::Most)
        end = std::min(end, specialOffer->activationTime + specialOffer->timeLimit);
    return end - Clock::UtcNow();
}

bool SpecialOfferHandler::CanActivate() {
    return Clock::UtcNow() < specialOffer->expirationTime && !Validate() && AreImagesReady();
}

// Pictures

void SpecialOfferHandler::PrepareImages() {
    if (backgroundImage) return;
    backgroundImage = WebImageManager::Preload(specialOffer->backgroundImageUrl, SaleEntry::PictureFolder);
    if (!IsBlank(specialOffer->buttonImageUrl))
        buttonImage = WebImageManager::Preload(specialOffer->buttonImageUrl, SaleEntry::PictureFolder);
}

bool SpecialOfferHandler::AreImagesReady() const {
    return backgroundImage && backgroundImage->IsReady() && (!buttonImage || buttonImage->IsReady());
}

bool SpecialOfferHandler::HaveImagesFailed() const {
    return backgroundImage && (backgroundImage->HasFailed() || (buttonImage && buttonImage->HasFailed()));
}

std::shared_ptr<Texture> SpecialOfferHandler::BackgroundImageTexture() const {
    return backgroundImage ? backgroundImage->GetTexture() : nullptr;
}

std::shared_ptr<Texture> SpecialOfferHandler::ButtonImageTexture() const {
    return buttonImage ? buttonImage->GetTexture() : nullptr;
}

// Its life

void SpecialOfferHandler::Activate(IBigQueryEventBuilder* event) {
    isActive = true;
    specialOffer->activationTime = Clock::UtcNow();
    if (event) Describe(*event);
}

bool SpecialOfferHandler::RestoreAsActive() {
    PrepareImages();
    isActive = true;
    return BeginAnewIfAhead();
}

/// An offer that was activated by a clock far ahead would last, and hold back others, until then.
bool SpecialOfferHandler::BeginAnewIfAhead() {
    if (!LastTime(specialOffer->activationTime).IsAhead()) return false;
    specialOffer->activationTime = Clock::UtcNow();
    return true;
}

bool SpecialOfferHandler::OnShow(IBigQueryEventBuilder* event) {
    if (event) Describe(*event);
    return false;
}

bool SpecialOfferHandler::OnProcessStart(IBigQueryEventBuilder* event) {
    if (event) Describe(*event);
    return false;
}

void SpecialOfferHandler::HoldFor(TimeSpan time) {
    const DateTime now = Clock::UtcNow(), end = now + time;
    specialOffer->heldUntil = end;
    specialOffer->expirationTime = std::max(specialOffer->expirationTime, end);
    if (specialOffer->timeLimit != TimeSpan::Most)
        specialOffer->activationTime =
            std::max(specialOffer->activationTime, std::min(end - specialOffer->timeLimit, now));
}

bool SpecialOfferHandler::IsHeld() const { return Clock::UtcNow() < specialOffer->heldUntil; }

bool SpecialOfferHandler::CheckAndDeactivateInvalid() {
    if (!isActive) return false;
    Invalidate();
    const bool isForPlayer = specialOffer->rewards.empty() || GetRewardData();
    if (isForPlayer && IsActiveAndValid()) return false;
    Deactivate();
    return true;
}

void SpecialOfferHandler::Deactivate() {
    isActive = false;
    specialOffer->activationTime = DateTime::Least;
}

bool AutoShowSpecialOfferHandler::OnShow(IBigQueryEventBuilder* event) {
    SpecialOfferHandler::OnShow(event);
    autoShowSpecialOffer->lastShowTime = Clock::UtcNow();
    return true;
}

bool AutoShowSpecialOfferHandler::OnHide() {
    autoShowSpecialOffer->lastShowTime = Clock::UtcNow();
    return true;
}

}
