/*
 * Declares the root object, which owns the managers and carries the start-up from one frame to the
 * next. Three kinds of members meet here: references to objects of the start scene and its
 * content, which the engine fills by name, managers that Main makes and owns, and the small state
 * of the start-up itself. The order of declaration matters, as C++ destroys members in reverse.
 * The private methods are the steps of the start and of the frame, and the overrides at the top
 * are where the engine enters them.
 */
#pragma once

#include <deque>
#include <functional>
#include <memory>

#include "app/MainHelper.h"
#include "engine/content/Held.h"
#include "engine/time/Clock.h"

namespace Brenvik {
// Forward declarations keep this widely used header light. A source file that calls one of these
// managers has to include its header itself.
class AppTiming;
class BigQueryManager;
class ConfigDispatcher;
class CountryCodeOverrideManager;
class CountryCodeOverridePlugin;
class TrackingManager;
class VideoGalleryManager;
}

namespace Brenvik::Velmora {

class DebugMenus;
class ABTestManager;
class AchievementManager;
class AdjustmentManager;
class AntiAddictionConfiguration;
class AutoNewsInteraction;
class BaseGameState;
class BossCharacterManager;
class BoxesManager;
class BuilderManager;
class BuilderRunnerProgressionBridgeHelper;
class CameraFollowPlayer;
class CharacterManager;
class CouponRedeemWorker;
class DMSkinPartManager;
class DMSpecialOfferManager;
class DMVqManager;
class DefaultGridConfiguration;
class DmStarRouletteManager;
class EnvironmentShaderController;
class GadgetsManager;
class GameAudioEventManager;
class GdprConsentManager;
class GdprConsentPlugin;
class GenderGateManager;
class GridIapPackManager;
class HapticConfiguration;
class HapticManager;
class ItemConfigCache;
class ItemConfigManager;
class LiveOpsManager;
class ManualNewsInteraction;
class ManualNewsManager;
class MeshInstancing;
class NewsHelper;
class NewsStateManager;
class NewsUIProxy;
class PerformanceManager;
class PromoCreativeImageCachePool;
class PromoCreativeImageHandlerPool;
class PurchaseHelper;
class PurchaseManager;
class PurchasingWorker;
class ReminderManager;
class RewardVideoManager;
class RewardsManager;
class RunnerAnalytics;
class RunnerManager;
class SkinPurhcaseConfigurationParser;
class SpecialEventsManager;
class StateControllerManager;
class ShaderWarmUp;
class StatesData;
class StoreIapPackManager;
class StoreManager;
class TutorialManager;
class UIManager;
class UniverseData;
class UserManager;
class UserStateRestoreHelper;
class UserStateSender;
class UserStateWorker;
class VqAdManager;
class VqAgeGateManager;
class VqAutoNewsManager;
class VqBigQueryTracker;
class VqCouponManager;
class VqCurrencyManager;
class VqEventBus;
class VqEventingAppSession;
class VqGameCenterManager;
class VqGameStateManager;
class VqGameWallManager;
class VqGridManager;
class VqInterstitialAdManager;
class VqMasterPopUpManager;
class VqPurchasingManager;
class VqPushManager;
class VqRewardingHelper;
class VqShopItemConfig;
class VqSpecialOfferConfig;
class VqUpdateBannerManager;
class VqUserSupportManager;
class VqVideoClipManager;
class WhatsNewConfiguration;
class ZavavoManager;

/// The root of the game: makes every manager, wires them by hand, starts them over a few frames behind the splash
/// screen, and from then on calls them in fixed orders.
class Main : public MainHelper {
public:
    // Constructor and destructor are only declared, because unique_ptr needs the full type to
    // delete a manager. They have to be defined in a source file that includes the managers'
    // headers.
    Main();
    ~Main() override;
    // Null before WhenCreated and again after WhenDestroyed.
    static Main* Instance() { return instance; }
    /// The builder world then names its upgrade buttons by world and attraction.
    static inline bool useFriendlyHierarchyNames = false;
    /// Where screens stand.
    static Engine::Transform* MainUI();
    // A separate transform from MainUI, asked of the same controller manager. Both need a living
    // instance.
    static Engine::Transform* MainOverlayUI();
    // The reference is valid from InstantiateObjects on, and for as long as Main lives.
    VqGameStateManager& GetGameStateManager() const { return *gameStateManager; }
    /// False when a mistake in the content kept the managers from being wired.
    bool IsWired() const { return introFrameDelay > 0 || ready; }
    /// Loading its scene is part of its creation, and so of the splash's time.
    void CountStartUpBy(const Engine::Stopwatch& sinceLoadingBegan) { stopwatch = sinceLoadingBegan; }

