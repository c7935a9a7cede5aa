#pragma once

#include "core/platform/PluginLogger.h"
#include "engine/values/DateTime.h"

namespace Brenvik {

class LocalNotificationPlugin {
public:
    static inline PluginLogger logger;

    static void SetNotification(const std::string& id, const std::string& text, const Engine::DateTime& fireTime,
                                const Engine::DateTime& expirationTime, bool playSound); // UTC
    static void ClearAllNotifications();
};

}
