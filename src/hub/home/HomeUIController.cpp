/*
 * Runs the paper round the hub: it ties the buttons to game actions, shows and hides the whole,
 * and keeps badges, timers, tabs and the name in step with the managers. OnAwake binds the
 * buttons, Init takes the scene and leaves the paper hidden, OnEnter refreshes it, and then
 * OnUpdate polls the managers through UpdateUi in each frame. Two flags are shared by nearly all
 * of this: isUiShown, whether the paper counts as shown, and the fade group's takesTouches. They
 * mostly change together, but below a dialog the paper is shown and takes no touches.
 */
#include "hub/home/HomeUIController.h"

#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "economy/boxes/BoxesLabelController.h"
#include "engine/content/ContentCheck.h"
#include "engine/drawing/Camera.h"
#include "engine/interface/FadeGroup.h"
#include "engine/interface/layout/LinearGroup.h"
#include "engine/registry/Class.h"
#include "engine/time/Clock.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeState.h"
#include "hub/home/HomeTutorialController.h"
#include "hub/home/Markers.h"
#include "hub/home/PosterName.h"
#include "hub/home/SelectWorldPanelUIController.h"
#include "hub/offers/SpecialOfferButtonController.h"
#include "hub/offers/UpdateBannerController.h"
#include "news/button/ManualNewsButtonController.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/GameActionButton.h"
#include "screens/buttons/UIManager.h"
#include "screens/kit/Piece.h"
#include "screens/numbers/ImageTextController.h"
#include "screens/numbers/TimerTextHelper.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/VqGameStateManager.h"
#include "sequencer/OrrinSequence.h"
#include "user/UserManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqGameWallManager.h"
#include "user/services/VqGridManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void HomeUIController::OnAwake() {
    OffsetedUIController::OnAwake();
    VqGameStateManager& game = *gameStateManager;
    goButton->RegisterClick(game, GameAction::Go);
    builderButton->RegisterClick(game, GameAction::Builder, ToBuilderScenario::StartTransitionToCurrentWorld);
    characterSelectionButton->RegisterClick(game, GameAction::CharacterSelection);
    shopButton->RegisterClick(game, GameAction::Shop);
    newsButton->actionButton->RegisterClick(game, GameAction::ManualNews);
    nemboButton->RegisterClick(game, GameAction::Nembo);
    videoGalleryButton->RegisterClick(game, GameAction::VideoGalery);
    settingsButton->RegisterClick(game, GameAction::Settings);
    bountyBoxButton->RegisterClick(game, GameAction::BountyBoxes);
    watchVideoButton->RegisterClick(game, GameAction::WatchVideo);
    specialEventsButton->RegisterClick(game, GameAction::EventsDialog);
    tokenEventsButton->RegisterClick(game, GameAction::TokenEventsDialog);
    scoreEventsButton->RegisterClick(game, GameAction::ScoreEventsDialog);
    specialOfferButtonController->Init(game);
    // WhenDestroyed removes this same pair of object and method, so the two lines must change
    // together.
    VqEventBus::onUserStateRestored.Add(this, &HomeUIController::OnRestore);
    // Adds the partner's tabs to a column of this screen, so they are there before Init lays
    // anything out.
    DromelAwake();
}

// The event is static and outlives this screen. If the handler stayed, a later restore would call
// into a destroyed object.
void HomeUIController::WhenDestroyed() { VqEventBus::onUserStateRestored.Remove(this, &HomeUIController::OnRestore); }

void HomeUIController::Init(HomeController& scene) {
    VqGameStateManager& game = *gameStateManager;
    // Kept first, since PlaceStowaway, the skin bubble and UpdateUi reach the scene through it
    // without a test for null.
    homeController = &scene;
    // Before the first run nothing leads away but Play: to come back would begin the story anew.
    if (game.tutorialManager->IsRunningTutorialDone()) newsButton->Initialize(*game.manualNewsInteraction);
    boxesLabelController->Init(*game.boxesManager, *game.currencyManager, game);
    selectWorldPanelUi->Init(game);
    SetUpWorldPanel();
    UpdateSpecialEventUi();
    // This also clears isUiShown, so HideUI does nothing until the paper has been shown once.
    ShowHomeUI(false, true); // a pop-up or the intro may come first
}

