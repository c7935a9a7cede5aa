/*
 * Dresses the event's screen in its pictures and colours, builds the list of rows and moves it
 * frame by frame. Init sets the look and the scroll position, while GenerateList replaces the rows
 * and leaves both alone. OnUpdate refreshes the active rows about once a second, fades the header
 * strip with the scroll position and steps the glide to the bottom, which hands over to a delayed
 * shake. ScrollToBottom only sets a flag that the next update picks up.
 */
#include "events/tokens/screen/SeasonalTokenEventUiController.h"

#include "engine/interface/RawImage.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/tokens/screen/SeasonalTokenEventScrollerController.h"
#include "events/tokens/screen/SeasonalTokenEventScrollerRowFactory.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "ui_toolkit/web/CachedImage.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

static void SetColourWithAlpha(Graphic& graphic, Colour colour, float alpha) {
    // The given alpha replaces the one in the event's colour.
    colour.a = alpha;
    graphic.SetColour(colour);
}

void SeasonalTokenEventUiController::OnAwake() {
    OffsetedUIController::OnAwake();
    buttonClose->RegisterClick(*gameStateManager, GameAction::Close);
    plusButtonFotTokens->RegisterClick(*gameStateManager, GameAction::Shop);
}

void SeasonalTokenEventUiController::Init(UIManager& uiManager, const SeasonalTokenEvent::Config& config) {
    // Unlike the pattern below, this texture is required.
    backgroundImage->SetTexture(config.backgroundTexture->GetTexture());
    SetDotAndVignetteColor(config.viggnetAndDotsColor, config.bottomGradientAndDotsColor);
    SetBackgroundPattern(config.backgroundPatternTexture ? config.backgroundPatternTexture->GetTexture() : nullptr);
    currencyUiController->Init(*gameStateManager->currencyManager, uiManager);
    seasonalTokenEventScroller->scroller->SetScrollPosition(0);
}

void SeasonalTokenEventUiController::DeInit() { currencyUiController->DeInit(); }

void SeasonalTokenEventUiController::SetGradientsColor(std::optional<Colour> header,
                                                       const std::optional<ColorPairData>& bottom) {
    // Without a header colour the bottom one is ignored too, and both images keep what they have.
    if (!header) return;
    headerGradientImage->SetColour(*header);
    SetColourWithAlpha(*bottomScrollVignetteImage, bottom ? bottom->foreground.value_or(*header) : *header, 0.85f);
}

void SeasonalTokenEventUiController::SetDotAndVignetteColor(const std::optional<ColorPairData>& vignette,
                                                            const std::optional<ColorPairData>& bottom) {
    // The vignette's foreground gates everything here: a background without it changes nothing,
    // not even the dots.
    if (!vignette || !vignette->foreground) return;
    vignetteImage->SetColour(*vignette->foreground);
    if (!vignette->background) return;
    const Colour dots = *vignette->background;
    SetColourWithAlpha(*dotsImageTop, dots, 0.2f);
    // The lower dots can have their own colour and otherwise match the upper ones.
    SetColourWithAlpha(*dotsImageBottom, bottom ? bottom->background.value_or(dots) : dots, 0.2f);
}

void SeasonalTokenEventUiController::SetBackgroundPattern(std::shared_ptr<Texture> texture) {
    // Asked before the move below empties the pointer.
    backgroundPatternImage->GetObject().SetActive(texture != nullptr);
    backgroundPatternImage->SetTexture(std::move(texture));
}

void SeasonalTokenEventUiController::GenerateList(const SeasonalTokenEvent::Config& config, DateTime endTime,
                                                  const DealSegments& deals) {
    seasonalTokenEventScroller->InitList();
    SeasonalTokenEventScrollerRowFactory rows(*seasonalTokenEventScroller, config);
    rows.GenerateNotchOffsetRow(0); // the whole list keeps clear of the notch
    rows.GenerateHeaderRow();
    rows.GenerateTimerRow(endTime);
    rows.GenerateSegment(deals.top);
    rows.GenerateGetMoreRow();
    rows.GenerateSegment(deals.bottom);
    if (deals.hasVideo) rows.GenerateVideoRow(true);
    if (config.HasDoubleUp()) rows.GenerateDoubleUpRow();
    // Comes after the last row, since it reaches only rows already added, and before the reload,
    // since filling a view needs the manager.
    seasonalTokenEventScroller->AddVqGameStateManagerToAllData(*gameStateManager);
    seasonalTokenEventScroller->RefreshList();
    gameStateManager->sceneControllerManager->DissolvePicture();
}

void SeasonalTokenEventUiController::OnUpdate() {
    refreshTime += Clock::FrameStep();
    if (refreshTime >= RefreshTreshold) {
        // Any excess over the second is dropped, not carried into the next interval.
        refreshTime = 0;
        seasonalTokenEventScroller->RefreshScrollView();
    }
    StepScroll(Clock::FrameStep());

    constexpr float StripFadeLength = 40;
    // The strip is clear at the top, a quarter visible at 10 units and full from 40 on.
    const float covered = Clamp01(seasonalTokenEventScroller->scroller->ScrollPosition() / StripFadeLength);
    headerGradientImage->SetTint({1, 1, 1, covered});
}

void SeasonalTokenEventUiController::StepScroll(float seconds) {
    if (scrollToBottom) {
        RecyclingList& list = *seasonalTokenEventScroller->scroller;
        // The speed follows from the whole scroll size: a frame of 0.03 seconds covers a tenth of
        // it, and a glide from halfway takes about 0.15 seconds.
        const float position = list.ScrollPosition() + list.ScrollSize() * seconds / ScrollTime;
        list.SetScrollPosition(std::min(position, list.ScrollSize()));
        // Tested on the unclamped position, so the glide ends in the frame that reaches the end,
        // or at once if there is nothing to scroll.
        scrollToBottom = position < list.ScrollSize();
        // Set again on each gliding frame, so the delay counts from the end of the glide.
        timeToWobble = WobbleDelay;
    } else if (timeToWobble) {
        *timeToWobble -= seconds;
        if (*timeToWobble > 0) return;
        // Cleared so that the shake happens once per glide.
        timeToWobble.reset();
        seasonalTokenEventScroller->ActivateWobbleOnGetMoreOffers();
    }
}

void SeasonalTokenEventUiController::Register() {
    using This = SeasonalTokenEventUiController;
    Class<This, OffsetedUIController>("SeasonalTokenEventUiController")
        .Field("CurrencyUiController", &This::currencyUiController)
        .Field("BackgroundImage", &This::backgroundImage)
        .Field("BackgroundPatternImage", &This::backgroundPatternImage)
        .Field("VignetteImage", &This::vignetteImage)
        .Field("DotsImageTop", &This::dotsImageTop)
        .Field("DotsImageBottom", &This::dotsImageBottom)
        .Field("HeaderGradientImage", &This::headerGradientImage)
        .Field("BottomScrollVignetteImage", &This::bottomScrollVignetteImage)
        .Field("SeasonalTokenEventScroller", &This::seasonalTokenEventScroller)
        .Field("ButtonClose", &This::buttonClose)
        .Field("PlusButtonFotTokens", &This::plusButtonFotTokens);
}

}
