#pragma once

#include <memory>

#include "engine/objects/List.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

struct EventContentConfiguration;

/// The player's progress in the score event. A milestone's index counts from 1, its position from 0.
class ScoreEventProgressData {
public:
    static constexpr const char* ScoreAchievedString = "scoreevent.scoreachieved";
    static constexpr const char* HasPurchasedBattlePassString = "scorevent.battlepasspurchased"; // stored so
    static constexpr const char* MilestonesClaimedString = "scoreevent.milestonesreached";
    static constexpr const char* MilestoneIndexString = "scoreevent.milestoneindex";
    static constexpr const char* MilestonePremiumStatus = "scoreevent.milestonepremiumstatus";
    static constexpr const char* MilestoneClaimedAsFallbackString = "scoreevent.milestoneclaimedasfallback";
    static constexpr const char* VideosWatchedString = "scoreevent.videoswatched";
    static constexpr const char* VideosMilestoneIndexString = "scoreevent.videomilestoneindex";
    static constexpr const char* AmountVideosWatchedPerMilestoneString = "scoreevent.amountvideoswatched";
    static constexpr const char* SomethingNewToBeClaimedStringGameOver = "scoreevent.somethingnewgameover";

    struct MilestoneClaimedData {
        int milestoneIndex = 0;
        bool isPremium = false;
        bool claimedAsFallbackReward = false;
    };
    struct VideosShownData {
        int milestoneIndex = 0;
        int videosShown = 0;
    };

    std::string id; // of the event
    bool hasPurchasedPass = false;
    std::shared_ptr<const EventContentConfiguration> eventConfig; // none until an event is configured
    int currentMilestoneIndex = 0;                                // how many are reached, or -1 when all are
    int currentScore = 0;
    Engine::List<MilestoneClaimedData> milestonesRewardsClaimed;
    Engine::List<VideosShownData> videosShownDatas;
    bool canSomethingNewBeClaimedInGameOver = false;

    /// Saves. The sum stops at the largest int.
    void AddScore(int score);
    /// Returns whether the index has changed.
    bool RefreshMilestoneIndex();
    int MilestonesAmount() const;
    int MilestonesReached() const { return currentMilestoneIndex < 0 ? MilestonesAmount() : currentMilestoneIndex; }
    /// The score that is left over after the goals of all milestones before that position.
    float ScoreInto(int position) const;

    bool IsMilestoneRewardAlreadyClaimed(int index, bool isPremium) const { return FindClaim(index, isPremium); }
    bool WasMilestoneRewardCollectedAsFallback(int index, bool isPremium) const;
    /// Whether its free reward is left, or with the pass its premium one.
    bool HasUnclaimedReward(int index) const;
    /// These look at the milestones that are reached, or at all while none is. They give -1 when nothing is left.
    int GetEarliestMilestoneNotClaimedIndex() const;
    int GetEarliestPremiumMilestoneNotClaimedIndex() const;

    int GetVideosShownForIndex(int index) const;
    int GetVideosLeftForIndex(int index) const;
    /// Saves.
    void AddVideoShownToCount(int index, int amount);

    void LoadProgress();
    void SaveProgress() const;
    // All but the id, under the names of the stored keys.
    Engine::Json ToJson() const;
    void FromJson(const Engine::Json& json);
    /// Keeps the id and the milestones.
    void Reset();
    /// Takes the score, the pass and the claims. Saves nothing.
    void RestoreScoreEvent(const ScoreEventProgressData& backend);
    Engine::Json ToBEJson() const;
    void FromBEJson(const Engine::Json& json);

private:
    const MilestoneClaimedData* FindClaim(int index, bool isPremium) const;
    int LastIndexToScan() const { return currentMilestoneIndex > 0 ? currentMilestoneIndex : MilestonesAmount(); }
};

}
