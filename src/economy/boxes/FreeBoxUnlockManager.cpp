/*
 * Times the free boxes. Init restores the stored due time, takes the settings and catches up; from
 * then on each call of UnlockIfNeeded starts the timer, lets it run, or announces one box through
 * onUnlocked. The due time is held in memory and in the prefs, and SetNextUnlockTime keeps the two
 * in step.
 */
#include "economy/boxes/FreeBoxUnlockManager.h"

#include "core/prefs/UserPrefs.h"
#include "economy/boxes/tables/BoxesManagerConfig.h"
#include "engine/time/Clock.h"
#include "user/VqCurrencyManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void FreeBoxUnlockManager::Init(VqCurrencyManager& currencies, const BoxesParametersConfig& parameters) {
    currencyManager = &currencies;
    const DateTime stored = UserPrefs::GetDateTime(NextUnlockTimeKey);
    // DateTime::Least is the stored form of a resting timer, as SetNextUnlockTime writes it.
    nextUnlock = stored == DateTime::Least ? std::nullopt : std::optional(Wait(stored));
    SetConfiguration(parameters);
    UnlockBoxesUnlockedDuringApplicationPause();
}

void FreeBoxUnlockManager::SetConfiguration(const BoxesParametersConfig& parameters) {
    unlockDuration = TimeSpan::FromMinutes(parameters.freeBoxTimeToReceive);
    maxFreeBoxes = parameters.maxFreeBoxes;
    // A lowered maximum leaves the higher value in place, which is how TakeBackSurplus can tell
    // what was allowed before.
    UserPrefs::SetInt(HighestMaximumKey, std::max(maxFreeBoxes, UserPrefs::GetInt(HighestMaximumKey)));
}

bool FreeBoxUnlockManager::CanGiveFreeBox() const {
    return currencyManager && currencyManager->FreeBoxBalance() < maxFreeBoxes;
}

std::optional<TimeSpan> FreeBoxUnlockManager::TimeUntilNextUnlock() const {
    if (!nextUnlock) return {};
    return nextUnlock->Left();
}

bool FreeBoxUnlockManager::UnlockIfNeeded() {
    if (nextUnlock ? nextUnlock->Limit(unlockDuration) : CanGiveFreeBox()) UnlockNextAfterUnlockDuration();
    if (!nextUnlock || !nextUnlock->IsOver()) return false;
    Unlock();
    return true;
}

void FreeBoxUnlockManager::Unlock() {
    const UserPrefs::OneSave oneSave; // or a kill between the box and the next time would give it twice
    const DateTime due = nextUnlock->End();
    UserPrefs::SetDateTime(LastUnlockTimeKey, due);
    SetNextUnlockTime(std::nullopt); // whatever a listener does, this unlock is over
    onUnlocked(due, "timeout");
    // Counts from the due time, not from now, so that time away is made up for: with an hour's
    // interval, a box due at 10:00 and a return at 12:30, boxes come for 10:00, 11:00 and 12:00 if
    // there is room.
    if (CanGiveFreeBox()) SetNextUnlockTime(due + unlockDuration);
    UserPrefs::SaveDelayed();
}

void FreeBoxUnlockManager::UnlockBoxesUnlockedDuringApplicationPause() {
    if (!currencyManager) return;
    const UserPrefs::OneSave oneSave;
    while (CanGiveFreeBox())
        if (!UnlockIfNeeded()) break;
    TakeBackSurplus();
}

void FreeBoxUnlockManager::TakeBackSurplus() {
    // With a balance of 7, a highest maximum of 5 and a maximum of 3 now, 5 count as the timer's
    // and 2 are taken. The player keeps 5.
    const int fromTimer = std::min(currencyManager->FreeBoxBalance(), UserPrefs::GetInt(HighestMaximumKey));
    const int surplus = std::max(0, fromTimer) - maxFreeBoxes;
    UserPrefs::SetInt(HighestMaximumKey, maxFreeBoxes);
    if (surplus > 0)
        currencyManager->Take(
            {.currency = "free-box", .amount = surplus, .reason = "free-box", .item = "configuration-adjustment"});
}

void FreeBoxUnlockManager::UnlockNextAfterUnlockDuration() { SetNextUnlockTime(Clock::UtcNow() + unlockDuration); }

void FreeBoxUnlockManager::SetNextUnlockTime(std::optional<DateTime> time) {
    nextUnlock = time ? std::optional(Wait(*time)) : std::nullopt;
    UserPrefs::SetDateTime(NextUnlockTimeKey, time.value_or(DateTime::Least));
    if (time) onSetNextUnlockTime(*time);
}

void FreeBoxUnlockManager::Reset() {
    nextUnlock.reset();
    UserPrefs::Remove(LastUnlockTimeKey);
    UserPrefs::Remove(NextUnlockTimeKey);
}

}
