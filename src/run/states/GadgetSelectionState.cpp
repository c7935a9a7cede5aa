/*
 * Lets the player pick, buy or earn a gadget by video in the middle of a run, then opens the run
 * again with the outcome. A visit starts when the state is loaded from RunnerState. Detours to
 * other screens come back to the same visit, whose data is kept in `now`. Player input arrives in
 * OnAction and ends either in Leave, which goes back without a gadget, or in ReturnWithGadget.
 * Both lead through HandleStateExit, which winds the visit up once. Video offers are reported to
 * analytics along the way, at most once per gadget and visit.
 */
#include "run/states/GadgetSelectionState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/shop/NotEnoughCurrencyState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/DipToOrrinSequenceController.h"
#include "engine/drawing/Camera.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/movement/kinematics/CharacterPathKinematics.h"
#include "run/record/RunnerManager.h"
#include "run/record/RunnerStateData.h"
#include "run/screens/GadgetSelectionController.h"
#include "run/screens/GadgetSelectionUIController.h"
#include "run/states/RunnerEntryData.h"
#include "run/states/RunnerState.h"
#include "run/tutorials/GadgetSelectionTutorialController.h"
#include "screens/states/VqGameStateManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Tells the start or end of a visit from a detour: OnLoad, OnEnter and OnExit do their one-time
// work only when the neighbouring state is the run.
bool GadgetSelectionState::IsRun(const BaseGameState* state) const { return Is<RunnerState>(state); }

GadgetType GadgetSelectionState::SelectedGadget() const {
    return gameStateManager->gadgetsManager->GetCurrentlySelectedGadgetType();
}

void GadgetSelectionState::OnLoad(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnLoad(previousState, entryData);
    gadgetSelectionController = &dynamic_cast<GadgetSelectionController&>(*sceneController);
    gadgetSelectionUiController = &dynamic_cast<GadgetSelectionUIController&>(*uiController);
    // Coming back from another screen only the controllers are bound anew. The selection data, the
    // subscription to the hero and the popup count stay as the visit began them.
    if (!IsRun(previousState)) return;
    const auto selection = entryData.Record<GadgetSelectionData>();
    if (!selection) throw InvalidCastError("The gadget selection is opened with a GadgetSelectionData");
    now->gadgetSelectionData = *selection;

    VqGameStateManager& game = *gameStateManager;
    now->heroEvents = game.characterManager->selectedCharacter->characterAnimationEvents;
    // HandleStateExit takes this handler off again through the same heroEvents, so the reference
    // must stay unchanged during the visit.
    now->heroEvents->onShowHideGadgetSelectionUi.Add(this, &GadgetSelectionState::ShowUi);
    now->gadgetSelectionData.cameraFollowPlayer->camera->near = 0.2f;

    GadgetSelectionTutorialController& tutorial = *gadgetSelectionUiController->gadgetSelectionTutorialController;
    tutorial.Init(*game.tutorialManager, *game.bqTracker, *game.gadgetsManager);
    // TryStartTutorial stands first so that it is called in any case, even when the first-gadget
    // tutorial is already done and the result is false.
    const bool isFirstGadget = tutorial.TryStartTutorial() && !game.tutorialManager->IsFirstGadgetCollectTutorialDone();
    // The gift comes before the question whether the player has a board, so a board just given
    // counts. With one in hand the visit opens on it; otherwise, and on ordinary visits, nothing
    // is selected yet.
    if (isFirstGadget) game.gadgetsManager->TryGiveFreeGadgets(Tag());
    const bool teachesBoard = isFirstGadget && game.gadgetsManager->HasGadgetAmount(GadgetType::SupersonicBoard);
    game.gadgetsManager->SetCurrentlySelectedGadget(teachesBoard ? GadgetType::SupersonicBoard : GadgetType::None);
    if (isFirstGadget) tutorial.SkipUnlessGadgetIsOwned();

    // Arms HandleStateExit for this visit; without it the clean-up would be skipped from the
    // second visit on.
    now->stateExitHandled = false;
    gadgetSelectionController->Init(now->gadgetSelectionData);
    gadgetSelectionUiController->Init();
    ++game.runnerManager->runnerStateData->numOfGadgetPopUpsShown;
}

