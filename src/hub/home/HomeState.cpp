/*
 * Runs the hub screen from loading until another screen takes over. Loading links the interface,
 * scene, tutorial and intro controllers; each entry then rebuilds the world and the hero and goes
 * one of three ways: under a pop-up, straight on to another screen, or into the full hub. While
 * home shows, clip events from the hero start the leap into a run, and the late update picks
 * between loading the run, moving the clip's camera and opening something while idle. `entry` is
 * reset on each entry, while `now` carries the controllers, the camera and the frozen-frame flag
 * from one visit to the next.
 */
#include "hub/home/HomeState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "characters/animation/CharacterAnimationEvents.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/partner/skins/DMSKinPartTipsState.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/BuilderShaderController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/environment/SkyVeil.h"
#include "effects/scenery/PictureLens.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/content/Content.h"
#include "engine/time/Clock.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderState.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "hub/home/HomeCameraController.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeTutorialController.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "kinds/BuilderEvents.h"
#include "monetisation/channel/ChannelInfo.h"
#include "partner/DMVqManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/record/RunnerManager.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/states/RunnerEntryData.h"
#include "run/track/WorldData.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/UIManager.h"
#include "screens/haptics/HapticManager.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/widgets/CameraFreezer.h"
#include "settings/RateAppState.h"
#include "tutorials/TutorialHelper.h"
#include "user/progress/IntroStory.h"
#include "user/progress/TutorialManager.h"
#include "user/progress/TutorialStage.h"
#include "user/services/VqGameWallManager.h"

namespace Brenvik::Velmora {

class RunnerState;
class BenchmarkRunnerState;
class CharacterSelectionState;
class EventsState;

using namespace Engine;

// No state at all counts as no dialog, so callers can pass a previous or next state that is null.
static bool IsDialog(const BaseGameState* state) { return state && state->data->IsDialog(); }

void HomeState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    game.builderManager->PreTrySpawn();
    game.characterManager->PreloadUnlockedCharacters();
    // The casts are to references, so a screen or scene of the wrong type throws here instead of
    // leaving a null pointer for later. The tutorial and intro controllers are read from these two
    // and have to follow them.
    now->homeUIController = &dynamic_cast<HomeUIController&>(*uiController);
    now->homeController = &dynamic_cast<HomeController&>(*sceneController);
    now->tutorialController = now->homeUIController->tutorialController;
    now->introStoryController = now->homeController->introStoryController;

    now->homeUIController->Init(*now->homeController);
    now->homeController->Init(*now->homeUIController);
    now->tutorialController->Init(*game.tutorialManager, *game.characterManager, *game.builderManager,
                                  *game.boxesManager, *game.specialEventsManager, *game.abTestManager, *game.bqTracker);
    now->introStoryController->Init(game, *now->homeController, *now->homeUIController);
    TutorialHelper::Instantiate(*now->homeUIController->tutorialControllerPrefab,
                                *now->homeUIController->dimBackgroundControllerPrefab, *game.uiManager->mainCanvas,
                                *game.uiManager->overlayCanvas);
    attentionDriver.Init(*game.abTestManager);
    // Read once here and kept as a copy. The rest of this state asks the copy, and `MarkIntroSeen`
    // keeps it in step with the stored mark.
    now->wasIntroAlreadySeen = IntroStory::WasIntroSeen();
}

// Entering

BaseGameState* HomeState::OnPreEnter(BaseGameState* previousState, Value data) {
    VqGameStateManager& game = *gameStateManager;
    game.environmentShaderController->SetWorldCurvatureEnabled(true, false);
    game.builderManager->OnCurvatureUpdate();
    game.builderManager->SetBuilderVisible(true);
    TutorialManager& tutorials = *game.tutorialManager;
    // A second skin shows that the player has got past choosing heroes: with 2 unlocked the
    // tutorial is marked done, with 1 it stays open.
    if (!tutorials.IsCharacterTutorialDone() && game.characterManager->GetAmountOfUnlockedSkins() > 1)
        tutorials.SetTutorialDone(TutorialStage::CharacterTutorial);
    // Has to happen before `OnEnter`, which picks the hero, the island preview and the music by
    // this flag. Someone who has finished the running tutorial is then treated as having seen the
    // intro.
    if (!now->wasIntroAlreadySeen && tutorials.IsRunningTutorialDone()) MarkIntroSeen();
    return BaseGameState::OnPreEnter(previousState, std::move(data));
}

