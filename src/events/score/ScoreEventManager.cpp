/*
 * Runs one score event from its configuration to its end. `UpdateGridConfig` parses the event,
 * ties the progress to its milestones and fills that progress from the backend's copy or from the
 * prefs. From then on `IsActive` works out the phase from the clock, the art and the tutorial, and
 * a change of phase reports the start or closes the event. Scores and passes that come at a moment
 * when they can't count are kept in the prefs as owed, and used later. `ApplyProperties` has to
 * come before `Init`, and both before an event can start.
 */
#include "events/score/ScoreEventManager.h"

#include "core/prefs/UserPrefs.h"
#include "economy/purchases/PurchaseHelper.h"
#include "economy/rewards/VqRewardingHelper.h"
#include "engine/base/Log.h"
#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"
#include "screens/VqEventBus.h"
#include "screens/states/VqGameStateManager.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/experiments/ABTestManager.h"
#include "user/experiments/ABTests.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void ScoreEventManager::ApplyProperties(VqRewardingHelper& rewarding, ReminderManager& reminders,
                                        VqBigQueryTracker& tracker, TutorialManager& tutorials,
                                        CharacterManager& characters, UserManager& user, ABTestManager& abTests,
                                        VqGameStateManager& states) {
    rewardingHelper = &rewarding;
    reminderManager = &reminders;
    bqTracker = &tracker;
    tutorialManager = &tutorials;
    userManager = &user;
    abTestManager = &abTests;
    gameStateManager = &states;
    // Built only now because it needs `characters`. `UpdateMilestoneRewardsWithFallbackItems`
    // relies on it once an event is configured.
    fallbackRewardReplacer.emplace(characters);
}

void ScoreEventManager::Init() {
    // Takes references to what `ApplyProperties` has set. Until this has run,
    // `GetScoreEventAnalytics` throws.
    scoreEventAnalytics.emplace(*bqTracker, *gameStateManager, *this);
    reminderManager->AddNotificationSchedulerListener(this);
}

bool ScoreEventManager::UpdateGridConfig(const Json& node) {
    // Set directly and not through `Become`, so a new configuration by itself reports neither a
    // start nor an end.
    phase = Phase::Off;
    hasJustRestoredProgress = false;
    if (!node.Exists()) return false;
    try {
        // The parser gives its whole result before anything is assigned, so a `FormatError` leaves
        // both the configuration and the start notifications as they were.
        auto parsed = ScoreEventConfigParser(*rewardingHelper).TryParseCurrentScoreEvent(node);
        configuration = std::move(parsed.configuration);
        cachedFutureScoreEventStartNotifications = std::move(parsed.startNotifications);
    } catch (const FormatError&) { // the earlier one stays
    }
    if (!configuration) return false;

    // If the event is already past its end, the next `IsActive` goes from Active to Over and so
    // runs `EndScoreEvent`, which also clears a leftover wish to open the screen.
    phase = Phase::Active; // no start: that is reported by the first yes after a no
    // An aliasing shared pointer: it points at the content but keeps the whole configuration
    // alive. It has to be set before progress is loaded, since the milestone index is worked out
    // from it.
    scoreEventProgress.eventConfig = {configuration, &configuration->contentConfiguration};
    scoreEventProgress.id = configuration->id;
    // Compares ids, so the progress must already carry the new event's id.
    hasJustRestoredProgress = TryApplyBackendProgress();
    // The prefs hold no event id beside this progress, so what an earlier event left is loaded
    // too. Clearing it takes a call of `ResetProgress`.
    if (!hasJustRestoredProgress) scoreEventProgress.LoadProgress();
    return true;
}

void ScoreEventManager::RestoreState(const ScoreEventProgressData& backend) {
    const UserPrefs::OneSave oneSave;
    // Applying the backend's progress overwrites the pass, so the copy is what `KeepPassOf` can
    // still get it from.
    const ScoreEventProgressData before = scoreEventProgress;
    // Stored first even if its event is the present one, because `TryApplyBackendProgress` reads
    // it from there. If the event isn't configured yet, the record stays for a later
    // `UpdateGridConfig`.
    UserPrefs::SetJson(RestoredProgressKey, backend.ToBEJson());
    TryApplyBackendProgress();
    KeepPassOf(before);
}