void GadgetSelectionState::OnEnter(BaseGameState* previousState, Value entryData) {
    BaseGameState::OnEnter(previousState, entryData);
    VqGameStateManager& game = *gameStateManager;
    game.videoClipManager->onVideoClipAvailabilityChange.Add(this, &GadgetSelectionState::OnVideoAvailabilityChanged);
    // This kind of entry data marks the way back from the currency screen. The purchase is tried
    // again at once for the gadget still selected, without showing the selection first.
    if (entryData.Record<NotEnoughCurrencyStateData>()) return TryPurchaseGadget();
    // The lists of shown gadgets and reported offers start over with a new visit only, so a detour
    // doesn't make an offer count twice.
    if (IsRun(previousState)) {
        game.gadgetsManager->ResetDisplayedGadgetsList();
        now->gadgetOffersDisplayed.clear();
    }
    gadgetSelectionUiController->OnEnter();
    RefreshVideoOffer();
}

void GadgetSelectionState::OnExit(BaseGameState* nextState, Value exitData) {
    BaseGameState::OnExit(nextState, std::move(exitData));
    gameStateManager->videoClipManager->onVideoClipAvailabilityChange.Remove(
        this, &GadgetSelectionState::OnVideoAvailabilityChanged);
    if (gadgetSelectionUiController) {
        gadgetSelectionUiController->gadgetSelectionTutorialController->TryStopTutorial();
        gadgetSelectionUiController->OnExit();
    }
    gadgetVideo.OnExit(nextState);
    // On a detour the visit stays open. After ReturnWithGadget the clean-up has already run with
    // true, and this call does nothing.
    if (IsRun(nextState)) HandleStateExit(false);
}

void GadgetSelectionState::OnAction(GameAction gameAction, Value actionData) {
    // While the fade of Leave is running, further input is dropped, so no purchase or second fade
    // can start.
    if (now->isLeaving) return;
    switch (gameAction) {
    case GameAction::BackButton:
    case GameAction::Close:
        Leave();
        break;
    case GameAction::Buy:
        TryPurchaseGadget();
        break;
    case GameAction::Left:
    case GameAction::Right:
        ScrollThroughGadgets(gameAction == GameAction::Right);
        break;
    case GameAction::Claim:
        Claim();
        break;
    default:
        BaseGameState::OnAction(gameAction, std::move(actionData));
    }
}

// Browsing

void GadgetSelectionState::ShowUi(bool show) {
    // The hero's animation events call this. Hiding needs just the animation, while showing loads
    // the selected gadget and notes it as displayed.
    if (!show) return gadgetSelectionUiController->PlayShowHideAnimation(false, false);
    gadgetSelectionController->LoadSelectedGadget();
    gameStateManager->gadgetsManager->TryAddGadgetToDisplayedList(SelectedGadget());
}

void GadgetSelectionState::ScrollThroughGadgets(bool next) {
    // Read before the tutorial hears of the click, so it tells how things stood before this
    // scroll. If scrolling was still being learnt, availability is asked for afresh below;
    // otherwise the last known value is used.
    const bool knewScrolling = gameStateManager->tutorialManager->IsGadgetScrollTutorialDone();
    gadgetSelectionUiController->gadgetSelectionTutorialController->OnScrollButtonClicked();
    const GadgetType shown = gadgetSelectionController->ChangeSelectedGadget(next);
    TryReportVideoOffer();
    gameStateManager->gadgetsManager->TryAddGadgetToDisplayedList(shown);
    if (!knewScrolling) RefreshVideoOffer();
    gadgetSelectionUiController->RefreshVideoClipAvailability(now->isVideoAvailable);
}

// Back to the run

void GadgetSelectionState::Leave() {
    // Until the player has collected a first gadget, Back and Close do nothing: the tutorial can't
    // be left this way.
    if (!gameStateManager->tutorialManager->IsFirstGadgetCollectTutorialDone()) return;
    // Set before the fade starts and cleared in ReturnToRunState, which the fade calls. In between
    // this state is still open but ignores input.
    now->isLeaving = true;
    gadgetSelectionUiController->gadgetSelectionTutorialController->TryStopTutorial();
    gadgetSelectionUiController->PlayShowHideAnimation(false, false);
    now->gadgetSelectionData.cameraFollowPlayer->dipToWhite->FadeInOut({this, &GadgetSelectionState::ReturnToRunState},
                                                                       2.25f);
}