void HomeState::OnEnter(BaseGameState* previousState, Value data) {
    // The data is copied rather than moved, because it is still read for the record below and
    // handed to `TryOpenOnEntry`.
    BaseGameState::OnEnter(previousState, data);
    VqGameStateManager& game = *gameStateManager;
    // Clears the flags and timers of the last visit. `frameFrozen` lives in `now` because it must
    // outlast this reset: the last exit sets it and this entry uses it up.
    entry = {};
    now->homeUIController->SetHomeSceneCamera(*now->homeController->homeCamera);
    game.hapticManager->isOutsideLoadingScreen = true;
    const auto record = data.Record<HomeStateData>();
    // Without a `HomeStateData` record the entry keeps the default one made by the reset.
    if (record) entry.homeStateData = *record;
    // The result of a mission's run has more ways out than its own.
    if (entry.homeStateData.scenario != HomeStateScenario::GoDirectlyToRunner)
        game.specialEventsManager->isPlayerInSpecialEventRunner = false;

    // The heroes' screen takes the hero with it when a reward replaces it, and the boss needs one to look at.
    if (!game.characterManager->selectedCharacter) game.characterManager->LoadSavedSelectedCharacter();
    ShowWorld();
    // The subscription further down takes its events from the selected hero, so the hero has to be
    // loaded and placed by then.
    LoadAndSetCharacter();
    now->homeController->EnsureHubView();
    // The exchange clears the flag whether or not a camera exists, so a frozen frame is released
    // once and later entries don't dissolve a picture that was never taken.
    if (std::exchange(now->frameFrozen, false) && now->currentCamera) {
        game.uiManager->freezer->FreezeFrame(*now->currentCamera, false);
        game.sceneControllerManager->DissolvePicture(); // the hero stands otherwise than in the frozen one
    }
    SetActiveCamera(true, false);
    game.cameraFollowPlayer->ApplySettingsForGameState(GameStateMode::Home);
    SubscribeToAnimationEvents(true);
    ListenToNeighbours(true);

    entry.isOverlayAllowed = IsTutorialAllowed();
    const bool opened = entry.isOverlayAllowed && TryOpenOnEntry(previousState, data);
    if (!uiController) return; // what opened has taken home's place
    // An update banner counts as opened but leaves the hub uncovered, so entry goes on as if
    // nothing stood in front.
    const bool covered = opened && !now->homeUIController->IsUpdateBannerShown();
    if (covered && !entry.isIosDialogPresent) return; // home is entered again when the pop-up closes

    // Something that opened on top may be the current state by now; the music is then left alone.
    if (game.CurrentState() == this)
        game.gameAudioEventManager->SetMusicState(now->wasIntroAlreadySeen ? MusicState::Hub : MusicState::HubIntro);
    if (!TryGoDirectly()) ShowHub(covered);
}

// The scenarios that send the player straight on answer false, so that no pop-up or tutorial gets
// in before the next screen.
bool HomeState::IsTutorialAllowed() const {
    return entry.homeStateData.scenario == HomeStateScenario::None ||
           entry.homeStateData.scenario == HomeStateScenario::FromTryIt ||
           entry.homeStateData.scenario == HomeStateScenario::PerformanceChangedInSettings;
}

void HomeState::ShowWorld() {
    EnvironmentShaderController& environment = *gameStateManager->environmentShaderController;
    BuilderManager& builder = *gameStateManager->builderManager;
    environment.ApplyDefaultEnvironmentConfig(false); // whatever light the last screen has left
    // Changed performance settings ask for the island to be spawned anew; other entries spawn the
    // home preview, told whether the intro is still to come.
    if (entry.homeStateData.scenario == HomeStateScenario::PerformanceChangedInSettings)
        builder.TryRespawn();
    else
        builder.TrySpawnForHomePreview(!now->wasIntroAlreadySeen);
    builder.SpawnBossForHubPreview(now->homeController.Get(), !now->wasIntroAlreadySeen);
    environment.builderShaderController->ShowFogAppearanceForHub();
}

