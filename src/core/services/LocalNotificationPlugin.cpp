#include "core/services/LocalNotificationPlugin.h"

#include "core/platform/AndroidPluginManager.h"

namespace Brenvik {

void LocalNotificationPlugin::SetNotification(const std::string& id, const std::string& text,
                                              const Engine::DateTime& fireTime, const Engine::DateTime& expirationTime,
                                              bool playSound) {
    logger("LocalNotificationPlugin", "SetNotification({0}, '{1}', {2}, {3}, {4})", id, text, fireTime.ToLocal(),
           expirationTime.ToLocal(), playSound);
    AndroidPluginManager::Instance().ActivityCall(
        "setReminder", {id, text, fireTime.UnixMilliseconds(), playSound, expirationTime.UnixMilliseconds()});
}

void LocalNotificationPlugin::ClearAllNotifications() {
    logger("LocalNotificationPlugin", "ClearAllNotifications()");
    AndroidPluginManager::Instance().ActivityCall("clearAllReminders");
}

}
