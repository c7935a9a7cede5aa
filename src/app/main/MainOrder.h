/*
 * Holds tables of names and no function, so including it creates, wires and calls nothing. The
 * tables follow the life of the app: making objects, handing them their collaborators, the start
 * in several stages, then the calls that repeat per frame and on pause and resume. The position of
 * an entry is what it says: swapping two strings states a different order, though the code
 * compiles just as well. The compiler checks no spelling either, since a name here is text and not
 * a reference to a class. As inline constexpr, the tables can be included by several source files
 * without clashing definitions.
 */
#pragma once

/// The whole order in which Main makes, wires, starts and calls the game's managers. Main's own lists hold those that are
/// built; a test keeps them in this order. Whoever builds another one finds its place here.
namespace Brenvik::Velmora::MainOrder {

// The first thing of all.
inline constexpr const char* debugMenus[] = {
    "BoxesDebugMenu", "RunnerDebugMenu", "MiscDebugMenuSettings", "PerformanceDebugMenu", "DebugMenuList", "MainDebugMenu",
    "TutorialDebugMenu", "BuilderDebugMenu", "CombosDebugMenu", "CharacterDebugMenu", "CurrencyDebugMenu", "DialogDebugMenu",
    "DialogDebug2Menu", "SpecialEventsDebugMenu", "AchievementDebugMenu", "SpecialOffersDebugMenu", "LiveOpsDebugMenu",
    "DromelDebugMenu", "DromelStarRouletteDebugMenu"};

// On the object "NativeInterface"; the last two on objects of their own below it.
inline constexpr const char* plugins[] = {
    "AppPlugin", "GridPlugin", "AdPlugin", "StorePlugin", "PushPlugin", "VideoClipPlugin", "VideoGalleryPlugin",
    "GameCenterPlugin", "EmailPlugin", "GatePlugin", "AntiAddictionPlugin", "UserSupportPlugin", "DMVqAppPlugin",
    "GameWallPlugin", "PromoNewsPlugin"};

// Creation comes before wiring, so this order need not follow who uses whom. AppSession is third,
// yet it gets UserManager, which is twenty-fifth; AdManager and GameStateManager get each other,
// which no creation order could satisfy. A constructor therefore can't count on its collaborators.
// The DM managers at the end are different: initDMManager wires them as soon as they are made, and
// the seven collaborators of DMVqManager all stand earlier in this list, so they must stay ahead
// of it. Some names wired below, such as CharacterManager, BuilderManager and UIManager, are not
// in this list, so their absence is no slip.
inline constexpr const char* instantiateObjects[] = {
    "EventBus", "AppTiming", "AppSession", "GridManager", "UserSupportManager", "BqTracker", "TrackingManager",
    "GameStateManager", "NewsStateManager", "GridIapPackManager", "StoreIapPackManager", "CurrencyManager", "AdManager",
    "HapticManager", "InterstitialAdManager", "StoreManager", "PurchaseManager", "PurchasingManager", "BQManager",
    "PurchasingWorker", "ShopItemConfig", "SpecialOfferConfig", "PushManager", "GameCenterManager", "UserManager",
    "UserStateWorker", "UserStateSender", "UserStateRestoreHelper", "RewardsManager", "PurchaseHelper",
    "RewardingHelper", "AgeGateManager", "GenderGateManager", "GdprConsentPlugin", "GdprConsentManager",
    "CountryCodeOverridePlugin", "CountryCodeOverrideManager", "VideoClipManager", "VideoGalleryManager",
    "UpdateBannerManager", "PromoNewsHelper", "ManualNewsManager", "ManualNewsInteraction",
    "PromoCreativeImageCachePool", "PromoCreativeImageHandlerPool", "AutoNewsManager", "AutoNewsInteraction",
    "MasterPopUpManager", "RunnerManager", "TutorialManager", "BoxesManager", "ZavavoManager", "ConfigDispatcher",
    "ItemConfigCache", "ItemConfigManager", "RewardVideoManager", "RunnerAnalytics", "ReminderManager",
    "AdjustmentManager", "AchievementManager", "CouponManager", "CouponRedeemWorker", "GameWallManager",
    "LiveOpsManager", "GadgetsManager", "AbTestManager", "BuilderRunnerProgressionBridgeHelper",
    "AntiAddictionConfiguration", "DMVqManager", "DMSpecialOfferManager", "DMSkinPartManager", "DMRouletteManager"};

/// Who gets which collaborators, as fields of the same names.
struct Wiring {
    // Mostly the bare name of the object whose fields are filled, as in "AppSession". With a dot
    // it names a call that takes the collaborators instead, as in
    // "CharacterManager.ApplyProperties", and "DMApplyProperties" is a step that serves several
    // objects at once. The name is not a unique key: "ABTestManager.ApplyProperties" occurs twice
    // in applyProperties with different collaborators, and ShopItemConfig has one entry for its
    // fields and a later one for its call. A search that stops at the first match would miss the
    // second step, so compare entries by position and not by name alone.
    const char* receiver;
    // Text for a reader, not a list to be split by a program. Besides names it holds remarks in
    // brackets, assignments such as "OnNullStateEnter = QuitApp of this object", and whole
    // clauses. Cutting the text of "DMApplyProperties" at its two commas gives three pieces, the
    // last of which runs on through two more receivers. An empty string means that the step takes
    // no collaborators but still has its place in the order, as with
    // "ShopItemConfig.ApplyProperties". Long texts are built from adjacent literals, which join
    // without a gap, so each part but the last needs its own closing space.
    const char* collaborators;
};

// Those of the partner edition as soon as they are made.
inline constexpr Wiring initDMManager[] = {
    {"DMVqManager", "CurrencyManager, BoxesManager, GameStateManager, RewardsManager, TrackingManager, AdManager, EventBus"},
    {"DMSpecialOfferManager",
     "GameStateManager, CurrencyManager, ConfigDispatcher, BqTracker, ShopItemConfig, EventBus; its Init at once"},
    {"DMSkinPartManager", "ConfigDispatcher, CharacterManager, GameStateManager"},
    {"DMRouletteManager", "ConfigDispatcher, CharacterManager, BqTracker, CurrencyManager"},
    {"ChannelInfo.init", ""}};

// Links often run both ways, as between GridPlugin and GridManager, so both objects must exist
// before this pass begins. Plain field wiring comes first and the ApplyProperties calls follow.
// Some entries take a part of another manager before that manager's own call: PurchasingManager
// asks LiveOpsManager for its score-event manager long before "LiveOpsManager.ApplyProperties", so
// that part must be there by then. The two ABTestManager entries are not duplicates: the first
// passes a list with GadgetsManager alone, the last adds SpecialEventsManager, and BoxesManager,
// RewardVideoManager and others get AbTestManager in between. Merging the two would change what
// those calls meet.
inline constexpr Wiring applyProperties[] = {
    {"DebugSettingsController", "ShowDebugSetting (in development builds), LogsRecipientEmail, AppPlugin, EmailPlugin"},
    {"UserPrefs", "MainExecutor (for the delayed save)"},
    {"CommonSchemaResolver", "MainExecutor"},
    {"AppSession", "AppTiming, EventBus, TrackingManager, UserManager, GameStateManager, BqTracker"},
    {"GridPlugin", "GridManager"},
    {"GatePlugin", "AgeGateManager"},
    {"AdPlugin", "AdManager, InterstitialAdManager"},
    {"StorePlugin", "StoreManager"},
    {"PushPlugin", "PushManager"},
    {"GameCenterPlugin", "GameCenterManager"},
    {"VideoClipPlugin", "VideoClipManager"},
    {"VideoClipManager",
     "VideoClipPlugin, EventBus, BqTracker (as both its common and its game tracker), DefaultVideoConfig = "
     "RewardedVideoConfig of DefaultGridConfiguration, ConfigDispatcher"},
    {"VideoGalleryPlugin", "VideoGalleryManager"},
    {"SceneControllerManager", "GameStateManager, GameAudioEventManager"},
    {"PerformanceManager", "AppSession, BqTracker"},
    {"GridManager", "GridPlugin, EventBus"},
    {"BqTracker",
     "CurrencyManager, GameCenterManager, PurchasingManager, UniverseData, BuilderManager, TutorialManager, "
     "GameStateManager"},
    {"BQManager", "GridManager, EventBus, BqTracker, AppSession"},
    {"HapticManager", "HapticConfiguration, ConfigDispatcher"},
    {"TrackingManager", "BqTracker"},
    {"RunnerManager",
     "UniverseData, UserManager, CurrencyManager, PerformanceManager, CharacterManager, BuilderManager, "
     "TutorialManager, SpecialEventsManager, LiveOpsManager, BqTracker, ConfigDispatcher, PurchaseHelper, "
     "RunnerAnalytics, GameStateManager, RewardsManager"},
    {"GameStateManager",
     "UIManager, StateData, NewsUIProxy, SceneControllerManager, AppSession, NewsStateManager, "
     "VideoGalleryManager, ManualNewsInteraction, AutoNewsInteraction, InterstitialAdManager (as the framework's "
     "interstitial interface and again as the game's interstitial manager), BqTracker, UpdateBannerManager, "
     "AdManager, AutoNewsManager, CharacterManager, MasterPopUpManager, RunnerManager, EventBus, VideoClipManager, "
     "EnvironmentShaderController, AgeGateManager, GenderGateManager, CurrencyManager, PurchaseHelper, "
     "GameCenterManager, GdprConsentManager, GameAudioEventManager, PerformanceManager, PushManager, "
     "HapticManager, UserManager, GridManager, CountryCodeOverrideManager, BuilderManager, StoreManager, "
     "TutorialManager, RewardsManager, GadgetsManager, PurchasingManager, OnNullStateEnter = QuitApp of this "
     "object, BoxesManager, RewardVideoManager, SpecialEventsManager, CameraFollowPlayer, RunnerAnalytics, "
     "UniverseData, GameWallManager, BossCharacterManager, ShopItemConfig, SpecialOfferConfig, RewardingHelper, "
     "UserStateRestoreHelper, AchievementManager, CouponManager, ZavavoManager, LiveOpsManager, AbTestManager, "
     "BuilderRunnerProgressionBridgeHelper, WhatsNewConfiguration, StoreIapPackManager; "
     "later the four partner managers"},
    {"TutorialManager", "UserManager, BoxesManager, TrackingManager, SpecialEventsManager"},
    {"TutorialHelper", "GameStateManager"},
    {"CameraFollowPlayer", "PerformanceManager"},
    {"GridIapPackManager", "EventBus, MainExecutor, GridManager"},
    {"StoreIapPackManager", "EventBus, MainExecutor"},
    {"CurrencyManager", "BqTracker (as both trackers), UserManager, EventBus"},
    {"AdManager", "AdPlugin (through its virtual AdPlugin property), GameStateManager, ConfigDispatcher"},
    {"InterstitialAdManager",
     "AdPlugin, EventBus, GridManager, AdManager, AppSession, TrackingManager, GameStateManager"},
    {"StoreManager", "StorePlugin, StoreIapPackManager, PurchasingManager"},
    {"RewardsManager", "CurrencyManager"},
    {"PurchaseManager",
     "GridIapPackManager, CurrencyManager, StoreManager, AdManager, UserManager, the special-offer manager of "
     "SpecialOfferConfig, EventBus, PushManager, GameStateManager, RewardsManager"},
    {"PurchasingManager",
     "StoreManager, PurchasingWorker, EventBus, AdManager, UserManager, the special-offer manager of "
     "SpecialOfferConfig, the shop-item manager of ShopItemConfig, CurrencyManager, ConfigDispatcher, "
     "RewardsManager, CharacterManager, the score-event manager of LiveOpsManager"},
    {"PushManager", "PushPlugin, EventBus, TutorialManager"},
    {"GameCenterManager", "GameCenterPlugin, AgeGateManager, UserManager, TrackingManager, BqTracker"},
    {"UserSupportManager", "BqTracker"},
    {"UserManager",
     "AppSession, GridManager, CurrencyManager, GameCenterManager, UserStateWorker, UserStateRestoreHelper, "
     "AgeGateManager, CharacterManager, BuilderManager, AdjustmentManager, EventBus, ConfigDispatcher (as its grid "
     "dispatcher), LiveOpsManager, BqTracker, UserSupportManager"},
    {"UserStateSender", "MainExecutor"},
    {"UserStateWorker", "UserManager, StoreManager, UserStateSender, BqTracker"},
    {"UserStateRestoreHelper",
     "UserManager, CurrencyManager, TutorialManager, GadgetsManager, BoxesManager, SpecialEventsManager, "
     "AppSession, AdManager, BqTracker, SpecialOfferConfig, StoreManager"},
    {"PurchaseHelper",
     "GridIapPackManager, StoreIapPackManager, CurrencyManager, UserManager, BqTracker, AchievementManager"},
    {"AgeGateManager", "GatePlugin, BqTracker, GameStateManager"},
    {"GenderGateManager", "GatePlugin, BqTracker"},
    {"GdprConsentPlugin", "GridManager"},
    {"GdprConsentManager", "GdprConsentPlugin, BqTracker"},
    {"CountryCodeOverrideManager", "CountryCodeOverridePlugin, GridManager"},
    {"VideoGalleryManager", "VideoGalleryPlugin, GridManager, PushManager"},
    {"GameWallPlugin", "GameWallManager"},
    {"GameWallManager", "GameWallPlugin, CurrencyManager"},
    {"PromoNewsHelper", "PromoNewsPlugin, which gets the helper back"},
    {"AutoNewsManager", "PromoNewsHelper"},
    {"ManualNewsManager", "PromoNewsHelper"},
    {"AutoNewsInteraction", "AutoNewsManager"},
    {"ManualNewsInteraction", "ManualNewsManager"},
    {"UpdateBannerManager", "MainExecutor, EventBus, AppSession, GridManager, TrackingManager, TutorialManager"},
    {"PromoCreativeImageHandlerPool", "MainExecutor, PromoCreativeImageCachePool"},
    {"MasterPopUpManager",
     "AppSession, EventBus, GridManager, GameStateManager, UserSupportManager, AutoNewsManager, SpecialOfferConfig"},
    {"ConfigDispatcher", "GameStateManager, GridManager, ItemConfigManager, EventBus"},
    {"ItemConfigCache", "MainExecutor, BqTracker"},
    {"ItemConfigManager", "ConfigDispatcher (as its grid dispatcher), ItemConfigCache, BqTracker"},
    {"GameAudioEventManager", "GameStateManager"},
    {"BuilderManager",
     "EnvironmentShaderController, CharacterManager, UserManager, GameAudioEventManager, BossCharacterManager, "
     "DefaultGridConfiguration, ConfigDispatcher, BqTracker, CurrencyManager, VideoClipManager, "
     "AchievementManager, UIManager"},
    {"RunnerAnalytics", "BqTracker, CurrencyManager, BoxesManager"},
    {"ShopItemConfig",
     "EventBus, GridManager, StoreIapPackManager, PurchasingManager, PromoCreativeImageHandlerPool (its image "
     "handler pool), RewardingHelper (its reward-data factory), BqTracker, GameStateManager, CurrencyManager, "
     "RewardsManager, ConfigDispatcher"},
    {"SpecialOfferConfig",
     "MainExecutor, EventBus, AppSession, GridManager, StoreIapPackManager, PurchasingManager, "
     "PromoCreativeImageHandlerPool, RewardingHelper (as reward-data factory and as rewarding helper), BqTracker, "
     "GameStateManager, GadgetsManager, TutorialManager, CharacterManager"},
    {"SpecialEventsManager",
     "ReminderManager, BqTracker, BuilderManager, UserManager, RunnerManager, GameStateManager, "
     "DefaultGridConfiguration, the seasonal-token-event manager of LiveOpsManager, ConfigDispatcher, "
     "AbTestManager, PurchaseHelper"},
    {"RewardingHelper", "RewardsManager, CharacterManager"},
    {"AdjustmentManager",
     "CurrencyManager, CharacterManager, BqTracker, GameStateManager, PurchaseHelper, RewardsManager"},
    {"AchievementManager",
     "EventBus, UserManager, GameCenterManager, CurrencyManager, SpecialEventsManager, CharacterManager"},
    {"CouponManager",
     "CouponRedeemWorker, GridManager, EventBus, CurrencyManager, CharacterManager, TutorialManager, BqTracker, "
     "GameStateManager, PurchaseHelper, RewardsManager"},
    {"CouponRedeemWorker", "MainExecutor"},
    {"ZavavoManager", "TutorialManager, CurrencyManager, RewardsManager"},
    {"BossCharacterManager", "CharacterManager, SpecialEventsManager"},
    {"AntiAddictionConfiguration", "GameStateManager"},
    {"CharacterManager.ApplyProperties",
     "BqTracker, AchievementManager, GridManager, DefaultGridConfiguration, ConfigDispatcher, LiveOpsManager, "
     "CameraFollowPlayer, UserManager"},
    {"ABTestManager.ApplyProperties",
     "ConfigDispatcher, the configurator routine SetupAvailableAbTests of VqABTestConfigurator and a parameter "
     "list holding only GadgetsManager"},
    {"BoxesManager.ApplyProperties",
     "CurrencyManager, PurchaseHelper, CharacterManager, ConfigDispatcher, VideoClipManager, TutorialManager, "
     "SpecialEventsManager, GameStateManager, BqTracker, ReminderManager, AbTestManager, LiveOpsManager, "
     "DefaultGridConfiguration"},
    {"RewardVideoManager.ApplyProperties",
     "VideoClipManager, the seasonal-token-event manager of LiveOpsManager, ConfigDispatcher, BqTracker, "
     "AbTestManager, DefaultGridConfiguration"},
    {"SpecialOfferConfig.ApplyProperties", ""},
    {"GadgetsManager.ApplyProperties",
     "ConfigDispatcher, PurchaseHelper, CurrencyManager, UserManager, AbTestManager"},
    {"LiveOpsManager.ApplyProperties",
     "GameStateManager, ConfigDispatcher, CharacterManager, CurrencyManager, RewardingHelper, TutorialManager, "
     "BqTracker, ReminderManager, UIManager, EventBus, AbTestManager, UserManager"},
    {"DMApplyProperties",
     "GameStateManager gets DMSpecialOfferManager, DMVqManager, DMSkinPartManager and DMRouletteManager; "
     "DMVqManager gets ConfigDispatcher; DMVqAppPlugin gets EventBus"},
    {"BuilderRunnerProgressionBridgeHelper.ApplyProperties", "UniverseData, BuilderManager"},
    {"VqUserSupportManager.ApplyProperties", "UserSupportPlugin"},
    {"ShopItemConfig.ApplyProperties", ""},
    {"ABTestManager.ApplyProperties",
     "ConfigDispatcher, the same configurator routine and a parameter list holding GadgetsManager and "
     "SpecialEventsManager"},
};

// While Main is created.
inline constexpr const char* initStartupObjects[] = {
    "StateControllerManager.Init", "WebImageManager.Init", "WebMeshManager.Init", "AppTiming.Init",
    "GameTimeManager.Init", "ConfigDispatcher.Init", "GridManager.Setup", "HapticManager.Init", "BigQueryManager.Init",
    "VqBigQueryTracker.Init", "ItemConfigCache.Init", "ItemConfigManager.Init", "UserManager.Init",
    "UserStateSender.Init", "UserStateWorker.Init", "CurrencyManager.Init", "PurchasingManager.Init", "AppSession.Init",
    "AudioEventManager.Init", "StoreIapPackManager.Setup", "PerformanceManager.Init", "DMVqManager.Init"};

// The last of it, for the partner edition.
inline constexpr Wiring initDromelCommom[] = {
    {"VqDromelADManager", "EventBus, UIManager, ImageLoader (of the partner's object in the scene, if it has one)"},
    {"DromelUsersCenterManage.LoadActivityUsersCenter", ""}};

// Three frames later.
inline constexpr const char* initObjects[] = {
    "GameAudioEventManager.Init", "DefaultGridConfiguration.Init", "ABTestManager.Init", "GridIapPackManager.Setup",
    "GadgetsManager.Init", "ShopItemConfig.Init", "TutorialManager.Init", "GameWallManager.Init",
    "VqGameStateManager.Init", "PushManager.Init", "AdManager.Init", "VideoClipManager.Init",
    "VideoGalleryManager.Init", "BuilderManager.Init", "CharacterManager.Init", "LiveOpsManager.Init",
    "SpecialOfferConfig.Init", "NewsStateManager.Init", "UpdateBannerManager.Init", "PromoNewsHelper.Init",
    "AutoNewsManager.Init", "ManualNewsManager.Init", "RunnerManager.Init", "InterstitialAdManager.Init",
    "MasterPopUpManager.Init", "EnvironmentShaderController.Init", "BoxesManager.Init", "ZavavoManager.Init",
    "RewardVideoManager.Init", "CameraFollowPlayer.Init", "SpecialEventsManager.Init", "AdjustmentManager.Init",
    "AchievementManager.Init", "CouponManager.Init", "UIManager.Init", "RewardsManager.Init", "CouponRedeemWorker.Init",
    "BuilderRunnerProgressionBridgeHelper.Init", "AntiAddictionConfiguration.Init", "DMSkinPartManager.Init",
    "DmStarRouletteManager.Init"};

// When the splash screen has shown long enough.
inline constexpr const char* whenReady[] = {
    "BqTracker.SendEventsToBackend", "StoreManager.OnAppStartOrResume", "UserStateWorker.OnAppStart",
    "ShopItemConfig.OnAppStart", "SpecialOfferConfig.OnAppStart", "VideoClipManager.OnAppStartOrResume",
    "ReminderManager.OnAppStartOrResume", "MeshInstancing.OnAwake", "UserManager.SendUserStateToBackend", "HeapSafety",
    "VqGameStateManager.EnterFirstState", "StateManager.IsActionAndUpdateBlocked", "AppPlugin.AfterFirstRoomSceneLoad"};

// One pass through this list belongs to a single frame, so its order decides who sees a change at
// once and who sees it a frame late. GameStateManager.Update is sixth: what it changes is there
// for StateControllerManager, BuilderManager and the others after it in the same frame, while
// UIManager, in second place, has already run and meets it in the next. The method names differ,
// so a new entry must name the exact call, not just the manager. At the target rate of 60 a frame
// lasts about 16.7 ms, which these calls share with the late ones and the drawing, so slow work
// doesn't belong here.
inline constexpr const char* eachFrame[] = {
    "InterstitialAdManager.OnUpdate", "UIManager.OnUpdate", "HapticManager.OnUpdate", "AssetManager.Update",
    "AudioEventManager.OnUpdate", "GameStateManager.Update", "StateControllerManager.OnUpdate",
    "NewsStateManager.OnUpdate", "BuilderManager.OnUpdate", "SpecialEventsManager.OnUpdate",
    "EnvironmentShaderController.OnUpdate", "FreeBoxUnlockManager.UnlockIfNeeded", "QueuedTextureLoader.OnUpdate",
    "VqDromelADManager.Update", "DMSpecialOfferManager.OnUpdate"};

// These calls follow the whole of eachFrame, so they can build on what the updates of the same
// frame left behind. The banner comes first and thus reflects the state after the last update, not
// one from the middle of the frame. StateControllerManager and BuilderManager have a call in both
// lists and keep the same relative order in each; here CharacterManager runs between them, and it
// has no entry in eachFrame at all. Work that needs another manager's finished update belongs in
// this list, because moving it to eachFrame would make its result depend on its place there.
inline constexpr const char* eachLateFrame[] = {
    "VqAdManager.ApplyBannerState", "StateManager.AfterUpdate", "WebImageManager.LateUpdate",
    "WebMeshManager.LateUpdate", "VqGameStateManager.OnLateUpdate", "MeshInstancing.OnLateUpdate",
    "StateControllerManager.OnLateUpdate", "CharacterManager.OnLateUpdate", "BuilderManager.OnLateUpdate"};

// A phone may end a paused app without calling it again, so whatever must survive has to be stored
// by the end of this list. The states and SpecialEventsManager get their pause calls before
// UserManager.SaveState, in sixth place, so what they change in the user's state is still saved; a
// new step that changes it belongs before that entry too. UserPrefs.Save is last and so takes in
// preferences set by the eleven steps before it. AppSession pauses while AppTiming, which it gets
// as a collaborator, is still running; AppTiming follows only in ninth place.
inline constexpr const char* onPause[] = {
    "AppSession.OnAppPause", "VqBigQueryTracker.OnAppPause", "GameStateManager.OnAppPause",
    "NewsStateManager.OnAppPause", "SpecialEventsManager.OnAppPause", "UserManager.SaveState",
    "InterstitialAdManager.OnAppPause", "ReminderManager.OnAppPause", "AppTiming.OnAppPause",
    "WebImageManager.SaveCachedImages", "WebMeshManager.SaveCachedMeshes", "UserPrefs.Save"};

// AppTiming comes back before AppSession, the reverse of their order in onPause, so the session
// resumes with its timing already running. The rest is no mirror image: PurchaseHelper has a step
// here but none on pause, and SpecialEventsManager has one on pause but none here. Both sending
// calls come late, so user state and events that the earlier steps produce can go out in the same
// resume. The three OnAppStartOrResume entries, of StoreManager, VideoClipManager and
// ReminderManager, also stand in whenReady, so those methods must bear being run many times in one
// launch.
inline constexpr const char* onResume[] = {
    "AppTiming.OnAppResume", "AppSession.OnAppResume", "VqBigQueryTracker.OnAppResume", "GameStateManager.OnAppResume",
    "NewsStateManager.OnAppResume", "PurchaseHelper.OnAppResume", "UpdateBannerManager.OnAppResume",
    "StoreManager.OnAppStartOrResume", "VideoClipManager.OnAppStartOrResume",
    "FreeBoxUnlockManager.UnlockBoxesUnlockedDuringApplicationPause", "ItemConfigManager.OnAppResume",
    "SpecialOfferConfig.OnAppResume", "InterstitialAdManager.OnAppResume", "ReminderManager.OnAppStartOrResume",
    "GameAudioEventManager.OnAppResume", "UserManager.SendUserStateToBackend", "BqTracker.SendEventsToBackend",
    "RegisterToPushNotifications", "AppPlugin.AfterResume"};

}
