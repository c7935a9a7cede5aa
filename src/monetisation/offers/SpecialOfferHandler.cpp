/*
 * Runs the life of one offer: it starts and ends the activation, works out the time left and
 * fetches the pictures. The dates live in the shared SpecialOffer, which the manager saves through
 * OfferToJson, while the active flag lasts only as long as this object. RestoreAsActive and the
 * steps that screens report return true when they changed the saved part, so that the manager
 * knows to write it. CanActivate can't succeed before PrepareImages was called.
 */
#include "monetisation/offers/SpecialOfferHandler.h"

#include "core/analytics/IBigQueryEventBuilder.h"
#include "core/assets/TextureLoader.h"
#include "core/util/LastTime.h"
#include "engine/drawing/Texture.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "monetisation/offers/SpecialOfferParser.h"
#include "monetisation/promotions/RemoteImagesHandler.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Keeps a reference to the parser, which must therefore outlive the handler.
SpecialOfferHandler::SpecialOfferHandler(const std::shared_ptr<SpecialOffer>& offer,
                                         const SpecialOfferParser& offerParser)
    : SaleHandler(offer), specialOffer(offer), parser(offerParser) {}

// Defaulted here, where RemoteImagesHandler is a complete type, which the unique_ptr needs to
// delete it.
SpecialOfferHandler::~SpecialOfferHandler() = default;

std::string SpecialOfferHandler::ToString() {
    return Format(
        "[SpecialOfferHandler: IsActive={0}, ActiveTimeLeft={1}, AreImagesReady={2}, DidTryPrepareImages={3}, {4}]",
        isActive, ActiveTimeLeft(), AreImagesReady(), DidTryPrepareImages(), specialOffer->ToString());
}

Json SpecialOfferHandler::OfferToJson() const { return parser.ToJson(*specialOffer); }

// Whether it can be sold

TimeSpan SpecialOfferHandler::ActiveTimeLeft() {
    // Without this, an inactive offer with no time limit would count as active up to its
    // expiration, since IsActiveAndValid looks only at the time left.
    if (!isActive) return TimeSpan();
    BeginAnewIfAhead();
    DateTime end = specialOffer->expirationTime;
    // The earlier end wins. Activated at 10:00 with a limit of 2 hours and an expiration at 11:30,
    // the offer has 30 minutes left at 11:00.
    if (specialOffer->timeLimit != TimeSpan::Most)
        end = std::min(end, specialOffer->activationTime + specialOffer->timeLimit);
    return end - Clock::UtcNow();
}

bool SpecialOfferHandler::CanActivate() {
    return Clock::UtcNow() < specialOffer->expirationTime && !Validate() && AreImagesReady();
}

// Pictures

void SpecialOfferHandler::PrepareImages() {
    if (imagesHandler) return;
    imagesHandler =
        std::make_unique<RemoteImagesHandler>(specialOffer->backgroundImageUrl, specialOffer->buttonImageUrl,
                                              *imagesHandlerPool, RemoteImagesHandler::CacheDirPath());
    imagesHandler->PrepareAsync({}, true); // by force, since the pool remembers what failed for an earlier handler
}

bool SpecialOfferHandler::AreImagesReady() const { return imagesHandler && imagesHandler->IsReady(); }

bool SpecialOfferHandler::DidTryPrepareImages() const { return imagesHandler && imagesHandler->IsDone(); }

static std::unique_ptr<Texture> LoadTexture(const ImageBytes& data) {
    return data ? TextureLoader::LoadImage(*data) : nullptr;
}

std::unique_ptr<Texture> SpecialOfferHandler::BackgroundImageTexture() const {
    return imagesHandler ? LoadTexture(imagesHandler->MainImageData()) : nullptr;
}

std::unique_ptr<Texture> SpecialOfferHandler::ButtonImageTexture() const {
    return imagesHandler ? LoadTexture(imagesHandler->AdditionalImageData()) : nullptr;
}

// Its life

void SpecialOfferHandler::Activate(IBigQueryEventBuilder* event) {
    isActive = true;
    specialOffer->activationTime = Clock::UtcNow();
    if (event) Describe(*event);
}

// Unlike Activate, this keeps the saved activation time unless it lies ahead, so the time during
// which the app was closed counts.
bool SpecialOfferHandler::RestoreAsActive() {
    PrepareImages();
    isActive = true;
    return BeginAnewIfAhead();
}

/// An offer that was activated by a clock far ahead would last, and hold back others, until then.
bool SpecialOfferHandler::BeginAnewIfAhead() {
    if (!LastTime(specialOffer->activationTime).IsAhead()) return false;
    // The whole time limit starts over from now.
    specialOffer->activationTime = Clock::UtcNow();
    return true;
}

bool SpecialOfferHandler::OnShow(IBigQueryEventBuilder* event) {
    if (event) Describe(*event);
    // Describing the offer changes nothing that is saved.
    return false;
}

bool SpecialOfferHandler::OnProcessStart(IBigQueryEventBuilder* event) {
    if (event) Describe(*event);
    return false;
}

bool SpecialOfferHandler::CheckAndDeactivateInvalid() {
    if (!isActive || IsActiveAndValid()) return false;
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
    // Replaces the time noted by OnShow: shown at 10:00 and hidden at 10:05, the offer keeps
    // 10:05.
    autoShowSpecialOffer->lastShowTime = Clock::UtcNow();
    return true;
}

}
