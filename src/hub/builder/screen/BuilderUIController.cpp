/*
 * Shows and hides the builder's screen, runs the price tags of one world and turns button presses
 * into game actions. Init has to come first: it stores the camera and callbacks, listens to the
 * builder's events and makes the tags. From then on showing, hiding and buying play labels of one
 * shared sequence, and a single flag tells its end handler which event to raise. Tags take their
 * content from the builder's progress and the balances; a scroll between worlds hides them and may
 * bring them back.
 */
#include "hub/builder/screen/BuilderUIController.h"

#include <limits>

#include "core/localisation/L10n.h"
#include "economy/videos/VqVideoClipManager.h"
#include "engine/drawing/Camera.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderScrollController.h"
#include "hub/builder/BuilderTutorialController.h"
#include "hub/builder/prices/BuilderUpgradeConfig.h"
#include "hub/builder/screen/AttractionUpgradeButtonUIController.h"
#include "hub/builder/world/AttractionController.h"
#include "kinds/BuilderEvents.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/fitting/ScreenOffsetAdjuster.h"
#include "screens/kit/Piece.h"
#include "screens/kit/StoryLine.h"
#include "screens/numbers/CurrencyUIController.h"
#include "screens/numbers/ScorePanelController.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

// The game state manager and its builder manager have to exist before Init, which already comes
// through here.
BuilderManager& BuilderUIController::Builder() const { return *gameStateManager->builderManager; }

void BuilderUIController::Init(Camera& camera, AddVideoObjectShowEvent videoShown,
                               StartUpgradeAnimationEvent startUpgrade) {
    // The camera and the world index are stored ahead of the tags, since making them reads both.
    worldCamera = &camera;
    onAddVideoObjectShowEvent = std::move(videoShown);
    onStartUpgradeAnimation = std::move(startUpgrade);
    // Fixed for the life of the screen. The tags belong to this world, and OnScrollEnd compares
    // against it when another one comes into view.
    worldIndex = Builder().CurrentWorldIndex();
    SetUiHooksEnabled(true);

    BindButton(*closeButton, GameAction::Close, Value());
    BindButton(*goButton, GameAction::Go, Value());
    // Raises the same action as the go button; TryShowGoButton leaves one of the two active.
    BindButton(*playButton, GameAction::Go, Value());
    BindButton(*shopButton, GameAction::Shop, Value());
    BindButton(*boxesButton, GameAction::BountyBoxes, Value());
    SpawnAttractionUpgradeButtons();

    showHideSequence->onEndDelegate.Assign({this, &BuilderUIController::OnUIAnimationFinished});
    showHideSequence->Play("INIT", true);
    scorePanelController->Init(Builder().data->dirtContrastFinal);
    UpdateHighScore();
}

void BuilderUIController::OnUnload() {
    // The events are static and hold this object as their listener, so they have to let go of it
    // before it is gone.
    SetUiHooksEnabled(false);
    showHideSequence->onEndDelegate.Clear();
    onStartUpgradeAnimation = nullptr;
    OffsetedUIController::OnUnload();
}

void BuilderUIController::OnLateUpdate() {
    OffsetedUIController::OnLateUpdate();
    // Runs late in the frame and places the tags again if the screen or the lens has changed since
    // the last placing.
    if (AreTagsElsewhere()) AdjustButtonPositions();
}

/// A phone has unfolded, or its home indicator has come or gone. Hidden tags are placed when they are shown.
bool BuilderUIController::AreTagsElsewhere() const {
    // Compared with what AdjustButtonPositions noted last, so one change leads to one placing and
    // not to one in each frame.
    const bool hasMoved =
        GetComponent<Rectangle>()->Size() != adjustedFor || worldCamera->Projection() != adjustedForLens;
    return hasMoved && std::ranges::any_of(upgradeButtons, [](const auto& button) { return button->ButtonVisible(); });
}

void BuilderUIController::SetUiHooksEnabled(bool listen) {
    using Events = BuilderEvents;
    using This = BuilderUIController;
    // One list serves both directions, so whatever is added with true is taken away with false. A
    // new event belongs here and not in Init.
    Events::onAttractionUpgradeIntroStart.AddOrRemove(listen, this, &This::OnAttractionUpgradeIntroStart);
    Events::onAttractionUpgradeMultiplierVfxStart.AddOrRemove(listen, this,
                                                              &This::OnAttractionUpgradeMultiplierVfxStart);
    Events::onBuilderScrollStart.AddOrRemove(listen, this, &This::OnScrollStart);
    Events::onBuilderScrollEnd.AddOrRemove(listen, this, &This::OnScrollEnd);
}

