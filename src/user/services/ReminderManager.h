#pragma once

#include "core/services/LocalNotificationManager.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

struct Reminder {
    std::string id;
    std::string text;
    Engine::DateTime fireTime; // local
    bool forceDisableSound = false;
    int priority = 0; // of two that are close, the one with the smaller number keeps its time
    /// What it says is true until then.
    Engine::DateTime end = Engine::DateTime::Most.WithKind(Engine::DateTime::Kind::Utc);
};

/// Contributes reminders for the time that the player is away.
class INotificationScheduler {
public:
    virtual ~INotificationScheduler() = default;
    /// Called at each pause of the app. Appends its reminders to the list.
    virtual void OnNotificationSchedule(Engine::List<Reminder>& reminders) = 0;
};

/// Calls the player back. Reminders exist only while the app is away, keep two hours apart, and are silent at night.
/// None comes when it is no longer true.
class ReminderManager : public LocalNotificationManager {
public:
    static constexpr int OneReminderTimeFrame = 120; // minutes
    static constexpr const char* SoundEnabledPref = "ReminderPlugin.SoundEnabled";

    void OnAppStartOrResume() { ClearAllNotifications(); }
    void OnAppPause();
    /// The scheduler must live as long as the manager. Adding it again has no effect.
    void AddNotificationSchedulerListener(INotificationScheduler* scheduler);

    // Without a key or a text, the id is the key of the text.
    static Reminder GetReminder(const std::string& id, Engine::TimeSpan fromNow, int priority);
    static Reminder GetReminder(const std::string& id, const std::string& key, Engine::TimeSpan fromNow, int priority);
    static Reminder GetReminder(const std::string& id, Engine::DateTime triggerTime, int priority);
    static Reminder GetReminderWithoutLocKey(const std::string& id, const std::string& text,
                                             Engine::DateTime triggerTime, int priority);
    /// Adds one for a time of the wall clock, unless that has passed or there is nothing to say. The phone takes it off
    /// its list at the end.
    static void AddEventReminder(Engine::List<Reminder>& reminders, const std::string& id, const std::string& text,
                                 Engine::DateTime time, Engine::DateTime end);
    static bool ForceSilence(Engine::DateTime time);

private:
    void SetReminders();
    void ScheduleReminders(Engine::List<Reminder>& reminders);

    Engine::List<INotificationScheduler*> listeners;
};

}
