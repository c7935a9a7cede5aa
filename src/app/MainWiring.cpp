/*
 * Wires together the game's long-lived objects in a single pass: managers, plugins, helpers and
 * configs that already exist get pointers, references and callbacks to one another. Because
 * nothing is created here, two objects can hold each other, as gameStateManager and runnerManager
 * do, and the order of plain field assignments mostly does not matter. Order starts to matter with
 * the ApplyProperties calls, which run code inside objects and may rely on fields filled earlier.
 * The most widely shared objects are gameStateManager, bqTracker, eventBus and configDispatcher,
 * so replacing one of them touches many blocks.
 */
#include "app/DefaultGridConfiguration.h"
#include "app/Main.h"
#include "characters/CharacterInstance.h"
#include "characters/CharacterManager.h"
#include "core/analytics/BigQueryManager.h"
#include "core/analytics/TrackingManager.h"
#include "core/config/ConfigDispatcher.h"
#include "core/config/GridPlugin.h"
#include "core/logging/CommonSchemaResolver.h"
#include "core/platform/CountryCodeOverrideManager.h"
#include "core/platform/CountryCodeOverridePlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/EmailPlugin.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/PushPlugin.h"
#include "core/services/UserSupportPlugin.h"
#include "core/services/video/VideoGalleryManager.h"
#include "core/services/video/VideoGalleryPlugin.h"
#include "core/session/AppTiming.h"
#include "core/threading/MainExecutor.h"
#include "core/util/BuildConfig.h"
#include "economy/ads/VqAdManager.h"
#include "economy/ads/VqInterstitialAdManager.h"
#include "economy/boxes/BoxesManager.h"
#include "economy/coupons/VqCouponManager.h"
#include "economy/gadgets/GadgetsManager.h"
#include "economy/items/ItemConfigCache.h"
#include "economy/items/ItemConfigManager.h"
#include "economy/items/SkinPurhcaseConfigurationParser.h"
#include "economy/offers/VqSpecialOfferConfig.h"
#include "economy/partner/offers/DMSpecialOfferManager.h"
#include "economy/partner/roulette/DmStarRouletteManager.h"
#include "economy/partner/skins/DMSkinPartManager.h"
#include "economy/purchases/AdjustmentManager.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/purchases/PurchaseManager.h"
#include "economy/purchases/StoreManager.h"
#include "economy/purchases/VqPurchasingManager.h"
#include "economy/rewards/RewardsManager.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "economy/rewards/ZavavoManager.h"
#include "economy/shop/VqShopItemConfig.h"
#include "economy/videos/RewardVideoManager.h"
#include "economy/videos/VqVideoClipManager.h"
#include "effects/audio/GameAudioEventManager.h"
#include "effects/environment/EnvironmentShaderController.h"
#include "events/LiveOpsManager.h"
#include "events/missions/SpecialEventsManager.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/BuilderRunnerProgressionBridgeHelper.h"
#include "monetisation/ads/AdPlugin.h"
#include "monetisation/ads/VideoClipPlugin.h"
#include "monetisation/coupons/CouponRedeemWorker.h"
#include "monetisation/gates/GatePlugin.h"
#include "monetisation/gates/GdprConsentManager.h"
#include "monetisation/gates/GdprConsentPlugin.h"
#include "monetisation/gates/GenderGateManager.h"
#include "monetisation/promotions/PromoCreativeImageCachePool.h"
#include "monetisation/promotions/PromoCreativeImageHandlerPool.h"
#include "monetisation/purchases/GridIapPackManager.h"
#include "monetisation/purchases/PurchasingWorker.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "monetisation/purchases/StorePlugin.h"
#include "news/AutoNewsInteraction.h"
#include "news/ManualNewsInteraction.h"
#include "news/ManualNewsManager.h"
#include "news/NewsHelper.h"
#include "news/NewsPlugin.h"
#include "news/NewsStateManager.h"
#include "news/NewsUIProxy.h"
#include "news/VqAutoNewsManager.h"
#include "news/VqMasterPopUpManager.h"
#include "news/WhatsNewConfiguration.h"
#include "partner/DMVqManager.h"
#include "partner/dialogs/AntiAddictionConfiguration.h"
#include "partner/platform/DMVqAppPlugin.h"
#include "run/camera/CameraFollowPlayer.h"
#include "run/record/RunnerAnalytics.h"
#include "run/record/RunnerManager.h"
#include "run/setpieces/boss/BossCharacterManager.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldData.h"
#include "screens/VqEventBus.h"
#include "screens/buttons/UIManager.h"
#include "screens/haptics/HapticConfiguration.h"
#include "screens/haptics/HapticManager.h"
#include "screens/performance/PerformanceManager.h"
#include "screens/stack/StateControllerManager.h"
#include "screens/states/StatesData.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "tutorials/TutorialHelper.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/backend/UserStateSender.h"
#include "user/backend/UserStateWorker.h"
#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"
#include "user/progress/AchievementManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/DebugSettingsController.h"
#include "user/services/ReminderManager.h"
#include "user/services/VqAgeGateManager.h"
#include "user/services/VqAppPlugin.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqGameCenterManager.h"
#include "user/services/VqGameWallManager.h"
#include "user/services/VqGameWallPlugin.h"
#include "user/services/VqGridManager.h"
#include "user/services/VqPushManager.h"
#include "user/services/VqUpdateBannerManager.h"
#include "user/services/VqUserSupportManager.h"

