#pragma once

#include <optional>

#include "engine/objects/Object.h"
#include "events/score/FallbackRewardReplacer.h"
#include "events/score/ScoreEventAnalytics.h"
#include "events/score/ScoreEventConfigParser.h"
#include "events/score/ScoreEventProgressData.h"
#include "kinds/LiveEvents.h"
#include "user/services/ReminderManager.h"

namespace Brenvik::Velmora {

class ABTestManager;
class TutorialManager;
class UserManager;

/// Runs the score event: the scores of all runs add up along a line of milestones, each with a free and a premium
/// reward. A milestone's index counts from 1, its position from 0.
class ScoreEventManager : public Engine::Object, public INotificationScheduler, public ScoreEvent {
public:
    static constexpr const char* ForceScreenOpenKeyScoreEvent = "ForceScreenOpenKeyScoreEvent";
    static constexpr const char* OwedPassesKey = "scoreevent.passesowed";
    static constexpr const char* OwedScoreKey = "scoreevent.scoreowed";
    static constexpr const char* RestoredProgressKey = "scoreevent.restored"; // waits for its event
    static constexpr const char* NotificationEventStartId = "localreminder.score_event_start";
    static constexpr const char* NotificationEventEndingId = "localreminder.score_event_end";

    void ApplyProperties(VqRewardingHelper& rewarding, ReminderManager& reminders, VqBigQueryTracker& tracker,
                         TutorialManager& tutorials, CharacterManager& characters, UserManager& user,
                         ABTestManager& abTests, VqGameStateManager& states);
    void Init();
    /// Takes "ext"."scEs", and returns whether there is an event after it. A bad one leaves the earlier one in force.
    bool UpdateGridConfig(const Engine::Json& node);
    /// Applies and saves the backend's progress, now or when its event is configured.
    void RestoreState(const ScoreEventProgressData& backend);
    /// Takes over the pass if it is for the present event.
    void KeepPassOf(const ScoreEventProgressData& other);
    /// Whether the last `UpdateGridConfig` has applied progress from the backend.
    bool HasJustRestoredProgress() const { return hasJustRestoredProgress; }
    void OnNotificationSchedule(Engine::List<Reminder>& reminders) override;

    // The event.
    /// None while no event is configured. One that is may still wait for its art, or be over.
    const std::shared_ptr<ScoreEventConfigurationData>& Configuration() const { return configuration; }
    std::optional<std::string> ConfigurationId() const;
    /// Whether it runs now, its art is there and the player has learnt enough. Asking is what starts and ends it.
    bool IsActive();
    std::string GetId() override { return IsActive() ? configuration->id : ""; }
    /// The earliest date when none is configured.
    Engine::DateTime GetEndOfEventDateTime() const;
    /// Whether videos open premium rewards too.
    bool IsHybridScoreEvent() const;
    void SetStartEventFirstTime(bool value) { startEventFirstTime = value; }
    /// Whether its screen is to open by itself at home. Setting it saves.
    bool ForceScoreEventScreenOpen();
    void SetForceScoreEventScreenOpen(bool value);

    // The progress.
    const ScoreEventProgressData& Progress() const { return scoreEventProgress; }
    /// What an upload carries. While no event is known, that is what a restored game still has for one.
    Engine::Json ProgressForBackend() const;
    void AddScoreToProgress(int score) { scoreEventProgress.AddScore(score); }
    /// Adds what a run has scored to what is owed, for the caller's save. An advert may come between the run and its
    /// result, and the player may quit in it or in the run.
    static void OweScore(int score);
    static int OwedScore();
    /// Adds the owed score, once, and saves.
    void CreditOwedScore();
    int GetCumulativeScore() const { return scoreEventProgress.currentScore; }
    /// How many milestones are reached, or -1 when all are.
    int GetCurrentMilestoneIndex() const { return scoreEventProgress.currentMilestoneIndex; }
    float GetCurrentMilestoneScoreProgress() const;
    float GetCurrentMilestoneTotalScore() const;
    /// These give -1 for a position outside the line.
    int GetScoreGoalForMilestone(int position) const;
    float GetScoreProgressRelativeCompletionForMilestone(int position) const;
    bool CanSomethingNewBeClaimedInGameOver() const { return scoreEventProgress.canSomethingNewBeClaimedInGameOver; }
    void MarkNewRewardsInGameOverAsSeen();
    /// The milestone that was reached last, if any was.
    const ScoreEventMilestoneData* GetLastMilestoneUnlockedRewards() const;
    bool HasPurchasedPass() const { return scoreEventProgress.hasPurchasedPass; }
    /// Saves. It never throws, and may come before any configuration. A pass that the store delivers while no event
    /// runs, or while the player has one, is owed.
    void BuyBattlePass() override;
    /// Uses an owed pass if an event runs and the player has none for it. Call it after a new event's reset.
    void UseOwedPass();
    /// Also asks for an upload.
    void SaveProgress();
    void ResetProgress();
    /// What `Progress().ToJson()` gave earlier in the present event.
    void TakeUpProgress(const Engine::Json& earlier) { scoreEventProgress.FromJson(earlier); }

