#pragma once

#include <memory>
#include <vector>

#include "app/main/MainHelper.h"
#include "app/screens/StateControllerManager.h"
#include "app/states/StatesData.h"
#include "engine/time/Clock.h"

namespace Brenvik {
class AppTiming;
class BigQueryManager;
class ConfigDispatcher;
class CountryCodeOverrideManager;
class CountryCodeOverridePlugin;
class GridManager;
class TrackingManager;
class VideoGalleryManager;
}

namespace Brenvik::Velmora {

class AutoNewsManager;
class BaseGameState;
class HapticConfiguration;
class HapticManager;
class ItemConfigManager;
class NewsStateManager;
class PerformanceManager;
class TutorialManager;
class UIManager;
class UserManager;
class UserStateRestoreHelper;
class VqAdManager;
class VqAgeGateManager;
class VqBigQueryTracker;
class VqEventBus;
class VqEventingAppSession;
class VqGameCenterManager;
class VqGameStateManager;
class VqGameWallManager;
class VqInterstitialAdManager;
class VqMasterPopUpManager;
class VqPushManager;
class VqSpecialOfferConfig;
class VqUserSupportManager;

/// The root of the game: makes every manager, wires them by hand, starts them over a few frames behind the splash
/// screen, and from then on calls them in fixed orders.
class Main : public MainHelper {
public:
    /// A line of one of Main's lists. MainOrder.h has the whole order, with what isn't built yet.
    struct Step {
        const char* name;
        void (*run)(Main& main);
    };
    using Steps = std::vector<Step>;
    static const Steps instantiateObjects, applyProperties, initStartupObjects, // while it is created
        initObjects,                                                           // three frames later
        whenReady,                                                             // when the splash screen has shown long enough
        eachFrame, eachLateFrame, onPause, onResume;

    Main();
    ~Main() override;
    static Main* Instance() { return instance; }
    /// The builder world then names its upgrade buttons by world and attraction.
    static inline bool useFriendlyHierarchyNames = false;
    /// Where screens stand.
    static Engine::Transform* MainUI();
    static Engine::Transform* MainOverlayUI();
    VqGameStateManager& GetGameStateManager() const { return *gameStateManager; }
    /// Its managers know one another. After a mistake in the content that they need they don't.
    bool IsWired() const { return introFrameDelay > 0 || ready; }

    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void WhenDestroyed() override;
    void EachFrame() override;
    void EachLateFrame() override;

    static void Register();

protected:
    void OnBackPress() override;
    void OnAppPause(bool quitting) override;
    void OnAppResume() override;

private:
    static constexpr int IntroFrameDelayCount = 3;
    static constexpr double MinimalLoadingTimeMs = 2300;
    static inline Main* instance = nullptr;

    void Run(const Steps& steps);
    void RunAll(const Steps& steps); // also behind one that throws: what fails must not cost the player the others
    bool IsSplashOver();
    void MakeReady();
    void InitDromelCommom();
    void OnFirstStateChange(BaseGameState*);
    void OnSceneLoaded(const Engine::Scene::LoadedNotice& notice);
    void RegisterToPushNotifications();

    // Of the scene that the game starts with.
    Engine::Ref<UIManager> uIManager;
    Engine::Ref<StateControllerManager> sceneControllerManager;
    Engine::Ref<PerformanceManager> performanceManager;
    Engine::Ref<StatesData> stateData;
    Engine::Ref<HapticConfiguration> hapticConfiguration;

    // In the order in which they are made; they go in the opposite one, after the scene.
    std::unique_ptr<VqEventBus> eventBus;
    std::unique_ptr<AppTiming> appTiming;
    std::unique_ptr<VqEventingAppSession> appSession;
    std::unique_ptr<GridManager> gridManager;
    std::unique_ptr<VqUserSupportManager> userSupportManager;
    std::unique_ptr<VqBigQueryTracker> bqTracker;
    std::unique_ptr<TrackingManager> trackingManager;
    std::unique_ptr<VqGameStateManager> gameStateManager;
    std::unique_ptr<NewsStateManager> newsStateManager;
    std::unique_ptr<VqAdManager> adManager;
    std::unique_ptr<HapticManager> hapticManager;
    std::unique_ptr<VqInterstitialAdManager> interstitialAdManager;
    std::unique_ptr<BigQueryManager> bQManager;
    std::unique_ptr<VqSpecialOfferConfig> specialOfferConfig;
    std::unique_ptr<VqPushManager> pushManager;
    std::unique_ptr<VqGameCenterManager> gameCenterManager;
    std::unique_ptr<UserManager> userManager;
    std::unique_ptr<UserStateRestoreHelper> userStateRestoreHelper;
    std::unique_ptr<VqAgeGateManager> ageGateManager;
    std::unique_ptr<CountryCodeOverridePlugin> countryCodeOverridePlugin;
    std::unique_ptr<CountryCodeOverrideManager> countryCodeOverrideManager;
    std::unique_ptr<VideoGalleryManager> videoGalleryManager;
    std::unique_ptr<AutoNewsManager> autoNewsManager;
    std::unique_ptr<VqMasterPopUpManager> masterPopUpManager;
    std::unique_ptr<TutorialManager> tutorialManager;
    std::unique_ptr<ConfigDispatcher> configDispatcher;
    std::unique_ptr<ItemConfigManager> itemConfigManager;
    std::unique_ptr<VqGameWallManager> gameWallManager;

    Engine::Stopwatch stopwatch; // since the start
    int introFrameDelay = 0;     // frames until the managers are initialised
    bool ready = false;
    bool isFirstSceneLoaded = false;
    std::unique_ptr<std::byte[]> heapSafety; // a reserve that test builds hold
};

}
