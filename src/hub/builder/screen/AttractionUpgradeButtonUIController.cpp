/*
 * Drives the tag that shows an attraction's next upgrade. Init ties it to the camera, the screen
 * and the attraction, and has to come before the other calls that use them. RefreshUi fills in
 * price, picture and progress, while UpdateUiPosition places the tag from its world position. On a
 * purchase the fill animation runs and its sequence calls StartUpgradeAnimation, which passes
 * control back to the screen. The video offer is decided apart from this, from two stored flags
 * and the availability given to UpdateVideoAvailability.
 */
#include "hub/builder/screen/AttractionUpgradeButtonUIController.h"

#include "core/localisation/L10n.h"
#include "engine/content/Content.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/Image.h"
#include "engine/interface/Rectangle.h"
#include "engine/registry/Class.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "hub/builder/screen/BuilderUIController.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Bar.h"
#include "screens/kit/Piece.h"
#include "sequencer/OrrinSequence.h"
#include "ui_toolkit/RichText.h"
#include "ui_toolkit/StringFormatHelper.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Both are defined here because the header only declares Material, and the unique_ptr needs the
// whole type to delete it.
AttractionUpgradeButtonUIController::AttractionUpgradeButtonUIController() = default;
AttractionUpgradeButtonUIController::~AttractionUpgradeButtonUIController() = default;

void AttractionUpgradeButtonUIController::Init(Camera& camera, BuilderUIController& screen,
                                               const AttractionData& attraction) {
    worldCamera = &camera;
    builderUIController = &screen;
    data = &attraction;
    // Kept once, since UpdateUiPosition sets the scale anew from it. Starting from the current
    // scale would shrink the tag further with each call.
    usualScale = GetTransform().LocalScale();
    title->SetText(L10n::GetText(attraction.title));
    tipBelow->SetActive(!attraction.hangs);
    tipAbove->SetActive(attraction.hangs);
    // A copy of its own lets SetOverlayColor tint this bar alone. The image gets a bare pointer,
    // so fillMaterial must stay alive as long as the image uses it.
    fillMaterial = progressFillImage->GetMaterial()->Copy();
    progressFillImage->SetMaterial(fillMaterial.get());
}

void AttractionUpgradeButtonUIController::RefreshUi(const BuilderUpgradeData& upgrade, int levelsCount,
                                                    int currentLevelIndex, const Balances& balances,
                                                    bool animateProgressFill) {
    const bool inGems = upgrade.currencyId == VqCurrencyManager::GemCurrencyId;
    upgradePrice = upgrade.upgradePrice;
    priceText->SetText(Format("{0} <{1}>", StringFormatHelper::FormatCurrencyAmountLong(upgradePrice),
                              inGems ? gemSpriteKeys : coinSpriteKeys));

    // The level index counts from 0 and pictures from 1, so index 0 shows the picture ending in
    // _1, the result of the first upgrade.
    picture->SetSprite(Content::Load<Sprite>(data->PictureOf(currentLevelIndex + 1)));
    // With 5 levels there are 4 upgrades, from indexes 0 to 3. Indexes 0 to 2 count as a ruin, and
    // the tag rises when only the last upgrade is left. A hanging tag isn't lowered.
    const bool isRuin = currentLevelIndex < levelsCount - 2;
    tag->SetAnchoredPosition({0, isRuin && !data->hangs ? -ruinDrop : 0});

    // The price is set first, since CanBePaid answers for the price that the piece holds.
    pricePiece->SetPrice(balances, upgrade.currencyId, upgradePrice);
    exclamationMark->SetActive(pricePiece->CanBePaid());

    progressFillImage->steps = levelsCount - 1;
    progressFillImage->MarkVertices();
    SetProgressBarProgressFill(levelsCount - 1, currentLevelIndex, animateProgressFill);
}

void AttractionUpgradeButtonUIController::SetProgressBarProgressFill(int upgradesCount, int currentLevelIndex,
                                                                     bool animateProgressFill) {
    // With 4 upgrades, level index 1 fills 0.25 of the bar. The lower limit of 1 avoids a division
    // by zero for an attraction without upgrades.
    const float fill = Clamp01(static_cast<float>(currentLevelIndex) / static_cast<float>(std::max(1, upgradesCount)));
    if (!animateProgressFill) return progressFillImage->SetFillAmount(fill);
    // The animation starts from what the bar shows now, so it doesn't jump. Both ends must be set
    // before Play.
    fillSequence->SetFloatParameter("FillAmountStart", progressFillImage->GetFillAmount());
    fillSequence->SetFloatParameter("FillAmountEnd", fill);
    fillSequence->Play(true, false);
}

