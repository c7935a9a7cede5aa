/*
 * Keeps a button in step with the active general offer. OnUpdate looks for the offer at intervals
 * through UpdateVisibility, which fills in badge, picture and click by ShowOffer when an offer
 * appears or changes, and then runs the countdown while the button shows. Init has to come first,
 * as no check is made without the state manager. A derived class can narrow the choice by
 * overriding CanShow.
 */
#include "hub/offers/SpecialOfferButtonController.h"

#include "economy/offers/SpecialOfferState.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Image.h"
#include "engine/interface/RawImage.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"
#include "monetisation/offers/SpecialOfferHandler.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/widgets/UIParticleSystem.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SpecialOfferButtonController::Init(VqGameStateManager& stateManager) {
    gameStateManager = &stateManager;
    SetVisible(false);
    RevalidateOffer();
    // A time of 0 has already passed, so the next OnUpdate checks at once.
    nextUpdateTime = 0;
}

void SpecialOfferButtonController::OnUpdate() {
    UpdateVisibility(false);
    if (visible) UpdateTimer();
}

void SpecialOfferButtonController::OnLateUpdate() {
    if (visible) glow->UpdateParticles();
}

void SpecialOfferButtonController::RevalidateOffer() {
    if (specialOfferHandler) specialOfferHandler->Revalidate();
}

bool SpecialOfferButtonController::CanShow() const {
    return specialOfferHandler && !specialOfferHandler->specialOffer->hideButtonOnMain &&
           specialOfferHandler->CanShowActive();
}

void SpecialOfferButtonController::UpdateVisibility(bool force) {
    constexpr double Interval = 0.5;
    // Checks run at most every half second unless forced: after one at 10.0, the next unforced one
    // comes at 10.5 or later.
    if (!gameStateManager || (!force && Clock::SinceStart() < nextUpdateTime)) return;
    nextUpdateTime = Clock::SinceStart() + Interval;

    const auto offer = gameStateManager->specialOfferConfig->VqManager().GetActiveGeneralOffer();
    // Stores the new offer and compares the old one with it in a single step. The result may be
    // null, which CanShow answers with false.
    const bool isAnother = std::exchange(specialOfferHandler, offer) != offer;
    RevalidateOffer(); // the player may have got its outfit elsewhere

    const bool show = CanShow();
    // The contents are set before the button appears. An offer that stays the same and visible is
    // not set up again, so its countdown runs on.
    if (show && (isAnother || !visible)) ShowOffer();
    if (show != visible) SetVisible(show);
}

void SpecialOfferButtonController::SetVisible(bool value) {
    visible = value;
    button->SetActive(value);
    // The glow is set up once, the first time the button shows, and OnLateUpdate leaves it alone
    // until then.
    if (value && !std::exchange(glowInitialized, true)) glow->SetUp();
}

void SpecialOfferButtonController::ShowOffer() {
    actionButton->RegisterClick(*gameStateManager, GameAction::SpecialOffer,
                                std::make_shared<SpecialOfferStateData>(SpecialOfferStateData{specialOfferHandler}));
    UpdateBadge();
    UpdateImage();
    // A fresh countdown drops what the last offer left behind. Until the first poll gives a time,
    // the caption stands in the timer's place.
    countdown = OfferCountdown();
    ShowTimer(false);
}

void SpecialOfferButtonController::UpdateBadge() {
    const SpecialOffer& offer = *specialOfferHandler->specialOffer;
    std::string text = offer.buttonBadgeText;
    // The offer's own text wins. Without one, a discount of 30 gives "-30%", while 0 leaves the
    // text empty and hides the badge.
    if (text.empty() && offer.discountPercentage >= 1) text = Format("-{0}%", offer.discountPercentage);
    badge->SetActive(!text.empty());
    badgeLabel->SetText(text);
}

void SpecialOfferButtonController::UpdateImage() {
    const std::shared_ptr<Texture> texture = specialOfferHandler->ButtonImageTexture();
    // A picture of the offer's own replaces both the standard tag and the background; without a
    // texture those two come back.
    const bool isCustom = texture != nullptr;
    specialOfferCustomImage->SetActive(isCustom);
    specialOfferTag->SetActive(!isCustom);
    buttonBackground->SetEnabled(!isCustom);
    customSpecialOfferRawImage->SetTexture(texture);
    customSpecialOfferRawImage->SetNativeSize();

    Colour starterColour = starterPackImageButton->GetColour();
    // The starter picture is hidden by its alpha alone, and shows only for a starter offer that
    // also has its own texture.
    starterColour.a = isCustom && VqSpecialOfferManager::IsStarterOffer(*specialOfferHandler->specialOffer) ? 1 : 0;
    starterPackImageButton->SetColour(starterColour);
}

void SpecialOfferButtonController::UpdateTimer() {
    if (specialOfferHandler->specialOffer->hideTimer) return;
    // No value means there is nothing to change, so the text and the choice between timer and
    // caption stay as they are.
    const std::optional<TimeSpan> left = countdown.Poll(*specialOfferHandler);
    if (!left) return;
    // The clock shows only in the last day: 23 hours left show the timer, 26 hours the caption.
    ShowTimer(left->Days() < 1);
    countdownText->SetText(TimerTextHelper::GetFormattedTimerText(*left));
}

void SpecialOfferButtonController::ShowTimer(bool show) {
    timer->SetActive(show);
    caption->SetActive(!show);
}

void SpecialOfferButtonController::Register() {
    using This = SpecialOfferButtonController;
    Class<This, Component>("SpecialOfferButtonController")
        .Field("Button", &This::button)
        .Field("ActionButton", &This::actionButton)
        .Field("Badge", &This::badge)
        .Field("BadgeLabel", &This::badgeLabel)
        .Field("Timer", &This::timer)
        .Field("CountdownText", &This::countdownText)
        .Field("Caption", &This::caption)
        .Field("SpecialOfferTag", &This::specialOfferTag)
        .Field("SpecialOfferCustomImage", &This::specialOfferCustomImage)
        .Field("CustomSpecialOfferRawImage", &This::customSpecialOfferRawImage)
        .Field("ButtonBackground", &This::buttonBackground)
        .Field("StarterPackImageButton", &This::starterPackImageButton)
        .Field("Glow", &This::glow);
}

}
