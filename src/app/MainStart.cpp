/*
 * Takes the managers from merely created to running, and prepares what the first screens need.
 * InitStartupObjects() and InitObjects() initialise them, the first stopping at a failure and the
 * second carrying on past it. InitObjects() also has PlanPreloading() fill the preloads queue,
 * which PreloadMore() empties bit by bit while the splash shows. MakeReady() sets ready, which
 * lets the late updates begin, then sends what is due, enters the first state and unblocks
 * actions.
 */
#include "animation/GameTimeManager.h"
#include "app/DefaultGridConfiguration.h"
#include "app/Main.h"
#include "characters/CharacterManager.h"
#include "characters/roster/CharacterCustomizations.h"
#include "characters/roster/CharacterSkinGroup.h"
#include "core/analytics/BigQueryManager.h"
#include "core/config/ConfigDispatcher.h"
#include "core/platform/AppPlugin.h"
#include "core/services/video/VideoGalleryManager.h"
#include "core/session/AppTiming.h"
#include "core/state/StateManager.h"
#include "core/util/BuildConfig.h"
#include "core/util/FirstError.h"
#include "debug/DebugOverlay.h"
#include "economy/ads/VqAdManager.h"
#include "economy/ads/VqInterstitialAdManager.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/coupons/VqCouponManager.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/items/ItemConfigCache.h"
#include "economy/items/ItemConfigManager.h"
#include "economy/items/SkinPurhcaseConfigurationParser.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/partner/roulette/DMRouletteState.h"
#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/purchases/AdjustmentManager.h"
#include "economy/purchases/StoreManager.h"
#include "economy/purchases/VqPurchasingManager.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/ZavavoManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/videos/RewardVideoManager.h"
#include "economy/videos/RouletteState.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "effects/environment/ShaderWarmUp.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderRunnerProgressionBridgeHelper.h"
#include "hub/game_over/GameOverController.h"
#include "monetisation/coupons/CouponRedeemWorker.h"
#include "monetisation/purchases/GridIapPackManager.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "news/ManualNewsManager.h"
#include "news/NewsHelper.h"
#include "news/NewsStateManager.h"
#include "news/VqAutoNewsManager.h"
#include "news/VqMasterPopUpManager.h"
#include "partner/DMVqManager.h"
#include "partner/DMVqUtil.h"
#include "partner/activities/DromelUsersCenterManage.h"
#include "partner/ads/VqDromelADManager.h"
#include "partner/dialogs/AntiAddictionConfiguration.h"
#include "partner/plans/DromelGameCommonMain.h"
#include "partner/platform/DMImageLoader.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/placeables/instancing/MeshInstancing.h"
#include "run/placeables/pools/PrefabPoolManager.h"
#include "run/record/RunnerManager.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/setpieces/boss/BossFightAnimationController.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/UIManager.h"
#include "screens/haptics/HapticManager.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/stack/SceneController.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/stack/UIController.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/account/UserDataDelAffirmUIState.h"
#include "sound/AudioEventManager.h"
#include "ui_toolkit/web/WebImageManager.h"
#include "ui_toolkit/web/WebMeshManager.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/backend/UserStateSender.h"
#include "user/backend/UserStateWorker.h"
#include "user/experiments/ABTestManager.h"
#include "user/progress/AchievementManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/ReminderManager.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqGameWallManager.h"
#include "user/services/VqGridManager.h"
#include "user/services/VqPushManager.h"
#include "user/services/VqUpdateBannerManager.h"

