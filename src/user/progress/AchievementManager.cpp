/*
 * Turns progress counts into achievements and reports them to the game services, or remembers them
 * while nobody is signed in. The event methods compare a count with a table of thresholds or map a
 * character to its achievement, and all end in the public UnlockAchievement. That one either
 * reports at once or sets a bit in a mask saved in the preferences. Init and each change of
 * sign-in go through the unlocked characters again and then try to send what is pending.
 */
#include "user/progress/AchievementManager.h"

#include "characters/CharacterManager.h"
#include "core/prefs/UserPrefs.h"
#include "engine/maths/Maths.h"
#include "user/UserManager.h"
#include "user/VqCurrencyManager.h"
#include "user/services/VqGameCenterManager.h"

namespace Brenvik::Velmora {

namespace {

using Achievement = AchievementManager::Achievements;
using AchievementData = AchievementManager::AchievementData;

constexpr const char* PendingUnlocksPref = "AchievementManager.PendingUnlocks";
// Indexed by the number of the achievement, so the order must match the Achievements enum. The
// saved mask uses the same numbers, so inserting an entry in the middle would change the meaning
// of bits already stored.
constexpr std::array AchievementNames{"Score1",       "Score2",      "Score3",        "Score4",       "Score5",
                                      "Score6",       "Score7",      "Builder1",      "Builder2",     "Builder3",
                                      "MirenaRescue", "DorvoRescue", "TibboRescue",   "OskerRescue",  "Runner1",
                                      "Runner2",      "Runner3",     "Raccoons1",     "Raccoons2",    "Raccoons3",
                                      "Boxes1",       "Boxes2",      "SpecialEvent1", "SpecialEvent2"};

constexpr AchievementData ScoreAchievements[] = {{Achievement::Score1, 1'000},      {Achievement::Score2, 10'000},
                                                 {Achievement::Score3, 100'000},    {Achievement::Score4, 1'000'000},
                                                 {Achievement::Score5, 10'000'000}, {Achievement::Score6, 20'000'000},
                                                 {Achievement::Score7, 30'000'000}};
constexpr AchievementData BuilderAchievements[] = {
    {Achievement::Builder1, 1}, {Achievement::Builder2, 5}, {Achievement::Builder3, 20}};
constexpr AchievementData RunsAchievements[] = {
    {Achievement::Runner1, 10}, {Achievement::Runner2, 100}, {Achievement::Runner3, 500}};
constexpr AchievementData RaccoonsAchievements[] = {
    {Achievement::Raccoons1, 500}, {Achievement::Raccoons2, 5'000}, {Achievement::Raccoons3, 10'000}};
constexpr AchievementData BoxesAchievements[] = {{Achievement::Boxes1, 1}, {Achievement::Boxes2, 10}};
constexpr AchievementData SpecialEventsAchievements[] = {{Achievement::SpecialEvent1, 1},
                                                         {Achievement::SpecialEvent2, 10}};

// The 1 is widened before the shift, so that numbers from 31 on would also work; number 3 gives 8.
// The id must be from 0 to 62.
int64_t AchievementBit(int id) { return int64_t(1) << id; }

}

void AchievementManager::Init() {
    // Merged and not assigned, because achievements reached before this call may already have set
    // bits.
    pendingUnlocks |= UserPrefs::GetLong(PendingUnlocksPref);
    CheckCustomizationUnlocks();
    gameCenterManager->onGameCenterSignIn.Add(this, &AchievementManager::OnGameCenterSignInChange);
    UnlockPendingAchievements();
}

// The score is that of the run, while runs and raccoons are totals from the user state. Nothing is
// added here, so the totals must already include the run if it is to count.
void AchievementManager::AfterRun(int64_t score) {
    UnlockReached(ScoreAchievements, score);
    UnlockReached(RunsAchievements, userManager->GetLocalUser().numberOfAllRuns);
    UnlockReached(RaccoonsAchievements, userManager->GetLocalUser().numberOfAllHitRaccoons);
}

void AchievementManager::OnOpenBox() { UnlockReached(BoxesAchievements, currencyManager->AllBoxComulativeDebit()); }

void AchievementManager::OnBuildingUpgrade() {
    UnlockReached(BuilderAchievements, userManager->GetLocalUser().numberOfAllUpgrades);
}

void AchievementManager::OnSpecialEventCompleted() {
    int& count = userManager->GetLocalUser().numberOfSpecialEvents;
    // The sum stops at the largest int instead of overflowing. As count is a reference, this
    // changes the user state itself, which is saved before the thresholds are checked.
    count = Engine::SaturatedSum(count, 1);
    userManager->SaveState(false, false);
    UnlockReached(SpecialEventsAchievements, count);
}

// Other characters have no achievement and are ignored. Repeated calls for the same character do
// no harm, since UnlockAchievement drops what is already reported and setting a pending bit twice
// changes nothing.
void AchievementManager::OnCharacterUnlocked(CharacterType type) {
    if (type == CharacterType::Mirena) UnlockAchievement(Achievement::MirenaRescue);
    if (type == CharacterType::Dorvo) UnlockAchievement(Achievement::DorvoRescue);
    if (type == CharacterType::Tibbo) UnlockAchievement(Achievement::TibboRescue);
    if (type == CharacterType::Osker) UnlockAchievement(Achievement::OskerRescue);
}

// The argument is not needed: UnlockPendingAchievements asks for the sign-in state itself and does
// nothing after a sign-out.
void AchievementManager::OnGameCenterSignInChange(bool) {
    CheckCustomizationUnlocks();
    UnlockPendingAchievements();
}

// Goes through the whole table, so one count can reach several steps: a score of 150'000 unlocks
// Score1, Score2 and Score3. The threshold itself is enough.
void AchievementManager::UnlockReached(std::span<const AchievementData> table, int64_t count) {
    for (const auto& [id, threshold] : table)
        if (count >= threshold) UnlockAchievement(id);
}

// Catches up on characters that were unlocked without OnCharacterUnlocked being called here, by
// reading the present state.
void AchievementManager::CheckCustomizationUnlocks() {
    const CharacterState& state = characterManager->state;
    for (const auto& character : state.charactersProgressionState)
        if (!state.IsCharacterLocked(character.characterType)) OnCharacterUnlocked(character.characterType);
}

void AchievementManager::UnlockPendingAchievements() {
    if (!gameCenterManager->IsSignedIn()) return;
    // The int id selects the private overload, which reports without further checks. It clears
    // bits of the mask during the loop, which is fine because the loop counts numbers and not
    // bits.
    for (int id = 0; id < std::ssize(AchievementNames); ++id)
        if (pendingUnlocks & AchievementBit(id)) UnlockAchievement(id);
}

void AchievementManager::UnlockAchievement(Achievements achievement) {
    const int id = static_cast<int>(achievement);
    // The range is checked before the shift and before the number is used as an index into the
    // names.
    if (id < 0 || id >= std::ssize(AchievementNames) || (finishedUnlocks & AchievementBit(id))) return;
    // Without this merge the write below would replace the stored mask. With 8 stored (Score4) and
    // MirenaRescue new, which is number 10 and so 1024, the result is 1032 and both are kept.
    pendingUnlocks |= UserPrefs::GetLong(PendingUnlocksPref); // heroes may be unlocked before `Init`
    if (gameCenterManager->IsSignedIn()) return UnlockAchievement(id);
    pendingUnlocks |= AchievementBit(id);
    UserPrefs::SetLong(PendingUnlocksPref, pendingUnlocks);
    UserPrefs::SaveDelayed();
}

// Expects a number in range and a signed-in player. The masks change only after the report, so a
// pending achievement stays pending if the call throws.
void AchievementManager::UnlockAchievement(int id) {
    gameCenterManager->UnlockAchievement(id, AchievementNames[static_cast<size_t>(id)]);
    finishedUnlocks |= AchievementBit(id);
    pendingUnlocks &= ~AchievementBit(id);
    UserPrefs::SetLong(PendingUnlocksPref, pendingUnlocks);
}

}
