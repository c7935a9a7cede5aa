#pragma once

#include <memory>

#include "core/config/ConfigListeners.h"
#include "run/record/RunnerStateData.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class BuilderStateLogic;
class CharacterManager;
class LiveOpsManager;
class PerformanceManager;
class PurchaseHelper;
class RewardsManager;
class RunnerAnalytics;
class SpecialEventsManager;
class TutorialManager;
class UserManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class VqGameStateManager;
enum class Worlds : int;

/// Stands behind every run: decides beforehand what is played and fills the run's record, and afterwards credits what
/// was won.
class RunnerManager : public Engine::Object, public UpdateGridConfigListener {
public:
    static constexpr const char* Tag = "RunnerManager";
    static constexpr const char* DebugUniverseOverrideKey = "DebugUniverseOverride"; // "art", "dev" or "qa"
    static constexpr const char* DebugWorldOverrideKey = "DebugWorldOverride";       // an index; -1 is none
    static constexpr const char* DebugForceBossFightKey = "DebugForceBossFight";
    static constexpr const char* DebugForceLasershipKey = "DebugForceLasership";

    RunnerManager();

    // Set by Main.
    Engine::Ref<UniverseData> universeData;
    Engine::Ref<UniverseData> artUniverseData;
    Engine::Ref<UniverseData> devUniverseData;
    Engine::Ref<UniverseData> qaUniverseData;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<BuilderStateLogic> builderProgress;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    Engine::Wired<LiveOpsManager> liveOpsManager;
    Engine::Wired<PerformanceManager> performanceManager;
    Engine::Wired<PurchaseHelper> purchaseHelper;
    Engine::Wired<RewardsManager> rewardsManager;
    Engine::Wired<RunnerAnalytics> runnerAnalytics;
    Engine::Wired<SpecialEventsManager> specialEventsManager;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<UserManager> userManager;

    std::shared_ptr<RunnerStateData> runnerStateData; // the one record of all runs, from `Init` on
    // From the remote configuration. They apply from the next run on.
    SeasonalConfigType seasonalConfigType = SeasonalConfigType::Default;
    Engine::List<SaveMeConfig> saveMeConfiguration;

    void Init();
    /// A ladder without a single sound step leaves the present one in force.
    void UpdateGridConfig(const Engine::Json& grid) override;

    UniverseData& GetActiveUniverse();
    static int GetOverrideWorldIndex();
    WorldData* GetActiveWorld(UniverseData& universe, int& worldIndex) const;
    /// The first world with that flag, else the main world.
    static WorldData* GetWorldByWorldType(const UniverseData& universe, Worlds world);
    /// Where a run that begins now would start.
    WorldData* WorldOfNextRun();
    static bool GetForceBossFight();
    bool CanShowHeadStart() const;

    std::shared_ptr<RunnerStateData> PrepareDataForRun(bool restart, bool isTestRun);
    void StartRun();
    /// Settles the run, and saves the player's state.
    void EndRun();
    /// Settles what a run under way has earned so far, whichever state lies over it: the app may never come back.
    void OnAppPause();

    /// The last boss's premium box, as part of the save in which he is beaten.
    void GiveBossBox();

    /// Succeeds at most once in a run.
    bool TryConsumeHeadStartBoost();
    bool TryConsumeGadget(GadgetType gadgetType);

    /// Unlocks the characters who were freed in the worlds before this one.
    void ValidateCharactersData(int currentWorldIndex);
    void UnlockCharacter(int worldIndex);

private:
    void PrepareMissionRun();
    void PrepareNormalRun(const UniverseData& universe);
    bool IsBossFightDue() const;
    void PrepareEvents();
    void SetWorldsForPool(const UniverseData& universe, const Engine::List<Engine::Ref<WorldData>>& unlockedWorlds);
    /// Credits all that the run has earned since it was last called. Whatever a run can earn belongs in here.
    void Settle();
    void GiveEarnedCurrencies();
    void GiveEarnedCoins();
    void GiveEarnedRaccoons();
    void GiveEarnedSeasonalTokens();
    void ReportCurrency(const std::string& currencyId, int amount, const std::string& eventId);
    void TryOweEventScore();
    void GiveBox(const std::string& boxId, const std::string& source);
    void TryGiveGadgetBoxes();
};

}
