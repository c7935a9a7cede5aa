#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/util/NonReallocatingList.h"
#include "engine/objects/List.h"
#include "engine/objects/Ref.h"
#include "kinds/GadgetType.h"
#include "kinds/SeasonalConfigType.h"
#include "run/record/Tally.h"
#include "run/track/LevelBlockData.h"

namespace Brenvik {
class BigQueryTracker;
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

class BossStageData;
class CameraFollowPlayer;
class CharacterInstance;
class CurrencyState;
class GadgetStageData;
class StageData;
class UniverseData;
class WorldData;
enum class BoostType : int;
enum class GoalType : int;
enum class RaccoonType : int;

/// One step of the price ladder for going on after a crash.
struct SaveMeConfig {
    int priceInTokens = 0;
    bool canShowVideo = false;
};

/// The gadget in use, for its analytics event.
struct GadgetInfo {
    GadgetType gadgetType = GadgetType::None;
    int64_t gadgetStartTime = 0; // ms since 1970, UTC
    std::string worldId;
    int speedAtPickup = 0;
    int numberOfSaveMe = 0;
    GadgetType firstGadgetShown = GadgetType::None;
    Engine::List<std::string> gadgetsDisplayed;

    void Reset();
};

/// What belongs to one run. `RunnerStateData::Reset` makes it anew as a whole, so a member goes here unless it shall
/// keep its value into the next run.
struct OneRun {
    // Worlds.
    Engine::Ref<WorldData> previousWorld; // where the way back from a portal or a gadget stage leads; may be none
    int speedAtPreviousWorldEnter = 12;
    Engine::Ref<WorldData> startWorld;
    Engine::Ref<StageData> startStage; // only mission runs name one
    Engine::Ref<BossStageData> bossStage;
    Engine::Ref<GadgetStageData> gadgetStage;

    // Score.
    int64_t multiplier = 0; // score per unit of distance
    int64_t score = 0;
    int64_t scoreAlreadyOwed = 0; // to the score event
    int64_t highScore = 0;        // as it was when the run started
    bool isHighScoreReached = false;

    // Currencies. What is credited moves from the first number of a pair to the second.
    int coinsCollected = 0;
    int coinsAlreadyCredited = 0;
    int raccoons = 0;
    int raccoonsAlreadyCredited = 0;
    int seasonalTokensSpawned = 0;
    int seasonalTokensCollected = 0;
    int seasonalTokensAlreadyCredited = 0;
    int skinPartAlreadyCredited = 0;
    int preAnimationRewardAmount = 0; // game over counts up from it

    // Crash and continue.
    float speedAtCrash = 0;
    LevelBlockData::Types currentSegmentType{};
    std::string currentBlockId;
    std::string crashedObstacleId;
    bool crashEnded = false; // the crash animation is over, and the run state has to decide
    std::string finishType;
    int numOfContinueRunShown = 0;
    int numOfSaveMeVideoViews = 0;
    int numOfSaveMePurchases = 0;
    int numberOfRunsInRunSession = 0; // 1 at the start, and 1 more for each continue

    // The kind of run.
    bool isTestRun = false;
    bool restart = false;
    bool isRunnerGadgetTutorialActive = false;
    bool didTutorialHappenDuringRun = false;
    GoalType specialEventGoal{};
    int cumulativeSpecialEventProgressThisRun = 0;
    bool isSeasonalTokenEventActive = false;
    float seasonalTokenEventSpawnProbability = 0;
    bool isDoubleUpEventActive = false;

    // Boosts and gadgets.
    bool headStartUsed = false;
    bool multiplierBoostUsed = false;
    bool canShowHeadStart = false;
    bool canShowMultiplierBoost = false;
    GadgetInfo gadgetInfo;
    Tally<GadgetType> usedGadgets;
    int numGadgetsUsed = 0;
    int numOfGadgetPopUpsShown = 0;
    int gadgetBoxesReceived = 0;
    int gadgetPodsSpawned = 0;

    // Boss fight.
    bool isBossFightActive = false;
    bool isAnalyticsBossFightActive = false; // the run started as one
    bool isBossBoxReceived = false;          // and credited
    bool isBossFightWon = false;
    float numberOfHits = 0;