void GadgetSelectionState::OnAppPause() {
    BaseGameState::OnAppPause();
    // During the fade the way back to the run is already fixed, so the pause is handed on to the
    // run state, which carries it out when it can.
    if (now->isLeaving) gameStateManager->Of<RunnerState>().PauseWhenPossible();
}

void GadgetSelectionState::ReturnToRunState() {
    if (!gameStateManager->ActiveStates().Contains(this)) return; // something has led out of the run meanwhile
    now->isLeaving = false;
    gameStateManager->Open<RunnerState>(
        std::make_shared<RunnerEntryData>(RunnerEntryData{.afterGadgetSelection = true}));
}

void GadgetSelectionState::ReturnWithGadget(bool afterVideo) {
    const GadgetsManager& gadgets = *gameStateManager->gadgetsManager;
    // The entry is put together before HandleStateExit, while the selection and the list of
    // displayed gadgets are still those the player saw.
    const RunnerEntryData entry{.afterGadgetSelection = true,
                                .afterVideo = afterVideo,
                                .gadgetObtained = true,
                                .selectedGadgetType = SelectedGadget(),
                                .firstGadgetShown = gadgets.FirstGadgetShown(),
                                .displayedGadgets = gadgets.DisplayedGadgetTypes()};
    gadgetSelectionUiController->PlayShowHideAnimation(false, true);
    // From under the video this state is closed without an exit of its own.
    HandleStateExit(true);
    gameStateManager->Open<RunnerState>(std::make_shared<RunnerEntryData>(entry));
}

void GadgetSelectionState::HandleStateExit(bool withGadget) {
    // The first call wins. After a claim, ReturnWithGadget calls with true and the later call from
    // OnExit, with false, returns here, so the controller hears of the gadget. After Leave only
    // the call from OnExit comes, with false.
    if (std::exchange(now->stateExitHandled, true)) return;
    gadgetSelectionController->OnExit(withGadget);
    now->heroEvents->onShowHideGadgetSelectionUi.Remove(this, &GadgetSelectionState::ShowUi);
    gadgetSelectionUiController->gadgetSelectionTutorialController->TryStopTutorial();
}

// Getting a gadget

void GadgetSelectionState::Claim() {
    // One action serves two buttons, told apart by the state the UI is in. Select takes the gadget
    // with no payment; any other state means the video offer.
    if (gadgetSelectionUiController->CurrentSelectionButtonState() != ClaimButtonActionTypes::Select)
        return WatchVideo();
    gadgetSelectionUiController->gadgetSelectionTutorialController->OnGadgetSelected();
    ReturnWithGadget(false);
}

void GadgetSelectionState::TryPurchaseGadget() {
    VqGameStateManager& game = *gameStateManager;
    const int price = game.gadgetsManager->GetGadgetPrices(SelectedGadget()).PriceOfOne();
    // Nothing has been given or taken at this point, so a purchase that fails here leaves no
    // trace. OnEnter calls this method again when the player returns with the currency data.
    if (!game.purchaseHelper->HasEnoughTokensToSpend(price)) {
        gadgetSelectionUiController->PlayShowHideAnimation(false, false);
        HandleNotEnoughCurrency(game, {"tokens", price, Tag(), NotEnoughCurrencyStateScenario::TokensForGadget});
        return;
    }

    // The gadget comes first: it writes nothing, so both changes are saved together.
    game.purchaseHelper->GiveGadgets(SelectedGadget(), 1, "tokens", now->gadgetSelectionData.runType);
    game.currencyManager->TakeCurrency("tokens", price, "", "gadget", "tokens", now->gadgetSelectionData.runType);
    game.gameAudioEventManager->PlaySpendTokens();
    // Paying with tokens has no clip between click and result, so both events are sent together.
    for (VideoEventType type : {VideoEventType::POPUP_CLICK, VideoEventType::COMPLETE})
        game.bqTracker->AddNoVideoOffersEvent(type, VideoFlow::InstantGadget, std::nullopt,
                                              game.runnerManager->runnerStateData->numOfGadgetPopUpsShown,
                                              GetOfferEventData(), "tokens", Tag());
    ReturnWithGadget(true);
}