// Takes its values from the builder at the moment of the call and doesn't follow later changes.
// That is why Init calls it and OnRestore calls it again, when restored progress may name other
// worlds.
void HomeUIController::SetUpWorldPanel() {
    BuilderManager& builder = *gameStateManager->builderManager;
    selectWorldPanelUi->SetupUi(builder.CurrentWorldIndex(), builder.SelectedWorldIndex(),
                                builder.StateLogic().MustUnlockWorld(), builder.IsBossFight());
}

void HomeUIController::OnRestore() {
    SetUpWorldPanel();
    tutorialController->OnRestore();
}

void HomeUIController::OnEnter() {
    // Frees the skin bubble, which SetMarkerPosition holds still during a transition.
    isTransitioning = false;
    Refresh();
}

void HomeUIController::Refresh() {
    // Makes the next UpdateScoreEventUi ask anew for unclaimed rewards. While the paper is hidden
    // that method isn't run, so the flag waits until it is shown.
    hasToCheckRewardsSE = true;
    boxesLabelController->UpdateBoxCount();
    // Both copies get the number, because PlaceHighScore may change from one to the other in any
    // frame.
    for (ImageTextController* shown : {highScoreUi.Get(), highScoreInName.Get()})
        shown->SetValue(gameStateManager->userManager->GetLocalUser().highScore, true);
    // Done at once, so that the first picture of the visit doesn't show the state of the last one.
    UpdateUi();
}

// The tutorial, the bubble and the update's banner go in either case. Then the paper is hidden at
// once, or stays behind a dialog.
void HomeUIController::OnExit(bool keepsPoster) {
    boxesLabelController->OnExit();
    tutorialController->TryStopTutorial();
    TryEnableSkinMarker(false);
    if (IsUpdateBannerShown()) updateBannerController->CloseDialog();
    if (!keepsPoster) return HideUI(false, true);
    // ShowHomeUI isn't used here, because it would let the paper take touches. Both flags must be
    // set before Refresh: UpdateUi brings the event tabs up to date only while isUiShown is true,
    // and leaves the name's shape alone only while takesTouches is false.
    isUiShown = true;
    uiGroup->takesTouches = false;
    showHideUISeq->Play(true, true);
    Refresh();
}

// Showing and hiding

void HomeUIController::ShowHomeUI(bool enable, bool instant) {
    // Sets the flags at once, though the sequence may still be running. Whoever asks IsUiShown
    // learns what was last ordered, not what can be seen yet.
    isUiShown = enable;
    uiGroup->takesTouches = enable;
    if (enable) {
        showHideUISeq->Play(true, false);
        boxesLabelController->UpdateLabel();
    } else {
        showHideUISeq->Play("HIDE", instant);
    }
}

void HomeUIController::HideUI(bool toCharacterSelection, bool instant) {
    // A second call returns here, so it neither plays the sequence again nor changes the direction
    // chosen by the first.
    if (!isUiShown) return;
    // The parameter has to be in place before ShowHomeUI starts the sequence.
    showHideUISeq->SetBoolParameter(0, toCharacterSelection);
    ShowHomeUI(false, instant); // tabs and marks leave with the paper
    TryEnableSkinMarker(false);
}

void HomeUIController::LetSunRise() {
    // Call this before HideUI, which clears isUiShown: afterwards the sun would no longer be laid
    // on the name's. It is placed before it is made active, so that it doesn't appear at its old
    // place.
    if (isUiShown) posterName->PutOnSun(*risingSun); // else the player comes from the island, and it stands already
    risingSun->GetObject().SetActive(true);
}