// Once the intro has been seen, the hero is the one at position 0 of the saved order. Before that
// the intro controller prepares its own, and must leave a selected character behind, since it is
// dereferenced right after.
void HomeState::LoadAndSetCharacter() {
    CharacterManager& characters = *gameStateManager->characterManager;
    if (now->wasIntroAlreadySeen) {
        const std::string skinId = characters.state.characterIdAtPosition[0];
        characters.LoadCharacter(skinId, false);
        characters.SetCharacterSelected(skinId);
    } else {
        now->introStoryController->PrepareCharacterForIntro();
    }
    CharacterInstance& hero = *characters.selectedCharacter;
    VqCharacterController& model = *hero.characterController;
    now->homeController->SetCharacter(hero);
    // A small step of 0.01 seconds advances the hero before the pose is sampled, so the pose is in
    // place in this very frame and not only after the next update.
    hero.OnUpdate(0.01f);
    model.animation->Sample(); // a dialog that opens in this frame keeps the picture of it
    // Comes after `SetCharacter`, because the environment is updated for the place where the hero
    // now stands.
    gameStateManager->environmentShaderController->UpdateEnvironment(model.GetTransform().Position(), false);
}

// True means that another screen has been asked for and the hub isn't built up; false lets
// `OnEnter` go on to `ShowHub`.
bool HomeState::TryGoDirectly() {
    switch (entry.homeStateData.scenario) {
    case HomeStateScenario::GoDirectlyToRunner:
        now->homeUIController->ShowHomeUI(false, true);
        GameActionGo();
        return true;
    case HomeStateScenario::GoDirectlyToBuilder:
        StartTransitionToBuilder(true);
        return true;
    case HomeStateScenario::GoDirectlyToCharacterSelection:
        SetDataForCharacterScreenTransition(entry.homeStateData.skinId, true);
        return true;
    case HomeStateScenario::GoDirectlyToSpecialEvent:
        // Passes on whether the events screen opened. If it didn't, the player gets the normal hub
        // instead of an empty one.
        return gameStateManager->Open<EventsState>();
    default:
        return false;
    }
}

// `covered` is true only for the pop-up that closes again at once; `OnEnter` has already returned
// for the others.
void HomeState::ShowHub(bool covered) {
    VqGameStateManager& game = *gameStateManager;
    const bool isBossPresent = game.builderManager->IsBossFight();
    if (game.tutorialManager->IsRunningTutorialDone()) {
        if (isBossPresent)
            game.builderManager->hubBuilderBossLogic->PlayCloseIntroAnimation();
        else
            game.builderManager->hubBuilderBossLogic->HideBoss();
        const bool fromIntro = now->introStoryController->ActiveIntroState() == IntroStoryState::HomeToRunner;
        now->homeUIController->TryShowTutorialAndMainUi(IsTutorialAllowed(), fromIntro,
                                                        attentionDriver.IsGoButtonLightningEnabled());
        // Sets the labels at once, as the countdown in `OnUpdate` may still have time left from an
        // earlier visit.
        CheckAndSetNotificationLabels();
        SetActiveCamera(true, false);
    } else {
        now->introStoryController->TryPlayIntroStoryAnimation(IsTutorialAllowed());
    }
    if (game.dmSkinPartManager->isOpenSkinPart) ShowSkinPartHints(covered);

    now->homeController->OnEnter(isBossPresent, entry.homeStateData.scenario == HomeStateScenario::FromTryIt);
    now->homeUIController->OnEnter();
    // The event brings only changes, so the present availability has to be asked for here.
    now->homeUIController->ShowGameWallRewardAvailable(game.gameWallManager->IsRewardAvailable());
    // Too slow for each closing dialog, and at the start there is nothing to unload.
    if (game.PreviousState() && !IsDialog(game.PreviousState())) Content::UnloadUnusedSoon();
    // `OnExit` removes these two and the offers listener, whereas those of `ListenToNeighbours` go
    // earlier, in `OnPreExit`.
    for (const int news : {PartnerEvent::GridConfigApplied, PartnerEvent::GameCenterStatusChanged})
        game.eventBus->AddListener(news, this, &HomeState::DMRefeshHomeUI);
    game.dmSpecialOfferManager->onOffersChange.Add(this, &HomeState::SetShowDMButton);
    SetShowDMButton();
    // Offers are entered only if home is still the current state, since the calls above may have
    // opened something, and only after the builder tutorial.
    if (game.CurrentState() == this && game.tutorialManager->IsBuilderTutorialDone())
        now->planOffers.Enter(*now->homeUIController->tabColumns[0]);
    now->homeUIController->PlaceStowaway();
    // Last, since home is left when they open.
    if (game.dmSkinPartManager->isOpenSkinPart && !covered) game.Of<DMSKinPartTipsState>().TryOpen();
}

