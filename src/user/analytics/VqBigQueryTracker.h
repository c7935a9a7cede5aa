#pragma once

#include <concepts>
#include <optional>

#include "core/analytics/BigQueryTracker.h"
#include "engine/objects/List.h"
#include "screens/performance/PerformanceTracker.h"
#include "screens/states/ScreenTracker.h"
#include "user/analytics/VqBigQueryEventBuilder.h"
#include "user/progress/TutorialStage.h"

namespace Brenvik {
class AppSession;
}

namespace Brenvik::Velmora {

class BuilderStateLogic;
class Payments;
class TutorialManager;
class VqCurrencyManager;
class VqGameCenterManager;
class VqGameStateManager;
class WheelNames;
struct GoalState;
struct LocalUser;
struct RewardedAdData;

enum class VideoEventType : int { COMPLETE, SHOW, CLICK, FAIL, CALLBACK_FAIL, POPUP_SHOW, POPUP_CLICK };

/// The game's analytics: it makes every event, times sessions and screens, and has one operation for each kind of
/// event, which are in VqBigQueryTrackerEvents.cpp. Those of a run are in `RunnerAnalytics`.
class VqBigQueryTracker : public BigQueryTracker, public ScreenTracker, public PerformanceTracker {
public:
    static constexpr const char* TotalTimePref = "TotalTime";
    static constexpr const char* TotalRunningTimePref = "TotalRunningTime";
    static constexpr const char* StartUpScreenId = "StartUp";

    struct ScreenDurationData {
        int64_t duration = 0; // ms, without pauses
        int64_t frameCount = 0;
        int64_t loadingTime = 0; // ms since the last change of screen began
    };

    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqGameCenterManager> gameCenterManager;
    Engine::Wired<Payments> purchasingManager;
    Engine::Wired<WheelNames> dmRouletteManager;
    Engine::List<std::string> worldIds; // by index
    Engine::Wired<BuilderStateLogic> builderProgress;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init();
    void OnAppPause();
    void OnAppResume();

    std::shared_ptr<IBigQueryEventBuilder> CreateBuilder(const std::string& groupId, const std::string& eventId,
                                                         bool forceActive = false) override;
    /// Events that are made from now on go to the handler when they are added. None: to the phone again.
    void SetCustomAddEventHandler(VqBigQueryEventBuilder::Handler handler) {
        bqCustomAddEventHandler = std::move(handler);
    }
    /// The first world's for an index without a world.
    std::string GetWorldId(int worldIndex) const;
    /// The world that the builder has reached.
    std::string GetWorld() const;

    // Screens and sessions.
    void StartScreenChange(const BaseGameState* newState) override;
    void TryAddScreenEnterEvent(const std::string& previousScreen, const std::string& currentScreen,
                                const std::string& lastAction) override;
    virtual ScreenDurationData GetScreenDurationData();
    virtual void AddScreenEnterEvent(const std::string& previousScreen, const std::string& currentScreen,
                                     const std::string& lastAction, int64_t duration, int64_t frameCount,
                                     std::optional<int64_t> loadingTime);
    void AddUserInfoCumulativeCounts(const LocalUser& localUser, const AppSession& appSession);

    // The device; these are sent at once.
    void AddGameInfoFps(const std::string& quality, const std::string& source, int64_t fps) override;
    void AddGameInfoLoadingTime(int64_t timeInMs, int64_t processorCount) override;

    // Heroes and achievements.
    void AddEquipOutfit(const std::string& outfitId);
    virtual void AddUnlockSkinPart(const std::string& outfitId, int collectedParts, int allParts, bool forceActive);
    virtual void AddUnlockOutfit(const std::string& unlockMode, const std::string& outfitId, bool forceActive,
                                 const std::optional<std::string>& eventId);
    void AddCharacterSelect(const std::string& previousCharacterId, const std::string& newCharacterId,
                            const std::string& worldId);
    void AddGameFeaturesAchievementsView();
    void AddGameFeaturesAchievementsWon(const std::string& achievementName);

    // The user state and settings.
    void AddUserStateRestore(bool isRestored, bool isUserDataFromRemoteDevice);
    void AddSettingsChangeEvent(const std::string& setting, const std::string& option, bool forceActive);
    void AddSettingsChangeEvent(const std::string& setting, std::same_as<bool> auto enabled, bool forceActive) {
        AddSettingsChangeEvent(setting, enabled ? "on" : "off", forceActive);
    }
    void AddLowMemoryWarningEvent(const std::string& data) override;