void HomeUIController::TryShowTutorialAndMainUi(bool tutorialAllowed, bool fromIntro, bool goButtonAttention) {
    // Must read isUiShown before it is set below. With a tutorial allowed, the tutorial's
    // controller answers whether the paper still has to be shown. Without one, only a hidden paper
    // is shown, so one that is already there doesn't play its entrance twice.
    const bool show = tutorialAllowed ? tutorialController->TryShowTutorial(isUiShown) : !isUiShown;
    uiGroup->takesTouches = true;
    // Set even if nothing is played here, since the paper then stands already or the tutorial has
    // seen to it. OnExit and HideUI rely on the flag.
    isUiShown = true;
    if (show) ShowHomeUI(true, false);
    EnableLightning(fromIntro || goButtonAttention || gameStateManager->builderManager->IsBossFight());
}

void HomeUIController::EnableUi(bool enable) {
    for (const auto& button :
         {goButton, builderButton, characterSelectionButton, shopButton, newsButton->actionButton, nemboButton,
          videoGalleryButton, settingsButton, bountyBoxButton, specialEventsButton, tokenEventsButton})
        button->SetEnabled(enable);
}

// Registered by name below, so content can call it. It acts only while home is current and also
// the next state: if another screen has been chosen in the meantime, that choice stands.
void HomeUIController::ChangeStateToCharacterScreen() {
    VqGameStateManager& game = *gameStateManager;
    if (game.IsCurrent<HomeState>() && Is<HomeState>(game.NextState()))
        game.Of<HomeState>().NavigateToCharacterScreen();
}

// Each frame

void HomeUIController::OnUpdate() {
    OffsetedUIController::OnUpdate();
    UpdateUi();
    if (IsUpdateBannerShown()) updateBannerController->OnUpdate();
}

void HomeUIController::OnLateUpdate() {
    OffsetedUIController::OnLateUpdate();
    specialOfferButtonController->OnLateUpdate();
    // Left to the late update, so that several tabs switched in one frame cost a single dissolve.
    MoveTabsSoftly();
}

void HomeUIController::UpdateUi() {
    VqGameStateManager& game = *gameStateManager;
    // Comes before the layout, which counts active tabs. What is switched after the layout steps
    // is counted a frame later, if it stands in a column.
    if (isUiShown) {
        UpdateTokenEventUi();
        UpdateScoreEventUi();
    }
    if (uiGroup->takesTouches) posterName->SetOneLine(IsCrowded()); // it keeps its shape below a dialog
    FitTabs();
    PlaceOffers();
    PlaceHighScore();
    UpdateSpecialEventUi();
    // Needs the grid, the wall and a finished running tutorial. It is asked in each frame, so the
    // button appears as soon as the last of them is ready.
    nemboButton->GetObject().SetActive(game.gridManager->Ready() && game.gameWallManager->isAvailable &&
                                       game.tutorialManager->IsRunningTutorialDone());
    boxesLabelController->UpdateLabel();
    specialOfferButtonController->OnUpdate();
    if (newCharacterSkinNotificationLabel->ActiveSelf()) homeController->SetMarkerAnchorPosition(); // the camera moves
    const CharacterCustomizations& roster = *game.characterManager->characterCustomizations;
    Markers::Bob(*newCharacterSkinNotificationLabel, roster.hsSkinMarkerOscillationSpeed,
                 roster.hsSkinMarkerOscillationAmplitude);
}

/// Those that show, also in a column within the column.
static int CountTabs(const Transform& column) {
    // An inner column counts for its tabs and not for itself: three buttons beside an inner column
    // with two make five. A hidden inner column adds nothing, whatever its children are set to.
    // ActiveSelf looks at the tab's own switch, so hiding the whole paper doesn't change the
    // count.
    int count = 0;
    for (const Transform* child : column.Children())
        if (child->GetObject().ActiveSelf()) count += child->GetComponent<VerticalGroup>() ? CountTabs(*child) : 1;
    return count;
}