void BuilderUIController::BindButton(GameActionButton& button, GameAction action, Value data) {
    // The press reports UiButtonDown and the click the given action. The data goes with the click
    // alone: for a price tag it is the attraction's index.
    button.RegisterDown(*gameStateManager, GameAction::UiButtonDown);
    button.RegisterClick(*gameStateManager, action, std::move(data));
}

void BuilderUIController::InitCurrencyPanel(bool init) {
    if (init)
        currencyUIController->Init(*gameStateManager->currencyManager, *gameStateManager->uiManager);
    else
        currencyUIController->DeInit();
}

void BuilderUIController::UpdateHighScore() {
    scorePanelController->SetData(gameStateManager->userManager->GetLocalUser().highScore);
}

void BuilderUIController::SetBlockTouches(bool block) { touchBlocker->SetActive(block); }

void BuilderUIController::ShowWorldName(int world) {
    worldName->SetText(L10n::GetText(Builder().data->islands[world]->nameKey));
}

// Showing and hiding

void BuilderUIController::ShowUI(bool showUpgradeButtons) {
    TryShowGoButton();
    // The world in view, which need not be worldIndex, the one the tags were made for.
    ShowWorldName(Builder().builderScrollController->WorldIndex());
    showHideSequence->Play("SHOW", false);
    gameStateManager->eventBus->CurrencyPanelShow();
    if (showUpgradeButtons) ShowUpgradeButtons();
    // Stays true after the animation has ended, until HideUI or a purchase clears it. OnScrollEnd
    // relies on that to know that the screen is shown.
    isShowOrHideUIAnimationPlaying = true;
}

void BuilderUIController::ShowUIAfterUpgrade() {
    ShowUI(true);
    // Undoes the lock that OnUpgradeButtonClicked put on the tags.
    SetUpgradeButtonsClickEnabled(true);
}

void BuilderUIController::HideUI() {
    // Cleared before the sequence plays, so that its end is reported as a hide and a scroll that
    // ends meanwhile does not bring the tags back.
    isShowOrHideUIAnimationPlaying = false;
    HideUpgradeButtons();
    showHideSequence->Play("HIDE", false);
}

void BuilderUIController::TryShowGoButton() {
    // When a boss fight is due, the go button replaces the play button and the balances disappear;
    // otherwise it is the other way round.
    const bool isBossFight = Builder().IsBossFight();
    goButton->GetObject().SetActive(isBossFight);
    playButton->GetObject().SetActive(!isBossFight);
    currencyUIController->GetObject().SetActive(!isBossFight);
}

void BuilderUIController::OnUIAnimationFinished(Pentaro::Orrin::OrrinSequence&) {
    // The flag decides, not the label that was played. BUILD therefore ends as a hide too, because
    // OnUpgradeButtonClicked clears the flag.
    if (isShowOrHideUIAnimationPlaying)
        BuilderEvents::onShowUIAnimationFinished();
    else
        BuilderEvents::onHideUIAnimationFinished();
}

// The price tags

void BuilderUIController::SpawnAttractionUpgradeButtons() {
    const BuilderData& data = *Builder().data;
    for (const AttractionData& attraction : data.attractions) {
        const int index = attraction.attractionIndex;
        // Attractions of other worlds, and those with nothing left to upgrade, get no tag at all.
        // Later loops over the tags thus may see fewer entries than the world has attractions.
        if (attraction.worldIndex != worldIndex || !Builder().NextUpgrade(index)) continue;
        auto& button = Instantiate(*data.upgradeButtonPrefab, attractionUpgradeButtonsPlacehodler.Get());
        upgradeButtons.emplace_back(&button);
        button.Init(*worldCamera, *this, attraction);
        button.worldPosition = attraction.upgradeButtonPosition;
        button.worldIndex = worldIndex;
        button.attractionIndex = index;
        // World 0 and attraction 2 add "_W1_A3" to the name, counting from one.
        if (Builder().useFriendlyHierarchyNames)
            button.SetName(Format("{0}_W{1}_A{2}", button.Name(), worldIndex + 1, index + 1));
        // Tags start hidden; ShowUpgradeButtons brings them in.
        button.SetUpgradeButtonVisible(false, true, 0);
        BindButton(*button.gameActionButton, GameAction::UpgradeAttraction, index);
        BindButton(*button.freeVideoButton, GameAction::WatchVideo, index);
    }
    AdjustButtonPositions();
    // Starts the wait for a video now, so OnVideoUpdate does not ask in the first three seconds.
    lastTimeCheckedForVideo = Clock::SinceStart();
}