    // Hub, shop and economy.
    void AddUpdateBannerShowEvent();
    void AddUpdateBannerClickEvent();
    void AddBuilderUpgradeAttractionEvent(int worldIndex, const std::string& itemId, int totalStepsAttraction,
                                          int totalStepsWorld, std::optional<int> unlockedWorldIndex,
                                          const std::string& currencyId);
    void AddCouponEvent(const std::string& sourceScreen, const std::string& step);
    void AddBoxInfoStartTimeout(int64_t timeTillOpen, const std::string& currencyId);
    void AddGCBoxOpen(const std::string& currencyId, const std::string& boxType, int amount);
    void AddGadgetCurrencyEvent(const std::string& currencyId, int amount, const std::string& source,
                                const std::string& runTypeOrScreenId);
    void AddAdjusterInfoEvent(bool successful, const Engine::Json& reward);
    void AddAddInterstitialScreenTransitionEvent(const std::string& previousScreen, const std::string& currentScreen);
    void AddCdnSuccessEvent(const std::string& type, const std::string& url, const std::string& hash,
                            int64_t downloadTimeMs);
    void AddCdnErrorEvent(const std::string& type, const std::string& url, const std::string& failureReason,
                          int64_t downloadTimeMs);

    // Rewarded videos. A missing `data` stands for none, and the one given is never changed.
    static std::string GetFailReason(const RewardedAdData& adData);
    void AddVideoOffersSpin(int seqNum, const std::string& stateName);
    void AddVideoOfferObjectShownEvent(const std::string& offerType, int sequenceNumber);
    void AddVideoOfferObjectClickEvent(const std::string& offerType, int sequenceNumber);
    void AddVideoOfferEvent(VideoEventType eventType, const std::string& offerType, std::optional<int64_t> res,
                            const std::string& metaType, std::optional<int> sequenceNumber, std::optional<int> reward,
                            const std::string& screenId, const Engine::Json& data, bool force);
    void AddNoVideoOffersEvent(VideoEventType eventType, const std::string& offerType, const std::string& screenId);
    void AddNoVideoOffersEvent(VideoEventType eventType, const std::string& offerType, const std::string& screenId,
                               const Engine::Json& data);
    void AddNoVideoOffersEvent(VideoEventType eventType, const std::string& offerType, std::optional<int64_t> res,
                               std::optional<int> seqNumber, const Engine::Json& data, const std::string& alternative,
                               const std::string& screenId);
    void ReportVideoOfferEvent(const std::string& eventId, VideoEventType videoEventType,
                               const RewardedAdData& rewardedAdData, std::optional<int> sequenceNumber,
                               const std::string& screenId, const Engine::Json& data = Engine::Json());
    void ReportVideoOfferEvent(const std::string& eventId, VideoEventType videoEventType, const std::string& metaType,
                               const RewardedAdData& rewardedAdData, std::optional<int> sequenceNumber,
                               const std::string& screenId, const Engine::Json& data = Engine::Json());
    void DMReportVideoOfferEvent(const std::string& eventId, VideoEventType videoEventType,
                                 const RewardedAdData& rewardedAdData, std::optional<int> sequenceNumber,
                                 const std::string& screenId, const Engine::Json& data = Engine::Json());

    // Tutorials. A stage that has no event throws ArgumentError.
    void AddBQEventTutorialStep(TutorialStage stage, TutorialState tutorialState, int stepNumber,
                                const std::string& stepId, const std::string& p2 = "");
    void CreateGameOverToBuilderWorldUnlockTutorialEvent(bool tutorialHandShown);

    // Missions. Nothing is recorded until their tutorial is done.
    void AddSpecialEventShow(int64_t timeLeft, const std::string& nameOfScreen, const GoalState& goalState);
    void AddSpecialEventClick(int64_t timeLeft, const std::string& nameOfScreen, const GoalState& goalState);
    void AddSpecialEventAttempt(int64_t timeLeft, const GoalState& goalState, int amountOfChange);
    void AddSpecialEventSuccess(int64_t timeLeft, const GoalState& goalState, int amountOfChange);
    void AddSpecialEventClaim(const GoalState& goalState);

private:
    static constexpr bool Forced = true; // recorded even when its group is not active

    void CountPause();
    void SaveRunningTime();
    void StartRunningTime();
    void AddCdnEvent(const char* eventId, const std::string& type, const std::string& url, const std::string& outcome,
                     int64_t downloadTimeMs);
    void AddVideoOfferObjectEvent(VideoEventType eventType, const std::string& offerType, int sequenceNumber);
    std::string RandomRewardType(const std::string& stateName) const;
    std::shared_ptr<IBigQueryEventBuilder> CreateMissionBuilder(const char* eventId, bool force, const GoalState& goal);
    std::shared_ptr<IBigQueryEventBuilder> CreateTimedMissionBuilder(const char* eventId, bool force, int64_t timeLeft,
                                                                     const GoalState& goal);

    VqBigQueryEventBuilder::Handler bqCustomAddEventHandler;

    // Whole seconds, over all sessions.
    int64_t totalSessionTime = 0;
    int64_t totalRuningTime = 0;

    // Real seconds since the start.
    double sessionStartTime = 0;
    std::optional<double> sessionRunningStartTime;
    double stateLoadingStartTime = 0;
    double stateStartTime = 0;
    std::optional<double> statePauseTime;
    double statePauseDuration = 0;

    int64_t stateStartFrameCount = 0;
    bool isOnRunnerScreen = false;
};

}