void HomeState::ShowSkinPartHints(bool covered) {
    DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    skinParts.CheckIsCanShowHand();
    now->homeUIController->SetSkinPartHideUIShowHand();
    if (covered) return;
    // The hand appears only when no tutorial is at a stage and no next world can be unlocked, so
    // that two hints don't compete.
    if (skinParts.IsCanShowHand() && !now->tutorialController->CanUnlockNextWorld() &&
        now->tutorialController->GetTutorialStage() == TutorialStage::None)
        now->homeUIController->SetSkinPartShopUIShowHand();
}

// Switches between home's camera and the run's, which also films the leap and the greeting.
// `OnLateUpdate` compares `currentCamera` with home's to know which of them is at work.
void HomeState::SetActiveCamera(bool sceneCamera, bool clamped) {
    CameraFollowPlayer& runCamera = *gameStateManager->cameraFollowPlayer;
    now->homeController->EnableCamera(sceneCamera);
    // `GlideBetweenCameras` measures from the switch, so each switch starts its clock at zero.
    entry.clipTime = 0;
    const Ref<Camera> before =
        std::exchange(now->currentCamera, sceneCamera ? now->homeController->homeCamera : runCamera.camera);
    // The new camera's lens continues from the old one's. At the first switch there is no old
    // camera and nothing to continue from.
    if (before) now->currentCamera->GetComponent<PictureLens>()->GoOnFrom(*before->GetComponent<PictureLens>());
    if (sceneCamera)
        runCamera.SetCameraMode(CameraFollowPlayer::CameraFollowMode::Disabled);
    else
        runCamera.SetAnimatedCameraMode({.startBlend = 20, .animationEnd = 22, .clamped = clamped});
}

// The copy and the stored mark change together; with only the copy set, the next load would read
// the intro as unseen.
void HomeState::MarkIntroSeen() {
    now->wasIntroAlreadySeen = true;
    IntroStory::IntroWasSeen();
}

// What home listens to

void HomeState::ListenToNeighbours(bool enable) {
    // One list serves both directions: `OnEnter` adds and `OnPreExit` removes the same pairs, so a
    // new listener needs just one line here.
    BuilderEvents::onBossCloseIntroAnimationFinished.AddOrRemove(enable, this,
                                                                 &HomeState::OnBossCloseIntroAnimationFinished);
    BuilderEvents::onIntroStoryFlyByFinished.AddOrRemove(enable, this, &HomeState::OnIntroStoryFlyByFinished);
    BuilderEvents::onBuilderScrollStart.AddOrRemove(enable, this, &HomeState::OnBuilderScrollStart);
    BuilderEvents::onBuilderScrollEnd.AddOrRemove(enable, this, &HomeState::OnBuilderScrollEnd);
    gameStateManager->gameWallManager->rewardAvailabilityChanged.AddOrRemove(
        enable, this, &HomeState::OnGameWallRewardAvailabilityChanged);
}

// The events belong to the hero, who can change between calls, so `heardEvents` remembers whose
// are being listened to.
void HomeState::SubscribeToAnimationEvents(bool enable) {
    const auto listen = [this](bool on) {
        CharacterAnimationEvents& events = *now->heardEvents;
        IntroStoryController* intro = now->introStoryController;
        events.onHomeToRunnerLoad.AddOrRemove(on, this, &HomeState::LoadRunner);
        events.onHomeToRunnerHideShip.AddOrRemove(on, this, &HomeState::HideShip);
        events.onIntroEnd.AddOrRemove(on, this, &HomeState::OnIntroIdleDone);
        if (!intro) return;
        events.onIntroStoryTransformation.AddOrRemove(on, intro, &IntroStoryController::TransformCharacter);
        events.onIntroCrystalTransitionStart.AddOrRemove(on, intro,
                                                         &IntroStoryController::OnIntroCrystalTransitionStart);
    };
    // The old hero is let go even when enabling. Calling this with true for hero A and then for
    // hero B leaves only B heard, and twice for A doesn't register anything twice.
    if (now->heardEvents) listen(false);
    now->heardEvents = nullptr;
    if (!enable) return;
    now->heardEvents = gameStateManager->characterManager->selectedCharacter->characterAnimationEvents;
    listen(true);
}

