#include "hub/home/HomeState.h"

#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "characters/VqCharacterController.h"
#include "economy/videos/VideoState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/BuilderShaderController.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/FadeInFadeOutController.h"
#include "effects/scenery/PictureLens.h"
#include "engine/content/Content.h"
#include "engine/time/Clock.h"
#include "events/missions/EventsState.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderEvents.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderState.h"
#include "hub/builder/HubBuilderBossLogic.h"
#include "hub/home/HomeCameraController.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "hub/selection/CharacterSelectionState.h"
#include "movement/animation/CharacterAnimationEvents.h"
#include "partner/DMVqManager.h"
#include "partner/offers/DMSpecialOfferManager.h"
#include "partner/platform/ChannelInfo.h"
#include "partner/skins/DMSKinPartTipsState.h"
#include "partner/skins/DMSkinPartManager.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/states/BenchmarkRunnerState.h"
#include "run/states/RunnerEntryData.h"
#include "run/states/RunnerState.h"
#include "screens/GameEvents.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/UIManager.h"
#include "screens/haptics/HapticManager.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/widgets/CameraFreezer.h"
#include "settings/RateAppState.h"
#include "tutorials/HomeTutorialController.h"
#include "tutorials/TutorialHelper.h"
#include "user/VqCurrencyManager.h"
#include "user/progress/TutorialManager.h"
#include "user/progress/TutorialStage.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqGameWallManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

static bool IsDialog(const BaseGameState* state) {
    return state && state->data->mode == Modes::Stack && !state->data->isFullscreen;
}