void AttractionUpgradeButtonUIController::UpdateUiPosition(bool leftmost, bool rightmost) {
    constexpr float WayToEdge = 0.7f;
    constexpr float NarrowAspect = 0.4614f;
    Rectangle& own = *GetComponent<Rectangle>();
    const Vector2 screen = builderUIController->GetComponent<Rectangle>()->Size();
    // The viewport runs from 0 to 1, so taking off a half makes the place relative to the screen's
    // middle.
    Vector2 place = (Vector2(worldCamera->WorldToViewport(worldPosition)) - 0.5f) * screen;

    const float reach = (screen.x - own.Size().x) / 2; // of its middle, when it touches an edge
    // On a screen 1000 wide with a tag 200 wide, reach is 400. A tag at 100 goes to -250 as the
    // leftmost, or to 310 as the rightmost. With both flags the second step starts from the result
    // of the first.
    if (leftmost) place.x -= WayToEdge * (place.x + reach);
    if (rightmost) place.x += WayToEdge * (reach - place.x);
    own.SetAnchoredPosition(place);
    // Up to the narrow aspect the factor is 1. At an aspect wider by 0.5 it is 0.85, squared about
    // 0.72, and from 1 wider on it stays at 0.7, squared 0.49.
    const float narrower = 1 - 0.3f * Clamp01(worldCamera->Aspect() - NarrowAspect);
    own.SetLocalScale(usualScale * (narrower * narrower));
}

void AttractionUpgradeButtonUIController::SetUpgradeButtonVisible(bool isVisible, bool instant, float delay) {
    // This changes at once, even while the sequence still waits for its delay. Forgetting the last
    // report lets the next reporting update tell the screen again.
    buttonVisible = isVisible;
    videoOptionShown.reset();
    buttonSequence->Play(isVisible ? "SHOW" : "HIDE", instant, buttonSequence->PlayFlags(), delay);
}

void AttractionUpgradeButtonUIController::SetClickable(bool clickable) { gameActionButton->SetInteractable(clickable); }

void AttractionUpgradeButtonUIController::SetFreeButtonEnable(bool isVideoEnabled, bool highestPriority) {
    // Both are only stored, and the video button changes with the next UpdateVideoAvailability.
    isVideoAllowed = isVideoEnabled;
    isHighestPriority = highestPriority;
}

void AttractionUpgradeButtonUIController::UpdateVideoAvailability(bool available, bool reportEvent) {
    const bool offers = isVideoAllowed && isHighestPriority && available;
    freeVideoButton->GetObject().SetActive(offers);

    // An empty optional equals neither true nor false, so the first reporting call always tells
    // the screen, also of a missing offer. Later ones do so only when the outcome changes. A call
    // without reportEvent empties it again.
    const auto reported = std::exchange(videoOptionShown, reportEvent ? std::optional(offers) : std::nullopt);
    if (!reportEvent || reported == offers) return;
    // The reason stays empty when the video is offered, and also when only its availability is
    // lacking. If both flags are false, the first one is named.
    const char* reason = "";
    if (!isVideoAllowed)
        reason = "not upgradable with video";
    else if (!isHighestPriority)
        reason = "not highest priority";
    builderUIController->OnVideoButtonVisible(offers, attractionIndex, upgradePrice, reason);
}

void AttractionUpgradeButtonUIController::StartUpgradeAnimation() {
    builderUIController->StartUpgradeAnimation(attractionIndex, worldPosition);
}

void AttractionUpgradeButtonUIController::SetOverlayColor(Colour colour) {
    fillMaterial->values.SetColour("_OverlayColor", colour);
}

void AttractionUpgradeButtonUIController::Register() {
    using This = AttractionUpgradeButtonUIController;
    // The names under Uses must match the strings that SetUpgradeButtonVisible and
    // SetProgressBarProgressFill pass to the sequences.
    Class<This, Component>("AttractionUpgradeButtonUIController")
        .Field("GameActionButton", &This::gameActionButton)
        .Field("TutorialHandHandle", &This::tutorialHandHandle)
        .Field("FreeVideoButton", &This::freeVideoButton)
        .Field("PriceText", &This::priceText)
        .Field("PricePiece", &This::pricePiece)
        .Field("ButtonSequence", &This::buttonSequence)
        .Uses({"SHOW", "HIDE"})
        .Field("FillSequence", &This::fillSequence)
        .Uses({"FillAmountStart", "FillAmountEnd"})
        .Field("ExclamationMark", &This::exclamationMark)
        .Field("Title", &This::title)
        .Field("Picture", &This::picture)
        .Field("Tag", &This::tag)
        .Field("RuinDrop", &This::ruinDrop)
        .Field("TipBelow", &This::tipBelow)
        .Field("TipAbove", &This::tipAbove)
        .Field("ProgressFillImage", &This::progressFillImage)
        .Field("CoinSpriteKeys", &This::coinSpriteKeys)
        .Field("GemSpriteKeys", &This::gemSpriteKeys)
        .Field("OverlayColor", &This::overlayColor, 8297437556781767522u)
        .Call("SetOverlayColor", &This::SetOverlayColor, 13755622754476060039u)
        .Call("StartUpgradeAnimation", &This::StartUpgradeAnimation, 1483558483223294788u)
        .MustBeCalled();
}

}