void GadgetSelectionState::WatchVideo() {
    // Two separate checks: with no clip ready the click is ignored, while an offer that has lapsed
    // also has its button updated. Only after both is the click reported and the UI hidden.
    if (!gameStateManager->videoClipManager->VideoReady()) return;
    if (!gadgetVideo.IsStillAvailable()) return gadgetSelectionUiController->RefreshVideoClipAvailability(false);
    gadgetSelectionUiController->PlayShowHideAnimation(false, true);
    ReportVideoOfferEvent(VideoEventType::POPUP_CLICK, VqVideoClipManager::EmptyRewardedAdData);
    gadgetVideo.Watch({this, &GadgetSelectionState::VideoClipCompletionCallback});
}

void GadgetSelectionState::VideoClipCompletionCallback(const RewardedAdData& adData) {
    // A clip that wasn't completed is reported as failed and earns nothing.
    if (!adData.IsCompleted()) return ReportVideoOfferEvent(VideoEventType::FAIL, adData);
    // Gadgets are held as currencies under ids of their own, so the reward is one unit of the
    // selected gadget's currency. It is given before the run is opened again.
    gameStateManager->currencyManager->Give({.currency = GadgetsManager::GetGadgetCurrencyId(SelectedGadget()),
                                             .amount = 1,
                                             .reason = "gadget",
                                             .item = "video"});
    ReportVideoOfferEvent(VideoEventType::COMPLETE, adData);
    ReturnWithGadget(true);
}

// What is offered, and what analytics hear of it

void GadgetSelectionState::OnVideoAvailabilityChanged(bool) {
    // The subscription lasts until OnExit, so news can arrive while another state lies on top. It
    // is ignored then, as the player isn't looking at the offer.
    if (gameStateManager->CurrentState() != this) return;
    RefreshVideoOffer();
    gameStateManager->gadgetsManager->TryAddGadgetToDisplayedList(SelectedGadget());
}

void GadgetSelectionState::RefreshVideoOffer() {
    // The answer is kept in `now`, because scrolling and TryReportVideoOffer use it without asking
    // again.
    now->isVideoAvailable = gadgetVideo.IsAvailable();
    gadgetSelectionUiController->RefreshVideoClipAvailability(now->isVideoAvailable);
    TryReportVideoOffer();
}

void GadgetSelectionState::TryReportVideoOffer() {
    // A gadget the player already owns isn't offered for a video, so there is nothing to report.
    if (!now->isVideoAvailable || gameStateManager->gadgetsManager->HasGadgetAmount(SelectedGadget())) return;
    // insert yields true only for a gadget not yet in the set. Scrolling from one gadget to the
    // next and back reports each of them once, not the first one twice.
    if (now->gadgetOffersDisplayed.insert(SelectedGadget()).second)
        ReportVideoOfferEvent(VideoEventType::POPUP_SHOW, VqVideoClipManager::EmptyRewardedAdData);
}

// Purchases and video events both carry these details. They follow the current selection, so they
// must be gathered while the gadget in question is still selected.
Json GadgetSelectionState::GetOfferEventData() const {
    return Json::Object({{"RunType", now->gadgetSelectionData.runType},
                         {"SpeedAtPickup", now->gadgetSelectionData.characterPathKinematics->runningSpeed},
                         {"GadgetID", GadgetsManager::GetGadgetCurrencyId(SelectedGadget())}});
}

void GadgetSelectionState::ReportVideoOfferEvent(VideoEventType type, const RewardedAdData& adData) {
    using enum VideoEventType;
    const RunnerStateData& run = *gameStateManager->runnerManager->runnerStateData;
    const bool hasFailed = type == FAIL || type == CALLBACK_FAIL;
    // Showing and clicking happen before there is a clip and come with empty ad data, so they
    // carry no provider. COMPLETE adds the provider, and FAIL adds both the provider and the
    // reason.
    const bool isResult = hasFailed || type == COMPLETE;
    Json details = GetOfferEventData();
    if (isResult) details.Set("ProviderId", adData.provider);
    if (hasFailed) details.Set("FailReason", VqBigQueryTracker::GetFailReason(adData));
    details.Set("WorldId", run.analyticsLastWorldName);
    gameStateManager->bqTracker->AddVideoOfferEvent(type, VideoFlow::InstantGadget, std::nullopt, "",
                                                    run.numOfGadgetPopUpsShown, std::nullopt, Tag(), details, isResult);
}

}
