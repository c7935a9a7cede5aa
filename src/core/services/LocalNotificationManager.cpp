/*
 * Checks and adjusts the times of a notification before LocalNotificationPlugin gets it.
 */
#include "core/services/LocalNotificationManager.h"

#include "core/services/LocalNotificationPlugin.h"
#include "engine/time/Clock.h"
#include "engine/values/Format.h"

namespace Brenvik {

using Engine::DateTime, Engine::TimeSpan;

void LocalNotificationManager::SetNotification(const std::string& id, const std::string& text, const DateTime& fireTime,
                                               bool playSound) {
    // Without an expiration the largest date stands in, already marked as UTC so that ToUtc has
    // nothing to shift.
    SetNotification(id, text, fireTime, DateTime::Most.WithKind(DateTime::Kind::Utc), playSound);
}

void LocalNotificationManager::SetNotification(const std::string& id, const std::string& text, const DateTime& fireTime,
                                               const DateTime& expirationTime, bool playSound) {
    // Both become UTC first, so that a local time and a UTC one can be compared. Equal times pass
    // the check.
    DateTime fire = fireTime.ToUtc(), expiration = expirationTime.ToUtc();
    if (expiration < fire)
        throw Engine::ArgumentOutOfRangeError(
            Engine::Format("Expiration time ({0}) for notification with ID ({1}) is sooner than it's fire time ({2})!",
                           expiration.ToLocal(), id, fire.ToLocal()));

    const TimeSpan minute{TimeSpan::PerMinute};
    // At 12:00:00, a notification for 12:00:30 that expires at 12:05:00 is moved to 12:01:00, and
    // its expiration to 12:06:00.
    if (DateTime soonest = Engine::Clock::UtcNow() + minute; fire < soonest) {
        fire = soonest;
        expiration = expiration + minute; // the largest date stays
    }
    LocalNotificationPlugin::SetNotification(id, text, fire, expiration, playSound);
}

void LocalNotificationManager::ClearAllNotifications() { LocalNotificationPlugin::ClearAllNotifications(); }

}
