#pragma once

#include <array>
#include <optional>

#include "core/analytics/BigQueryTracker.h"
#include "screens/performance/PerformanceTracker.h"
#include "screens/states/ScreenTracker.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik::Velmora {

class BuilderManager;
class TutorialManager;
class UniverseData;
class VqCurrencyManager;
class VqGameCenterManager;
class VqGameStateManager;
class VqPurchasingManager;
class BaseGameState;

struct RewardedAdData;

enum class VideoEventType : int { COMPLETE, SHOW, CLICK, FAIL, CALLBACK_FAIL, POPUP_SHOW, POPUP_CLICK };

/// The game's own analytics events. Not built yet: they aren't recorded.
class VqBigQueryTracker : public BigQueryTracker, public ScreenTracker, public PerformanceTracker {
public:
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqGameCenterManager> gameCenterManager;
    Engine::Wired<VqPurchasingManager> purchasingManager;
    Engine::Wired<UniverseData> universeData;
    Engine::Wired<BuilderManager> builderManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqGameStateManager> gameStateManager;

    struct ScreenDurationData {
        int64_t duration = 0, frameCount = 0, loadingTime = 0; // times in ms
    };

    virtual void Init() {}
    virtual void OnAppPause() {}
    virtual void OnAppResume() {}

    void StartScreenChange([[maybe_unused]] const BaseGameState* newState) override {}
    void TryAddScreenEnterEvent([[maybe_unused]] const std::string& previousScreen,
                                [[maybe_unused]] const std::string& currentScreen,
                                [[maybe_unused]] const std::string& lastAction) override {}
    virtual ScreenDurationData GetScreenDurationData() { return {}; }
    virtual void AddScreenEnterEvent([[maybe_unused]] const std::string& previousScreen,
                                     [[maybe_unused]] const std::string& currentScreen,
                                     [[maybe_unused]] const std::string& lastAction, [[maybe_unused]] int64_t duration,
                                     [[maybe_unused]] int64_t frameCount,
                                     [[maybe_unused]] std::optional<int64_t> loadingTime) {}

    void AddGameInfoFps([[maybe_unused]] const std::string& quality, [[maybe_unused]] const std::string& source,
                        [[maybe_unused]] int64_t fps) override {}
    void AddGameInfoLoadingTime([[maybe_unused]] int64_t milliseconds,
                                [[maybe_unused]] int64_t processorCount) override {}
    void AddLowMemoryWarningEvent([[maybe_unused]] const std::string& data) override {}

    virtual void AddUnlockOutfit([[maybe_unused]] const std::string& unlockMode,
                                 [[maybe_unused]] const std::string& outfitId, [[maybe_unused]] bool forceActive,
                                 [[maybe_unused]] const std::optional<std::string>& data) {}
    virtual void AddUnlockSkinPart([[maybe_unused]] const std::string& outfitId, [[maybe_unused]] int collectedParts,
                                   [[maybe_unused]] int allParts, [[maybe_unused]] bool forceActive) {}

    virtual void AddBQEventTutorialStep(TutorialStage, TutorialState, int /*stepNumber*/,
                                        const std::string& /*stepId*/) {}

    virtual void AddCdnSuccessEvent([[maybe_unused]] const std::string& type, [[maybe_unused]] const std::string& url,
                                    [[maybe_unused]] const std::string& hash, [[maybe_unused]] int64_t downloadTimeMs) {
    }
    virtual void AddCdnErrorEvent([[maybe_unused]] const std::string& type, [[maybe_unused]] const std::string& url,
                                  [[maybe_unused]] const std::string& failureReason,
                                  [[maybe_unused]] int64_t downloadTimeMs) {}

    virtual void AddGameFeaturesAchievementsView() {}
    virtual void AddGameFeaturesAchievementsWon([[maybe_unused]] const std::string& name) {}
    std::string GetFailReason(const RewardedAdData&) const { return {}; }
    void AddVideoOfferEvent(VideoEventType, const std::string& /*offerType*/, int /*runTimeMs*/,
                            const std::string& /*metaType*/, int /*sequence*/, std::optional<int> /*reward*/,
                            const std::string& /*screenId*/, const Engine::Json& /*data*/, bool /*force*/) {}
    void AddNoVideoOffersEvent(VideoEventType, const std::string& /*offerType*/, int /*runTimeMs*/, int /*sequence*/,
                               const Engine::Json& /*data*/, const std::string& /*alternative*/,
                               const std::string& /*screenId*/) {}
    void ReportVideoOfferEvent(const std::string& /*offerType*/, VideoEventType, const RewardedAdData&,
                               int /*sequence*/, const std::string& /*screenId*/) {}
    void AddVideoOfferObjectShownEvent(const std::string& /*offerType*/, int /*sequence*/) {}
    void AddVideoOfferObjectClickEvent(const std::string& /*offerType*/, int /*sequence*/) {}
};

}