void BuilderUIController::AdjustButtonPositions() {
    constexpr int Rightmost = 1;
    constexpr int Leftmost = 3;
    // The two outer tags are known by fixed attraction indexes, 3 on the left and 1 on the right.
    // The others pass false for both.
    for (const auto& button : upgradeButtons)
        button->UpdateUiPosition(button->attractionIndex == Leftmost, button->attractionIndex == Rightmost);
    // Noted after the placing, for AreTagsElsewhere to compare with.
    adjustedFor = GetComponent<Rectangle>()->Size();
    adjustedForLens = worldCamera->Projection();
}

void BuilderUIController::ShowUpgradeButtons() {
    AdjustButtonPositions(); // a lesson holds its button where it was, also when the phone unfolds
    float delay = 0.2f;
    for (const auto& button : upgradeButtons) {
        if (Builder().NextUpgrade(button->attractionIndex)) button->SetUpgradeButtonVisible(true, false, delay);
        // Grows for a skipped tag as well, so the others keep their turn. If the second of three
        // is finished, the first comes at 0.2 and the third at 0.3 seconds. The upgrade is asked
        // for again because it may have been the last one since the tags were made.
        delay += 0.05f;
    }
    // Has to follow the loop, since it passes over tags that are not visible.
    RefreshUpgradeButtons();
}

void BuilderUIController::RefreshUpgradeButtons() {
    // Two passes are needed, as no tag can tell whether its priority is the lowest before all have
    // been seen. The first pass counts hidden tags too.
    int lowestPriority = std::numeric_limits<int>::max();
    for (const auto& button : upgradeButtons) {
        const BuilderUpgradeData* upgrade = Builder().NextUpgrade(button->attractionIndex);
        if (upgrade && upgrade->videoRewardEnabled)
            lowestPriority = std::min(lowestPriority, upgrade->rewardedVideoPriority);
    }
    for (const auto& button : upgradeButtons) {
        const BuilderUpgradeData* upgrade = Builder().NextUpgrade(button->attractionIndex);
        if (!upgrade || !button->ButtonVisible()) continue;
        const int levels = Builder().data->GetAttractionLevelsCount(worldIndex, button->attractionIndex);
        button->RefreshUi(*upgrade, levels, upgrade->levelIndex, *gameStateManager->currencyManager, false);
        // Lower numbers win. With priorities 2, 1 and 3 the lowest is 1, and the second argument
        // is true for that tag alone; equal lowest ones all get true. If no upgrade has a video,
        // the lowest stays at the maximum and the first argument is false throughout.
        button->SetFreeButtonEnable(upgrade->videoRewardEnabled, lowestPriority >= upgrade->rewardedVideoPriority);
    }
    UpdateVideoAvailability();
}

void BuilderUIController::HideUpgradeButtons() {
    for (const auto& button : upgradeButtons)
        if (button->ButtonVisible()) button->SetUpgradeButtonVisible(false, false, 0);
}

void BuilderUIController::HideUpgradeButtonsOnUpgrade(int upgradingAttractionIndex, float delay) {
    for (const auto& button : upgradeButtons) {
        if (!button->ButtonVisible()) continue;
        const bool isUpgrading = button->attractionIndex == upgradingAttractionIndex;
        // The tag that was bought stays longest at first, with a fixed half second, and does not
        // use up a step. Starting from 0.2, the others go at 0.2, 0.23 and 0.26 seconds.
        button->SetUpgradeButtonVisible(false, false, isUpgrading ? 0.5f : delay);
        if (!isUpgrading) delay += 0.03f;
    }
}

void BuilderUIController::SetUpgradeButtonsClickEnabled(bool clickable) {
    for (const auto& button : upgradeButtons) button->SetClickable(clickable);
}

// Buying

void BuilderUIController::FillProgress(int attraction) {
    const BuilderStateLogic& progress = Builder().StateLogic();
    // The fill comes from the progress as it stands now, so the purchase has to be entered there
    // before this call. An attraction without a tag changes nothing.
    for (const auto& button : upgradeButtons)
        if (button->attractionIndex == attraction)
            button->SetProgressBarProgressFill(progress.GetAttractionUpgradesCount(attraction),
                                               progress.GetAttractionLevelIndex(attraction), true);
}

