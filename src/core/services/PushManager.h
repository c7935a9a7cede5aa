#pragma once

#include "engine/objects/Callbacks.h"
#include "engine/objects/Object.h"
#include "engine/registry/Value.h"
#include "engine/values/Json.h"

namespace Brenvik {

class EventBus;
class PushPlugin;

/// Whether the player gets push notifications, and those that arrive.
class PushManager : public Engine::Object {
public:
    static constexpr const char* Tag = "PushManager";
    static constexpr const char* DidAutoSubscribeKey = "PushManager.DidAutoSubscribe";

    Engine::Wired<EventBus> eventBus;
    Engine::Wired<PushPlugin> pushPlugin;

    bool arePushNotificationsAvailable = false; // the phone has told at least once whether we are subscribed
    bool subscribedToPushNotifications = false;

    Engine::CallbackList<bool> onPushRegistration;           // the subscription changed
    Engine::CallbackList<const Engine::Json&> onPushStart;   // the app was started from a push
    Engine::CallbackList<const Engine::Json&> onPushReceive; // one arrived while it ran

    virtual void Init();
    virtual void OnGridChange(Engine::Value eventData);
    /// Games that subscribe by themselves do it here and say so.
    virtual bool AutoSubscribe() { return false; }

    virtual void SetPushNotificationStart(const std::string& payload);
    virtual void OnPushNotification(const std::string& payload);
    virtual void SetSubscribedToPushNotifications(bool subscribed);
    virtual void OnSubscribeToPushNotifications(bool oldSubscribed);

    virtual void SubscribeToPushNotifications(bool showIntro);
    virtual void UnsubscribeFromPushNotifications();

private:
    void TryToAutoSubscribe();
    void MarkAutoSubscribed();
};

}