    // Milestones and claims, by index.
    bool IsMilestoneReached(int index) const { return index >= 1 && index <= scoreEventProgress.MilestonesReached(); }
    /// A big milestone has a skin or a skin part for its premium reward.
    bool IsBigMilestone(int index) const;
    const ScoreEventMilestoneData* GetNextNotClaimedBigMilestoneData(int fromPosition) const;
    bool IsRewardAlreadyClaimed(int index, bool isPremium) const;
    /// Whether it is reached and not claimed. The pass isn't asked for.
    bool IsRewardClaimable(int index, bool isPremium) const;
    bool AreRewardsClaimed(int index) const;
    bool AreAvailableRewardsUnclaimed() const;
    /// Gives -1 when nothing is left.
    int GetFirstPossibleClaimableMilestoneIndex(bool hasToBePremium) const;
    bool GetHasClaimedPreviousPremiumRewards(int index) const;
    /// Credits and queues what a reward holds, for the caller's save. It never throws.
    void Give(const Rewarding::RewardData& rewardData, const std::string& eventId, const std::string& screenId);
    /// Notes the claim and saves. It gives nothing and checks nothing.
    void AddRewardToRewardsClaimed(const MilestoneReward& reward, bool isPremium, bool isFallbackReward);
    void UpdateMilestoneRewardsWithFallbackItems();
    int GetVideosNeededForIndex(int index) const;
    int GetVideosShownForIndex(int index) const { return scoreEventProgress.GetVideosShownForIndex(index); }
    void AddVideoShownToCount(int index) { scoreEventProgress.AddVideoShownToCount(index, 1); }

    // Analytics, after `Init`.
    const ScoreEventAnalytics& GetScoreEventAnalytics() const { return scoreEventAnalytics.value(); }
    void OnScreenEnterAnalytics(const std::string& previousScreen, bool isAutoOpened) const;
    void ClaimRewardAnalytics(const MilestoneReward& reward, bool isPremium) const;

private:
    enum class Phase { Off, Active, Over };

    bool IsRunning() const;
    Phase PhaseAt(Engine::DateTime now) const;
    void Become(Phase next);
    void TryStartScoreEvent();
    void EndScoreEvent();
    bool TryApplyBackendProgress();
    const ScoreEventMilestoneData& Milestone(int index) const;

    std::shared_ptr<ScoreEventConfigurationData> configuration;
    std::optional<FallbackRewardReplacer> fallbackRewardReplacer;
    ScoreEventProgressData scoreEventProgress;
    bool hasJustRestoredProgress = false;
    Engine::Wired<VqRewardingHelper> rewardingHelper;
    Engine::Wired<ReminderManager> reminderManager;
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<UserManager> userManager;
    Engine::Wired<ABTestManager> abTestManager;
    Engine::Wired<VqGameStateManager> gameStateManager;
    std::optional<ScoreEventAnalytics> scoreEventAnalytics;
    Engine::List<CachedScoreEventNotification> cachedFutureScoreEventStartNotifications;

    // Nobody tells when art arrives or time passes: the start and the end are noticed by `IsActive`.
    bool startEventFirstTime = false;
    Phase phase = Phase::Off; // at its last call
    std::optional<bool> forceScoreEventScreenOpenInternal;
};

}
