/*
 * Shows what can be done with the next raccoon box and keeps that up to date. Init stores the data
 * and the tutorial flag and builds the shared data of the sale panel; it has to run before
 * UpdateTimers, which writes to that panel data. Changes to the box go through UpdateMiddlePanel,
 * which derives the visible parts from BoxesManager and then refreshes the price label and the
 * video offer. UpdateTimers does the running work: countdown, arc, panel, and a look at the video
 * offers every three seconds. Buttons only raise game actions; nothing is opened or paid for here.
 */
#include "economy/boxes/screens/BountyBoxesUIController.h"

#include "core/localisation/L10n.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "economy/boxes/BountyBoxesTutorialController.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/shop/cells/ShopCellViewIAPBoxCellView.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/drawing/Texture.h"
#include "engine/interface/Text.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ProgressBarController.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/VqCurrencyManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The box itself and the ready button get no action here, because theirs depends on the state of
// the box; UpdateMiddlePanel registers them.
void BountyBoxesUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    VqGameStateManager& game = *gameStateManager;
    closeButton->RegisterClick(game, GameAction::Close);
    infoButton->RegisterClick(game, GameAction::Info);
    openNowButton->RegisterClick(game, GameAction::Open);
    videoButton->RegisterClick(game, GameAction::WatchVideo);
    shopButton->RegisterClick(game, GameAction::Shop);
    tokenButton->RegisterClick(game, GameAction::Shop, true);
}

void BountyBoxesUIController::Init(const BountyBoxesUiData& uiData, bool tutorial) {
    VqGameStateManager& game = *gameStateManager;
    // Both values are stored first, because UpdateMiddlePanel and the methods it calls read them.
    data = uiData;
    isTutorial = tutorial;
    touchBlocker->SetActive(false);
    sequence->Play("Show", true);

    // A new object for each Init. The panel gets the shared pointer, and UpdateTimers later
    // changes the same object and asks the panel to refresh.
    boxPanelData = std::make_shared<IAPBoxPanelCellData>();
    boxPanelData->gameStateManager = &game;
    boxPanelData->videoAvailable = game.videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::FreeBox);
    boxPanelData->timeUntilNextFreeBoxUnlock = game.boxesManager->TimeUntilNextFreeBoxUnlock();
    boxPanel->SetData(boxPanelData);

    UpdateMiddlePanel(data.numberOfRaccoonBoxes);
    const bool hasPage = !game.gridManager->GetLootboxProbabilitiesUrl().empty();
    // The button needs a page to lead to, and stays hidden in the tutorial and in builds for the
    // China store group.
    infoButton->GetObject().SetActive(hasPage && !isTutorial && BuildStore::Group() != StoreGroup::China);
}

void BountyBoxesUIController::InitCurrencyPanel() {
    currencyUIController->Init(*gameStateManager->currencyManager, *gameStateManager->uiManager);
    currencyUIController->TryEnableTokensPanel(true);
}

void BountyBoxesUIController::DeInitCurrencyPanel() { currencyUIController->DeInit(); }

void BountyBoxesUIController::ShowUi(bool initBackground) {
    // The parameters are set before Play, so the sequence starts with the values of this call.
    sequence->SetBoolParameter("InitBG", initBackground);
    sequence->SetBoolParameter("IsTutorial", isTutorial);
    sequence->Play("Show", false);
}

void BountyBoxesUIController::HideUi(bool showBox) {
    sequence->SetBoolParameter("ShowBox", showBox);
    sequence->Play("Hide", false);
}

// Nothing but Init lifts the blocker again, so touches stay off until the screen is set up anew.
void BountyBoxesUIController::DisableTouches() { touchBlocker->SetActive(true); }

void BountyBoxesUIController::UpdateBalance(int raccoons, int raccoonsPerBox) {
    raccoonsProgressText->SetText(Format("{0}/{1}", raccoons, raccoonsPerBox));
    // The cast avoids integer division, which would turn 7 of 10 into 0. With 12 of 10 the text
    // reads 12/10 while the bar stops at full.
    raccoonsProgressBar->SetProgress(Clamp01(static_cast<float>(raccoons) / static_cast<float>(raccoonsPerBox)));
}

void BountyBoxesUIController::ShowSmallRaccoonsBoxes(int raccoonBoxes) {
    smallBoxesRow->SetActive(!isTutorial && raccoonBoxes > 1); // the first one stands on the stage
    // With 3 boxes, indexes 0 and 1 are shown, since the third box of the count is the one on the
    // stage. With 0 or 1 none is, and boxes beyond the length of the list are not drawn.
    for (int i = 0; i < smallBoxes.Count(); ++i) smallBoxes[i]->GetObject().SetActive(i < raccoonBoxes - 1);
}

