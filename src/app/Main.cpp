/*
 * Takes the game from its first scene to its running loop. WhenCreated makes and wires the
 * managers and starts reading assets ahead; EachFrame then counts a few frames down, initialises
 * the managers, preloads behind the splash screen and finally updates the managers each frame. The
 * splash goes away only when the game state manager reports its first state. The introFrameDelay
 * counter and the ready flag tell these phases apart.
 */
#include "app/Main.h"

#include "app/DefaultGridConfiguration.h"
#include "app/MainHelper.h"
#include "characters/CharacterManager.h"
#include "core/localisation/L10n.h"
#include "core/localisation/LanguageCodes.h"
#include "core/logging/CommonSchemaResolver.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "core/state/StateManager.h"
#include "core/util/BuildConfig.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"
#include "engine/input/Input.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "monetisation/channel/PartnerContext.h"
#include "news/NewsStateManager.h"
#include "news/NewsUIProxy.h"
#include "news/WhatsNewConfiguration.h"
#include "partner/dialogs/AntiAddictionConfiguration.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/placeables/instancing/MeshInstancing.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/track/UniverseData.h"
#include "screens/buttons/UIManager.h"
#include "screens/haptics/HapticConfiguration.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "screens/touch/MainTouchController.h"
#include "sequencer/util/OrrinLog.h"
#include "tutorials/TutorialHelper.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqPushManager.h"