    // Does the whole first half of the start in one call and leaves the counter at
    // IntroFrameDelayCount, which makes EachFrame take over.
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;
    // Works in three phases: counting down to InitObjects, preloading until the splash is over,
    // and updating the managers. Only the last one reaches UpdateManagers.
    void EachFrame() override;
    void EachLateFrame() override;

    static void Register();

protected:
    // Also called from EachFrame when Escape is released.
    void OnBackPress() override;
    void OnAppPause(bool quitting) override;
    void OnAppResume() override;

private:
    // Gives the splash screen frames to appear before the heavy initialisation. It has to be at
    // least 1, as EachFrame calls InitObjects only when the counter comes down to 0.
    static constexpr int IntroFrameDelayCount = 3;
    // The splash stays at least this long after the stopwatch began, even if loading is faster. It
    // doesn't apply while a quality check is due.
    static constexpr double MinimalLoadingTimeMs = 2300;
    // Not an owner. It is set and cleared by the object itself, so there should be one Main at a
    // time.
    static inline Main* instance = nullptr;

    // Every list has a source of its own: MainManagers.cpp, MainWiring.cpp, MainStart.cpp and MainFrame.cpp.
    void InstantiateObjects();
    void InitDMManager();
    // Follows InstantiateObjects, because it can only wire managers that exist.
    void ApplyProperties();
    // The part that can't wait for the countdown. It still runs inside WhenCreated.
    void InitStartupObjects();
    void InitObjects(); // three frames later
    // Not called until ready is set, so managers may count on finished initialisation here.
    void UpdateManagers();
    void ReserveHeapSafety();
    void PlanPreloading();
    void KeepScreen(Engine::Component* screen);
    void WarmUpShaders(const std::shared_ptr<ShaderWarmUp>& shaders);
    // True as long as the splash has to stay for it. EachFrame calls it once a frame, which
    // spreads the work out.
    bool PreloadMore();
    // Also moves the progress bar, so it is more than a question. Call it once a frame.
    bool IsSplashOver();
    // Called from EachFrame once, in the frame in which preloading and the splash time are both
    // over. The first UpdateManagers follows in that same frame.
    void MakeReady();
    void InitDromelCommom();
    // Ends the splash, sends the start-up time and only then turns to notifications and dialogs.
    // The new state itself isn't needed.
    void OnFirstStateChange(BaseGameState*);
    void OnSceneLoaded(const Engine::Scene::LoadedNotice& notice);
    void RegisterToPushNotifications();