void BuilderUIController::OnUpgradeButtonClicked(int attraction) {
    constexpr float Delay = 0.2f;
    // Cleared first, for the same reasons as in HideUI.
    isShowOrHideUIAnimationPlaying = false;
    HideUpgradeButtonsOnUpgrade(attraction, Delay);
    // No second purchase can start from a tag during the show. ShowUIAfterUpgrade turns the clicks
    // on again.
    SetUpgradeButtonsClickEnabled(false);
    // Gets the same delay as the first of the other tags, so both begin to leave together.
    showHideSequence->Play("BUILD", false, showHideSequence->PlayFlags(), Delay);
}

void BuilderUIController::StartUpgradeAnimation(int attraction, Vector3 buttonPosition) {
    onStartUpgradeAnimation(attraction, buttonPosition);
}

// Videos

bool BuilderUIController::CheckVideoAvailability() const {
    // The tutorial is tested first: until it is done, the clip manager is not asked and so reports
    // nothing.
    return gameStateManager->tutorialManager->IsBuilderTutorialDone() &&
           gameStateManager->videoClipManager->CheckAndReportVideoClipAvailability(VideoFlow::RepairMonument, true);
}

void BuilderUIController::OnVideoUpdate() {
    // Strictly more than the interval: after a check at 10 seconds, 13.0 is still too early.
    if (Clock::SinceStart() - lastTimeCheckedForVideo > CheckForVideoInterval) UpdateVideoAvailability();
}

void BuilderUIController::UpdateVideoAvailability() {
    UpdateVideoAvailability(CheckVideoAvailability(), true);
    // A check made by RefreshUpgradeButtons resets the wait as well, so the next poll comes a full
    // interval after it.
    lastTimeCheckedForVideo = Clock::SinceStart();
}

void BuilderUIController::UpdateVideoAvailability(bool videoAvailable, bool reportEvents) {
    // One answer serves all visible tags. Hidden ones are left out and catch up through the
    // refresh when they are shown.
    for (const auto& button : upgradeButtons)
        if (button->ButtonVisible()) button->UpdateVideoAvailability(videoAvailable, reportEvents);
}

void BuilderUIController::OnVideoButtonVisible(bool videoAvailable, int attraction, int price,
                                               const std::string& reason) {
    onAddVideoObjectShowEvent(videoAvailable, attraction, price, reason);
}

// What happens in the world

void BuilderUIController::OnAttractionUpgradeIntroStart(const AttractionUpgradeData&) {
    // The counterpart is CurrencyPanelShow in ShowUI.
    gameStateManager->eventBus->CurrencyPanelHide();
}

void BuilderUIController::OnAttractionUpgradeMultiplierVfxStart(const AttractionUpgradeData& upgrade) {
    // The origins are indexed by level, so an attraction's data needs an entry for each level that
    // can be reached.
    scorePanelController->AnimateShow(*upgrade.attraction, upgrade.levelIndex,
                                      upgrade.attractionData->multiplierVfxOrigins[upgrade.levelIndex],
                                      *gameStateManager->uiManager->uiCamera, *worldCamera);
}

void BuilderUIController::OnScrollStart(int, int newWorld, bool) {
    HideUpgradeButtons();
    // The name changes as the scroll starts, not when it arrives.
    ShowWorldName(newWorld);
}

void BuilderUIController::OnScrollEnd(int, int newWorld, bool isUnlockWorld) {
    // Tags return only in the world they were made for and only while the screen is shown. After
    // the scroll of an unlock they stay hidden.
    if (newWorld == worldIndex && !isUnlockWorld && isShowOrHideUIAnimationPlaying) ShowUpgradeButtons();
}

void BuilderUIController::Register() {
    using This = BuilderUIController;
    // The names under Uses are the labels that this class passes to the sequence, so a new label
    // in a Play call belongs there too.
    Class<This, OffsetedUIController>("BuilderUIController")
        .Field("CloseButton", &This::closeButton)
        .Field("GoButton", &This::goButton)
        .Field("PlayButton", &This::playButton)
        .Field("ShopButton", &This::shopButton)
        .Field("BoxesButton", &This::boxesButton)
        .Field("AttractionUpgradeButtonsPlacehodler", &This::attractionUpgradeButtonsPlacehodler)
        .Field("ScorePanelController", &This::scorePanelController)
        .Field("CurrencyUIController", &This::currencyUIController)
        .Field("BuilderTutorialController", &This::builderTutorialController)
        .Field("TouchBlocker", &This::touchBlocker)
        .Field("ShowHideSequence", &This::showHideSequence)
        .Uses({"INIT", "SHOW", "HIDE", "BUILD"})
        .Field("WorldName", &This::worldName)
        .Field("StoryLine", &This::storyLine)
        .Call("UpdateHighScore", &This::UpdateHighScore, 2727086645904008296u);
}

}
