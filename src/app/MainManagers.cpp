/*
 * Creates the managers that Main owns and connects the partner managers to them.
 * InstantiateObjects() makes them with default constructors and keeps each in a unique_ptr; for
 * most of them the real setup waits for the Init() and Setup() calls at startup. InitDMManager()
 * comes last, because it hands out plain addresses of objects made before it. Those addresses
 * carry no ownership, so the managers behind them must outlive their use and must not be replaced
 * without wiring them again.
 */
#include "app/AllGameStates.h"
#include "app/Main.h"
#include "characters/CharacterManager.h"
#include "core/analytics/BigQueryManager.h"
#include "core/analytics/TrackingManager.h"
#include "core/config/ConfigDispatcher.h"
#include "core/platform/CountryCodeOverrideManager.h"
#include "core/platform/CountryCodeOverridePlugin.h"
#include "core/services/video/VideoGalleryManager.h"
#include "core/session/AppTiming.h"
#include "debug/DebugMenus.h"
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
#include "events/LiveOpsManager.h"
#include "hub/builder/BuilderRunnerProgressionBridgeHelper.h"
#include "monetisation/channel/ChannelInfo.h"
#include "monetisation/coupons/CouponRedeemWorker.h"
#include "monetisation/gates/GdprConsentManager.h"
#include "monetisation/gates/GdprConsentPlugin.h"
#include "monetisation/gates/GenderGateManager.h"
#include "monetisation/promotions/PromoCreativeImageCachePool.h"
#include "monetisation/promotions/PromoCreativeImageHandlerPool.h"
#include "monetisation/purchases/GridIapPackManager.h"
#include "monetisation/purchases/PurchasingWorker.h"
#include "monetisation/purchases/StoreIapPackManager.h"
#include "news/AutoNewsInteraction.h"
#include "news/ManualNewsInteraction.h"
#include "news/ManualNewsManager.h"
#include "news/NewsHelper.h"
#include "news/NewsStateManager.h"
#include "news/VqAutoNewsManager.h"
#include "news/VqMasterPopUpManager.h"
#include "partner/DMVqManager.h"
#include "partner/dialogs/AntiAddictionConfiguration.h"
#include "run/record/RunnerAnalytics.h"
#include "run/record/RunnerManager.h"
#include "screens/VqEventBus.h"
#include "screens/haptics/HapticManager.h"
#include "screens/states/VqGameStateManager.h"
#include "settings/restore/UserStateRestoreHelper.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/analytics/VqBigQueryTracker.h"
#include "user/backend/UserStateSender.h"
#include "user/backend/UserStateWorker.h"
#include "user/experiments/ABTestManager.h"
#include "user/progress/AchievementManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/ReminderManager.h"
#include "user/services/VqAgeGateManager.h"
#include "user/services/VqEventingAppSession.h"
#include "user/services/VqGameCenterManager.h"
#include "user/services/VqGameWallManager.h"
#include "user/services/VqGridManager.h"
#include "user/services/VqPushManager.h"
#include "user/services/VqUpdateBannerManager.h"
#include "user/services/VqUserSupportManager.h"