    // Of the scene that the game starts with.
    Engine::Ref<UniverseData> universeData;
    // Registered under the name StateData, without the s of its type.
    Engine::Ref<StatesData> stateData;
    // Its touch controller is tested for null on each scene load, as it may not be there yet.
    Engine::Ref<UIManager> uiManager;
    Engine::Ref<StateControllerManager> sceneControllerManager;
    // Asked several times in the start-up whether the quality check is due, which changes both the
    // progress steps and the length of the splash.
    Engine::Ref<PerformanceManager> performanceManager;
    Engine::Ref<NewsUIProxy> newsUIProxy;
    Engine::Ref<CharacterManager> characterManager;
    Engine::Ref<BossCharacterManager> bossCharacterManager;
    Engine::Ref<SpecialEventsManager> specialEventsManager;
    Engine::Ref<EnvironmentShaderController> environmentShaderController;
    Engine::Ref<MeshInstancing> meshInstancing;
    Engine::Ref<GameAudioEventManager> gameAudioEventManager;
    Engine::Ref<BuilderManager> builderManager;
    Engine::Ref<CameraFollowPlayer> cameraFollowPlayer;
    // Registered here like the scene's managers, though it is an asset with tables and not a
    // component.
    Engine::Ref<DefaultGridConfiguration> defaultGridConfiguration;
    Engine::Ref<WhatsNewConfiguration> whatsNewConfiguration;
    Engine::Ref<HapticConfiguration> hapticConfiguration;

