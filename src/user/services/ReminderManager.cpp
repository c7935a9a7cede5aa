/*
 * Plans the local notifications for the time that the app is away. A pause clears the old ones,
 * gathers reminders from the listeners, adds the fixed ones that invite the player back, and then
 * schedules the whole list. Scheduling sorts by time and priority, moves reminders that are too
 * close, and drops those that have ended or repeat an id. The static helpers build reminders for
 * the listeners, with the sound already decided by the hour and the player's setting.
 */
#include "user/services/ReminderManager.h"

#include <set>

#include "core/localisation/L10n.h"
#include "core/prefs/UserPrefs.h"
#include "core/util/FirstError.h"
#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

namespace {

using Engine::DateTime;
using Engine::TimeSpan;

// The key serves both as the notification's id and as the key of its text. The delay counts in
// days from the next 18:00, not from the pause.
struct ReenagegementReminder {
    const char* key;
    int dayDelay;
};
constexpr ReenagegementReminder ReenagegementReminders[] = {
    {"localreminder.reengage1", 1},   {"localreminder.reengage13", 3},  {"localreminder.reengage14", 7},
    {"localreminder.reengage15", 15}, {"localreminder.reengage16", 30},
};

constexpr TimeSpan ReminderSpacing{ReminderManager::OneReminderTimeFrame * TimeSpan::PerMinute};

// Both comparisons are strict, so reminders exactly 120 minutes apart aren't close; otherwise one
// moved to `taken + ReminderSpacing` would still clash with `taken`.
bool AreClose(DateTime a, DateTime b) { return a > b - ReminderSpacing && a < b + ReminderSpacing; }

// Priority wins only between close reminders. At 18:00 with priority 5 and 19:30 with priority 1,
// the later one goes first and keeps its time; at 18:00 and 21:00 the time alone decides.
bool GoesFirst(const Reminder& a, const Reminder& b) {
    if (AreClose(a.fireTime, b.fireTime) && a.priority != b.priority) return a.priority < b.priority;
    return a.fireTime < b.fireTime;
}

/// By insertion: `GoesFirst` is no ordering, and the standard sorts may leave their range over one that isn't.
void SortReminders(Engine::List<Reminder>& reminders) {
    for (size_t next = 1; next < reminders.size(); ++next)
        for (size_t i = next; i > 0 && GoesFirst(reminders[i], reminders[i - 1]); --i)
            std::swap(reminders[i], reminders[i - 1]);
}

}

void ReminderManager::OnAppPause() {
    ClearAllNotifications();
    SetReminders();
}

void ReminderManager::AddNotificationSchedulerListener(INotificationScheduler* scheduler) {
    if (!listeners.Contains(scheduler)) listeners.push_back(scheduler);
}

void ReminderManager::SetReminders() {
    Engine::List<Reminder> reminders;
    FirstError errors;
    // The size is read again in each round, so a listener added during the loop gets its turn too.
    // Errors are held back until the end, so that one failing listener doesn't cost the player the
    // other reminders.
    for (size_t i = 0; i < listeners.size(); ++i) errors.Try([&] { listeners[i]->OnNotificationSchedule(reminders); });

    const DateTime now = Engine::Clock::LocalNow();
    // From 18:00 on, the next evening is tomorrow's. With a delay of one day, a pause on Monday at
    // 17:59 gives Tuesday 18:00, and one at 18:00 gives Wednesday 18:00.
    const DateTime nextEvening = now.Date().AddDays(now.Hour() > 17 ? 1 : 0).AddHours(18);
    for (const auto& [key, dayDelay] : ReenagegementReminders)
        reminders.push_back(GetReminder(key, nextEvening.AddDays(dayDelay), 5));
    ScheduleReminders(reminders);
    errors.Throw();
}

void ReminderManager::ScheduleReminders(Engine::List<Reminder>& reminders) {
    SortReminders(reminders);
    std::vector<DateTime> scheduled;
    std::set<std::string> ids; // the phone keeps the last one of each, which would be the latest event's
    for (Reminder& reminder : reminders) {
        // One move can cause the next clash, so the check goes on with the new time. With 18:00
        // and 20:00 taken, a reminder for 18:30 moves to 20:00 and then to 22:00.
        for (const DateTime taken : scheduled) {
            if (!AreClose(reminder.fireTime, taken)) continue;
            reminder.fireTime = taken + ReminderSpacing;
            // The new time may fall into the night, so the sound is decided again.
            reminder.forceDisableSound = ForceSilence(reminder.fireTime);
        }
        // The end is tested after the moves, since a move can push a reminder past it. It is also
        // tested before the id is inserted, so a dropped reminder leaves its id free for a later
        // one and takes no slot.
        if (reminder.fireTime >= reminder.end || !ids.insert(reminder.id).second) continue;
        scheduled.push_back(reminder.fireTime);
        SetNotification(reminder.id, reminder.text, reminder.fireTime, reminder.end, !reminder.forceDisableSound);
    }
}

Reminder ReminderManager::GetReminder(const std::string& id, TimeSpan fromNow, int priority) {
    return GetReminder(id, id, fromNow, priority);
}

Reminder ReminderManager::GetReminder(const std::string& id, const std::string& key, TimeSpan fromNow, int priority) {
    return GetReminderWithoutLocKey(id, L10n::GetText(key), Engine::Clock::LocalNow() + fromNow, priority);
}

Reminder ReminderManager::GetReminder(const std::string& id, DateTime triggerTime, int priority) {
    return GetReminderWithoutLocKey(id, L10n::GetText(id), triggerTime, priority);
}

// `end` keeps its default, the latest possible time, so such a reminder doesn't expire unless the
// caller sets an end, as `AddEventReminder` does.
Reminder ReminderManager::GetReminderWithoutLocKey(const std::string& id, const std::string& text, DateTime triggerTime,
                                                   int priority) {
    return {id, text, triggerTime, ForceSilence(triggerTime), priority};
}

void ReminderManager::AddEventReminder(Engine::List<Reminder>& reminders, const std::string& id,
                                       const std::string& text, DateTime time, DateTime end) {
    if (time < Engine::Clock::LocalNow() || text.empty()) return;
    // Priority 1 puts events ahead of the invitations with 5 when the two are close.
    reminders.push_back(GetReminderWithoutLocKey(id, text, time.WithKind(DateTime::Kind::Local), 1));
    reminders.back().end = end.WithKind(DateTime::Kind::Local);
}

bool ReminderManager::ForceSilence(DateTime time) {
    // Exactly 23:00 and exactly 9:00 still have sound; 23:01 and 8:59 don't.
    const bool isNight = time.TimeOfDay() > TimeSpan::FromHours(23) || time.TimeOfDay() < TimeSpan::FromHours(9);
    return isNight || !UserPrefs::GetBool(SoundEnabledPref, true);
}

}
