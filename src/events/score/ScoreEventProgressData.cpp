/*
 * Keeps a player's progress in a score event and moves it to and from the prefs and the backend.
 * The current milestone isn't stored: `RefreshMilestoneIndex` works it out from the score and the
 * goals, and has to run after either changes. `AddScore` and `AddVideoShownToCount` save by
 * themselves, while `Reset` and `RestoreScoreEvent` leave that to the caller. The prefs get the
 * full record, the backend a shorter one without the videos and the fallback marks.
 */
#include "events/score/ScoreEventProgressData.h"

#include "core/prefs/UserPrefs.h"
#include "engine/maths/Maths.h"
#include "events/score/ScoreEventConfigurationData.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

// Anything but an array reads as no records, so a missing or damaged list doesn't stop the
// loading.
std::vector<Json> RecordsIn(const Json& list) { return list.IsArray() ? list.Items() : std::vector<Json>(); }

// The prefs get flags in lower case and the backend gets them capitalised, so the two writers
// can't share one helper.
const char* StoredFlag(bool flag) { return flag ? "true" : "false"; }
const char* BackendFlag(bool flag) { return flag ? "True" : "False"; }

}

void ScoreEventProgressData::AddScore(int score) {
    currentScore = SaturatedSum(currentScore, score);
    // Only raised here, so a later run that reaches nothing doesn't hide what an earlier one did.
    // It is set before the save in order to be stored.
    if (RefreshMilestoneIndex()) canSomethingNewBeClaimedInGameOver = true;
    SaveProgress();
}

// Finds the first position whose goals, added up from the start, exceed the score. Goals of 100,
// 150 and 200 add up to 100, 250 and 450: a score of 120 gives 1, exactly 250 gives 2, and 450
// gives -1 for all reached. It returns whether the index changed; without an event it stays as it
// is.
bool ScoreEventProgressData::RefreshMilestoneIndex() {
    if (!eventConfig) return false;
    int index = -1;
    float goals = 0;
    for (int position = 0; position < MilestonesAmount() && index < 0; ++position) {
        goals += static_cast<float>(eventConfig->Milestone(position + 1).scoreGoal);
        if (goals > static_cast<float>(currentScore)) index = position;
    }
    return std::exchange(currentMilestoneIndex, index) != index;
}

int ScoreEventProgressData::MilestonesAmount() const { return eventConfig ? eventConfig->MilestonesAmount() : 0; }

// The score left after the goals before this position. With goals of 100 and 150 and a score of
// 120, position 1 gives 20 and position 2 gives -130, so a milestone further ahead is negative.
// The sum has 64 bits because many large goals could take it below the range of an int.
float ScoreEventProgressData::ScoreInto(int position) const {
    int64_t score = currentScore;
    for (int index = 1; index <= position; ++index) score -= eventConfig->Milestone(index).scoreGoal;
    return static_cast<float>(score);
}

// Claims

const ScoreEventProgressData::MilestoneClaimedData* ScoreEventProgressData::FindClaim(int index, bool isPremium) const {
    // The result points into the list, so it holds only until the list next changes.
    for (const MilestoneClaimedData& claim : milestonesRewardsClaimed)
        if (claim.milestoneIndex == index && claim.isPremium == isPremium) return &claim;
    return nullptr;
}

bool ScoreEventProgressData::WasMilestoneRewardCollectedAsFallback(int index, bool isPremium) const {
    const MilestoneClaimedData* claim = FindClaim(index, isPremium);
    return claim && claim->claimedAsFallbackReward;
}

bool ScoreEventProgressData::HasUnclaimedReward(int index) const {
    // The premium reward counts only with a pass. Buying one therefore reopens old milestones:
    // with the free rewards of 1 to 3 claimed, the earliest unclaimed goes back to 1.
    return !FindClaim(index, false) || (hasPurchasedPass && !FindClaim(index, true));
}

int ScoreEventProgressData::GetEarliestMilestoneNotClaimedIndex() const {
    for (int index = 1; index <= LastIndexToScan(); ++index)
        if (HasUnclaimedReward(index)) return index;
    return -1;
}

int ScoreEventProgressData::GetEarliestPremiumMilestoneNotClaimedIndex() const {
    // Doesn't ask for the pass, unlike the search above, so it gives the same answer before and
    // after a purchase.
    for (int index = 1; index <= LastIndexToScan(); ++index)
        if (!FindClaim(index, true)) return index;
    return -1;
}

// Videos

int ScoreEventProgressData::GetVideosShownForIndex(int index) const {
    const auto record = std::ranges::find(videosShownDatas, index, &VideosShownData::milestoneIndex);
    return record == videosShownDatas.end() ? 0 : record->videosShown;
}

int ScoreEventProgressData::GetVideosLeftForIndex(int index) const {
    // With 3 needed and 1 shown, 2 are left. More shown than needed gives a number below zero, so
    // compare with zero or less.
    return SaturatedSum(eventConfig->Milestone(index).videosNeededToUnlockPremium, -GetVideosShownForIndex(index));
}

void ScoreEventProgressData::AddVideoShownToCount(int index, int amount) {
    const auto record = std::ranges::find(videosShownDatas, index, &VideosShownData::milestoneIndex);
    if (record == videosShownDatas.end())
        videosShownDatas.push_back({index, amount});
    else
        record->videosShown = SaturatedSum(record->videosShown, amount);
    SaveProgress();
}