    // In the order in which they are made; they go in the opposite one, after the scene.
    std::unique_ptr<DebugMenus> debugMenus;
    // Made early and therefore destroyed late, so the managers declared after it can still reach
    // it while they go.
    std::unique_ptr<VqEventBus> eventBus;
    std::unique_ptr<AppTiming> appTiming;
    std::unique_ptr<VqEventingAppSession> appSession;
    std::unique_ptr<VqGridManager> gridManager;
    std::unique_ptr<VqUserSupportManager> userSupportManager;
    std::unique_ptr<VqBigQueryTracker> bqTracker;
    std::unique_ptr<TrackingManager> trackingManager;
    // Held by its base type, so calls such as Init reach the derived manager through virtual
    // methods.
    std::unique_ptr<VqGameStateManager> gameStateManager;
    // News is kept apart from the game's states. It takes the back press while active, and its own
    // level is hidden from gameStateManager.
    std::unique_ptr<NewsStateManager> newsStateManager;
    std::unique_ptr<GridIapPackManager> gridIapPackManager;
    std::unique_ptr<StoreIapPackManager> storeIapPackManager;
    std::unique_ptr<VqCurrencyManager> currencyManager;
    std::unique_ptr<VqAdManager> adManager;
    std::unique_ptr<HapticManager> hapticManager;
    std::unique_ptr<VqInterstitialAdManager> interstitialAdManager;
    std::unique_ptr<StoreManager> storeManager;
    std::unique_ptr<PurchaseManager> purchaseManager;
    std::unique_ptr<VqPurchasingManager> purchasingManager;
    std::unique_ptr<BigQueryManager> bqManager;
    std::unique_ptr<PurchasingWorker> purchasingWorker;
    std::unique_ptr<VqShopItemConfig> shopItemConfig;
    std::unique_ptr<VqSpecialOfferConfig> specialOfferConfig;
    std::unique_ptr<VqPushManager> pushManager;
    std::unique_ptr<VqGameCenterManager> gameCenterManager;
    std::unique_ptr<UserManager> userManager;
    std::unique_ptr<UserStateWorker> userStateWorker;
    std::unique_ptr<UserStateSender> userStateSender;
    std::unique_ptr<UserStateRestoreHelper> userStateRestoreHelper;
    std::unique_ptr<RewardsManager> rewardsManager;
    std::unique_ptr<PurchaseHelper> purchaseHelper;
    std::unique_ptr<VqRewardingHelper> rewardingHelper;
    std::unique_ptr<VqAgeGateManager> ageGateManager;
    std::unique_ptr<GenderGateManager> genderGateManager;
    std::unique_ptr<GdprConsentPlugin> gdprConsentPlugin;
    std::unique_ptr<GdprConsentManager> gdprConsentManager;
    std::unique_ptr<CountryCodeOverridePlugin> countryCodeOverridePlugin;
    std::unique_ptr<CountryCodeOverrideManager> countryCodeOverrideManager;
    std::unique_ptr<VqVideoClipManager> videoClipManager;
    std::unique_ptr<VideoGalleryManager> videoGalleryManager;
    std::unique_ptr<VqUpdateBannerManager> updateBannerManager;
    std::unique_ptr<NewsHelper> promoNewsHelper;
    std::unique_ptr<ManualNewsManager> manualNewsManager;
    std::unique_ptr<ManualNewsInteraction> manualNewsInteraction;
    std::unique_ptr<PromoCreativeImageCachePool> promoCreativeImageCachePool;
    std::unique_ptr<PromoCreativeImageHandlerPool> promoCreativeImageHandlerPool;
    std::unique_ptr<VqAutoNewsManager> autoNewsManager;
    std::unique_ptr<AutoNewsInteraction> autoNewsInteraction;
    std::unique_ptr<VqMasterPopUpManager> masterPopUpManager;
    std::unique_ptr<RunnerManager> runnerManager;
    std::unique_ptr<TutorialManager> tutorialManager;
    std::unique_ptr<BoxesManager> boxesManager;
    std::unique_ptr<ZavavoManager> zavavoManager;
    std::unique_ptr<ConfigDispatcher> configDispatcher;
    std::unique_ptr<ItemConfigCache> itemConfigCache;
    std::unique_ptr<ItemConfigManager> itemConfigManager;
    std::unique_ptr<SkinPurhcaseConfigurationParser> skinPrices;
    std::unique_ptr<RewardVideoManager> rewardVideoManager;
    std::unique_ptr<RunnerAnalytics> runnerAnalytics;
    std::unique_ptr<ReminderManager> reminderManager;
    std::unique_ptr<AdjustmentManager> adjustmentManager;
    std::unique_ptr<AchievementManager> achievementManager;
    std::unique_ptr<VqCouponManager> couponManager;
    std::unique_ptr<CouponRedeemWorker> couponRedeemWorker;
    std::unique_ptr<VqGameWallManager> gameWallManager;
    std::unique_ptr<LiveOpsManager> liveOpsManager;
    std::unique_ptr<GadgetsManager> gadgetsManager;
    std::unique_ptr<ABTestManager> abTestManager;
    std::unique_ptr<BuilderRunnerProgressionBridgeHelper> builderRunnerProgressionBridgeHelper;
    // Owned by Main, unlike the configurations above, which are references filled by the engine.
    // It is asked for its dialog at the end of OnFirstStateChange.
    std::unique_ptr<AntiAddictionConfiguration> antiAddictionConfiguration;
    std::unique_ptr<DMVqManager> dmVqManager;
    std::unique_ptr<DMSpecialOfferManager> dmSpecialOfferManager;
    std::unique_ptr<DMSkinPartManager> dmSkinPartManager;
    // The last manager to be made and so the first to go. A new manager belongs behind those it
    // uses.
    std::unique_ptr<DmStarRouletteManager> dmRouletteManager;

    // CountStartUpBy replaces it, so that the loading of the scene counts too. It stops at the
    // first state change.
    Engine::Stopwatch stopwatch;                // since the start
    // Set to 3 at the end of WhenCreated. It can stay at 1 for several frames while assets are
    // read ahead.
    int introFrameDelay = 0;                    // frames until the managers are initialised
    // Declared after the managers, so tasks that are still waiting are dropped before the managers
    // they may refer to.
    std::deque<std::function<void()>> preloads; // one for each frame of the splash
    // Held here so that the screens stay loaded. They are released before the managers, for the
    // same reason of order.
    std::vector<Engine::Held<Engine::Component>> keptScreens;
    // Separates the splash phase from the running game. While it is false, EachFrame preloads
    // instead of updating.
    bool ready = false;
    // OnSceneLoaded swaps it to true and looks at the old value, so the first notice is skipped
    // and later ones are passed on.
    bool isFirstSceneLoaded = false;
    std::unique_ptr<std::byte[]> heapSafety; // a reserve that test builds hold
};

}
