#pragma once

#include "engine/objects/Component.h"

namespace Brenvik {

class PushManager;

class PushPlugin : public Engine::Component {
public:
    static constexpr bool AutoSubscribeAvailable = true;
    Engine::Wired<PushManager> pushManager;

    void StartSubscribingToPushNotifications(bool showIntro);
    void StartUnsubscribingFromPushNotifications();

    static void Register();

private:
    void SetPushNotificationStart(const std::string& payload);
    void OnPushNotification(const std::string& payload);
    void SetSubscribedToPushNotifications(const std::string& subscribed);
};

}
