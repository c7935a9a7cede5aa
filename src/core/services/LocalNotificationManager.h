#pragma once

#include <string>

#include "engine/objects/Object.h"
#include "engine/values/DateTime.h"

namespace Brenvik {

/// Reminders that the phone shows while the game is closed.
class LocalNotificationManager : public Engine::Object {
public:
    virtual void SetNotification(const std::string& id, const std::string& text, const Engine::DateTime& fireTime,
                                 bool playSound);
    /// One that is due within the next minute waits for that minute to pass.
    virtual void SetNotification(const std::string& id, const std::string& text, const Engine::DateTime& fireTime,
                                 const Engine::DateTime& expirationTime, bool playSound);
    virtual void ClearAllNotifications();
};

}