// Runs when the leap's clip reports that the ship should go. It starts the controller's countdown
// for the ship and the fade to white together.
void HomeState::HideShip() {
    now->homeController->HideShip();
    const BuilderManager& builder = *gameStateManager->builderManager;
    if (builder.IsBossFight()) builder.bossCharacterManager->ReadTapSceneAhead();
    // Stays empty once the intro has been seen, and the fade then ends without telling anyone.
    Callback<> whenWhite;
    if (!now->wasIntroAlreadySeen)
        whenWhite = {now->introStoryController.Get(), &IntroStoryController::OnIntroGameTransitionFadeIn};
    FadeInFadeOutController& fade = *gameStateManager->cameraFollowPlayer->fadeInFadeOutOfWhiteController;
    // Home may show another island than the run begins on.
    auto* sky = fade.GetComponent<SkyVeil>();
    WorldLook* look = gameStateManager->runnerManager->WorldOfNextRun()->environmentConfig.look;
    // The look is announced before the fade begins. If the veil or the look is missing, the fade
    // runs without it.
    if (sky && look) sky->Announce(*look);
    fade.FadeIn(1, 0.5f, whenWhite);
}

void HomeState::OnIntroIdleDone() {
    // Play also ends the greeting, and the leap needs the camera that it has just taken.
    if (!entry.isTransitioning && !gameStateManager->tutorialManager->IsRunningTutorialDone())
        SetActiveCamera(true, false);
}

void HomeState::OnBossCloseIntroAnimationFinished() {
    gameStateManager->builderManager->hubBuilderBossLogic->PlayRandomCloseLoopAnimation();
}

void HomeState::OnIntroStoryFlyByFinished() {
    now->homeUIController->TryShowTutorialAndMainUi(IsTutorialAllowed(), true, false);
    now->introStoryController->OnIntroStoryFinished();
}

void HomeState::OnGameWallRewardAvailabilityChanged(VqGameWallManager*, bool available) {
    now->homeUIController->ShowGameWallRewardAvailable(available);
}

// While it shows

void HomeState::OnUpdate() {
    BaseGameState::OnUpdate();
    // Counts uncovered time only and starts over when something covers home: after 3 seconds and a
    // dialog, it begins again from 0.
    entry.seconds = IsCovered() ? 0 : entry.seconds + Clock::FrameStep();
    now->planOffers.Update();
    TutorialHelper::Cover(now->planOffers.IsDialogOpen()); // the hand would point into the dialog
    // The step may carry the countdown past zero, and the check follows in the next frame: 0.01
    // left and a step of 0.016 give -0.006, so the next update checks and rewinds.
    if (now->labelCheckInterval > 0) {
        now->labelCheckInterval -= Clock::FrameStep();
    } else {
        CheckAndSetNotificationLabels();
        now->labelCheckInterval = LabelCheckSeconds;
    }
    // Done once per visit, as soon as both conditions hold; leaving home clears the flag.
    if (!entry.isMarkerSet && IsTutorialAllowed() && gameStateManager->tutorialManager->IsCharacterTutorialDone()) {
        entry.isMarkerSet = true;
        now->homeUIController->SetMarkerAnchorInSceneController();
    }
    gameStateManager->cameraFollowPlayer->fadeInFadeOutOfWhiteController->OnUpdate();
}

void HomeState::OnLateUpdate() {
    BaseGameState::OnLateUpdate();
    // The order matters: a pending run goes before any camera work, and nothing may open by itself
    // while the leap or the greeting is playing.
    if (entry.triggerRunnerLoad)
        EnterRunner();
    else if (now->currentCamera.Get() != now->homeController->homeCamera.Get()) // the leap, or the greeting
        FollowHeroWithRunCamera();
    else if (!TryOpenWhileIdle())
        entry.isScreenRendered = true;
}

