#include "core/services/PushPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/services/PushManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

void PushPlugin::StartSubscribingToPushNotifications(bool showIntro) {
    AndroidPluginManager::Instance().ActivityCall("startSubscribingToPushNotifications", {showIntro});
}
void PushPlugin::StartUnsubscribingFromPushNotifications() {
    AndroidPluginManager::Instance().ActivityCall("startUnsubscribingFromPushNotifications");
}

void PushPlugin::SetPushNotificationStart(const std::string& payload) {
    pushManager->SetPushNotificationStart(payload);
}
void PushPlugin::OnPushNotification(const std::string& payload) { pushManager->OnPushNotification(payload); }
void PushPlugin::SetSubscribedToPushNotifications(const std::string& subscribed) {
    pushManager->SetSubscribedToPushNotifications(IsTrue(subscribed));
}

void PushPlugin::Register() {
    Engine::Class<PushPlugin, Engine::Component>("PushPlugin")
        .Call("_SetPushNotificationStart", &PushPlugin::SetPushNotificationStart)
        .Call("_OnPushNotification", &PushPlugin::OnPushNotification)
        .Call("_SetSubscribedToPushNotifications", &PushPlugin::SetSubscribedToPushNotifications);
}

}
