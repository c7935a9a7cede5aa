/*
 * Builds the game's managers, links them and drives them through lists of named steps that run in
 * the order written. WhenCreated makes and wires everything and runs the early inits; EachFrame
 * then counts down, runs the remaining inits, waits for the splash time and enters the first
 * state. From then on the frame lists run. Pause and resume are ignored until the countdown is
 * over. Links between managers are plain pointers, while Main's unique_ptrs own them.
 */
#include "app/main/Main.h"

#include "app/haptics/HapticConfiguration.h"
#include "app/haptics/HapticManager.h"
#include "app/managers/VqAdManager.h"
#include "app/managers/VqAgeGateManager.h"
#include "app/managers/VqAppPlugin.h"
#include "app/managers/VqEventBus.h"
#include "app/managers/VqEventingAppSession.h"
#include "app/managers/VqGameCenterManager.h"
#include "app/managers/VqGameWallPlugin.h"
#include "app/managers/VqInterstitialAdManager.h"
#include "app/managers/VqUserSupportManager.h"
#include "app/performance/PerformanceManager.h"
#include "app/popups/VqMasterPopUpManager.h"
#include "app/states/VqGameStateManager.h"
#include "app/ui/UIManager.h"
#include "core/analytics/BigQueryManager.h"
#include "core/analytics/TrackingManager.h"
#include "core/assets/QueuedTextureLoader.h"
#include "core/config/GridManager.h"
#include "core/config/GridPlugin.h"
#include "core/localisation/L10n.h"
#include "core/localisation/LanguageCodes.h"
#include "core/logging/CommonSchemaResolver.h"
#include "core/platform/BuildStore.h"
#include "core/platform/CountryCodeOverrideManager.h"
#include "core/platform/CountryCodeOverridePlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/PushPlugin.h"
#include "core/services/VideoGalleryManager.h"
#include "core/services/VideoGalleryPlugin.h"
#include "core/session/AppTiming.h"
#include "core/threading/MainExecutor.h"
#include "core/util/BuildConfig.h"
#include "economy/ItemConfigManager.h"
#include "economy/VqSpecialOfferConfig.h"
#include "engine/input/Input.h"
#include "engine/registry/Class.h"
#include "movement/MainTouchController.h"
#include "partner/DMVqUtil.h"
#include "sequencer/util/OrrinLog.h"
#include "settings/AutoNewsManager.h"
#include "settings/NewsStateManager.h"
#include "settings/TutorialManager.h"
#include "sound/AudioEventManager.h"
#include "user/UserManager.h"
#include "user/UserStateRestoreHelper.h"
#include "user/VqBigQueryTracker.h"
#include "user/VqGameWallManager.h"
#include "user/VqPushManager.h"