/// An advert's banner takes some of its height.
bool HomeUIController::IsPosterLow() const {
    // Measures the name's parent, not the name, whose own shape may change with the answer. A
    // height of 939 is low, 940 is not.
    constexpr float LeastHeight = 940; // for a name in two lines
    return posterName->GetRectangle().ParentRectangle()->Size().y < LeastHeight;
}

/// The right column stands above the island, so it reaches the name sooner.
bool HomeUIController::IsCrowded() const {
    constexpr int MostAtLeft = 4, MostAtRight = 2;
    // Any one reason is enough: a fifth tab at the left crowds the name, and so does a third at
    // the right.
    return IsPosterLow() || IsUpdateBannerShown() || CountTabs(*tabColumns[0]) > MostAtLeft ||
           CountTabs(*tabColumns[1]) > MostAtRight;
}

/// Six at the left reach even the small name, if the poster is low.
void HomeUIController::FitTabs() {
    constexpr int MostBelowName = 5;
    // On a poster 900 high, five tabs keep their full size and a sixth shrinks the column to 0.85.
    // On one 1000 high, six stay at full size, as the name is in one line by then.
    const bool fits = !IsPosterLow() || CountTabs(*tabColumns[0]) <= MostBelowName;
    tabColumns[0]->SetLocalScale(Vector3(fits ? 1 : 0.85f));
}

/// Above the island. More than three would reach even the small name, and any reach an update's banner, so those begin
/// below it.
void HomeUIController::PlaceOffers() {
    constexpr int MostAboveIsland = 3;
    constexpr float AboveIsland = 494, AtTheFoot = 284; // from the lower edge of the screen
    Rectangle& column = *tabColumns[1]->GetComponent<Rectangle>();
    // This limit is one higher than that of IsCrowded. A third tab at the right puts the name in
    // one line but leaves the column at 494, and the fourth moves it down to 284.
    const bool fits = CountTabs(*tabColumns[1]) <= MostAboveIsland && !IsUpdateBannerShown();
    const Vector2 place(0, fits ? AboveIsland : AtTheFoot);
    // Runs in each frame, so the place is written only when it differs.
    if (column.AnchoredPosition() != place) column.SetAnchoredPosition(place);
}

/// Once all islands are won, beating it is what is left to do: then the name's sun carries it, if that is large enough.
void HomeUIController::PlaceHighScore() {
    // A crowded name is in one line, and its sun is then too small for the number. The two places
    // get opposite values, so the score is never shown twice or lost.
    const bool isInName = gameStateManager->builderManager->AllBossesDefeated() && !IsCrowded();
    highScorePlace->SetActive(!isInName);
    highScorePlaceInName->SetActive(isInName);
}

/// Where one comes or goes, its neighbours hop aside.
void HomeUIController::MoveTabsSoftly() {
    const Transform& foot = *settingsButton->GetTransform().Parent();
    const int tabs = CountTabs(*tabColumns[0]) + CountTabs(*tabColumns[1]) + CountTabs(foot);
    // The exchange stores the new sum and hands back the old one. Going from 3 + 2 + 2 to 4 + 2 +
    // 2 dissolves once, and the next frame finds 8 equal to 8. If one tab comes while another
    // goes, the sum stays and nothing dissolves. As shownTabs starts at 0, the first tabs to
    // appear dissolve too.
    if (std::exchange(shownTabs, tabs) != tabs) gameStateManager->sceneControllerManager->DissolvePicture();
}

bool HomeUIController::HasRoomForStowaway() const {
    LiveOpsManager& liveOps = *gameStateManager->liveOpsManager;
    return !liveOps.IsTokenEventActive() && !liveOps.IsScoreEventActive() && CountTabs(*tabColumns[0]) <= 1;
}

// UpdateUi doesn't call this, so a tab that comes later in the visit doesn't chase the stowaway
// away. The event tabs must be settled first, since the left column is counted.
void HomeUIController::PlaceStowaway() {
    const bool isDue = gameStateManager->tutorialManager->IsBuilderTutorialDone();
    homeController->stowaway->SetActive(isDue && HasRoomForStowaway());
}