// Can be called at any change of the box, as it works out each part anew. Ready wins over
// cracking, and without a box both are false whatever the manager says. The count is stored so
// that later updates can repeat the call without knowing it.
void BountyBoxesUIController::UpdateMiddlePanel(int raccoonBoxes) {
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    const bool hasBox = raccoonBoxes > 0;
    const bool isReady = hasBox && boxes.RaccoonBoxReadyToOpen();
    const bool isCracking = hasBox && boxes.IsRaccoonBoxOpening() && !isReady;
    const bool opensAtOnce = boxes.IsRaccoonBoxReadyImmediately();
    data.numberOfRaccoonBoxes = raccoonBoxes;
    // Set before UpdateRaccoonBoxVideoAvailability at the end, which builds the token offer on it.
    isNonVideoOptionAvailable = hasBox && !isReady;
    ShowSmallRaccoonsBoxes(raccoonBoxes);

    // The countdown and the status text exclude each other. A box that opens at once shows the
    // ready text even while the manager reports it as opening.
    const bool showsTime = isCracking && !opensAtOnce;
    raccoonBoxTimer->GetObject().SetActive(showsTime);
    crackingArc->GetObject().SetActive(showsTime);
    statusText->GetObject().SetActive(!showsTime);
    const char* status = isReady || opensAtOnce ? "boxes.ready" : "boxes.must_crack";
    statusText->SetText(L10n::GetText(hasBox ? status : "boxes.how_to_fill"));
    raccoonsProgress->SetActive(!hasBox);

    // A tap on the box never spends tokens.
    const bool opensForNothing = data.canOfferSuperForFree || opensAtOnce || isTutorial || (!isReady && !isCracking);
    // Registered on every update because the action follows the state. An untouched box gets Open,
    // which starts it; one that is cracking at a price gets OpenRaccoonBox. Without a box the
    // choice has no effect, as both buttons are hidden below.
    for (auto& button : {openRaccoonBoxButton, readyButton})
        button->RegisterClick(*gameStateManager, opensForNothing ? GameAction::Open : GameAction::OpenRaccoonBox);
    openRaccoonBoxButton->GetObject().SetActive(hasBox);
    readyButton->GetObject().SetActive(isReady);
    openNowButton->GetObject().SetActive(isNonVideoOptionAvailable);
    ShowOpenNowLabel();
    UpdateRaccoonBoxVideoAvailability();
}

// A price shows only for a cracking box outside the tutorial and without a free offer. A cracking
// box without a price reads as free, and one that has not been started reads as open. Readiness is
// not checked, since UpdateMiddlePanel hides this button for a ready box.
void BountyBoxesUIController::ShowOpenNowLabel() {
    const BoxesManager& boxes = *gameStateManager->boxesManager;
    const bool isCracking = boxes.IsRaccoonBoxOpening() && !boxes.IsRaccoonBoxReadyImmediately();
    const bool hasPrice = isCracking && !isTutorial && !data.canOfferSuperForFree;
    openNowPiece->SetIcon(hasPrice ? tokenSprite.Get() : nullptr);
    if (hasPrice) {
        openNowPiece->SetPrice(*gameStateManager->currencyManager, "tokens", data.openNowPrice);
        openNowPiece->SetText(L10n::GetText("box.open_now", data.openNowPrice));
    } else {
        openNowPiece->SetTone(Tone::Gold);
        openNowPiece->SetText(L10n::GetText(isCracking ? "home.free" : "open"));
    }
}

void BountyBoxesUIController::UpdateOpenNowPrice(int price) {
    // std::exchange stores the new price and returns the old one, so the label is built again only
    // when the price differs: 12 to 11 does it, 11 to 11 does not.
    if (std::exchange(data.openNowPrice, price) != price) ShowOpenNowLabel();
}

void BountyBoxesUIController::UpdateRaccoonBoxVideoAvailability() {
    BoxesManager& boxes = *gameStateManager->boxesManager;
    // Broader than the video offer below: the tutorial, the network and the video limit do not
    // count here.
    const bool costsTokens = isNonVideoOptionAvailable && boxes.IsRaccoonBoxOpening() && !data.canOfferSuperForFree;
    // Readiness is asked again because isNonVideoOptionAvailable dates from the last
    // UpdateMiddlePanel, and the box may have finished cracking since.
    const bool hasVideo = boxes.CanWatchVideoForRaccoonBox() && costsTokens && !isTutorial &&
                          !boxes.RaccoonBoxReadyToOpen() && AppPlugin::IsNetworkAvailable();
    videoButton->GetObject().SetActive(hasVideo);
    // Reported even when both are false, so listeners also learn that an offer has gone.
    onRaccoonBoxOfferShow(hasVideo, costsTokens);
}