namespace Brenvik::Velmora {

// debugMenus exists from construction on, ahead of the managers, and is handed to DebugOverlay in
// InitObjects().
Main::Main() : debugMenus(std::make_unique<DebugMenus>()) {}
// Defaulted here and not in the header, because a unique_ptr can delete its object only where the
// type is complete, and this file includes the managers' headers. The members are destroyed in
// reverse order of their declaration in the class, not of their creation below.
Main::~Main() = default;

// No constructor is given another manager, so links between them are made later, by assignment or
// in Init(). A constructor that reaches for another manager through Main finds only those made
// above its own line, which is why moving a line can matter.
void Main::InstantiateObjects() {
    eventBus = std::make_unique<VqEventBus>();
    appTiming = std::make_unique<AppTiming>();
    appSession = std::make_unique<VqEventingAppSession>();
    gridManager = std::make_unique<VqGridManager>();
    userSupportManager = std::make_unique<VqUserSupportManager>();
    bqTracker = std::make_unique<VqBigQueryTracker>();
    trackingManager = std::make_unique<TrackingManager>();
    // The concrete class is AllGameStates; Main otherwise reaches it through gameStateManager, as
    // with Of<RouletteState>() in InitObjects().
    gameStateManager = std::make_unique<AllGameStates>();
    newsStateManager = std::make_unique<NewsStateManager>();
    gridIapPackManager = std::make_unique<GridIapPackManager>();
    storeIapPackManager = std::make_unique<StoreIapPackManager>();
    currencyManager = std::make_unique<VqCurrencyManager>();
    adManager = std::make_unique<VqAdManager>();
    hapticManager = std::make_unique<HapticManager>();
    interstitialAdManager = std::make_unique<VqInterstitialAdManager>();
    storeManager = std::make_unique<StoreManager>();
    purchaseManager = std::make_unique<PurchaseManager>();
    purchasingManager = std::make_unique<VqPurchasingManager>();
    // The order of creation isn't the order of setup: bqTracker is made before bqManager, yet
    // InitStartupObjects() initialises bqManager first. The same goes for userStateWorker and
    // userStateSender.
    bqManager = std::make_unique<BigQueryManager>();
    purchasingWorker = std::make_unique<PurchasingWorker>();
    shopItemConfig = std::make_unique<VqShopItemConfig>();
    // Runs straight after construction, as it does for specialOfferConfig below. This is a step
    // apart from their Init(), which follows in InitObjects(), so both calls are needed.
    shopItemConfig->InitObjects();
    specialOfferConfig = std::make_unique<VqSpecialOfferConfig>();
    specialOfferConfig->InitObjects();
    pushManager = std::make_unique<VqPushManager>();
    gameCenterManager = std::make_unique<VqGameCenterManager>();
    userManager = std::make_unique<UserManager>();
    userStateWorker = std::make_unique<UserStateWorker>();
    userStateSender = std::make_unique<UserStateSender>();
    userStateRestoreHelper = std::make_unique<UserStateRestoreHelper>();
    rewardsManager = std::make_unique<RewardsManager>();
    purchaseHelper = std::make_unique<PurchaseHelper>();
    rewardingHelper = std::make_unique<VqRewardingHelper>();
    ageGateManager = std::make_unique<VqAgeGateManager>();
    genderGateManager = std::make_unique<GenderGateManager>();
    // This plugin and countryCodeOverridePlugin are owned by Main through a unique_ptr, unlike the
    // plugins that MainHelper adds to scene objects. Each is made just before the manager that
    // goes with it.
    gdprConsentPlugin = std::make_unique<GdprConsentPlugin>();
    gdprConsentManager = std::make_unique<GdprConsentManager>();
    countryCodeOverridePlugin = std::make_unique<CountryCodeOverridePlugin>();
    countryCodeOverrideManager = std::make_unique<CountryCodeOverrideManager>();
    videoClipManager = std::make_unique<VqVideoClipManager>();
    videoGalleryManager = std::make_unique<VideoGalleryManager>();
    updateBannerManager = std::make_unique<VqUpdateBannerManager>();
    promoNewsHelper = std::make_unique<NewsHelper>();
    manualNewsManager = std::make_unique<ManualNewsManager>();
    manualNewsInteraction = std::make_unique<ManualNewsInteraction>();
    promoCreativeImageCachePool = std::make_unique<PromoCreativeImageCachePool>();
    promoCreativeImageHandlerPool = std::make_unique<PromoCreativeImageHandlerPool>();
    autoNewsManager = std::make_unique<VqAutoNewsManager>();
    autoNewsInteraction = std::make_unique<AutoNewsInteraction>();
    masterPopUpManager = std::make_unique<VqMasterPopUpManager>();
    runnerManager = std::make_unique<RunnerManager>();
    tutorialManager = std::make_unique<TutorialManager>();
    boxesManager = std::make_unique<BoxesManager>();
    zavavoManager = std::make_unique<ZavavoManager>();
    configDispatcher = std::make_unique<ConfigDispatcher>();
    itemConfigCache = std::make_unique<ItemConfigCache>();
    itemConfigManager = std::make_unique<ItemConfigManager>();
    // Starts without its inputs: InitObjects() passes in the purchase configuration, the
    // dispatcher and the tracker through Init().
    skinPrices = std::make_unique<SkinPurhcaseConfigurationParser>();
    rewardVideoManager = std::make_unique<RewardVideoManager>();
    runnerAnalytics = std::make_unique<RunnerAnalytics>();
    reminderManager = std::make_unique<ReminderManager>();
    adjustmentManager = std::make_unique<AdjustmentManager>();
    achievementManager = std::make_unique<AchievementManager>();
    couponManager = std::make_unique<VqCouponManager>();
    // Gets its path and salt only in Init(), which InitObjects() calls after the one of
    // couponManager.
    couponRedeemWorker = std::make_unique<CouponRedeemWorker>();
    gameWallManager = std::make_unique<VqGameWallManager>();
    liveOpsManager = std::make_unique<LiveOpsManager>();
    gadgetsManager = std::make_unique<GadgetsManager>();
    abTestManager = std::make_unique<ABTestManager>();
    builderRunnerProgressionBridgeHelper = std::make_unique<BuilderRunnerProgressionBridgeHelper>();
    antiAddictionConfiguration = std::make_unique<AntiAddictionConfiguration>();
    // Has to stay last: it copies the addresses of eventBus, trackingManager, gameStateManager,
    // currencyManager, bqTracker, shopItemConfig and configDispatcher. A manager moved below this
    // call would be handed over as null.
    InitDMManager();
}

// Each partner manager is made, then given the managers it needs as plain pointers through its
// fields. A new dependency needs a line here, before the first call that uses it.
void Main::InitDMManager() {
    dmVqManager = std::make_unique<DMVqManager>();
    // get() lends the pointer while Main stays the owner. Assigning a new object to eventBus later
    // would leave the old address in here.
    dmVqManager->eventBus = eventBus.get();
    dmVqManager->trackingManager = trackingManager.get();

    dmSpecialOfferManager = std::make_unique<DMSpecialOfferManager>();
    dmSpecialOfferManager->gameStateManager = gameStateManager.get();
    dmSpecialOfferManager->currencyManager = currencyManager.get();
    dmSpecialOfferManager->bqTracker = bqTracker.get();
    dmSpecialOfferManager->shopItemConfig = shopItemConfig.get();
    dmSpecialOfferManager->eventBus = eventBus.get();
    // Initialised on the spot, so its fields have to be filled above this line. The other three
    // partner managers wait for InitStartupObjects() or InitObjects(), and so this Init() can't
    // count on the Init() of managers that are set up there.
    dmSpecialOfferManager->Init();

    dmSkinPartManager = std::make_unique<DMSkinPartManager>();
    dmSkinPartManager->configDispatcher = configDispatcher.get();
    // characterManager isn't created in this file, and Get() is read once, now. It has to be set
    // before InstantiateObjects() runs, or this manager and the roulette manager keep an empty
    // pointer.
    dmSkinPartManager->characterManager = characterManager.Get();
    dmSkinPartManager->gameStateManager = gameStateManager.get();

    dmRouletteManager = std::make_unique<DmStarRouletteManager>();
    dmRouletteManager->configDispatcher = configDispatcher.get();
    dmRouletteManager->characterManager = characterManager.Get();
    dmRouletteManager->currencyManager = currencyManager.get();

    // A singleton that Main doesn't own; it is set up after the partner managers are wired.
    Dromel::ChannelInfo::Instance().Init();
}

}
