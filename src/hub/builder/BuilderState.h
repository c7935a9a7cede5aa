#pragma once

#include "economy/videos/VideoOffer.h"
#include "engine/maths/Vectors.h"
#include "screens/states/Visit.h"

namespace Brenvik::Velmora {

class BuilderController;
class BuilderManager;
class BuilderUIController;
struct AttractionUpgradeData;
struct BuilderUpgradeData;
enum class EventType : int;
enum class GoalType : int;
enum class MusicState : int;
enum class VideoEventType : int;

/// The data that the builder is entered with.
enum class BuilderEnterScenario : int {
    None,
    WorldUnlockTutorialComplete,
    WorldUnlockTutorialPrecomplete,
    ShowSelectedWorld
};

/// The builder's screen: the player upgrades attractions, sees the next world unlock and its boss arrive, scrolls
/// between worlds, and leaves for the fight. Its own states follow the animations, and decide which actions count.
class BuilderState : public BaseGameState {
public:
    enum class State : int {
        Init,
        UnlockWorldAnimation,
        UpgradeAttraction, // it is paid and stored, and its button plays
        UpgradeAttractionAnimation,
        VideoForFreeAttractionUpgrade,
        BossWelcomeAnimation,
        ShowUIAnimation,
        Tutorial,
        ScrollBetweenWorlds,
        Idle, // the only one in which a swipe scrolls
        BossCloseIntroAnimation,
        BossCloseIntroAfterUpgradeAnimation,
        BossFightReadyIdle,
        BossCloseOutroAnimation
    };

    using BaseGameState::BaseGameState;

    State CurrentState() const { return now->currentState; }
    bool IsTouchEnabled() const { return now->currentState == State::Idle; }

    void OnLoad(BaseGameState* previousState, Engine::Value data) override;
    void OnEnter(BaseGameState* previousState, Engine::Value data) override;
    void OnExit(BaseGameState* nextState, Engine::Value data) override;
    void OnUnload() override;
    void OnUpdate() override;
    void OnAppPause() override;
    void OnAction(GameAction gameAction, Engine::Value data) override;

    /// False when it wasn't bought. Unless `silent`, a player who lacks the money is shown where to get some.
    bool TryUpgradeAttraction(int attraction, bool silent);
    void TryUpgradeAttractionWithVideo(int attraction);
    /// The two numbers count from 1, the level from 0.
    static std::string GetAttractionItemId(int worldNumber, int attractionNumber, int levelIndex);

private:
    BuilderManager& Builder() const;
    void SetCurrentState(State state);
    void RegisterForEvents(bool listen);
    bool IsWaitingForPlayer() const;
    bool CanUpgrade() const;
    void Go();
    void GoToRunner();
    void SendUserStateToBE();
    MusicState GetMusicState(int world) const;
    void SetCorrectMusicState(int world);

    // From one animation to the next.
    void EnterTheScreenSequence(bool showUpgradeButtons);
    void PlayUnlockWorldAnimation();
    void PlayBossWelcomeAnimation();
    void PlayBossCloseIntroWelcomeAnimation(bool afterUpgrade);
    void PlayShowUIAnimation(bool afterUpgrade, bool showUpgradeButtons);
    void OnBuilderScrollStart(int oldWorld, int newWorld, bool switchBuilderAudio);
    void OnBuilderScrollEnd(int oldWorld, int newWorld, bool isUnlockWorld);
    void OnBossWelcomeAnimationFinished();
    void OnBossCloseIntroAnimationFinished();
    void OnBossCloseOutroAnimationFinished();
    void OnShowUIAnimationFinished();
    void OnAttractionUpgradeStart(const AttractionUpgradeData&);
    void OnAttractionUpgradeFinish(const AttractionUpgradeData&);

    // Buying: BuilderStateUpgrades.cpp.
    void TryRunAttractionUpgradeAfterInsufficientFunds();
    void OfferCurrency(int attraction, const BuilderUpgradeData& upgrade);
    void CommitAttractionUpgradeAndRunUiLogic(const std::string& currencyId, int price, int attraction);
    void AttractionVideoClipCompletionCallback(const RewardedAdData& result);
    void TryShowVideoUpgrade();
    void OnUpgradeButtonClicked(int attraction, const std::string& currencyId);
    void StartUpgradeAnimation(int attraction, Engine::Vector3 buttonWorldPosition);
    void CountUpgradeForGoal();
    void ListenToGoals(bool listen);
    void OnGoalFinished(GoalType goalType, EventType eventType);
    void ShowFinishedGoal();
    std::string NextUpgradeItemId(int attraction) const;
    void ReportUpgradeAttractionEvent(int attraction);
    void ReportUnlockWithVideoEvent(VideoEventType type, int attraction, int price, const RewardedAdData& result);
    void AddVideoObjectShowEvent(bool videoAvailable, int attraction, int price, const std::string& reason);

    struct Progress {
        Engine::Ref<BuilderController> builderController;
        Engine::Ref<BuilderUIController> builderUiController;
        State currentState = State::Init;
        bool isEntered = false; // no pop-up lies over it
        int upgradingAttractionIndex = 0;
        State stateBeforeVideo = State::Init;
        BuilderEnterScenario scenario = BuilderEnterScenario::None;
        int attractionIndexToUpgradeFromVideo = 0;
        int upgradePriceToUpgradeFromVideo = 0;
        bool isVideoUpgradeUnseen = false;                   // it is paid for and saved
        int insufficientFundsUpgradeForAttractionIndex = -1; // to try again on return; -1 for none
        std::string lastUpgradeCurrencyId;
        bool firstBossFarAnimationWasShown = false;
        bool hasFinishedGoal = false; // and its banner is still to come
        bool isUpgradeMade = false;   // since the last upload
    };
    Visit<Progress> now{*this};
    VideoOffer upgradeVideo{*this, VideoFlow::RepairMonument};
    bool unlockWorldAnimationPlayed = false; // since the start of the game; from then on each exit uploads
};

}