// Can add a pass but not take one away: it leaves early when the other progress has none.
void ScoreEventManager::KeepPassOf(const ScoreEventProgressData& other) {
    if (!configuration || !other.hasPurchasedPass || other.id != scoreEventProgress.id) return;
    const auto& price = configuration->operationConfiguration.battlePassActivationPriceConfig;
    if (price.currencyType != BattlePassActivationCurrencyType::IAP) return; // the chosen game has the coins back
    scoreEventProgress.hasPurchasedPass = true;
    scoreEventProgress.SaveProgress();
}

bool ScoreEventManager::TryApplyBackendProgress() {
    const Json restored = UserPrefs::GetJson(RestoredProgressKey);
    // Without the first check, progress that has no id yet could match a record without one. A
    // record for another event is left in place.
    if (scoreEventProgress.id.empty() || restored["id"].AsText() != scoreEventProgress.id) return false;
    const UserPrefs::OneSave oneSave;
    ScoreEventProgressData backend;
    backend.FromBEJson(restored);
    scoreEventProgress.RestoreScoreEvent(backend);
    // Restoring sets the index to 0 whatever the score is, so it has to be worked out again before
    // the save.
    scoreEventProgress.RefreshMilestoneIndex();
    scoreEventProgress.SaveProgress();
    // Removed only once its content is saved as ordinary progress. If it stayed, the next
    // configuration would apply it again and undo whatever was scored since.
    UserPrefs::Remove(RestoredProgressKey);
    return true;
}

// The id is empty until an event is configured. Progress in memory is still blank then, and would
// go out in place of the restored one.
Json ScoreEventManager::ProgressForBackend() const {
    const Json restored = UserPrefs::GetJson(RestoredProgressKey);
    return scoreEventProgress.id.empty() && restored.IsObject() ? restored : scoreEventProgress.ToBEJson();
}

void ScoreEventManager::OnNotificationSchedule(List<Reminder>& reminders) {
    // These belong to events still to come, so they are added whether or not one is active now. A
    // start at midnight gives a reminder at 10:00.
    for (const CachedScoreEventNotification& start : cachedFutureScoreEventStartNotifications)
        ReminderManager::AddEventReminder(reminders, NotificationEventStartId, start.message,
                                          start.startDate.AddHours(10), start.endDate);
    // Asking may itself start or end the event, as everywhere else.
    if (!IsActive()) return;
    const EventOperationConfiguration& operation = configuration->operationConfiguration;
    ReminderManager::AddEventReminder(reminders, NotificationEventEndingId, operation.notificationEventEnd,
                                      operation.endTime.AddHours(-24), operation.endTime);
}

// The event

std::optional<std::string> ScoreEventManager::ConfigurationId() const {
    return configuration ? std::optional(configuration->id) : std::nullopt;
}

// Looks only at the dates, not at the art or the tutorial, and leaves the phase alone. The pass
// methods use it, so a purchase counts even while the event can't be shown.
bool ScoreEventManager::IsRunning() const {
    return configuration && configuration->operationConfiguration.IsEventActiveForDateTime(Clock::LocalNow());
}

ScoreEventManager::Phase ScoreEventManager::PhaseAt(DateTime now) const {
    // Has to come first: with no configuration the end is `DateTime::Least`, so the answer is Over
    // and the lines below don't touch a null pointer.
    if (now >= GetEndOfEventDateTime()) return Phase::Over;
    const bool isRunning = configuration->operationConfiguration.IsEventActiveForDateTime(now);
    // Missing art or an unfinished tutorial gives Off and not Over, so the event can still become
    // active later.
    const bool canBeShown = configuration->AreCreativesReady() && tutorialManager->IsCharacterTutorialDone();
    return isRunning && canBeShown ? Phase::Active : Phase::Off;
}

bool ScoreEventManager::IsActive() {
    Become(PhaseAt(Clock::LocalNow()));
    return phase == Phase::Active;
}