// Keeping it

void ScoreEventProgressData::LoadProgress() {
    // Gathers the separate prefs into the shape that `ToJson` gives, so `FromJson` is the one
    // reader for both.
    FromJson(Json::Object(
        {{ScoreAchievedString, UserPrefs::GetInt(ScoreAchievedString)},
         {HasPurchasedBattlePassString, UserPrefs::GetBool(HasPurchasedBattlePassString)},
         {MilestonesClaimedString, UserPrefs::GetJson(MilestonesClaimedString)},
         {VideosWatchedString, UserPrefs::GetJson(VideosWatchedString)},
         {SomethingNewToBeClaimedStringGameOver, UserPrefs::GetBool(SomethingNewToBeClaimedStringGameOver)}}));
}

void ScoreEventProgressData::SaveProgress() const {
    const Json all = ToJson();
    UserPrefs::SetInt(ScoreAchievedString, currentScore);
    UserPrefs::SetBool(HasPurchasedBattlePassString, hasPurchasedPass);
    UserPrefs::SetJson(MilestonesClaimedString, all[MilestonesClaimedString]);
    UserPrefs::SetJson(VideosWatchedString, all[VideosWatchedString]);
    UserPrefs::SetBool(SomethingNewToBeClaimedStringGameOver, canSomethingNewBeClaimedInGameOver);
    UserPrefs::Save();
}

void ScoreEventProgressData::FromJson(const Json& json) {
    // Clears the lists, which would otherwise grow with every load. The id and the event stay.
    Reset();
    currentScore = json[ScoreAchievedString].AsInt();
    hasPurchasedPass = json[HasPurchasedBattlePassString].AsBool();
    for (const Json& claim : RecordsIn(json[MilestonesClaimedString]))
        milestonesRewardsClaimed.push_back({claim[MilestoneIndexString].AsInt(), claim[MilestonePremiumStatus].AsBool(),
                                            claim[MilestoneClaimedAsFallbackString].AsBool()});
    // A negative count is raised to 0, so a damaged record can't ask for more videos than the
    // milestone needs.
    for (const Json& videos : RecordsIn(json[VideosWatchedString]))
        videosShownDatas.push_back({videos[VideosMilestoneIndexString].AsInt(),
                                    std::max(videos[AmountVideosWatchedPerMilestoneString].AsInt(), 0)});
    canSomethingNewBeClaimedInGameOver = json[SomethingNewToBeClaimedStringGameOver].AsBool();
    // Needs the event to be set beforehand. Without one the index stays at the 0 from the reset.
    RefreshMilestoneIndex();
}

Json ScoreEventProgressData::ToJson() const {
    Json claims = Json::Array();
    for (const MilestoneClaimedData& claim : milestonesRewardsClaimed)
        claims.Add(Json::Object({{MilestoneIndexString, std::to_string(claim.milestoneIndex)},
                                 {MilestonePremiumStatus, StoredFlag(claim.isPremium)},
                                 {MilestoneClaimedAsFallbackString, StoredFlag(claim.claimedAsFallbackReward)}}));
    Json videos = Json::Array();
    for (const VideosShownData& record : videosShownDatas)
        videos.Add(Json::Object({{VideosMilestoneIndexString, std::to_string(record.milestoneIndex)},
                                 {AmountVideosWatchedPerMilestoneString, std::to_string(record.videosShown)}}));
    return Json::Object({{ScoreAchievedString, currentScore},
                         {HasPurchasedBattlePassString, hasPurchasedPass},
                         {MilestonesClaimedString, claims},
                         {VideosWatchedString, videos},
                         {SomethingNewToBeClaimedStringGameOver, canSomethingNewBeClaimedInGameOver}});
}

void ScoreEventProgressData::Reset() {
    currentMilestoneIndex = 0;
    currentScore = 0;
    milestonesRewardsClaimed.clear();
    videosShownDatas.clear();
    canSomethingNewBeClaimedInGameOver = false;
    hasPurchasedPass = false;
}

void ScoreEventProgressData::RestoreScoreEvent(const ScoreEventProgressData& backend) {
    // The backend's record has no videos, so those counts start again from none. The index is 0
    // after this, and the caller has to refresh it.
    Reset();
    hasPurchasedPass = backend.hasPurchasedPass;
    currentScore = backend.currentScore;
    milestonesRewardsClaimed = backend.milestonesRewardsClaimed;
}

Json ScoreEventProgressData::ToBEJson() const {
    Json claims = Json::Array();
    for (const MilestoneClaimedData& claim : milestonesRewardsClaimed)
        claims.Add(Json::Object({{"mI", std::to_string(claim.milestoneIndex)}, {"iPR", BackendFlag(claim.isPremium)}}));
    return Json::Object(
        {{"id", id}, {"aS", std::to_string(currentScore)}, {"p", BackendFlag(hasPurchasedPass)}, {"cRs", claims}});
}

void ScoreEventProgressData::FromBEJson(const Json& json) {
    id = json["id"].AsText();
    currentScore = json["aS"].AsInt();
    hasPurchasedPass = json["p"].AsBool();
    milestonesRewardsClaimed.clear();
    // The record doesn't say which claims were fallbacks, so all come back as ordinary ones.
    for (const Json& claim : RecordsIn(json["cRs"]))
        milestonesRewardsClaimed.push_back({claim["mI"].AsInt(), claim["iPR"].AsBool(), false});
}

}