void HomeState::CheckAndSetNotificationLabels() {
    VqGameStateManager& game = *gameStateManager;
    const TutorialManager& tutorials = *game.tutorialManager;
    SpecialEventsManager& missions = *game.specialEventsManager;
    const bool builder = tutorials.IsBoxTutorialDone() && game.builderManager->IsBuilderUpgradeAvailableForPurchase();
    const bool freeBox = tutorials.IsBoxTutorialDone() && game.boxesManager->HasFreeBoxes();
    // An unseen event or a waiting reward is enough for this label, but neither counts before the
    // world unlock tutorial is done or while events are disabled.
    const bool events = (missions.AreThereUnseenEvents() || missions.IsSpecialEventRewardPending()) &&
                        tutorials.IsBuilderWorldUnlockTutorialDone() && !missions.SpecialEventDisabled();
    now->homeUIController->SetNotificationLabels(builder, freeBox, events,
                                                 attentionDriver.IsGoButtonNotificationEnabled());
}

void HomeState::FollowHeroWithRunCamera() {
    const CharacterInstance& hero = *gameStateManager->characterManager->selectedCharacter;
    const Vector3 position = hero.characterController->GetTransform().Position();
    // The run camera is placed first and the glide then pulls it towards home's; the other way
    // round, the glide would be overwritten.
    gameStateManager->cameraFollowPlayer->OnLateUpdate(position, Clock::FrameStep(), true); // the clamp is for the run
    GlideBetweenCameras();
}

/// The clips' cameras have places of their own: the leap's comes from home's, and the greeting's arrives there.
void HomeState::GlideBetweenCameras() {
    constexpr float IntoLeap = 0.4f;
    constexpr float FromGreeting = 1.7f, GreetingEnd = 4.1f; // a moment before its clip's
    // Takes the time before this frame's step, so the first frame after a switch works with 0.
    const float time = std::exchange(entry.clipTime, entry.clipTime + Clock::FrameStep());
    // A part of 1 leaves the clip's camera alone and 0 puts it on home's. The leap climbs: 0.2
    // seconds give 0.5. The greeting falls: it stays at 1 or more until 2.4 seconds, is 0.5 at
    // 3.25 and 0 at 4.1.
    const float part = entry.isTransitioning ? time / IntoLeap : (GreetingEnd - time) / FromGreeting;
    if (part >= 1) return;
    // The cosine softens both ends: a part of 0.25 gives a share of about 0.15, and 0.5 gives 0.5.
    // Past 4.1 seconds the greeting's part turns negative, and the clamp holds the camera at
    // home's place.
    const float share = (1 - std::cos(Pi * Clamp01(part))) / 2;
    const Camera& home = *now->homeController->homeCamera;
    Camera& clip = *now->currentCamera;
    Transform& place = clip.GetTransform();
    place.SetPosition(Lerp(home.GetTransform().Position(), place.Position(), share));
    place.SetWorldRotation(Slerp(home.GetTransform().WorldRotation(), place.WorldRotation(), share));
    clip.fieldOfView = Lerp(home.fieldOfView, clip.fieldOfView, share);
}

void HomeState::EnterRunner() {
    VqGameStateManager& game = *gameStateManager;
    entry.isTransitioning = false;
    game.characterManager->selectedCharacter->characterController->GetTransform().SetPosition(Zero);
    auto run = std::make_shared<RunnerEntryData>();
    run->fromHome = true;
    // Has to be worked out before `MarkIntroSeen` below, which would make it false for everyone.
    run->introStory =
        !now->wasIntroAlreadySeen && now->introStoryController->ActiveIntroState() != IntroStoryState::None;
    if (!now->wasIntroAlreadySeen) MarkIntroSeen();
    game.Open<RunnerState>(run);
}

void HomeState::HideTokenEventButtonVisibility() {
    if (now->homeUIController) now->homeUIController->SetTokenEventButtonVisibility(false);
}