namespace Brenvik::Velmora {

// Expects Main's handles to be filled already, since most are dereferenced with no null check. An
// empty handle that is merely read through get() passes a null pointer on silently, and the
// failure shows up later, at first use. Ownership stays with Main, so the objects must outlive
// everyone who was given their address. Meant to run once: plain assignments would just overwrite,
// but the push_back and Add calls would append world names and register handlers again.
void Main::ApplyProperties() {
    auto& debugSettings = DebugSettingsController::Instance();
    // There is no else branch: a non-dev build keeps whatever value showDebugSetting already had,
    // so the default in DebugSettingsController decides there.
    if (BuildConfig::IsDevel()) debugSettings.showDebugSetting = true;
    debugSettings.logsRecipientEmail = BuildConfig::LogRecipient();
    debugSettings.appPlugin = appPlugin.Get();
    debugSettings.emailPlugin = emailPlugin.Get();

    // These two classes are reached through static setters, so the executor becomes process-wide
    // state rather than part of one Main. They receive the mainExecutor handle itself, while the
    // members wired further down receive mainExecutor.Get(). Both are set before the first
    // ApplyProperties call, so code run by those calls already finds the executor in place.
    UserPrefs::SetMainExecutor(mainExecutor);

    CommonSchemaResolver::SetMainExecutor(mainExecutor);

    // Several of these links become two-way later: userManager and gameStateManager get appSession
    // in their own blocks. Until then appSession points at objects that do not point back, so it
    // should not be started or sent events from within this stretch.
    appSession->appTiming = appTiming.get();
    appSession->eventBus = eventBus.get();
    appSession->trackingManager = trackingManager.get();
    appSession->userManager = userManager.get();
    appSession->gameStateManager = gameStateManager.get();
    appSession->bigQueryTracker = bqTracker.get();

    // From here each plugin is pointed at the manager it serves, and the matching manager gets its
    // plugin in its own block further down, for example gridManager->gridPlugin or
    // pushManager->pushPlugin. Replacing a plugin or a manager means changing both halves,
    // otherwise one side keeps talking to the old object.
    gridPlugin->gridManager = gridManager.get();

    gatePlugin->ageGateManager = ageGateManager.get();

    adPlugin->adManager = adManager.get();
    adPlugin->interstitialAdManager = interstitialAdManager.get();

    storePlugin->storeManager = storeManager.get();

    pushPlugin->pushManager = pushManager.get();

    gameCenterPlugin->gameCenterManager = gameCenterManager.get();

    videoClipPlugin->videoClipManager = videoClipManager.get();

    videoClipManager->videoClipPlugin = videoClipPlugin.Get();
    videoClipManager->eventBus = eventBus.get();
    // bqTracker and vqBqTracker receive the same object, so calls through either field reach one
    // tracker. The same pairing appears in currencyManager; point both fields at the same tracker
    // when swapping it.
    videoClipManager->bqTracker = bqTracker.get();
    videoClipManager->configDispatcher = configDispatcher.get();
    videoClipManager->vqBqTracker = bqTracker.get();
    // Stores the address of a member inside defaultGridConfiguration, not a separate object. The
    // pointer stays valid only as long as that configuration object lives and is not replaced.
    videoClipManager->defaultVideoConfig = &defaultGridConfiguration->rewardedVideoConfig;

    videoGalleryPlugin->videoGalleryManager = videoGalleryManager.get();

    sceneControllerManager->gameStateManager = gameStateManager.get();

    performanceManager->appSession = appSession.get();
    performanceManager->bqTracker = bqTracker.get();

    gridManager->gridPlugin = gridPlugin.Get();
    gridManager->eventBus = eventBus.get();

    bqTracker->currencyManager = currencyManager.get();
    bqTracker->gameCenterManager = gameCenterManager.get();
    bqTracker->purchasingManager = purchasingManager.get();
    // Appends one name per world in the order of allWorlds: three worlds add three ids, and a
    // second pass over the same tracker would leave six. Entries are dereferenced directly, so
    // allWorlds must not contain null. The list is a snapshot, so worlds added to universeData
    // afterwards do not reach the tracker.
    for (const auto& world : universeData->allWorlds) bqTracker->worldIds.push_back(world->Name());
    // StateLogic() returns a reference whose address is kept here and again in runnerManager,
    // userManager and specialEventsManager. For those four to see the same progress, the getter
    // has to return the same long-lived object on each call. It is also called before
    // builderManager's own fields are assigned, so it must not depend on them.
    bqTracker->builderProgress = &builderManager->StateLogic();
    bqTracker->tutorialManager = tutorialManager.get();
    bqTracker->gameStateManager = gameStateManager.get();

    bqManager->gridManager = gridManager.get();
    bqManager->eventBus = eventBus.get();
    bqManager->bigQueryTracker = bqTracker.get();
    bqManager->appSession = appSession.get();

    hapticManager->hapticConfiguration = hapticConfiguration.Get();
    hapticManager->configDispatcher = configDispatcher.get();

    trackingManager->bigQueryTracker = bqTracker.get();

    // Two kinds of handle are mixed in this block: some members are read with get(), others with
    // Get(). The spelling follows the declared type of the member in Main, so check that
    // declaration when adding a dependency.
    runnerManager->universeData = universeData.Get();
    runnerManager->userManager = userManager.get();
    runnerManager->currencyManager = currencyManager.get();
    runnerManager->performanceManager = performanceManager.Get();
    runnerManager->characterManager = characterManager.Get();
    runnerManager->builderProgress = &builderManager->StateLogic();
    runnerManager->tutorialManager = tutorialManager.get();
    runnerManager->specialEventsManager = specialEventsManager.Get();
    runnerManager->liveOpsManager = liveOpsManager.get();
    runnerManager->bqTracker = bqTracker.get();
    runnerManager->configDispatcher = configDispatcher.get();
    runnerManager->purchaseHelper = purchaseHelper.get();
    runnerManager->runnerAnalytics = runnerAnalytics.get();
    runnerManager->gameStateManager = gameStateManager.get();
    runnerManager->rewardsManager = rewardsManager.get();

    // The largest receiver in the graph, and many of the objects stored here also hold a pointer
    // back to it. Its wiring is not finished at the end of this block: the four dm fields are
    // assigned near the end of the method, so the ApplyProperties calls that run in between must
    // not count on them.
    gameStateManager->uiManager = uiManager.Get();
    gameStateManager->stateData = stateData;
    gameStateManager->newsUIProxy = newsUIProxy.Get();
    gameStateManager->sceneControllerManager = sceneControllerManager.Get();
    gameStateManager->appSession = appSession.get();
    gameStateManager->newsStateManager = newsStateManager.get();
    gameStateManager->videoGalleryManager = videoGalleryManager.get();
    gameStateManager->manualNewsInteraction = manualNewsInteraction.get();
    gameStateManager->autoNewsInteraction = autoNewsInteraction.get();
    gameStateManager->interstitialAdManager = interstitialAdManager.get();
    gameStateManager->bqTracker = bqTracker.get();
    gameStateManager->updateBannerManager = updateBannerManager.get();
    gameStateManager->adManager = adManager.get();
    gameStateManager->autoNewsManager = autoNewsManager.get();
    gameStateManager->characterManager = characterManager.Get();
    gameStateManager->masterPopUpManager = masterPopUpManager.get();
    gameStateManager->runnerManager = runnerManager.get();
    gameStateManager->eventBus = eventBus.get();
    gameStateManager->videoClipManager = videoClipManager.get();
    gameStateManager->environmentShaderController = environmentShaderController.Get();
    gameStateManager->ageGateManager = ageGateManager.get();
    gameStateManager->genderGateManager = genderGateManager.get();
    gameStateManager->currencyManager = currencyManager.get();
    gameStateManager->purchaseHelper = purchaseHelper.get();
    gameStateManager->gameCenterManager = gameCenterManager.get();
    gameStateManager->gdprConsentManager = gdprConsentManager.get();
    gameStateManager->gameAudioEventManager = gameAudioEventManager.Get();
    gameStateManager->performanceManager = performanceManager.Get();
    gameStateManager->pushManager = pushManager.get();
    gameStateManager->hapticManager = hapticManager.get();
    gameStateManager->userManager = userManager.get();
    gameStateManager->gridManager = gridManager.get();
    gameStateManager->countryCodeOverrideManager = countryCodeOverrideManager.get();
    gameStateManager->builderManager = builderManager.Get();
    gameStateManager->storeManager = storeManager.get();
    gameStateManager->tutorialManager = tutorialManager.get();
    gameStateManager->rewardsManager = rewardsManager.get();
    gameStateManager->gadgetsManager = gadgetsManager.get();
    gameStateManager->purchasingManager = purchasingManager.get();
    gameStateManager->boxesManager = boxesManager.get();
    gameStateManager->rewardVideoManager = rewardVideoManager.get();
    gameStateManager->specialEventsManager = specialEventsManager.Get();
    gameStateManager->cameraFollowPlayer = cameraFollowPlayer.Get();
    gameStateManager->runnerAnalytics = runnerAnalytics.get();
    gameStateManager->universeData = universeData.Get();
    gameStateManager->gameWallManager = gameWallManager.get();
    gameStateManager->bossCharacterManager = bossCharacterManager.Get();
    gameStateManager->shopItemConfig = shopItemConfig.get();
    gameStateManager->specialOfferConfig = specialOfferConfig.get();
    gameStateManager->rewardingHelper = rewardingHelper.get();
    gameStateManager->userStateRestoreHelper = userStateRestoreHelper.get();
    gameStateManager->achievementManager = achievementManager.get();
    // A second field for an object already stored as specialEventsManager. Three similar pairs
    // follow: vqInterstitialAdManager repeats interstitialAdManager, screenTracker repeats
    // bqTracker, and bannerSpace repeats adManager. State changed through one field is visible
    // through its twin, and both need updating if the object is replaced.
    gameStateManager->activeMissions = specialEventsManager.Get();
    gameStateManager->couponManager = couponManager.get();
    gameStateManager->zavavoManager = zavavoManager.get();
    gameStateManager->liveOpsManager = liveOpsManager.get();
    // The address is taken long before liveOpsManager->ApplyProperties runs, so the getter has to
    // work on a liveOpsManager that is not configured yet. The same getter later supplies
    // specialEventsManager, rewardingHelper, characterManager and others; if it returned a
    // different object after configuration, those users would disagree about the token event.
    gameStateManager->tokenEvent = &liveOpsManager->GetSeasonalTokenEventManager();
    gameStateManager->userSupportManager = userSupportManager.get();
    gameStateManager->abTestManager = abTestManager.get();
    gameStateManager->builderRunnerProgressionBridgeHelper = builderRunnerProgressionBridgeHelper.get();
    gameStateManager->whatsNewConfiguration = whatsNewConfiguration.Get();
    gameStateManager->storeIapPackManager = storeIapPackManager.get();
    gameStateManager->vqInterstitialAdManager = interstitialAdManager.get();
    gameStateManager->screenTracker = bqTracker.get();
    gameStateManager->bannerSpace = adManager.get();
    // Binds the handler to this particular Main, so Main must stay alive and at the same address
    // while gameStateManager can still enter the null state. Entering that state ends in QuitApp,
    // so code that clears the state should do so only when the app is meant to quit.
    gameStateManager->onNullStateEnter = {this, &Main::QuitApp};

    tutorialManager->userManager = userManager.get();
    tutorialManager->boxesManager = boxesManager.get();
    tutorialManager->trackingManager = trackingManager.get();

    // A static field, so every user of TutorialHelper shares it and it is not cleared when Main
    // goes away. Wiring a second Main would redirect all of them to the newer gameStateManager.
    TutorialHelper::gameStateManager = gameStateManager.get();

    cameraFollowPlayer->uiManager = uiManager.Get();

    gridIapPackManager->eventBus = eventBus.get();
    gridIapPackManager->mainExecutor = mainExecutor.Get();
    gridIapPackManager->gridManager = gridManager.get();

    storeIapPackManager->eventBus = eventBus.get();
    storeIapPackManager->mainExecutor = mainExecutor.Get();

    currencyManager->bqTracker = bqTracker.get();
    currencyManager->vqBqTracker = bqTracker.get();
    // userManager acts as the store for currency state, and it receives currencyManager in its own
    // block. Calls can therefore run in both directions, so a change that makes one notify the
    // other should check that the call does not come straight back.
    currencyManager->currencyStateStore = userManager.get();
    currencyManager->eventBus = eventBus.get();

    adManager->adPlugin = adPlugin.Get();
    adManager->gameStateManager = gameStateManager.get();
    adManager->configDispatcher = configDispatcher.get();

    // The first ApplyProperties call, and it depends on its position. The fields of adPlugin,
    // gridManager, trackingManager and appSession are assigned above, adManager's three just
    // before, and gameStateManager's apart from the dm ones. Moving the call up would hand over
    // objects with empty fields. Arguments are dereferenced here, so an empty handle is already an
    // error at the call rather than a null stored for later.
    interstitialAdManager->ApplyProperties(*adPlugin, *eventBus, *gridManager, *adManager, *trackingManager,
                                           *gameStateManager, *appSession);

    storeManager->storePlugin = storePlugin.Get();
    storeManager->storeIapPackManager = storeIapPackManager.get();
    storeManager->purchasingManager = purchasingManager.get();
    storeManager->userManager = userManager.get();

    rewardsManager->currencyManager = currencyManager.get();

    // purchaseManager and purchasingManager are separate objects with overlapping dependencies,
    // and easy to mix up. Both get storeManager, adManager, userManager, currencyManager and
    // eventBus, but pushManager and rewardsManager go to this one, while purchasingWorker and
    // rewardingHelper go to the other. storeManager points back to purchasingManager, not to this
    // one.
    purchaseManager->gridIapPackManager = gridIapPackManager.get();
    purchaseManager->currencyManager = currencyManager.get();
    purchaseManager->storeManager = storeManager.get();
    purchaseManager->adManager = adManager.get();
    purchaseManager->userManager = userManager.get();
    // VqManager() is called before specialOfferConfig has its fields or has run ApplyProperties,
    // so it must be able to return its manager in that early state. The next block calls it again,
    // and both purchase classes see the same offers only if the getter returns the same object.
    purchaseManager->specialOfferManager = &specialOfferConfig->VqManager();
    purchaseManager->eventBus = eventBus.get();
    purchaseManager->pushManager = pushManager.get();
    purchaseManager->gameStateManager = gameStateManager.get();
    purchaseManager->rewardsManager = rewardsManager.get();

    purchasingManager->storeManager = storeManager.get();
    purchasingManager->purchasingWorker = purchasingWorker.get();
    purchasingManager->eventBus = eventBus.get();
    purchasingManager->adManager = adManager.get();
    purchasingManager->userManager = userManager.get();
    purchasingManager->specialOfferManager = &specialOfferConfig->VqManager();
    // Same early access as for the special offers: the address comes out of shopItemConfig well
    // before its own block and its ApplyProperties call. shopItemConfig later receives
    // purchasingManager, which closes the loop between the two.
    purchasingManager->shopItemManager = &shopItemConfig->VqManager();
    purchasingManager->currencyManager = currencyManager.get();
    purchasingManager->configDispatcher = configDispatcher.get();
    purchasingManager->rewardingHelper = rewardingHelper.get();
    purchasingManager->characterManager = characterManager.Get();
    purchasingManager->scoreEventManager = &liveOpsManager->GetScoreEventManager();

    pushManager->pushPlugin = pushPlugin.Get();
    pushManager->eventBus = eventBus.get();
    pushManager->tutorialManager = tutorialManager.get();

    gameCenterManager->gameCenterPlugin = gameCenterPlugin.Get();
    gameCenterManager->ageGateManager = ageGateManager.get();
    gameCenterManager->userManager = userManager.get();
    gameCenterManager->trackingManager = trackingManager.get();
    gameCenterManager->bqTracker = bqTracker.get();

    userSupportManager->bigQueryTracker = bqTracker.get();

    userManager->appSession = appSession.get();
    userManager->gridManager = gridManager.get();
    userManager->currencyManager = currencyManager.get();
    userManager->gameCenterManager = gameCenterManager.get();
    // User state passes through a chain: userManager holds userStateWorker, which holds
    // userStateSender. The worker and userStateRestoreHelper both get a pointer back to
    // userManager, while the sender gets none here.
    userManager->userStateWorker = userStateWorker.get();
    userManager->userStateRestoreHelper = userStateRestoreHelper.get();
    userManager->ageGateManager = ageGateManager.get();
    userManager->characterManager = characterManager.Get();
    userManager->builderProgress = &builderManager->StateLogic();
    userManager->adjustmentManager = adjustmentManager.get();
    userManager->eventBus = eventBus.get();
    // gridDispatcher is the same configDispatcher that other classes store under its own name;
    // itemConfigManager uses this field name too. Search for both names when tracing who receives
    // config.
    userManager->gridDispatcher = configDispatcher.get();
    userManager->liveOpsManager = liveOpsManager.get();
    userManager->bqTracker = bqTracker.get();

    userStateWorker->userManager = userManager.get();
    userStateWorker->userStateSender = userStateSender.get();

    userStateRestoreHelper->userManager = userManager.get();
    userStateRestoreHelper->tutorialManager = tutorialManager.get();
    userStateRestoreHelper->gadgetsManager = gadgetsManager.get();
    userStateRestoreHelper->rewardsManager = rewardsManager.get();
    userStateRestoreHelper->boxesManager = boxesManager.get();
    userStateRestoreHelper->specialEventsManager = specialEventsManager.Get();
    userStateRestoreHelper->appSession = appSession.get();
    userStateRestoreHelper->bqTracker = bqTracker.get();
    userStateRestoreHelper->specialOfferConfig = specialOfferConfig.get();

    purchaseHelper->gridIapPackManager = gridIapPackManager.get();
    purchaseHelper->storeIapPackManager = storeIapPackManager.get();
    purchaseHelper->currencyManager = currencyManager.get();
    purchaseHelper->userManager = userManager.get();
    purchaseHelper->bqTracker = bqTracker.get();
    purchaseHelper->achievementManager = achievementManager.get();

    ageGateManager->gatePlugin = gatePlugin.Get();
    ageGateManager->bqTracker = bqTracker.get();
    ageGateManager->gameStateManager = gameStateManager.get();

    // Shares gatePlugin with ageGateManager, but the plugin's back pointer set above leads to
    // ageGateManager alone. Anything the plugin reports through that pointer does not reach
    // genderGateManager.
    genderGateManager->gatePlugin = gatePlugin.Get();
    genderGateManager->bqTracker = bqTracker.get();

    // This plugin is given gridManager instead of a pointer to its own manager, so the link to
    // gdprConsentManager runs one way, from manager to plugin. countryCodeOverrideManager and its
    // plugin are linked one way as well, though there gridManager goes to the manager.
    gdprConsentPlugin->gridManager = gridManager.get();

    gdprConsentManager->gdprConsentPlugin = gdprConsentPlugin.get();
    gdprConsentManager->bqTracker = bqTracker.get();

    countryCodeOverrideManager->countryCodeOverridePlugin = countryCodeOverridePlugin.get();
    countryCodeOverrideManager->gridManager = gridManager.get();

    videoGalleryManager->videoGalleryPlugin = videoGalleryPlugin.Get();
    videoGalleryManager->gridManager = gridManager.get();
    videoGalleryManager->pushManager = pushManager.get();

    // One object fills both fields, so they must be changed together. The next block gives
    // gameWallManager its pointer back to the plugin.
    gameWallPlugin->gameWallManager = gameWallManager.get();
    gameWallPlugin->vqGameWallManager = gameWallManager.get();

    gameWallManager->gameWallPlugin = gameWallPlugin.Get();
    gameWallManager->currencyManager = currencyManager.get();

    // The helper and the plugin hold each other, and autoNewsManager and manualNewsManager both
    // use this single helper, so any state it keeps is common to automatic and manual news. Above
    // them, each interaction object wraps its own manager, and gameStateManager holds the two
    // interactions.
    promoNewsHelper->promoNewsPlugin = promoNewsPlugin.Get();
    promoNewsPlugin->promoNewsHelper = promoNewsHelper.get();

    autoNewsManager->promoNewsHelper = promoNewsHelper.get();

    manualNewsManager->promoNewsHelper = promoNewsHelper.get();

    autoNewsInteraction->autoNewsManager = autoNewsManager.get();

    manualNewsInteraction->manualNewsManager = manualNewsManager.get();

    updateBannerManager->mainExecutor = mainExecutor.Get();
    updateBannerManager->eventBus = eventBus.get();
    updateBannerManager->appSession = appSession.get();
    updateBannerManager->gridManager = gridManager.get();
    updateBannerManager->trackingManager = trackingManager.get();
    updateBannerManager->tutorialManager = tutorialManager.get();

    // This one pool is handed to both shopItemConfig and specialOfferConfig below, so shop and
    // offer images go through the same handlers and the same cache pool. A limit or a clear
    // applied to it affects both.
    promoCreativeImageHandlerPool->mainExecutor = mainExecutor.Get();
    promoCreativeImageHandlerPool->promoCreativeImageCachePool = promoCreativeImageCachePool.get();

    masterPopUpManager->appSession = appSession.get();
    masterPopUpManager->eventBus = eventBus.get();
    masterPopUpManager->gridManager = gridManager.get();
    masterPopUpManager->gameStateManager = gameStateManager.get();
    masterPopUpManager->userSupportManager = userSupportManager.get();
    masterPopUpManager->autoNewsManager = autoNewsManager.get();
    masterPopUpManager->specialOfferConfig = specialOfferConfig.get();

    // configDispatcher and itemConfigManager refer to each other: the dispatcher holds the item
    // manager, which holds the dispatcher and itemConfigCache. All three are linked here, before
    // the first later ApplyProperties call that takes configDispatcher.
    configDispatcher->gameStateManager = gameStateManager.get();
    configDispatcher->gridManager = gridManager.get();
    configDispatcher->itemConfigurationManager = itemConfigManager.get();
    configDispatcher->eventBus = eventBus.get();

    itemConfigCache->mainExecutor = mainExecutor.Get();
    itemConfigCache->bqTracker = bqTracker.get();

    itemConfigManager->gridDispatcher = configDispatcher.get();
    itemConfigManager->itemConfigCache = itemConfigCache.get();
    itemConfigManager->bqTracker = bqTracker.get();

    gameAudioEventManager->gameStateManager = gameStateManager.get();

    builderManager->environmentShaderController = environmentShaderController.Get();
    builderManager->characterManager = characterManager.Get();
    builderManager->userManager = userManager.get();
    builderManager->gameAudioEventManager = gameAudioEventManager.Get();
    builderManager->bossCharacterManager = bossCharacterManager.Get();
    // Points into defaultGridConfiguration, so the built-in prices are read from the live object
    // and the configuration has to outlive builderManager.
    builderManager->builtInPrices = &defaultGridConfiguration->builderUpgradeConfig;
    builderManager->configDispatcher = configDispatcher.get();
    builderManager->bqTracker = bqTracker.get();
    builderManager->currencyManager = currencyManager.get();
    builderManager->videoClipManager = videoClipManager.get();
    builderManager->achievementManager = achievementManager.get();
    builderManager->uiManager = uiManager.Get();
    builderManager->useFriendlyHierarchyNames = useFriendlyHierarchyNames;

    runnerAnalytics->bqTracker = bqTracker.get();
    runnerAnalytics->currencyManager = currencyManager.get();
    runnerAnalytics->boxesManager = boxesManager.get();

    // shopItemConfig and specialOfferConfig are set up in two stages: these blocks fill their
    // fields, and an ApplyProperties() without arguments runs further down. As that call takes no
    // parameters, a new dependency has to be assigned here to be in place when it runs. In both
    // classes rewardingHelper fills two fields, once as the reward data factory and once as the
    // helper.
    shopItemConfig->eventBus = eventBus.get();
    shopItemConfig->gridManager = gridManager.get();
    shopItemConfig->storeIapPackManager = storeIapPackManager.get();
    shopItemConfig->purchasingManager = purchasingManager.get();
    shopItemConfig->rewardDataFactory = rewardingHelper.get();
    shopItemConfig->imagesHandlerPool = promoCreativeImageHandlerPool.get();
    shopItemConfig->rewardingHelper = rewardingHelper.get();
    shopItemConfig->bqTracker = bqTracker.get();
    shopItemConfig->gameStateManager = gameStateManager.get();
    shopItemConfig->configDispatcher = configDispatcher.get();

    specialOfferConfig->mainExecutor = mainExecutor.Get();
    specialOfferConfig->eventBus = eventBus.get();
    specialOfferConfig->appSession = appSession.get();
    specialOfferConfig->gridManager = gridManager.get();
    specialOfferConfig->storeIapPackManager = storeIapPackManager.get();
    specialOfferConfig->purchasingManager = purchasingManager.get();
    specialOfferConfig->rewardDataFactory = rewardingHelper.get();
    specialOfferConfig->imagesHandlerPool = promoCreativeImageHandlerPool.get();
    specialOfferConfig->rewardingHelper = rewardingHelper.get();
    specialOfferConfig->bqTracker = bqTracker.get();
    specialOfferConfig->gameStateManager = gameStateManager.get();
    specialOfferConfig->currencyManager = currencyManager.get();
    specialOfferConfig->tutorialManager = tutorialManager.get();
    specialOfferConfig->characterManager = characterManager.Get();

    specialEventsManager->reminderManager = reminderManager.get();
    specialEventsManager->bqTracker = bqTracker.get();
    specialEventsManager->builderProgress = &builderManager->StateLogic();
    specialEventsManager->userManager = userManager.get();
    specialEventsManager->gameStateManager = gameStateManager.get();
    // Both built-in tables are kept as addresses inside defaultGridConfiguration and share its
    // lifetime. specialEventsGoalsData below is assigned without taking an address, so it follows
    // the copy rules of its own type.
    specialEventsManager->builtInGoals = &defaultGridConfiguration->specialEventsGoalsConfig;
    specialEventsManager->builtInRewards = &defaultGridConfiguration->specialEventsRewardsConfig;
    specialEventsManager->specialEventsGoalsData = defaultGridConfiguration->specialEventsGoalsData;
    specialEventsManager->tutorialManager = tutorialManager.get();
    // Adds a handler instead of assigning a field, so wiring twice registers it again. The event
    // keeps the achievementManager pointer, which must remain valid for as long as events can
    // complete. achievementManager's own fields are set a little further down, so no event may
    // fire before then.
    specialEventsManager->onEventCompleted.Add(achievementManager.get(), &AchievementManager::OnSpecialEventCompleted);
    specialEventsManager->seasonalTokenEventManager = &liveOpsManager->GetSeasonalTokenEventManager();
    specialEventsManager->configDispatcher = configDispatcher.get();
    specialEventsManager->abTestManager = abTestManager.get();
    specialEventsManager->purchaseHelper = purchaseHelper.get();

    rewardingHelper->rewardsManager = rewardsManager.get();
    rewardingHelper->currencyManager = currencyManager.get();
    rewardingHelper->characterManager = characterManager.Get();
    rewardingHelper->tokenEvent = &liveOpsManager->GetSeasonalTokenEventManager();

    adjustmentManager->bqTracker = bqTracker.get();
    adjustmentManager->gameStateManager = gameStateManager.get();
    adjustmentManager->purchaseHelper = purchaseHelper.get();
    adjustmentManager->rewardsManager = rewardsManager.get();

    achievementManager->userManager = userManager.get();
    achievementManager->gameCenterManager = gameCenterManager.get();
    achievementManager->currencyManager = currencyManager.get();
    achievementManager->characterManager = characterManager.Get();

    // couponManager reaches the redeem worker, and the worker gets only mainExecutor, with no
    // pointer back to the manager. Results therefore have to travel by something other than a
    // field set here.
    couponManager->couponRedeemWorker = couponRedeemWorker.get();
    couponManager->gridManager = gridManager.get();
    couponManager->eventBus = eventBus.get();
    couponManager->bqTracker = bqTracker.get();
    couponManager->gameStateManager = gameStateManager.get();
    couponManager->purchaseHelper = purchaseHelper.get();
    couponManager->rewardsManager = rewardsManager.get();

    couponRedeemWorker->mainExecutor = mainExecutor.Get();

    zavavoManager->tutorialManager = tutorialManager.get();
    zavavoManager->currencyManager = currencyManager.get();
    zavavoManager->rewardsManager = rewardsManager.get();

    bossCharacterManager->characterManager = characterManager.Get();
    bossCharacterManager->specialEventsManager = specialEventsManager.Get();

    antiAddictionConfiguration->gameStateManager = gameStateManager.get();

    // From here on configuration is mostly passed through ApplyProperties. gridManager and
    // configDispatcher are fully wired by now, but the token event manager belongs to
    // liveOpsManager, whose own call comes later. Code inside this call may keep the reference but
    // should not expect configured event data.
    characterManager->ApplyProperties(*gridManager, *configDispatcher, liveOpsManager->GetSeasonalTokenEventManager(),
                                      skinPrices->skinPurchaseConfig);
    // Subscribed after characterManager's own setup, so a selection or unlock raised inside that
    // call would not reach these two handlers. Swapping the order would let the camera and the
    // achievements react during start-up.
    characterManager->onCharacterSelected.Add(cameraFollowPlayer.Get(), &CameraFollowPlayer::OnCharacterSelected);
    characterManager->onCharacterUnlocked.Add(achievementManager.get(), &AchievementManager::OnCharacterUnlocked);

    // Relies on earlier steps: characterManager has just been configured, and currencyManager,
    // purchaseHelper, videoClipManager, tutorialManager and specialEventsManager have their
    // fields. abTestManager and liveOpsManager are configured only later, so the test and event
    // references passed here are to be stored, not queried. The last argument is a part of
    // defaultGridConfiguration.
    boxesManager->ApplyProperties(*currencyManager, *purchaseHelper, *characterManager, *configDispatcher,
                                  *videoClipManager, *tutorialManager, *specialEventsManager, *gameStateManager,
                                  *bqTracker, *reminderManager, *abTestManager,
                                  liveOpsManager->GetSeasonalTokenEventManager(),
                                  liveOpsManager->GetScoreEventManager(), defaultGridConfiguration->boxesManagerConfig);

    rewardVideoManager->ApplyProperties(*videoClipManager, liveOpsManager->GetSeasonalTokenEventManager(),
                                        *configDispatcher, *bqTracker, *abTestManager,
                                        defaultGridConfiguration->randomRewardVideoConfig,
                                        defaultGridConfiguration->incrementalRandomRewardTable);

    // Uses the fields assigned to specialOfferConfig above. The offer manager behind VqManager()
    // was given to both purchase classes earlier, so this call must configure that object in place
    // rather than replace it.
    specialOfferConfig->ApplyProperties();

    // Receives abTestManager before the tests are set up. Gadget availability that depends on a
    // test is brought in through UpdateAvailableGadgets, which is handed to the test setup at the
    // end of the method.
    gadgetsManager->ApplyProperties(*configDispatcher, *purchaseHelper, *currencyManager, *userManager, *abTestManager);

    // Completes the owner of the token and score event managers whose addresses were handed out
    // above. Replacing either of them inside this call would leave those earlier pointers aimed at
    // the old object.
    liveOpsManager->ApplyProperties(*gameStateManager, *configDispatcher, *characterManager, *currencyManager,
                                    *rewardingHelper, *tutorialManager, *bqTracker, *reminderManager, *uiManager,
                                    *eventBus, *abTestManager, *userManager);

    // Finishes fields that the main gameStateManager and bqTracker blocks leave open. The
    // ApplyProperties calls above therefore run without these pointers; a call that needs one of
    // them must be placed after this block.
    gameStateManager->dmSpecialOfferManager = dmSpecialOfferManager.get();
    gameStateManager->dmVqManager = dmVqManager.get();
    gameStateManager->dmSkinPartManager = dmSkinPartManager.get();
    gameStateManager->dmRouletteManager = dmRouletteManager.get();
    bqTracker->dmRouletteManager = dmRouletteManager.get();
    dmVqManager->configDispatcher = configDispatcher.get();
    dmVqAppPlugin->eventBus = eventBus.get();

    // gameStateManager has held this helper since its own block, but the helper learns about the
    // worlds and the builder only here, so it must not be used earlier.
    builderRunnerProgressionBridgeHelper->ApplyProperties(*universeData, *builderManager);

    userSupportManager->ApplyProperties(*userSupportPlugin);

    // Second stage for shopItemConfig, using the fields set in its block. It runs after
    // liveOpsManager and the dm objects are wired but before the A/B tests are set up, so shop
    // setup must not read test results.
    shopItemConfig->ApplyProperties();

    // Runs last so that, even if the callback is invoked during this call, gadgetsManager and
    // specialEventsManager already have what they need. The two bound functions let the test setup
    // refresh the available gadgets and start the special events generator. The lambda captures
    // this and reads both members when it runs, so if abTestManager keeps it, Main has to outlive
    // that use.
    abTestManager->ApplyProperties(*configDispatcher, [this](ABTestManager& manager) {
        VqABTestConfigurator::SetupAvailableAbTests(
            manager, {gadgetsManager.get(), &GadgetsManager::UpdateAvailableGadgets},
            {specialEventsManager.Get(), &SpecialEventsManager::InitSpecialEventsGenerator});
    });
}

}