void HomeUIController::Countdown::Show(GameActionButton& button, TimeSpan left) {
    // The cast drops the fraction: 12.9 and 12.1 seconds both give 12, so the text is built once
    // for all frames of that second. The start value INT64_MIN makes the first call write, even
    // when nothing is left.
    const auto seconds = static_cast<int64_t>(left.TotalSeconds());
    if (std::exchange(shownSeconds, seconds) != seconds)
        button.GetComponent<Piece>()->SetText(TimerTextHelper::GetFormattedTimerText(left));
}

void HomeUIController::UpdateTokenEventUi() {
    LiveOpsManager& liveOps = *gameStateManager->liveOpsManager;
    // Comes before the return, so that the tab goes when the event ends. The event's manager is
    // asked only while an event is active.
    SetTokenEventButtonVisibility(liveOps.IsTokenEventActive());
    if (!liveOps.IsTokenEventActive()) return;
    SeasonalTokenEventManager& event = liveOps.GetSeasonalTokenEventManager();
    tokenEventsNotificationMarker->SetActive(event.CanShowHomeButtonExclamationMark());
    tokenEventTimer.Show(*tokenEventsButton, event.PersonalisedEndDate() - Clock::LocalNow());
    // Without a sprite the tab keeps the icon it has.
    if (Sprite* token = gameStateManager->uiManager->GetSeasonalTokenSprite())
        tokenEventsButton->GetComponent<Piece>()->SetIcon(token);
}

void HomeUIController::UpdateScoreEventUi() {
    LiveOpsManager& liveOps = *gameStateManager->liveOpsManager;
    SetScoreEventButtonVisibility(liveOps.IsScoreEventActive());
    if (!liveOps.IsScoreEventActive()) return;
    ScoreEventManager& event = liveOps.GetScoreEventManager();
    // Lowers the flag as it reads it, so the rewards are looked through once for each Refresh and
    // the answer is kept for the frames between.
    if (std::exchange(hasToCheckRewardsSE, false)) areScoreEventRewardsUnclaimed = event.AreAvailableRewardsUnclaimed();
    // If the event's own manager says it isn't active, the tab stays, with the marker and time it
    // had last.
    if (!event.IsActive()) return;
    scoreEventsNotificationMarker->SetActive(areScoreEventRewardsUnclaimed);
    scoreEventTimer.Show(*scoreEventsButton, event.GetEndOfEventDateTime() - Clock::LocalNow());
}

void HomeUIController::UpdateSpecialEventUi() {
    SpecialEventsManager& missions = *gameStateManager->specialEventsManager;
    const TimeSpan left = missions.GetEarliestSpecialEventEndTime();
    // The label counts whole seconds, so with 0.6 seconds left the button goes instead of standing
    // there at zero.
    ShowMissionsButton(left.TotalSeconds() >= 1 && !missions.SpecialEventDisabled());
    specialEventTimer.Show(*specialEventsButton, left);
    SetGraySpecialEventButton(!missions.SpecialEventsTutorialDone());
}

/// The heroes' disc takes its place while it is away, so that no gap opens beside the play button.
void HomeUIController::ShowMissionsButton(bool show) {
    SceneObject& missions = specialEventsButton->GetObject();
    // The swap below undoes itself when run twice, so it may run only on a real change. With
    // missions at x 100 and heroes at 200, hiding puts the heroes at 100, and showing brings both
    // back. This method is called in each frame, and without the return the discs would change
    // places each time. Switching the object elsewhere would leave them swapped.
    if (missions.ActiveSelf() == show) return;
    missions.SetActive(show);
    gameStateManager->sceneControllerManager->DissolvePicture(); // the heroes' disc hops aside
    Rectangle& missionsPlace = *missions.GetComponent<Rectangle>();
    Rectangle& heroesPlace = *characterSelectionButton->GetComponent<Rectangle>();
    // Saved first, because the next line overwrites it.
    const Vector2 position = heroesPlace.AnchoredPosition();
    heroesPlace.SetAnchoredPosition(missionsPlace.AnchoredPosition());
    missionsPlace.SetAnchoredPosition(position);
}