void HomeState::OnLoad(BaseGameState* previousState, Value data) {
    BaseGameState::OnLoad(previousState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    game.builderManager->PreTrySpawn();
    game.characterManager->PreloadUnlockedCharacters();
    homeUIController = &dynamic_cast<HomeUIController&>(*uiController);
    homeController = &dynamic_cast<HomeController&>(*sceneController);
    tutorialController = homeUIController->tutorialController;
    introStoryController = homeController->introStoryController;

    homeUIController->Init(*homeController);
    homeController->Init(*homeUIController);
    tutorialController->Init(*game.tutorialManager, *game.characterManager, *game.builderManager, *game.boxesManager,
                             *game.abTestManager, *game.bqTracker);
    introStoryController->Init(game, *homeController, *homeUIController);
    TutorialHelper::Instantiate(*homeUIController->tutorialControllerPrefab,
                                *homeUIController->dimBackgroundControllerPrefab, *game.uiManager->mainCanvas,
                                *game.uiManager->overlayCanvas);
    attentionDriver.Init(*game.abTestManager);
    wasIntroAlreadySeen = IntroStoryController::WasIntroSeen();
}

// Entering

BaseGameState* HomeState::OnPreEnter(BaseGameState* previousState, Value data) {
    VqGameStateManager& game = *gameStateManager;
    game.environmentShaderController->SetWorldCurvatureEnabled(true, false);
    game.builderManager->OnCurvatureUpdate();
    game.builderManager->SetBuilderVisible(true);
    TutorialManager& tutorials = *game.tutorialManager;
    if (!tutorials.IsCharacterTutorialDone() && game.characterManager->GetAmountOfUnlockedSkins() > 1)
        tutorials.SetTutorialDone(TutorialStage::CharacterTutorial);
    if (!wasIntroAlreadySeen && tutorials.IsRunningTutorialDone()) MarkIntroSeen();
    return BaseGameState::OnPreEnter(previousState, std::move(data));
}

void HomeState::OnEnter(BaseGameState* previousState, Value data) {
    BaseGameState::OnEnter(previousState, data);
    VqGameStateManager& game = *gameStateManager;
    isScreenRendered = false;
    isOpeningDialog = false;
    triggerRunnerLoad = false;
    isTransitioning = false;
    isTransitioningToCharacterSelection = false;
    isTransitioningToBuilder = false;
    isScrollingBetweenWorlds = false;
    homeUIController->SetHomeSceneCamera(*homeController->homeCamera);
    game.hapticManager->isOutsideLoadingScreen = true;
    const auto record = data.Record<HomeStateData>();
    homeStateData = record ? *record : HomeStateData();
    // The result of a mission's run has more ways out than its own.
    if (homeStateData.scenario != HomeStateScenario::GoDirectlyToRunner)
        game.specialEventsManager->isPlayerInSpecialEventRunner = false;

    // The heroes' screen takes the hero with it when a reward replaces it, and the boss needs one to look at.
    if (!game.characterManager->selectedCharacter) game.characterManager->LoadSavedSelectedCharacter();
    ShowWorld();
    LoadAndSetCharacter();
    homeController->EnsureHubView();
    if (std::exchange(frameFrozen, false) && currentCamera) game.uiManager->freezer->FreezeFrame(*currentCamera, false);
    SetActiveCamera(true, false);
    game.cameraFollowPlayer->ApplySettingsForGameState(GameStateMode::Home);
    SubscribeToAnimationEvents(true);
    ListenToNeighbours(true);

    isIosDialogPresent = false;
    isOverlayAllowed = IsTutorialAllowed();
    const bool opened = isOverlayAllowed && TryOpenOnEntry(previousState, data);
    if (!uiController) return; // what opened has taken home's place
    const bool covered = opened && !homeUIController->IsUpdateBannerShown();
    if (covered && !isIosDialogPresent) return; // home is entered again when the pop-up closes

    if (game.CurrentState() == this)
        game.gameAudioEventManager->SetMusicState(wasIntroAlreadySeen ? MusicState::Hub : MusicState::HubIntro);
    if (!TryGoDirectly()) ShowHub(covered);
}

bool HomeState::IsTutorialAllowed() const {
    return homeStateData.scenario == HomeStateScenario::None ||
           homeStateData.scenario == HomeStateScenario::FromTryIt ||
           homeStateData.scenario == HomeStateScenario::PerformanceChangedInSettings;
}

void HomeState::ShowWorld() {
    EnvironmentShaderController& environment = *gameStateManager->environmentShaderController;
    BuilderManager& builder = *gameStateManager->builderManager;
    environment.ApplyDefaultEnvironmentConfig(false); // whatever light the last screen has left
    if (homeStateData.scenario == HomeStateScenario::PerformanceChangedInSettings)
        builder.TryRespawn();
    else
        builder.TrySpawnForHomePreview(!wasIntroAlreadySeen);
    builder.SpawnBossForHubPreview(homeController.Get(), !wasIntroAlreadySeen);
    environment.builderShaderController->ShowFogAppearanceForHub();
}

void HomeState::LoadAndSetCharacter() {
    CharacterManager& characters = *gameStateManager->characterManager;
    if (wasIntroAlreadySeen) {
        const std::string skinId = characters.state.characterIdAtPosition[0];
        characters.LoadCharacter(skinId, false);
        characters.SetCharacterSelected(skinId);
    } else {
        introStoryController->PrepareCharacterForIntro();
    }
    CharacterInstance& hero = *characters.selectedCharacter;
    VqCharacterController& model = *hero.characterController;
    if (!model.IsRenderersEnabled()) model.EnableRenderers(true);
    homeController->SetCharacter(hero);
    hero.OnUpdate(0.01f);
    gameStateManager->environmentShaderController->UpdateEnvironment(model.GetTransform().Position(), false);
}

bool HomeState::TryGoDirectly() {
    switch (homeStateData.scenario) {
    case HomeStateScenario::GoDirectlyToRunner:
        homeUIController->ShowHomeUI(false, true);
        GameActionGo();
        return true;
    case HomeStateScenario::GoDirectlyToBuilder:
        StartTransitionToBuilder(true);
        return true;
    case HomeStateScenario::GoDirectlyToCharacterSelection:
        SetDataForCharacterScreenTransition(homeStateData.skinId, true);
        return true;
    case HomeStateScenario::GoDirectlyToSpecialEvent:
        return ChangeState(gameStateManager->eventsState);
    default:
        return false;
    }
}

void HomeState::ShowHub(bool covered) {
    VqGameStateManager& game = *gameStateManager;
    const bool isBossPresent = game.builderManager->IsBossFight();
    if (game.tutorialManager->IsRunningTutorialDone()) {
        if (isBossPresent)
            game.builderManager->hubBuilderBossLogic->PlayCloseIntroAnimation();
        else
            game.builderManager->hubBuilderBossLogic->HideBoss();
        const bool fromIntro = introStoryController->ActiveIntroState() == IntroStoryState::HomeToRunner;
        homeUIController->TryShowTutorialAndMainUi(IsTutorialAllowed(), fromIntro,
                                                   attentionDriver.IsGoButtonLightningEnabled());
        CheckAndSetNotificationLabels();
        SetActiveCamera(true, false);
    } else {
        introStoryController->TryPlayIntroStoryAnimation(IsTutorialAllowed());
    }
    if (game.dmSkinPartManager->isOpenSkinPart) ShowSkinPartHints(covered);

    homeController->OnEnter(isBossPresent, homeStateData.scenario == HomeStateScenario::FromTryIt);
    homeUIController->OnEnter();
    homeUIController->ShowGameWallRewardAvailable(game.gameWallManager->IsRewardAvailable());
    // Too slow for each closing dialog, and at the start there is nothing to unload.
    if (game.PreviousState() && !IsDialog(game.PreviousState())) Content::UnloadUnused();
    game.eventBus->AddListener(PartnerEvent::GridConfigApplied, this, &HomeState::DMRefeshHomeUI);
    SetShowDMButton();
    if (game.CurrentState() == this && game.tutorialManager->IsBuilderTutorialDone())
        planOffers.Enter(*homeUIController->tabColumns[0]);
    homeController->SetVideoBox();
    // Last, since home is left when they open.
    if (game.dmSkinPartManager->isOpenSkinPart && !covered) game.dmSkinPartTipsState->TryOpen();
}

void HomeState::ShowSkinPartHints(bool covered) {
    DMSkinPartManager& skinParts = *gameStateManager->dmSkinPartManager;
    skinParts.CheckIsCanShowHand();
    homeUIController->SetSkinPartHideUIShowHand();
    if (covered) return;
    if (skinParts.IsCanShowHand() && !tutorialController->CanUnlockNextWorld() &&
        tutorialController->GetTutorialStage() == TutorialStage::None)
        homeUIController->SetSkinPartShopUIShowHand();
}

void HomeState::SetActiveCamera(bool sceneCamera, bool clamped) {
    CameraFollowPlayer& runCamera = *gameStateManager->cameraFollowPlayer;
    homeController->EnableCamera(sceneCamera);
    isCameraClamped = clamped;
    currentCamera = sceneCamera ? homeController->homeCamera : runCamera.camera;
    if (sceneCamera)
        runCamera.SetCameraMode(CameraFollowPlayer::CameraFollowMode::Disabled);
    else
        runCamera.SetAnimatedCameraMode(20, 22, false, -1, false, clamped);
}

void HomeState::MarkIntroSeen() {
    wasIntroAlreadySeen = true;
    IntroStoryController::IntroWasSeen();
}

// What home listens to

void HomeState::ListenToNeighbours(bool enable) {
    BuilderEvents::Listen(enable, BuilderEvents::onBossCloseIntroAnimationFinished, this,
                          &HomeState::OnBossCloseIntroAnimationFinished);
    BuilderEvents::Listen(enable, BuilderEvents::onIntroStoryFlyByFinished, this,
                          &HomeState::OnIntroStoryFlyByFinished);
    BuilderEvents::Listen(enable, BuilderEvents::onBuilderScrollStart, this, &HomeState::OnBuilderScrollStart);
    BuilderEvents::Listen(enable, BuilderEvents::onBuilderScrollEnd, this, &HomeState::OnBuilderScrollEnd);
    BuilderEvents::Listen(enable, gameStateManager->gameWallManager->rewardAvailabilityChanged, this,
                          &HomeState::OnGameWallRewardAvailabilityChanged);
}

void HomeState::SubscribeToAnimationEvents(bool enable) {
    const auto listen = [this](bool on) {
        CharacterAnimationEvents& events = *heardEvents;
        IntroStoryController* intro = introStoryController;
        BuilderEvents::Listen(on, events.onHomeToRunnerLoad, this, &HomeState::LoadRunner);
        BuilderEvents::Listen(on, events.onHomeToRunnerHideShip, this, &HomeState::HideShip);
        BuilderEvents::Listen(on, events.onIntroEnd, this, &HomeState::OnIntroIdleDone);
        if (!intro) return;
        BuilderEvents::Listen(on, events.onIntroStoryTransformation, intro, &IntroStoryController::TransformCharacter);
        BuilderEvents::Listen(on, events.onIntroCrystalTransitionStart, intro,
                              &IntroStoryController::OnIntroCrystalTransitionStart);
    };
    if (heardEvents) listen(false);
    heardEvents = nullptr;
    if (!enable) return;
    heardEvents = gameStateManager->characterManager->selectedCharacter->characterAnimationEvents;
    listen(true);
}

void HomeState::HideShip() {
    homeController->HideShip();
    Callback<> whenWhite;
    if (!wasIntroAlreadySeen)
        whenWhite = {introStoryController.Get(), &IntroStoryController::OnIntroGameTransitionFadeIn};
    gameStateManager->cameraFollowPlayer->fadeInFadeOutOfWhiteController->FadeIn(1, 0.5f, whenWhite);
}

void HomeState::OnIntroIdleDone() {
    // Play also ends the greeting, and the leap needs the camera that it has just taken.
    if (!isTransitioning && !gameStateManager->tutorialManager->IsRunningTutorialDone()) SetActiveCamera(true, false);
}

void HomeState::OnBossCloseIntroAnimationFinished() {
    gameStateManager->builderManager->hubBuilderBossLogic->PlayRandomCloseLoopAnimation();
}

void HomeState::OnIntroStoryFlyByFinished() {
    homeUIController->TryShowTutorialAndMainUi(IsTutorialAllowed(), true, false);
    introStoryController->OnIntroStoryFinished();
}

void HomeState::OnGameWallRewardAvailabilityChanged(VqGameWallManager*, bool available) {
    homeUIController->ShowGameWallRewardAvailable(available);
}

// While it shows

void HomeState::OnUpdate() {
    BaseGameState::OnUpdate();
    planOffers.Update();
    if (labelCheckInterval > 0) {
        labelCheckInterval -= Clock::FrameStep();
    } else {
        CheckAndSetNotificationLabels();
        labelCheckInterval = LabelCheckSeconds;
    }
    if (!isMarkerSet && IsTutorialAllowed() && gameStateManager->tutorialManager->IsCharacterTutorialDone()) {
        isMarkerSet = true;
        homeUIController->SetMarkerAnchorInSceneController();
    }
    gameStateManager->cameraFollowPlayer->fadeInFadeOutOfWhiteController->OnUpdate();
}

void HomeState::OnLateUpdate() {
    BaseGameState::OnLateUpdate();
    if (triggerRunnerLoad)
        EnterRunner();
    else if (currentCamera.Get() != homeController->homeCamera.Get()) // the leap, or the greeting
        FollowHeroWithRunCamera();
    else if (!TryOpenWhileIdle())
        isScreenRendered = true;
}

void HomeState::CheckAndSetNotificationLabels() {
    VqGameStateManager& game = *gameStateManager;
    const TutorialManager& tutorials = *game.tutorialManager;
    SpecialEventsManager& missions = *game.specialEventsManager;
    const bool builder = tutorials.IsBoxTutorialDone() && game.builderManager->IsBuilderUpgradeAvailableForPurchase();
    const bool freeBox = tutorials.IsBoxTutorialDone() && game.currencyManager->FreeBoxBalance() > 0;
    const bool events = (missions.AreThereUnseenEvents() || missions.IsSpecialEventRewardPending()) &&
                        tutorials.IsBuilderWorldUnlockTutorialDone() && !missions.SpecialEventDisabled();
    homeUIController->SetNotificationLabels(builder, freeBox, events, attentionDriver.IsGoButtonNotificationEnabled());
}

void HomeState::FollowHeroWithRunCamera() {
    const CharacterInstance& hero = *gameStateManager->characterManager->selectedCharacter;
    const Vector3 position = hero.characterController->GetTransform().Position();
    gameStateManager->cameraFollowPlayer->OnLateUpdate(position, Zero, position, position, false, nullptr, false, false,
                                                       Clock::FrameStep(), isCameraClamped);
}

void HomeState::EnterRunner() {
    VqGameStateManager& game = *gameStateManager;
    isTransitioning = false;
    game.characterManager->selectedCharacter->characterController->GetTransform().SetPosition(Zero);
    auto entry = std::make_shared<RunnerEntryData>();
    entry->fromHome = true;
    entry->introStory = !wasIntroAlreadySeen && introStoryController->ActiveIntroState() != IntroStoryState::None;
    if (!wasIntroAlreadySeen) MarkIntroSeen();
    ChangeState(game.runnerState, entry);
}

void HomeState::HideTokenEventButtonVisibility() {
    if (homeUIController) homeUIController->SetTokenEventButtonVisibility(false);
}

void HomeState::SetShowDMButton() {
    if (!homeUIController) return;
    const DMSpecialOfferManager& offers = *gameStateManager->dmSpecialOfferManager;
    const bool gameCenter =
        Dromel::ChannelInfo::Instance().mChannel == Dromel::MC::M_vivo &&
        gameStateManager->dmVqManager->GetButtonStatus() != DMVqManager::VivoGameCenterStatus::GotReward;
    homeUIController->SetShowDMButton(offers.CanShowFirstSpeOfferButton(), offers.CanShowIapSpeOfferButton(),
                                      gameCenter, offers.GetPlayBreahSeq());
}

void HomeState::RefeshCpsButton() {
    if (homeUIController) homeUIController->SetCpsButton(gameStateManager->appSession->SessionId());
}

// Leaving

void HomeState::OnPreExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnPreExit(nextState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    BuilderManager& builder = *game.builderManager;
    isMarkerSet = false;
    planOffers.Leave();
    ListenToNeighbours(false);
    builder.hubBuilderBossLogic->SetCRMSource(nullptr);
    isIosDialogPresent = game.rateAppState->triggerClose;
    if (isIosDialogPresent) return; // that pop-up closes again at once

    const bool toRunner = nextState == &*game.runnerState || nextState == &*game.benchmarkRunnerState;
    const bool toBuilder = nextState == &*game.builderState;
    const bool toHeroes = nextState == &*game.characterSelectionState;
    const bool staysBelow = nextState && nextState->data->mode == Modes::Stack;
    const bool toDialog = IsDialog(nextState);
    if ((toDialog || (staysBelow && !toHeroes && isScreenRendered)) && !frameFrozen) {
        // A scene that is new in this frame hasn't fitted its lens to the screen yet.
        if (auto* lens = currentCamera->GetComponent<PictureLens>()) lens->EachLateFrame();
        game.uiManager->freezer->FreezeFrame(*currentCamera, true);
        frameFrozen = true;
    }

    SubscribeToAnimationEvents(false);
    if (toBuilder)
        game.characterManager->DestroyCharacter(game.characterManager->selectedCharacter);
    else if (!toHeroes)
        homeController->UnsetCharacter(!toRunner);
    if (toRunner)
        builder.TryDespawn(true);
    else if (!toBuilder)
        builder.DespawnBoss();
    builder.SetBuilderVisible(toBuilder);

    const bool keepsPoster = toDialog && game.tutorialManager->IsRunningTutorialDone();
    homeController->OnExit(keepsPoster);
    if (!toHeroes) homeUIController->OnExit(keepsPoster);
}

void HomeState::OnExit(BaseGameState* nextState, Value data) {
    BaseGameState::OnExit(nextState, std::move(data));
    VqGameStateManager& game = *gameStateManager;
    game.eventBus->RemoveListener(PartnerEvent::GridConfigApplied, this, &HomeState::DMRefeshHomeUI);
    if (nextState != &*game.videoState) game.videoClipManager->ResetCallbackAndTrySetFailCallback();
}

}