namespace Brenvik::Velmora {

// These run without FirstError, so an exception from one leaves the rest undone and reaches the
// caller. InstantiateObjects() has to come before, since the pointers used here are filled there.
void Main::InitStartupObjects() {
    sceneControllerManager->Init();
    WebImageManager::Init(8);
    WebMeshManager::Init(3);
    appTiming->Init();
    GameTimeManager::Init();
    configDispatcher->Init();
    gridManager->Setup();
    hapticManager->Init();
    // Before the tracker, although the tracker is created first.
    bqManager->Init();
    bqTracker->Init();
    itemConfigCache->Init();
    itemConfigManager->Init();
    userManager->Init();
    userStateSender->Init();
    userStateWorker->Init();
    currencyManager->Init();
    purchasingManager->Init();
    appSession->Init();
    AudioEventManager::Init(16);
    storeIapPackManager->Setup();
    performanceManager->Init();
    dmVqManager->Init();
}

// Fills the partner's ad singleton and brings its prefab to life. The singleton only borrows
// eventBus and uiManager, so both have to be set by now.
void Main::InitDromelCommom() {
    auto& partnerAds = VqDromelADManager::Instance();
    partnerAds.eventBus = eventBus.get();
    partnerAds.uiManager = uiManager.Get();

    const std::string name = Dromel::DromelGameCommonMain::PrefebName;
    auto& partner = DMVqUtil::Clone("prefab/" + name, nullptr);
    // The copy is named without the "prefab/" part of the path it was loaded from.
    partner.SetName(name);
    // Set before SetActive(true), so that whatever runs on activation already finds the state
    // manager. The prefab has to carry this component, as the result is used unchecked.
    partner.GetComponent<Dromel::DromelGameCommonMain>()->gameStateManager = gameStateManager.get();
    partner.SetActive(true);
    // The loader sits on the same clone, so destroying the clone would take it away from the ad
    // manager too.
    partnerAds.imageLoader = partner.GetComponent<Dromel::DMImageLoader>();
    Dromel::DromelUsersCenterManage::Instance()->LoadActivityUsersCenter();
}

// Here and below, a manager that fails must not cost the player the others.
void Main::InitObjects() {
    // A failing step is recorded and the next one still runs, so a later step can't take for
    // granted that an earlier one succeeded. The order still counts where one step reads what
    // another has set up.
    FirstError errors;
    errors.Try([&] { gameAudioEventManager->Init(); });
    errors.Try([&] { defaultGridConfiguration->Init(); });
    errors.Try([&] { abTestManager->Init(); });
    errors.Try([&] { gridIapPackManager->Setup(); });
    errors.Try([&] { gadgetsManager->Init(); });
    errors.Try([&] { shopItemConfig->Init(); });
    errors.Try([&] { tutorialManager->Init(); });
    errors.Try([&] { gameWallManager->Init(); });
    errors.Try([&] { gameStateManager->Init(); });
    errors.Try([&] { pushManager->Init(); });
    errors.Try([&] { adManager->Init(); });
    errors.Try([&] { videoClipManager->Init(); });
    errors.Try([&] { videoGalleryManager->Init(); });
    errors.Try([&] { builderManager->Init(); });
    errors.Try([&] { skinPrices->Init(defaultGridConfiguration->skinPurchaseConfig, *configDispatcher, *bqTracker); });
    errors.Try([&] { characterManager->Init(); });
    errors.Try([&] { liveOpsManager->Init(); });
    errors.Try([&] { specialOfferConfig->Init(); });
    errors.Try([&] { newsStateManager->Init(); });
    errors.Try([&] { updateBannerManager->Init(); });
    errors.Try([&] { promoNewsHelper->Init(); });
    errors.Try([&] { autoNewsManager->Init(); });
    errors.Try([&] { manualNewsManager->Init(); });
    errors.Try([&] { runnerManager->Init(); });
    errors.Try([&] { interstitialAdManager->Init(); });
    errors.Try([&] { masterPopUpManager->Init(); });
    errors.Try([&] { environmentShaderController->Init(); });
    errors.Try([&] { boxesManager->Init(); });
    errors.Try([&] { zavavoManager->Init(); });
    errors.Try([&] { rewardVideoManager->Init(); });
    errors.Try([&] { cameraFollowPlayer->Init(); });
    // Has to follow the Init() of builderManager, characterManager and runnerManager, which it
    // asks for the current world, the unlocked characters and the active universe. If it fails
    // halfway, the jobs queued so far stay in preloads.
    errors.Try([&] { PlanPreloading(); });
    errors.Try([&] { DebugOverlay::TryCreate(*gameStateManager, *debugMenus); });
    errors.Try([&] { specialEventsManager->Init(); });
    errors.Try([&] { adjustmentManager->Init(); });
    errors.Try([&] { achievementManager->Init(); });
    errors.Try([&] { couponManager->Init(); });
    errors.Try([&] { uiManager->Init(); });
    errors.Try([&] { rewardsManager->Init(); });
    errors.Try([&] { couponRedeemWorker->Init(VqCouponManager::RestPath, BuildConfig::SigningSalt()); });
    // Starts the routine only after couponManager and couponRedeemWorker have both had their
    // Init().
    errors.Try([&] { mainExecutor->StartRoutine(couponManager->AskAgain()); });
    errors.Try([&] { builderRunnerProgressionBridgeHelper->Init(); });
    errors.Try([&] { gameStateManager->Of<RouletteState>().GiveOwedPrize(); });
    errors.Try([&] { antiAddictionConfiguration->Init(); });
    errors.Try([&] { dmSkinPartManager->Init(); });
    errors.Try([&] { dmRouletteManager->Init(); });
    // Comes after the Init() of both gameStateManager, which provides the state, and
    // dmRouletteManager.
    errors.Try([&] { gameStateManager->Of<DMRouletteState>().GiveOwedPoint(); });
    errors.Throw();
}

// While the splash shows anyway, one thing a frame: the first screens would read and compile all this as they open.
void Main::PlanPreloading() {
    const BossFightAnimationController& boss = *bossCharacterManager->cagedCharacterAnimationController;
    const auto& heroes = characterManager->characterCustomizations->characterSkinGroups;
    const int next = builderManager->CurrentWorldIndex() + 1;
    // The captive is the hero one place after the current world. With five skin groups, world 2
    // gives heroes[3], while world 4 gives index 5, which is out of range, and so None; nothing is
    // then preloaded for a captive.
    const CharacterType captive = next < heroes.Count() ? heroes[next]->characterType : CharacterType::None;
    // Called right now and not queued, so it comes well ahead of the captive's PreloadClips() job,
    // which waits behind the worlds and the unlocked heroes.
    if (captive != CharacterType::None) boss.ReadClipsAhead(captive);
    // The jobs don't capture world, as each call takes the next one by itself; the loop only sets
    // their number. With three worlds, three identical jobs are queued.
    for (int world = 0; world < builderManager->data->WorldsCountMetaData(); ++world)
        preloads.push_back([this] { builderManager->data->LoadNextWorldAssetsToMemory(); });
    // hero is captured by value, because the job runs long after this loop has ended.
    for (const CharacterType hero : characterManager->UnlockedCharacters())
        preloads.push_back([this, hero] { characterManager->PreloadClips(hero); });
    if (captive != CharacterType::None)
        preloads.push_back([this, &boss, captive] {
            // Both calls form one job and share a frame. boss refers to the controller itself, not
            // to a local copy, so the controller has to live until this job has run.
            characterManager->PreloadClips(captive);
            boss.PreloadClips(captive);
        });
    for (const GameStates screen : {GameStates::Home, GameStates::Runner, GameStates::SaveMe, GameStates::GiveUp,
                                    GameStates::GameOver, GameStates::BuilderState, GameStates::CharacterSelection}) {
        // Scene and interface are separate jobs to spread the loading: seven screens make fourteen
        // jobs. stateData needs an entry for each of these screens, since the result of Find() is
        // used unchecked.
        preloads.push_back([this, screen] { KeepScreen(stateData->Find(screen)->sceneController.Load()); });
        preloads.push_back([this, screen] { KeepScreen(stateData->Find(screen)->uiController.Load()); });
    }
    // Covers the worlds unlocked up to the current one, plus those that gadgets lead to. The list
    // is local, so the jobs below each copy their own Ref.
    UniverseData& universe = runnerManager->GetActiveUniverse();
    UniverseData::WorldList worlds = universe.GetUnlockedWorlds(builderManager->CurrentWorldIndex());
    universe.AddGadgetWorlds(worlds);
    for (const Engine::Ref<WorldData>& world : worlds)
        preloads.push_back([world] {
            // One job does the pools and all stages of a world, so a world with many stages makes
            // a longer frame.
            PrefabPoolManager::KeepForNextRun(world->world);
            for (StageData* stage : world->stages) stage->LayOut();
        });
    for (const Engine::Ref<WorldData>& world : worlds)
        preloads.push_back([this, world] {
            // The GameOver controller was already queued above, so its own loading is done before
            // these jobs come up. The cast to a reference throws std::bad_cast if the component
            // isn't a GameOverController.
            Engine::Component* stage = stateData->Find(GameStates::GameOver)->sceneController.Load();
            for (const GameOverController::Place& place : dynamic_cast<GameOverController&>(*stage).places)
                if (place.world == world->world) KeepScreen(&place.scenery.Load()->GetTransform());
        });
    // The ShaderWarmUp object is created when this job runs, not while planning, and the job
    // stands behind all the loading.
    preloads.push_back([this] { WarmUpShaders(std::make_shared<ShaderWarmUp>()); });
}

/// Those that open in the middle of play, within a frame.
void Main::KeepScreen(Engine::Component* screen) {
    // Null is passed over, so a screen that yields no component needs no check at the call.
    if (screen) keptScreens.emplace_back(screen);
}

void Main::WarmUpShaders(const std::shared_ptr<ShaderWarmUp>& shaders) {
    // As long as DrawSome() returns true, the rest goes to the back of the queue as a new job. The
    // shared pointer carries the same progress along: with two times true and then false, it takes
    // three jobs, and the object goes with the last.
    if (shaders->DrawSome()) preloads.push_back([this, shaders] { WarmUpShaders(shaders); });
}

/// One thing. Where the first start has a test of the device ahead of it, also what else fits into the frame, unless
/// steps are fixed. False when nothing is left.
bool Main::PreloadMore() {
    constexpr double SecondsOfAFrame = 0.008;
    if (preloads.empty()) return false;
    // With fixed steps the clock has no say, so a call does exactly one job and runs stay
    // repeatable.
    const bool isInHurry = performanceManager->MustPerformQualityCheck() && !Engine::Clock::HasFixedSteps();
    const double begin = Engine::Clock::RealSinceStart();
    do {
        // Moved out because pop_front() destroys the element, and because the job may itself add
        // to preloads while it runs.
        const std::function<void()> next = std::move(preloads.front());
        preloads.pop_front(); // first, so that one that fails costs no other
        // The time is checked only between jobs, so one long job can overrun. With jobs of 3 ms
        // each, the loop sees 3, 6 and 9 ms and stops after the third.
        next();
    } while (isInHurry && !preloads.empty() && Engine::Clock::RealSinceStart() - begin < SecondsOfAFrame);
    // Also true when the last job has just run; the caller learns that the queue is empty on its
    // next call.
    return true;
}

void Main::MakeReady() {
    // When the quality check is still to come, the bar stops at 0.6 to leave room for it;
    // otherwise it is nearly full.
    AppPlugin::SetSplashScreenProgress(performanceManager->MustPerformQualityCheck() ? 0.6f : 0.98f);
    // Set ahead of the steps below, so EachLateFrame() starts working even if one of them fails
    // and Throw() leaves this method.
    ready = true;

    FirstError errors;
    errors.Try([&] { bqTracker->SendEventsToBackend(false, true); });
    errors.Try([&] { storeManager->OnAppStartOrResume(); });
    errors.Try([&] { userStateWorker->OnAppStart(); });
    errors.Try([&] { specialOfferConfig->OnAppStart(); });
    errors.Try([&] { videoClipManager->OnAppStartOrResume(); });
    errors.Try([&] { reminderManager->OnAppStartOrResume(); });
    errors.Try([&] { meshInstancing->OnAwake(); });
    // Must stay ahead of the next line, so that this first send already has the permission. When
    // FinishDeletion() returns true, AllowUploads() isn't called here.
    if (!UserDataDelAffirmUIState::FinishDeletion()) userManager->AllowUploads();
    errors.Try([&] { userManager->SendUserStateToBackend(false, false); });
    errors.Try([&] { ReserveHeapSafety(); });
    errors.Try([&] { gameStateManager->EnterFirstState(); });
    // A step of its own behind EnterFirstState(): actions stay blocked while the first state
    // opens, and are released even if opening it fails.
    errors.Try([&] { StateManager<>::SetIsActionAndUpdateBlocked(false); });
    errors.Try([&] { AppPlugin::AfterFirstRoomSceneLoad(); });
    errors.Throw();
}

void Main::ReserveHeapSafety() {
    if (BuildConfig::IsRelease()) return;
    try {
        // Takes 10,485,760 bytes and keeps them in heapSafety. The overwrite variant leaves them
        // uninitialised, which saves filling them with zeros.
        heapSafety = std::make_unique_for_overwrite<std::byte[]>(10 * 1024 * 1024);
    } catch (const std::bad_alloc&) {
        // The bad_alloc stays nested inside the clearer message. MakeReady() collects the error,
        // so the first state is still entered.
        std::throw_with_nested(std::runtime_error("Heap safety allocation failed"));
    }
}

}