// Badges and buttons

void HomeUIController::SetNotificationLabels(bool builder, bool freeBox, bool events, bool go) {
    builderNotificationLabel->SetActive(builder);
    shopNotificationLabel->SetActive(freeBox);
    eventsNotificationLabel->SetActive(events);
    SetGoButtonNotificationLabelEnabled(go);
}

void HomeUIController::SetGoButtonNotificationLabelEnabled(bool enabled) {
    goButtonNotificationLabel->SetActive(enabled);
}

void HomeUIController::SetGraySpecialEventButton(bool gray) {
    specialEventsButton->GetComponent<Piece>()->SetTone(gray ? Tone::Track : Tone::Ink);
}

void HomeUIController::EnableLightning(bool enabled) { goButtonLightning->SetActive(enabled); }
void HomeUIController::ShowGameWallRewardAvailable(bool available) { gameWallNotificationLabel->SetActive(available); }
void HomeUIController::SetTokenEventButtonVisibility(bool visible) {
    tokenEventsButton->GetObject().SetActive(visible);
}
void HomeUIController::SetScoreEventButtonVisibility(bool visible) {
    scoreEventsButton->GetObject().SetActive(visible);
}
// Touches only. Whether the button is seen is decided by ShowMissionsButton.
void HomeUIController::ToggleEventsButton(bool enable) { specialEventsButton->SetInteractable(enable); }
void HomeUIController::EnableGiftBoxButton(bool enable) { watchVideoButton->GetObject().SetActive(enable); }
// Switches the number's own object, while PlaceHighScore sets the place round it in each frame.
void HomeUIController::ShowCharacterUI(bool enable) { highScoreUi->GetObject().SetActive(enable); }
void HomeUIController::OnNewsClick() { newsButton->OpenNewsClick(); }

// The bubble that tells of a new skin

void HomeUIController::SetHomeSceneCamera(Camera& camera) { homeSceneCamera = &camera; }

void HomeUIController::SetMarkerAnchorInSceneController() {
    if (!gameStateManager->tutorialManager->IsCharacterTutorialDone()) return;
    // Placed before it is shown, so that the bubble doesn't flash up where it last stood.
    homeController->SetMarkerAnchorPosition();
    TryEnableSkinMarker(true);
}

void HomeUIController::SetMarkerPosition(Vector3 worldPosition) {
    // The bubble keeps its place on the screen while the scene changes, until SetTransition or
    // OnEnter clears the flag.
    if (isTransitioning) return;
    newCharSkinLabelAnchor->SetLocalPosition(
        Markers::OnScreen(worldPosition, *homeSceneCamera, *gameStateManager->uiManager));
}

// Asking for the bubble isn't enough, some skin must be new as well. Turning it off always works.
void HomeUIController::TryEnableSkinMarker(bool enable) {
    newCharacterSkinNotificationLabel->SetActive(enable && gameStateManager->characterManager->IsAnySkinNew());
}

// The update banner

void HomeUIController::ShowUpdateBanner(VqUpdateBannerManager& manager) {
    updateBannerController->Init(manager, *gameStateManager);
}

// Asked of the controller each time, with no copy here, so the name and the right column follow
// the banner within a frame of its opening or closing.
bool HomeUIController::IsUpdateBannerShown() const { return updateBannerController->IsOpen(); }
void HomeUIController::OnUpdateBannerClick() { updateBannerController->OnClick(); }
void HomeUIController::CloseUpdateBanner() { updateBannerController->OnCloseClick(); }