    // Counters and tallies.
    int64_t timeAtStart = 0; // ms since 1970, UTC
    int64_t frameCount = 0;
    int runDurationMs = 0; // without pauses
    int64_t secondsAlreadyCounted = 0;
    int numberOfAllRuns = 0; // before this one
    int numSuperpowersUsed = 0;
    int numShockWavesTriggered = 0;
    int numOfLevelBlocksRunTrough = 0;
    int numOfLastSpecialLevelBlocks = 0; // in a row
    Tally<BoostType> powerupsPickupCount;
    Tally<RaccoonType> raccoonTypesHitCount;
    Tally<RaccoonType> raccoonTypesImprCount;
    Tally<std::string> analyticsWorldDurations; // seconds
    Tally<int> analyticsSpeedDurations;         // seconds
    Tally<std::string> analyticsWorldSeasonalTokens;
    Tally<LevelBlockData::Types> analyticsBlockDurations; // ms
    NonReallocatingList<std::shared_ptr<IBigQueryEventBuilder>> cachedBigQueryEventBuilders{1000};
    Engine::Ref<CameraFollowPlayer> cameraFollowPlayer; // handed to game over when the run ends
};

/// The record of the present run. `RunnerManager` owns it, prepares it before each run and settles it afterwards; in
/// between the run's components, states and screens read and write it.
class RunnerStateData : public OneRun {
public:
    static constexpr const char* CumulativeRunDurationKey = "Runner.CumulativeRunDuration";

    struct PortalInfo {
        int spawnedCount = 0;
        int usedCount = 0;

        void Reset() { *this = PortalInfo(); }
    };

    // What keeps its value until somebody sets it anew.
    Engine::Ref<CharacterInstance> activeCharacter;
    std::string analyticsStartCharacterName;
    Engine::Ref<WorldData> currentWorld;
    Engine::List<Engine::Ref<WorldData>> unlockedWorlds; // where portals may lead
    Engine::List<Engine::Ref<WorldData>> pooledWorlds;   // those and the gadget worlds
    std::string analyticsStartWorldName;
    std::string analyticsLastWorldName;
    bool isDoubleScoreActive = false;
    Engine::Wired<const CurrencyState> currencyState;
    int skinPartsCollected = 0; // moves to `skinPartAlreadyCredited`
    Engine::List<SaveMeConfig> saveMeConfiguration;
    bool shouldRunBenchmark = false;
    bool isRunnerTutorialActive = false;
    std::string seasonalTokenEventTokenId;
    SeasonalConfigType seasonalConfigType = SeasonalConfigType::Default;
    std::string bossFightUnlockedCharacterId;
    std::string bossFightUnlockedWorldId;
    float remainingBossHealth = 0;
    float totalBossHealth = 0;
    float healthPerPunch = 0;
    int bossQTESeqNum = 0;
    LevelBlockData::Types lastBlockType{};

    // What `Init` fills in once.
    Engine::Wired<BigQueryTracker> bigQueryTracker;
    int64_t cummulativeRunDuration = 0;             // seconds, of all of the player's runs
    Engine::List<BoostType> powerupsCollected;      // every kind there is
    Engine::List<RaccoonType> possibleRaccoonTypes; // every kind there is
    std::map<std::string, PortalInfo> portalInfos;  // of this run, by the name of the world that the portal leads to

    void Init(const UniverseData& universeData, BigQueryTracker* tracker);
    /// Begins a new run.
    void Reset(int64_t newMultiplier, int64_t newHighScore, bool isRestart, int allRuns);
    /// Adds the run's whole seconds since the last call to the stored running time. Pauses count.
    void CountRunningTime();

    /// The price of the next continue. The ladder's last step holds for all that come after it.
    const SaveMeConfig& GetSaveMeConfig() const;
    /// "tutorial", the name of the mission's goal, "boss-fight" or "basic".
    std::string GetRunType() const;
    int CoinsCollectedAndCredited() const { return coinsCollected + coinsAlreadyCredited; }
    int RaccoonsCollectedAndCredited() const { return raccoons + raccoonsAlreadyCredited; }
    int SeasonalTokensCollectedAndCredited() const { return seasonalTokensCollected + seasonalTokensAlreadyCredited; }
    bool IsSpecialEvent() const { return specialEventGoal != GoalType(); }

    /// Scores so many units of distance. The score stops at the largest number that it can hold.
    void AddScore(int distance);
    void AddSpeedDuration(int speed, int time) { analyticsSpeedDurations[speed] += time; }
    void AddWorldDuration(const std::string& worldName, int time) { analyticsWorldDurations[worldName] += time; }
    void AddSeasonalTokenCollectedInWorld(const std::string& worldName, int amount);
    void AddBlockDuration(LevelBlockData::Types blockType, int milliseconds);
    void IncreaseGadgetUseCount(GadgetType gadgetType);
    void UpdateRunDuration();

    // Durations are seconds.
    void SetBossHealth(float maxHealth, float currentHealth, float perPunch);
    void AddBossFightQTE(float duration, bool won);
    void OnBossFightEnd(float duration);

    /// Stamps an analytics event with the time, and holds it back until the run ends.
    void AddAnalyticsEvents(std::shared_ptr<IBigQueryEventBuilder> event);
    void AddRunInfoSnowballEvent();
    void AddRunInfoGadgetActivatedEvent();
};

}