void BountyBoxesUIController::UpdateTimers(std::optional<TimeSpan> freeBoxTimeLeft, TimeSpan raccoonBoxTimeLeft) {
    constexpr float VideoCheckSeconds = 3;
    VqGameStateManager& game = *gameStateManager;
    boxPanelData->timeUntilNextFreeBoxUnlock = freeBoxTimeLeft;
    if (raccoonBoxTimer->GetObject().ActiveInTree()) {
        crackingArc->SetProgress(game.boxesManager->GetRaccoonBoxProgress());
        const int64_t seconds = raccoonBoxTimeLeft.ticks / TimeSpan::PerSecond;
        // Whole seconds decide, so the text is not formatted on every call: 90.4 and 90.1 seconds
        // left both give 90. The field starts at -1, which lets a first value of 0 through as
        // well.
        if (std::exchange(shownSeconds, seconds) != seconds)
            raccoonBoxTimer->SetText(
                L10n::GetText("boxes.opens_in", TimerTextHelper::GetFormattedTimerText(raccoonBoxTimeLeft)));
    }

    // The counter starts at 3, so the first call checks at once. After that, with steps of 0.25
    // seconds, every twelfth call does.
    timeSinceBoxesVideoCheck += Clock::FrameStep();
    if (timeSinceBoxesVideoCheck >= VideoCheckSeconds) {
        timeSinceBoxesVideoCheck = 0;
        UpdateRaccoonBoxVideoAvailability();
        // Without free boxes the panel keeps its last known video flag, and the callback is not
        // called.
        if (game.boxesManager->HasFreeBoxes()) {
            boxPanelData->videoAvailable =
                game.videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::FreeBox);
            onFreeBoxOfferShow(boxPanelData->videoAvailable);
        }
    }
    boxPanel->RefreshCellView();
}

void BountyBoxesUIController::OnStartOpeningRaccoonBox(int price) {
    // Stored before the update, which puts the price on the open-now label.
    data.openNowPrice = price;
    UpdateMiddlePanel(data.numberOfRaccoonBoxes);
}

void BountyBoxesUIController::OnRaccoonBoxPurchased(int raccoonBoxes) {
    UpdateMiddlePanel(raccoonBoxes);
    // The count includes the new box. With 3 boxes the newest is at index 1, after the one on the
    // stage and index 0. A first box gives -1 and has no small box to play.
    const int newest = raccoonBoxes - 2;
    if (newest >= 0 && newest < smallBoxes.Count()) smallBoxes[newest]->Play(true, false);
}

void BountyBoxesUIController::Register() {
    using This = BountyBoxesUIController;
    Class<This, OffsetedUIController>("BountyBoxesUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("ShopButton", &This::shopButton)
        .Field("TokenButton", &This::tokenButton)
        .Field("InfoButton", &This::infoButton)
        .Field("VideoButton", &This::videoButton)
        .Field("OpenNowButton", &This::openNowButton)
        .Field("OpenRaccoonBoxButton", &This::openRaccoonBoxButton)
        .Field("ReadyButton", &This::readyButton)
        .Field("OpenNowPiece", &This::openNowPiece)
        .Field("RaccoonBoxTimer", &This::raccoonBoxTimer)
        .Field("StatusText", &This::statusText)
        .Field("TokenSprite", &This::tokenSprite)
        .Field("CrackingArc", &This::crackingArc)
        .Field("RaccoonsProgressBar", &This::raccoonsProgressBar)
        .Field("RaccoonsProgress", &This::raccoonsProgress)
        .Field("RaccoonsProgressText", &This::raccoonsProgressText)
        .Field("SmallBoxesRow", &This::smallBoxesRow)
        .Field("SmallBoxes", &This::smallBoxes)
        .Field("BoxPanel", &This::boxPanel)
        .Field("CurrencyUIController", &This::currencyUIController)
        .Field("TouchBlocker", &This::touchBlocker)
        .Field("TutorialController", &This::tutorialController)
        .Field("Sequence", &This::sequence)
        .Uses({"Show", "Hide", "InitBG", "IsTutorial", "ShowBox"});
}

}