namespace Brenvik::Velmora {

class RunnerState;

// Needs a living instance: it may be called only between WhenCreated and WhenDestroyed.
Engine::Transform* Main::MainUI() { return instance->sceneControllerManager->GetUIMainTransform(); }
Engine::Transform* Main::MainOverlayUI() { return instance->sceneControllerManager->GetUIOverlayTransform(); }

void Main::WhenCreated() {
    // Comes first, so that a release build logs nothing from the start-up below.
    if (BuildConfig::IsRelease()) Engine::Log::SetEnabled(false);
    stopwatch.Start();
    MainHelper::WhenCreated();
    // Set before the managers are made, so that they can already reach Main through Instance.
    instance = this;
    Dromel::PartnerContext::Renew();
    CommonSchemaResolver::SetupAll();
    Pentaro::Orrin::Internal::OrrinLog::Level = Pentaro::Orrin::Internal::OrrinLog::ELogLevel::NONE;
    // Has to happen before L10n::Init, so that the language is set up with the shortened list.
    std::erase(LanguageCodes::supported, "hi");
    L10n::Init(AppPlugin::AppLanguage());
    StateManager<>::SetIsActionAndUpdateBlocked(true);
    // Main must survive later scene loads, since it owns the managers.
    Engine::Scene::Keep(GetObject());

    AppPlugin::AfterStartUpSceneLoad();
    AppPlugin::SetSplashScreenProgress(0.05f);
    AppPlugin::AfterMainSceneLoad();
    InstantiateObjects();
    ApplyProperties();
    // Starts reading early, while the splash shows. EachFrame holds InitObjects back until this
    // reading is done.
    BuilderData::ReadWorldsAssetsAhead();
    characterManager->ReadClipsAhead();
    InitStartupObjects();
    AppPlugin::SetSplashScreenProgress(performanceManager->MustPerformQualityCheck() ? 0.15f : 0.25f);
    introFrameDelay = IntroFrameDelayCount;
    // Possible only now, because InstantiateObjects makes the manager.
    gameStateManager->onFirstStateChange.Add(this, &Main::OnFirstStateChange);
    InitDromelCommom();
}

// Added and removed as a pair, so that a disabled Main gets no notices and enabling it again
// doesn't add a second handler.
void Main::WhenEnabled() { Engine::Scene::OnLoaded().Add(this, &Main::OnSceneLoaded); }
void Main::WhenDisabled() { Engine::Scene::OnLoaded().Remove(this, &Main::OnSceneLoaded); }

// Clears the statics that outlive this object. The managers themselves go afterwards, with the
// members, so no static may still point at them.
void Main::WhenDestroyed() {
    UserPrefs::SetMainExecutor(nullptr);
    CommonSchemaResolver::SetMainExecutor(nullptr);
    TutorialHelper::gameStateManager = nullptr;
    Dromel::PartnerContext::Renew();
    instance = nullptr;
}

void Main::EachFrame() {
    if (Engine::Input::Released(Engine::Key::Escape)) OnBackPress();

    if (introFrameDelay > 0) {
        // With a delay of 3, the first two frames bring it to 1. The third initialises the
        // managers, or waits here at 1 for as long as assets are still being read.
        if (introFrameDelay == 1 && Engine::Content::IsReadingAhead()) return;
        if (--introFrameDelay > 0) return;
        AppPlugin::SetSplashScreenProgress(performanceManager->MustPerformQualityCheck() ? 0.25f : 0.4f);
        return InitObjects();
    }
    if (!ready) {
        // Asked before PreloadMore and kept, so that the progress bar moves in frames that still
        // preload.
        const bool isSplashOver = IsSplashOver();
        // PreloadMore runs in each of these frames, even when the time is up. Both the work and
        // the minimum time have to be over.
        if (PreloadMore() || !isSplashOver) return;
        MakeReady();
    }
    UpdateManagers();
}

// A pending quality check ends the wait at once, so that only preloading holds it up.
bool Main::IsSplashOver() {
    if (performanceManager->MustPerformQualityCheck()) return true;
    const auto elapsed = static_cast<double>(stopwatch.ElapsedMilliseconds());
    if (elapsed >= MinimalLoadingTimeMs) return true;
    // Continues from the 0.4 that EachFrame set. Halfway, at 1150 ms, the bar stands at 0.69. It
    // stops short of 1, which is left to OnFirstStateChange.
    AppPlugin::SetSplashScreenProgress(static_cast<float>(std::lerp(0.4, 0.98, elapsed / MinimalLoadingTimeMs)));
    return false;
}

void Main::OnFirstStateChange(BaseGameState*) {
    AppPlugin::SetSplashScreenProgress(1);
    // Stopped before it is read, so the time reported ends at the first state and not at the work
    // below.
    stopwatch.Stop();
    performanceManager->TryToSendStartupTime(stopwatch.ElapsedMilliseconds());
    AppPlugin::HideSplashScreen();
    RegisterToPushNotifications();
    antiAddictionConfiguration->CheckAntiAddictionStateTransition(nullptr);
}

void Main::OnBackPress() {
    // News lies over the game, so it takes the press first and the state beneath doesn't see it.
    if (newsStateManager->IsActive())
        newsStateManager->OnBackPress();
    else
        gameStateManager->OnBackPress();
}

void Main::OnSceneLoaded(const Engine::Scene::LoadedNotice& notice) {
    // Runs for each scene, including the first one and pages of news. The controller may not exist
    // yet.
    if (uiManager->mainTouchController) uiManager->mainTouchController->OnSceneLoaded();
    // The first one is that of the start; pages of news are no state of the game.
    if (std::exchange(isFirstSceneLoaded, true) && notice.scene->Name() != newsStateManager->LevelName())
        gameStateManager->OnSceneWasLoaded(notice.scene->BuildIndex());
}

void Main::RegisterToPushNotifications() {
    // Asks only on the App Store build, from the second session on, and not while a run is the
    // current state.
    if (BuildStore::Group() == StoreGroup::AppStore && !appSession->IsFirstSession() &&
        !gameStateManager->IsCurrent<RunnerState>())
        pushManager->TryToSubscribeToIosPushNotifications();
}

void Main::Register() {
    Engine::Class<Main, Engine::Component>("Main")
        .Field("UIManager", &Main::uiManager)
        .Field("SceneControllerManager", &Main::sceneControllerManager)
        .Field("UniverseData", &Main::universeData)
        .Field("PerformanceManager", &Main::performanceManager)
        .Field("StateData", &Main::stateData)
        .Field("NewsUIProxy", &Main::newsUIProxy)
        .Field("CharacterManager", &Main::characterManager)
        .Field("BossCharacterManager", &Main::bossCharacterManager)
        .Field("SpecialEventsManager", &Main::specialEventsManager)
        .Field("EnvironmentShaderController", &Main::environmentShaderController)
        .Field("MeshInstancing", &Main::meshInstancing)
        .Field("GameAudioEventManager", &Main::gameAudioEventManager)
        .Field("BuilderManager", &Main::builderManager)
        .Field("CameraFollowPlayer", &Main::cameraFollowPlayer)
        .Field("DefaultGridConfiguration", &Main::defaultGridConfiguration)
        .Field("whatsNewConfiguration", &Main::whatsNewConfiguration)
        .Field("HapticConfiguration", &Main::hapticConfiguration);
}

}