void ScoreEventManager::Become(Phase next) {
    // The new phase is stored before the calls below, so a listener that asks `IsActive` during
    // the end finds no change and doesn't set off a second one. Going from Off straight to Over
    // ends nothing, as nothing was shown to be active.
    const Phase before = std::exchange(phase, next);
    if (next == Phase::Active && before != Phase::Active) TryStartScoreEvent();
    if (next == Phase::Over && before == Phase::Active) EndScoreEvent();
}

void ScoreEventManager::TryStartScoreEvent() {
    // The flag is cleared as it is read, so one `SetStartEventFirstTime(true)` gives one report,
    // even if the phase drops to Off and comes back.
    if (std::exchange(startEventFirstTime, false))
        GetScoreEventAnalytics().OnScoreEventStart(GetEndOfEventDateTime(), configuration->id);
}

void ScoreEventManager::EndScoreEvent() {
    SetForceScoreEventScreenOpen(false);
    VqEventBus::ScoreEventEnd();
}

DateTime ScoreEventManager::GetEndOfEventDateTime() const {
    return configuration ? configuration->operationConfiguration.endTime : DateTime::Least;
}

bool ScoreEventManager::IsHybridScoreEvent() const {
    return abTestManager->GetAbTest<ABTestHybridScoreEvent>().IsHybridScoreEventEnabled();
}

bool ScoreEventManager::ForceScoreEventScreenOpen() {
    // Read from the prefs at the first question and kept in memory from then on.
    if (!forceScoreEventScreenOpenInternal)
        forceScoreEventScreenOpenInternal = UserPrefs::GetBool(ForceScreenOpenKeyScoreEvent);
    // Uses the phase of the last `IsActive` and doesn't ask anew, so this question starts and ends
    // nothing.
    return *forceScoreEventScreenOpenInternal && phase == Phase::Active;
}

void ScoreEventManager::SetForceScoreEventScreenOpen(bool value) {
    // Before the first read the optional is empty, which equals neither true nor false, so the
    // first call writes in any case.
    if (std::exchange(forceScoreEventScreenOpenInternal, value) == value) return;
    UserPrefs::SetBool(ForceScreenOpenKeyScoreEvent, value);
    UserPrefs::Save();
}

// The progress

float ScoreEventManager::GetCurrentMilestoneScoreProgress() const {
    // With goals of 100 and 150, a score of 120 is at position 1 and gives 20. At 250 the index is
    // -1, and the last goal, 150, is given so that the bar stays full.
    const int position = GetCurrentMilestoneIndex();
    return position < 0 ? GetCurrentMilestoneTotalScore() : scoreEventProgress.ScoreInto(position);
}

float ScoreEventManager::GetCurrentMilestoneTotalScore() const {
    // Once all are reached the count is one past the last position, so it is held at the last.
    // With no milestones this is -1, and the result is -1 too.
    const int position = std::min(scoreEventProgress.MilestonesReached(), scoreEventProgress.MilestonesAmount() - 1);
    return static_cast<float>(GetScoreGoalForMilestone(position));
}

int ScoreEventManager::GetScoreGoalForMilestone(int position) const {
    if (position < 0 || position >= scoreEventProgress.MilestonesAmount()) return -1;
    return Milestone(position + 1).scoreGoal;
}

float ScoreEventManager::GetScoreProgressRelativeCompletionForMilestone(int position) const {
    if (position < 0 || position >= scoreEventProgress.MilestonesAmount()) return -1;
    const int goal = GetScoreGoalForMilestone(position);
    // A goal of zero can't be divided by: such a milestone is either reached or not.
    if (goal <= 0) return IsMilestoneReached(position + 1) ? 1 : 0;
    // With goals of 100, 150 and 100 and a score of 120, position 0 has 120/100 and is cut to 1,
    // position 1 has 20/150, and position 2 has -130/100 and is raised to 0.
    return Clamp01(scoreEventProgress.ScoreInto(position) / static_cast<float>(goal));
}

int ScoreEventManager::OwedScore() { return std::max(UserPrefs::GetInt(OwedScoreKey), 0); }

void ScoreEventManager::OweScore(int score) { UserPrefs::SetInt(OwedScoreKey, SaturatedSum(OwedScore(), score)); }