void HomeUIController::Register() {
    using This = HomeUIController;
    // Each string is the field's name in the registry, whatever the member is called, and the
    // check below reports mistakes under it. HIDE in the list of used names must match what
    // ShowHomeUI plays.
    Class<This, OffsetedUIController>("HomeUIController")
        .Field("GoButton", &This::goButton)
        .Field("BuilderButton", &This::builderButton)
        .Field("CharacterSelectionButton", &This::characterSelectionButton)
        .Field("ShopButton", &This::shopButton)
        .Field("NemboButton", &This::nemboButton)
        .Field("VideoGalleryButton", &This::videoGalleryButton)
        .Field("SettingsButton", &This::settingsButton)
        .Field("BountyBoxButton", &This::bountyBoxButton)
        .Field("WatchVideoButton", &This::watchVideoButton)
        .Field("SpecialEventsButton", &This::specialEventsButton)
        .Field("TokenEventsButton", &This::tokenEventsButton)
        .Field("ScoreEventsButton", &This::scoreEventsButton)
        .Field("NewsButton", &This::newsButton)
        .Field("BuilderNotificationLabel", &This::builderNotificationLabel)
        .Field("ShopNotificationLabel", &This::shopNotificationLabel)
        .Field("GameWallNotificationLabel", &This::gameWallNotificationLabel)
        .Field("EventsNotificationLabel", &This::eventsNotificationLabel)
        .Field("GoButtonNotificationLabel", &This::goButtonNotificationLabel)
        .Field("TokenEventsNotificationMarker", &This::tokenEventsNotificationMarker)
        .Field("ScoreEventsNotificationMarker", &This::scoreEventsNotificationMarker)
        .Field("NewCharacterSkinNotificationLabel", &This::newCharacterSkinNotificationLabel)
        .Field("NewCharSkinLabelAnchor", &This::newCharSkinLabelAnchor)
        .Field("HubUi", &This::hubUi)
        .Field("GoButtonLightning", &This::goButtonLightning)
        .Field("HighScoreUi", &This::highScoreUi)
        .Field("HighScoreInName", &This::highScoreInName)
        .Field("HighScorePlace", &This::highScorePlace)
        .Field("HighScorePlaceInName", &This::highScorePlaceInName)
        .Field("PosterName", &This::posterName)
        .Field("RisingSun", &This::risingSun)
        .Field("TabColumns", &This::tabColumns)
        .Field("SelectWorldPanelUi", &This::selectWorldPanelUi)
        .Field("UpdateBannerController", &This::updateBannerController)
        .Field("SpecialOfferButtonController", &This::specialOfferButtonController)
        .Field("BoxesLabelController", &This::boxesLabelController)
        .Field("TutorialController", &This::tutorialController)
        .Field("TutorialControllerPrefab", &This::tutorialControllerPrefab)
        .Field("DimBackgroundControllerPrefab", &This::dimBackgroundControllerPrefab)
        .Field("UIGroup", &This::uiGroup)
        .Field("ShowHideUISeq", &This::showHideUISeq)
        .Uses({"HIDE", "ToCharacterScreen"})
        .Call("ChangeStateToCharacterScreen", &This::ChangeStateToCharacterScreen, 16585189595826946261u)
        .Call("SetMarkerAnchorInSceneController", &This::SetMarkerAnchorInSceneController, 3280689012251360812u);
    // OnAwake registers clicks on the buttons without testing them, so a forgotten reference would
    // fail there. The check finds it in the content and names the field.
    ContentCheck::Add(typeid(This), [](Object& home, ContentCheck& check) {
        home.GetType().EachField([&](const Member& field) {
            // Members that aren't stored have no value to look at, so they get no type and are
            // passed over.
            const Type* type = field.IsStored() ? field.value->GetType() : nullptr;
            const bool isButton = type && type->Is(*FindType(typeid(GameActionButton)));
            // The cast holds only because isButton has been tested first. An empty ShopButton
            // gives "ShopButton names no button". The news button is a controller of another type,
            // so this doesn't cover it.
            if (isButton && !static_cast<AnyRef*>(field.In(&home))->Target())
                check.Mistake(field.name + " names no button");
        });
    });
}

}