namespace Brenvik::Velmora {

namespace {

/// A manager's line: makes one of the member's type.
template <auto Manager>
void Make(Main& main) {
    using T = typename std::remove_reference_t<decltype(main.*Manager)>::element_type;
    // T is what the member's unique_ptr points to, so Make<&Main::eventBus> creates a VqEventBus.
    // Each such type needs a default constructor and its full definition included above.
    main.*Manager = std::make_unique<T>();
}

}

// Managers are made without any links; those follow in applyProperties. The order is that of the
// members in Main.h, and members are destroyed in reverse, so a new manager should take the same
// place in both. A step is a plain function pointer and can't capture: it reaches everything
// through its argument.
const Main::Steps Main::instantiateObjects{
    {"EventBus", Make<&Main::eventBus>},
    {"AppTiming", Make<&Main::appTiming>},
    {"AppSession", Make<&Main::appSession>},
    {"GridManager", Make<&Main::gridManager>},
    {"UserSupportManager", Make<&Main::userSupportManager>},
    {"BqTracker", Make<&Main::bqTracker>},
    {"TrackingManager", Make<&Main::trackingManager>},
    {"GameStateManager", Make<&Main::gameStateManager>},
    {"NewsStateManager", Make<&Main::newsStateManager>},
    {"AdManager", Make<&Main::adManager>},
    {"HapticManager", Make<&Main::hapticManager>},
    {"InterstitialAdManager", Make<&Main::interstitialAdManager>},
    {"BQManager", Make<&Main::bQManager>},
    {"SpecialOfferConfig", Make<&Main::specialOfferConfig>},
    {"PushManager", Make<&Main::pushManager>},
    {"GameCenterManager", Make<&Main::gameCenterManager>},
    {"UserManager", Make<&Main::userManager>},
    {"UserStateRestoreHelper", Make<&Main::userStateRestoreHelper>},
    {"AgeGateManager", Make<&Main::ageGateManager>},
    {"CountryCodeOverridePlugin", Make<&Main::countryCodeOverridePlugin>},
    {"CountryCodeOverrideManager", Make<&Main::countryCodeOverrideManager>},
    {"VideoGalleryManager", Make<&Main::videoGalleryManager>},
    {"AutoNewsManager", Make<&Main::autoNewsManager>},
    {"MasterPopUpManager", Make<&Main::masterPopUpManager>},
    {"TutorialManager", Make<&Main::tutorialManager>},
    {"ConfigDispatcher", Make<&Main::configDispatcher>},
    {"ItemConfigManager", Make<&Main::itemConfigManager>},
    {"GameWallManager", Make<&Main::gameWallManager>},
};

// Since all managers exist by now, two can point to each other, as GridPlugin and GridManager do.
// Objects held by a Ref are passed on with Get(). The last step calls into a manager instead of
// just setting fields, and stands behind the step that gives that manager its tracker.
const Main::Steps Main::applyProperties{
    {"UserPrefs", [](Main& main) { UserPrefs::SetMainExecutor(main.mainExecutor); }},
    {"CommonSchemaResolver", [](Main& main) { CommonSchemaResolver::SetMainExecutor(main.mainExecutor); }},
    {"AppSession", [](Main& main) {
        auto& to = *main.appSession;
        to.appTiming = main.appTiming.get();
        to.eventBus = main.eventBus.get();
        to.trackingManager = main.trackingManager.get();
        to.userManager = main.userManager.get();
        to.gameStateManager = main.gameStateManager.get();
        to.bigQueryTracker = main.bqTracker.get();
    }},
    {"GridPlugin", [](Main& main) { main.gridPlugin->gridManager = main.gridManager.get(); }},
    {"PushPlugin", [](Main& main) { main.pushPlugin->pushManager = main.pushManager.get(); }},
    {"GameCenterPlugin", [](Main& main) { main.gameCenterPlugin->gameCenterManager = main.gameCenterManager.get(); }},
    {"VideoGalleryPlugin", [](Main& main) { main.videoGalleryPlugin->videoGalleryManager = main.videoGalleryManager.get(); }},
    {"SceneControllerManager", [](Main& main) { main.sceneControllerManager->gameStateManager = main.gameStateManager.get(); }},
    {"PerformanceManager", [](Main& main) {
        auto& to = *main.performanceManager;
        to.appSession = main.appSession.get();
        to.bqTracker = main.bqTracker.get();
    }},
    {"GridManager", [](Main& main) {
        auto& to = *main.gridManager;
        to.gridPlugin = main.gridPlugin.Get();
        to.eventBus = main.eventBus.get();
    }},
    {"BQManager", [](Main& main) {
        auto& to = *main.bQManager;
        to.gridManager = main.gridManager.get();
        to.eventBus = main.eventBus.get();
        to.bigQueryTracker = main.bqTracker.get();
        to.appSession = main.appSession.get();
    }},
    {"HapticManager", [](Main& main) {
        auto& to = *main.hapticManager;
        to.hapticConfiguration = main.hapticConfiguration.Get();
        to.configDispatcher = main.configDispatcher.get();
    }},
    {"TrackingManager", [](Main& main) { main.trackingManager->bigQueryTracker = main.bqTracker.get(); }},
    {"GameStateManager", [](Main& main) {
        auto& to = *main.gameStateManager;
        to.uIManager = main.uIManager.Get();
        to.stateData = main.stateData;
        to.sceneControllerManager = main.sceneControllerManager.Get();
        to.appSession = main.appSession.get();
        to.videoGalleryManager = main.videoGalleryManager.get();
        // One manager fills both this field and the next, so the two must change together.
        to.interstitialAdManager = main.interstitialAdManager.get();
        to.vqInterstitialAdManager = main.interstitialAdManager.get();
        to.bqTracker = main.bqTracker.get();
        to.adManager = main.adManager.get();
        to.eventBus = main.eventBus.get();
        to.performanceManager = main.performanceManager.Get();
        to.hapticManager = main.hapticManager.get();
        to.gridManager = main.gridManager.get();
        to.tutorialManager = main.tutorialManager.get();
        // A callback rather than a link: entering a null state leads to QuitApp on this Main. Main
        // owns the state manager, so the bound address stays valid as long as the manager lives.
        to.onNullStateEnter = {&main, &Main::QuitApp};
        to.userStateRestoreHelper = main.userStateRestoreHelper.get();
    }},
    {"AdManager", [](Main& main) {
        auto& to = *main.adManager;
        to.gameStateManager = main.gameStateManager.get();
        to.configDispatcher = main.configDispatcher.get();
    }},
    {"InterstitialAdManager", [](Main& main) { main.interstitialAdManager->gameStateManager = main.gameStateManager.get(); }},
    {"PushManager", [](Main& main) {
        auto& to = *main.pushManager;
        to.pushPlugin = main.pushPlugin.Get();
        to.eventBus = main.eventBus.get();
    }},
    {"GameCenterManager", [](Main& main) {
        auto& to = *main.gameCenterManager;
        to.gameCenterPlugin = main.gameCenterPlugin.Get();
        to.ageGateManager = main.ageGateManager.get();
        to.trackingManager = main.trackingManager.get();
        to.bqTracker = main.bqTracker.get();
    }},
    {"UserSupportManager", [](Main& main) { main.userSupportManager->bigQueryTracker = main.bqTracker.get(); }},
    {"AgeGateManager", [](Main& main) {
        auto& to = *main.ageGateManager;
        to.bqTracker = main.bqTracker.get();
        to.gameStateManager = main.gameStateManager.get();
    }},
    {"CountryCodeOverrideManager", [](Main& main) {
        auto& to = *main.countryCodeOverrideManager;
        to.countryCodeOverridePlugin = main.countryCodeOverridePlugin.get();
        to.gridManager = main.gridManager.get();
    }},
    {"VideoGalleryManager", [](Main& main) {
        auto& to = *main.videoGalleryManager;
        to.videoGalleryPlugin = main.videoGalleryPlugin.Get();
        to.gridManager = main.gridManager.get();
        to.pushManager = main.pushManager.get();
    }},
    {"GameWallPlugin", [](Main& main) {
        // Here too, two fields hold the same manager.
        main.gameWallPlugin->gameWallManager = main.gameWallManager.get();
        main.gameWallPlugin->vqGameWallManager = main.gameWallManager.get();
    }},
    {"GameWallManager", [](Main& main) { main.gameWallManager->gameWallPlugin = main.gameWallPlugin.Get(); }},
    {"MasterPopUpManager", [](Main& main) {
        auto& to = *main.masterPopUpManager;
        to.appSession = main.appSession.get();
        to.eventBus = main.eventBus.get();
        to.gridManager = main.gridManager.get();
        to.gameStateManager = main.gameStateManager.get();
        to.userSupportManager = main.userSupportManager.get();
        to.autoNewsManager = main.autoNewsManager.get();
        to.specialOfferConfig = main.specialOfferConfig.get();
    }},
    {"ConfigDispatcher", [](Main& main) {
        auto& to = *main.configDispatcher;
        to.gameStateManager = main.gameStateManager.get();
        to.gridManager = main.gridManager.get();
        to.itemConfigurationManager = main.itemConfigManager.get();
        to.eventBus = main.eventBus.get();
    }},
    {"VqUserSupportManager.ApplyProperties", [](Main& main) { main.userSupportManager->ApplyProperties(*main.userSupportPlugin); }},
};

// Runs inside WhenCreated, right after the wiring. AppSession comes behind AppTiming, the tracker
// and UserManager, three of the objects it points to. A step that throws ends the list.
const Main::Steps Main::initStartupObjects{
    {"StateControllerManager.Init", [](Main& main) { main.sceneControllerManager->Init(); }},
    {"AppTiming.Init", [](Main& main) { main.appTiming->Init(); }},
    {"ConfigDispatcher.Init", [](Main& main) { main.configDispatcher->Init(); }},
    {"GridManager.Setup", [](Main& main) { main.gridManager->Setup(); }},
    {"HapticManager.Init", [](Main& main) { main.hapticManager->Init(); }},
    {"BigQueryManager.Init", [](Main& main) { main.bQManager->Init(); }},
    {"VqBigQueryTracker.Init", [](Main& main) { main.bqTracker->Init(); }},
    {"UserManager.Init", [](Main& main) { main.userManager->Init(); }},
    {"AppSession.Init", [](Main& main) { main.appSession->Init(); }},
    {"AudioEventManager.Init", [](Main&) { AudioEventManager::Init(16); }},
    {"PerformanceManager.Init", [](Main& main) {
        auto& performance = *main.performanceManager;
        performance.Init();
        // Not built yet: the benchmark run, which finds it out.
        if (performance.MustPerformQualityCheck()) performance.SetDeviceQuality(PerformanceManager::Quality::High);
    }},
};

// Runs when the frame countdown ends. The state manager leads, because the ad, interstitial and
// pop-up managers behind it hold pointers to it. A failing Init doesn't stop the others.
const Main::Steps Main::initObjects{
    {"VqGameStateManager.Init", [](Main& main) { main.gameStateManager->Init(); }},
    {"PushManager.Init", [](Main& main) { main.pushManager->Init(); }},
    {"AdManager.Init", [](Main& main) { main.adManager->Init(); }},
    {"VideoGalleryManager.Init", [](Main& main) { main.videoGalleryManager->Init(); }},
    {"InterstitialAdManager.Init", [](Main& main) { main.interstitialAdManager->Init(); }},
    {"MasterPopUpManager.Init", [](Main& main) { main.masterPopUpManager->Init(); }},
    {"UIManager.Init", [](Main& main) { main.uIManager->Init(); }},
};

// Runs once, when the splash time is over. Actions and updates, blocked since WhenCreated, are
// released only after the first state has been entered.
const Main::Steps Main::whenReady{
    {"BqTracker.SendEventsToBackend", [](Main& main) { main.bqTracker->SendEventsToBackend(false, true); }},
    {"UserManager.SendUserStateToBackend", [](Main& main) { main.userManager->SendUserStateToBackend(false, false); }},
    {"HeapSafety", [](Main& main) {
        if (BuildConfig::IsRelease()) return;
        try {
            // 10 * 1024 * 1024 gives 10485760 bytes, which make_unique also zeroes.
            main.heapSafety = std::make_unique<std::byte[]>(10 * 1024 * 1024);
        } catch (const std::bad_alloc&) {
            // The bad_alloc stays nested inside the new error. RunAll holds the error back until
            // the list is through, so the first state is entered all the same.
            std::throw_with_nested(std::runtime_error("Heap safety allocation failed"));
        }
    }},
    {"VqGameStateManager.EnterFirstState", [](Main& main) { main.gameStateManager->EnterFirstState(); }},
    {"StateManager.IsActionAndUpdateBlocked", [](Main&) { StateManager<>::SetIsActionAndUpdateBlocked(false); }},
    {"AppPlugin.AfterFirstRoomSceneLoad", [](Main&) { AppPlugin::AfterFirstRoomSceneLoad(); }},
};

// The state manager updates before the scene controllers, which therefore see the state it has
// left in the same frame. The list runs with Run: an exception leaves out the rest for that frame.
const Main::Steps Main::eachFrame{
    {"InterstitialAdManager.OnUpdate", [](Main& main) { main.interstitialAdManager->OnUpdate(); }},
    {"UIManager.OnUpdate", [](Main& main) { main.uIManager->OnUpdate(); }},
    {"HapticManager.OnUpdate", [](Main& main) { main.hapticManager->OnUpdate(); }},
    {"AudioEventManager.OnUpdate", [](Main&) { AudioEventManager::OnUpdate(); }},
    {"GameStateManager.Update", [](Main& main) { main.gameStateManager->Update(); }},
    {"StateControllerManager.OnUpdate", [](Main& main) { main.sceneControllerManager->OnUpdate(); }},
    {"NewsStateManager.OnUpdate", [](Main& main) { main.newsStateManager->OnUpdate(); }},
    {"QueuedTextureLoader.OnUpdate", [](Main&) { QueuedTextureLoader::OnUpdate(); }},
};

// Keeps the same order as eachFrame between the state manager and the scene controllers.
const Main::Steps Main::eachLateFrame{
    {"VqAdManager.ApplyBannerState", [](Main& main) { main.adManager->ApplyBannerState(); }},
    {"StateManager.AfterUpdate", [](Main&) { StateManager<>::AfterUpdate(); }},
    {"VqGameStateManager.OnLateUpdate", [](Main& main) { main.gameStateManager->OnLateUpdate(); }},
    {"StateControllerManager.OnLateUpdate", [](Main& main) { main.sceneControllerManager->OnLateUpdate(); }},
};

// UserPrefs.Save stands last, so preferences written by the steps above it are saved as well.
// RunAll gets there even if one of them throws.
const Main::Steps Main::onPause{
    {"AppSession.OnAppPause", [](Main& main) { main.appSession->OnAppPause(); }},
    {"VqBigQueryTracker.OnAppPause", [](Main& main) { main.bqTracker->OnAppPause(); }},
    {"GameStateManager.OnAppPause", [](Main& main) { main.gameStateManager->OnAppPause(); }},
    {"NewsStateManager.OnAppPause", [](Main& main) { main.newsStateManager->OnAppPause(); }},
    {"UserManager.SaveState", [](Main& main) { main.userManager->SaveState(false, false); }},
    {"InterstitialAdManager.OnAppPause", [](Main& main) { main.interstitialAdManager->OnAppPause(); }},
    {"AppTiming.OnAppPause", [](Main& main) { main.appTiming->OnAppPause(); }},
    {"UserPrefs.Save", [](Main&) { UserPrefs::Save(); }},
};

// AppTiming is resumed first, while on pause it stops after the managers: they find it running on
// both ways.
const Main::Steps Main::onResume{
    {"AppTiming.OnAppResume", [](Main& main) { main.appTiming->OnAppResume(); }},
    {"AppSession.OnAppResume", [](Main& main) { main.appSession->OnAppResume(); }},
    {"VqBigQueryTracker.OnAppResume", [](Main& main) { main.bqTracker->OnAppResume(); }},
    {"GameStateManager.OnAppResume", [](Main& main) { main.gameStateManager->OnAppResume(); }},
    {"NewsStateManager.OnAppResume", [](Main& main) { main.newsStateManager->OnAppResume(); }},
    {"InterstitialAdManager.OnAppResume", [](Main& main) { main.interstitialAdManager->OnAppResume(); }},
    {"UserManager.SendUserStateToBackend", [](Main& main) {
        auto& active = main.gameStateManager->ActiveStates(); // never during a run
        // Only the front entry of the active states is compared with the run. With no active state
        // nothing is sent, and the check for empty must come first, as front() needs an element.
        if (!active.empty() && active.front() != main.gameStateManager->runnerState)
            main.userManager->SendUserStateToBackend(false, false);
    }},
    {"BqTracker.SendEventsToBackend", [](Main& main) { main.bqTracker->SendEventsToBackend(false, true); }},
    {"RegisterToPushNotifications", [](Main& main) { main.RegisterToPushNotifications(); }},
    {"AppPlugin.AfterResume", [](Main&) { AppPlugin::AfterResume(); }},
};

// Both are defaulted here and not in the header, where the managers are only declared: unique_ptr
// needs the full types to destroy them.
Main::Main() = default;
Main::~Main() = default;

// Needs a living Main: instance is set in WhenCreated and cleared in WhenDestroyed, and isn't
// checked here.
Engine::Transform* Main::MainUI() { return instance->sceneControllerManager->GetUIMainTransform(); }
Engine::Transform* Main::MainOverlayUI() { return instance->sceneControllerManager->GetUIOverlayTransform(); }

// An exception passes straight to the caller. With steps A, B and C and a throw in B, C doesn't
// run.
void Main::Run(const Steps& steps) {
    for (auto& step : steps) step.run(*this);
}

// With the same three steps and a throw in B, C still runs, and the error leaves only at the end.
// Callers must therefore expect an exception after all the work has been tried.
void Main::RunAll(const Steps& steps) {
    FirstError errors;
    for (auto& step : steps) errors.Try([&] { step.run(*this); });
    errors.Throw();
}

void Main::WhenCreated() {
    if (BuildConfig::IsRelease()) Engine::Log::SetEnabled(false);
    // Starts ahead of all the building, since both the minimum splash time and the reported
    // start-up time are to include it.
    stopwatch.Start();
    MainHelper::WhenCreated();
    // Set before the lists run, so that code called from a step can already use Instance().
    instance = this;
    CommonSchemaResolver::SetupAll();
    Pentaro::Orrin::Internal::OrrinLog::Level = Pentaro::Orrin::Internal::OrrinLog::ELogLevel::NONE;
    // Must come before L10n::Init, so the language is no longer in the list when texts are set up.
    // If it isn't there, nothing happens.
    std::erase(LanguageCodes::supported, "hi");
    L10n::Init(AppPlugin::AppLanguage());
    // Stays blocked until a step of whenReady lifts it.
    StateManager<>::SetIsActionAndUpdateBlocked(true);
    Engine::Scene::Keep(GetObject());

    AppPlugin::AfterStartUpSceneLoad();
    AppPlugin::SetSplashScreenProgress(0.05f);
    AppPlugin::AfterMainSceneLoad();
    // The three lists build on one another, hence Run. If one throws, the countdown below is never
    // set: introFrameDelay stays 0 and ready false, and IsWired answers false.
    Run(instantiateObjects);
    Run(applyProperties);
    Run(initStartupObjects);
    AppPlugin::SetSplashScreenProgress(performanceManager->MustPerformQualityCheck() ? 0.15f : 0.25f);
    // IsWired reads this counter and turns true here.
    introFrameDelay = IntroFrameDelayCount;
    // Added before whenReady enters the first state, or that change would be missed.
    gameStateManager->onFirstStateChange.Add(this, &Main::OnFirstStateChange);
    InitDromelCommom();
}

void Main::InitDromelCommom() {
    const std::string name = "common/dm_vq_Main"; // the copy keeps the folder in its name
    // Clones prefab/common/dm_vq_Main without a parent; the copy is then named common/dm_vq_Main,
    // without the leading folder.
    auto& partner = DMVqUtil::Clone("prefab/" + name, nullptr);
    partner.SetName(name);
    partner.SetActive(true);
}

// Paired with WhenDisabled, which must remove the same handler, or scene notices would go on
// reaching a disabled Main.
void Main::WhenEnabled() { Engine::Scene::OnLoaded().Add(this, &Main::OnSceneLoaded); }
void Main::WhenDisabled() { Engine::Scene::OnLoaded().Remove(this, &Main::OnSceneLoaded); }

// Statics outlive Main, so the executor that applyProperties gave them is taken back here. The
// managers themselves live on until the destructor.
void Main::WhenDestroyed() {
    UserPrefs::SetMainExecutor(nullptr);
    CommonSchemaResolver::SetMainExecutor(nullptr);
    instance = nullptr;
}

// Goes through three phases: countdown, splash wait and normal frames. Escape is looked at first
// in each of them.
void Main::EachFrame() {
    if (Engine::Input::Released(Engine::Key::Escape)) OnBackPress();

    if (introFrameDelay > 0) {
        // Starting at 3, the first call leaves 2 and the second 1, and both return. The third
        // reaches 0 and runs initObjects, then ends the frame, so the splash time is checked in
        // the fourth call at the earliest.
        if (--introFrameDelay > 0) return;
        AppPlugin::SetSplashScreenProgress(performanceManager->MustPerformQualityCheck() ? 0.25f : 0.4f);
        return RunAll(initObjects);
    }
    if (!ready) {
        if (!IsSplashOver()) return;
        // No return follows, so the frame that makes the game ready also runs its first eachFrame.
        MakeReady();
    }
    Run(eachFrame);
}

bool Main::IsSplashOver() {
    // A pending quality check ends the wait at once, whatever the time.
    if (performanceManager->MustPerformQualityCheck()) return true;
    const auto elapsed = static_cast<double>(stopwatch.ElapsedMilliseconds());
    if (elapsed >= MinimalLoadingTimeMs) return true;
    // Moves the bar with the time: 1150 of 2300 ms is half, which gives 0.4 + 0.5 * 0.58 = 0.69.
    // At 0 ms it is 0.4, the value set after the countdown, and it nears the 0.98 that MakeReady
    // sets.
    AppPlugin::SetSplashScreenProgress(static_cast<float>(std::lerp(0.4, 0.98, elapsed / MinimalLoadingTimeMs)));
    return false;
}

void Main::MakeReady() {
    AppPlugin::SetSplashScreenProgress(performanceManager->MustPerformQualityCheck() ? 0.6f : 0.98f);
    // Set before the steps run. If one throws, the next frame goes on with eachFrame and doesn't
    // enter the first state again.
    ready = true;
    RunAll(whenReady);
}

void Main::OnFirstStateChange(BaseGameState*) {
    AppPlugin::SetSplashScreenProgress(1);
    // Stopped before the time is read, so the figure sent runs from WhenCreated to the first
    // state, splash wait included.
    stopwatch.Stop();
    performanceManager->TryToSendStartupTime(stopwatch.ElapsedMilliseconds());
    AppPlugin::HideSplashScreen();
    RegisterToPushNotifications();
}

// Nothing runs here during the countdown and the splash wait.
void Main::EachLateFrame() {
    if (ready) Run(eachLateFrame);
}

// During the countdown the managers of initObjects aren't initialised yet, so the pause is
// skipped. Quitting takes the same steps as pausing, as the flag isn't used.
void Main::OnAppPause(bool) {
    if (introFrameDelay == 0) RunAll(onPause);
}

// The guard is that of OnAppPause, but with Run: a step that throws keeps those behind it from
// running.
void Main::OnAppResume() {
    if (introFrameDelay == 0) Run(onResume);
}

// While news is active it takes the press alone, and the game's state doesn't see it.
void Main::OnBackPress() {
    if (newsStateManager->IsActive()) newsStateManager->OnBackPress();
    else gameStateManager->OnBackPress();
}

void Main::OnSceneLoaded(const Engine::Scene::LoadedNotice& notice) {
    if (uIManager->mainTouchController) uIManager->mainTouchController->OnSceneLoaded();
    // The first one is that of the start; pages of news are no state of the game.
    if (std::exchange(isFirstSceneLoaded, true) && notice.scene->Name() != newsStateManager->LevelName())
        gameStateManager->OnSceneWasLoaded(notice.scene->BuildIndex());
}

// Called at the first state change and on every resume. A call that fails one of the conditions
// leaves nothing behind, so a later resume simply tries again, for instance once a run is over.
void Main::RegisterToPushNotifications() {
    if (BuildStore::Group() == StoreGroup::AppStore && !appSession->IsFirstSession() &&
        gameStateManager->CurrentState() != gameStateManager->runnerState)
        pushManager->TryToSubscribeToIosPushNotifications();
}

// The strings are the keys under which content supplies the scene's objects. The managers aren't
// among them, because code makes those.
void Main::Register() {
    Engine::Class<Main, Engine::Component>("Main")
        .Field("UIManager", &Main::uIManager)
        .Field("SceneControllerManager", &Main::sceneControllerManager)
        .Field("PerformanceManager", &Main::performanceManager)
        .Field("StateData", &Main::stateData)
        .Field("HapticConfiguration", &Main::hapticConfiguration);
}

}