void ScoreEventManager::CreditOwedScore() {
    const int score = OwedScore();
    // Without an event the score stays owed, as there are no milestones to count it against.
    if (score <= 0 || !scoreEventProgress.eventConfig) return;
    const UserPrefs::OneSave oneSave;
    // Cleared before the score is added, because adding saves. In the other order a save could
    // hold both the score and the debt, and it would count twice.
    UserPrefs::SetInt(OwedScoreKey, 0);
    AddScoreToProgress(score);
}

void ScoreEventManager::MarkNewRewardsInGameOverAsSeen() {
    scoreEventProgress.canSomethingNewBeClaimedInGameOver = false;
    scoreEventProgress.SaveProgress();
}

const ScoreEventMilestoneData* ScoreEventManager::GetLastMilestoneUnlockedRewards() const {
    const int reached = scoreEventProgress.MilestonesReached();
    // Indices count from 1, so the number reached is also the index of the last one reached: after
    // three it is milestone 3.
    return reached > 0 ? &Milestone(reached) : nullptr;
}

void ScoreEventManager::BuyBattlePass() {
    Guarded("buying the pass", [this] {
        // A running event without a pass just gets the flag. If it has one already, or none is
        // running, the purchase is added to the owed ones so that it isn't lost.
        if (!IsRunning() || HasPurchasedPass())
            UserPrefs::SetInt(OwedPassesKey, SaturatedSum(std::max(UserPrefs::GetInt(OwedPassesKey), 0), 1));
        // Without an event there is no progress in memory that could take the place of the stored one.
        if (!scoreEventProgress.eventConfig) {
            UserPrefs::Save();
            return;
        }
        scoreEventProgress.hasPurchasedPass = true; // the screen of an event that has just ended may still be open
        SaveProgress();
    });
}

void ScoreEventManager::UseOwedPass() {
    const int owed = UserPrefs::GetInt(OwedPassesKey);
    // The opposite of the condition under which `BuyBattlePass` owes a pass, so the one taken off
    // here isn't put straight back. Two owed become one.
    if (owed <= 0 || !IsRunning() || HasPurchasedPass()) return;
    UserPrefs::SetInt(OwedPassesKey, owed - 1);
    BuyBattlePass();
}

// The progress's own `SaveProgress` writes only the prefs. This one serves changes that should
// also reach the backend, such as a pass or a claim.
void ScoreEventManager::SaveProgress() {
    scoreEventProgress.SaveProgress();
    userManager->SendUserStateToBackend(false, false);
}

void ScoreEventManager::ResetProgress() {
    // Read before the reset, which sets it to 0, for the report at the end.
    const int score = GetCumulativeScore();
    // Otherwise points owed from before the reset would be credited after it. Owed passes stay,
    // for `UseOwedPass` to spend.
    UserPrefs::SetInt(OwedScoreKey, 0);
    scoreEventProgress.Reset();
    scoreEventProgress.RefreshMilestoneIndex(); // the first one may ask for no score at all
    Guarded("reporting a reset", [&] { GetScoreEventAnalytics().OnScoreEventEnd(score, scoreEventProgress.id); });
}

// Milestones and claims

const ScoreEventMilestoneData& ScoreEventManager::Milestone(int index) const {
    if (!scoreEventProgress.eventConfig) throw InvalidOperationError("No score event is configured");
    return scoreEventProgress.eventConfig->Milestone(index);
}

bool ScoreEventManager::IsBigMilestone(int index) const {
    // After a swap to the fallback reward this judges the fallback, so a milestone can stop being
    // big.
    return Milestone(index).premiumReward->MilestoneIsSkinOrSkinPart();
}

const ScoreEventMilestoneData* ScoreEventManager::GetNextNotClaimedBigMilestoneData(int fromPosition) const {
    // A position is one less than its index, so position 2 starts the search at milestone 3. The
    // -1 that stands for all reached starts it at milestone 1.
    for (int index = std::max(fromPosition, 0) + 1; index <= scoreEventProgress.MilestonesAmount(); ++index)
        if (IsBigMilestone(index) && !IsRewardAlreadyClaimed(index, true)) return &Milestone(index);
    return nullptr;
}