// Also called whenever the offers change, so it has to bear being called without an interface.
void HomeState::SetShowDMButton() {
    if (!now->homeUIController) return;
    const DMSpecialOfferManager& offers = *gameStateManager->dmSpecialOfferManager;
    // The game centre button is limited to one channel and goes away once its reward has been
    // fetched.
    const bool gameCenter =
        Dromel::ChannelInfo::Instance().mChannel == Dromel::MC::M_vivo &&
        gameStateManager->dmVqManager->GetButtonStatus() != DMVqManager::VivoGameCenterStatus::GotReward;
    now->homeUIController->SetShowDMButton(offers.CanShowFirstSpeOfferButton(), offers.CanShowIapSpeOfferButton(),
                                           gameCenter, offers.GetPlayBreahSeq());
}

// Leaving

void HomeState::OnPreExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnPreExit(nextState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    BuilderManager& builder = *game.builderManager;
    entry.isMarkerSet = false;
    now->planOffers.CloseDialogs();
    ListenToNeighbours(false);
    builder.hubBuilderBossLogic->SetCRMSource(nullptr);
    // Known only now, and `OnEnter` may still be running beneath this call; it reads the flag to
    // decide whether to go on with the hub.
    entry.isIosDialogPresent = game.Of<RateAppState>().triggerClose;
    if (entry.isIosDialogPresent) return; // that pop-up closes again at once

    const bool toRunner = Is<RunnerState>(nextState) || Is<BenchmarkRunnerState>(nextState);
    const bool toBuilder = Is<BuilderState>(nextState);
    const bool toHeroes = Is<CharacterSelectionState>(nextState);
    const bool staysBelow = nextState && nextState->data->mode == Modes::Stack;
    const bool toDialog = IsDialog(nextState);
    // A dialog always gets a frozen picture behind it. Another stacked screen gets one only if
    // home has had a quiet frame, and the heroes' screen gets none. An existing frozen frame is
    // kept.
    if ((toDialog || (staysBelow && !toHeroes && entry.isScreenRendered)) && !now->frameFrozen) {
        // A camera still flying back from the heroes is brought to its end first, or the picture
        // would be taken halfway.
        if (!entry.isTransitioningToCharacterSelection) now->homeController->EndWayBackFromHeroes();
        FreezeScene();
    }

    // Comes before the hero is destroyed or handed back, since the events being left are the
    // hero's own.
    SubscribeToAnimationEvents(false);
    // The builder destroys the hero and the heroes' screen keeps them. Everyone else has them
    // handed back, hidden unless a run follows.
    if (toBuilder)
        game.characterManager->DestroyCharacter(game.characterManager->selectedCharacter);
    else if (!toHeroes)
        now->homeController->UnsetCharacter(!toRunner);
    // A run clears the island too, the builder keeps both island and boss, and other screens lose
    // just the boss.
    if (toRunner)
        builder.TryDespawn(true);
    else if (!toBuilder)
        builder.DespawnBoss();
    builder.SetBuilderVisible(toBuilder);

    // The poster stays only behind a dialog, and only after the running tutorial.
    const bool keepsPoster = toDialog && game.tutorialManager->IsRunningTutorialDone();
    now->homeController->OnExit(keepsPoster);
    // On the way to the heroes the interface isn't told to leave here.
    if (!toHeroes) now->homeUIController->OnExit(keepsPoster);
}

void HomeState::OnUnload() {
    now->planOffers.Leave();
    BaseGameState::OnUnload();
}

void HomeState::FreezeScene() {
    // A scene that is new in this frame hasn't fitted its lens to the screen yet.
    if (auto* lens = now->currentCamera->GetComponent<PictureLens>()) lens->EachLateFrame();
    gameStateManager->uiManager->freezer->FreezeFrame(*now->currentCamera, true);
    // Keeps a second exit from freezing again, and tells the next `OnEnter` to release the
    // picture.
    now->frameFrozen = true;
}

void HomeState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    wheelVideo.OnExit(nextState);
    VqGameStateManager& game = *gameStateManager;
    // An entry that went straight on never reached `ShowHub`, so these removals may meet listeners
    // that weren't added.
    for (const int news : {PartnerEvent::GridConfigApplied, PartnerEvent::GameCenterStatusChanged})
        game.eventBus->RemoveListener(news, this, &HomeState::DMRefeshHomeUI);
    game.dmSpecialOfferManager->onOffersChange.Remove(this, &HomeState::SetShowDMButton);
}

}