bool ScoreEventManager::IsRewardAlreadyClaimed(int index, bool isPremium) const {
    return scoreEventProgress.IsMilestoneRewardAlreadyClaimed(index, isPremium);
}

bool ScoreEventManager::IsRewardClaimable(int index, bool isPremium) const {
    return IsMilestoneReached(index) && !IsRewardAlreadyClaimed(index, isPremium);
}

bool ScoreEventManager::AreRewardsClaimed(int index) const {
    return IsRewardAlreadyClaimed(index, false) && IsRewardAlreadyClaimed(index, true);
}

bool ScoreEventManager::AreAvailableRewardsUnclaimed() const {
    // Milestones are reached in order, so if the earliest unclaimed one isn't reached, no later
    // one is. When nothing is left the index is -1, which doesn't count as reached.
    return IsMilestoneReached(scoreEventProgress.GetEarliestMilestoneNotClaimedIndex());
}

int ScoreEventManager::GetFirstPossibleClaimableMilestoneIndex(bool hasToBePremium) const {
    return hasToBePremium ? scoreEventProgress.GetEarliestPremiumMilestoneNotClaimedIndex()
                          : scoreEventProgress.GetEarliestMilestoneNotClaimedIndex();
}

bool ScoreEventManager::GetHasClaimedPreviousPremiumRewards(int index) const {
    // Being the earliest unclaimed premium reward means that all before it are claimed: with 1 and
    // 2 claimed, only 3 passes. The first check keeps out the -1 for nothing left.
    return index > 0 && index == GetFirstPossibleClaimableMilestoneIndex(true);
}

void ScoreEventManager::Give(const Rewarding::RewardData& rewardData, const std::string& eventId,
                             const std::string& screenId) {
    VqGameStateManager& game = *gameStateManager;
    rewardingHelper->GiveReward(rewardData, Source);
    // Each currency is guarded by itself, so one that fails doesn't cost the player the others.
    for (const auto& [id, amount] : rewardData.currencies)
        Guarded("crediting a reward", [&] {
            if (std::ranges::count(PurchaseHelper::BoxCurrencies, id) > 0)
                game.purchaseHelper->GiveBoxes(id, amount, Source, screenId, eventId, true);
            else
                game.currencyManager->GotFreeCurrency(id, amount, Source, "", eventId);
        });
}

void ScoreEventManager::AddRewardToRewardsClaimed(const MilestoneReward& reward, bool isPremium,
                                                  bool isFallbackReward) {
    scoreEventProgress.milestonesRewardsClaimed.push_back({reward.milestoneIndex, isPremium, isFallbackReward});
    SaveProgress();
}

void ScoreEventManager::UpdateMilestoneRewardsWithFallbackItems() {
    if (configuration)
        fallbackRewardReplacer->UpdateMilestoneRewardsWithFallbackItems(*configuration, scoreEventProgress);
}

int ScoreEventManager::GetVideosNeededForIndex(int index) const { return Milestone(index).videosNeededToUnlockPremium; }

// Analytics

void ScoreEventManager::OnScreenEnterAnalytics(const std::string& previousScreen, bool isAutoOpened) const {
    GetScoreEventAnalytics().OnScreenEnter(scoreEventProgress.id, previousScreen, GetCumulativeScore(), isAutoOpened);
}

void ScoreEventManager::ClaimRewardAnalytics(const MilestoneReward& reward, bool isPremium) const {
    const auto report = [&](const std::string& rewardId, int amount) {
        GetScoreEventAnalytics().AddRewardClaimed(rewardId, isPremium, reward.milestoneIndex, amount,
                                                  HasPurchasedPass(), scoreEventProgress.id);
    };
    for (const auto& [currencyId, amount] : reward.rewardData.currencies) report(currencyId, amount);
    // Parts and skins are reported one at a time with an amount of 1, so two parts make two
    // reports.
    for (size_t i = 0; i < reward.rewardData.skinParts.size(); ++i) report("skin-part", 1);
    for (size_t i = 0; i < reward.rewardData.skins.size(); ++i) report("skin", 1);
}

}
