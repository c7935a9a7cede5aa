#include "core/services/PushManager.h"

#include "core/events/EventBus.h"
#include "core/logging/KvLog.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/PushPlugin.h"
#include "core/util/Assert.h"

namespace Brenvik {

namespace {

/// Missing, and an error in the log, for a payload that is no push.
Engine::Json ParsePushPayload(const std::string& payload, const std::string& what) {
    Engine::Json document;
    try {
        document = Engine::Json::Parse(payload);
    } catch (const Engine::Error& error) {
        KvLog::ErrorT(PushManager::Tag, error, what + " payload is not parseable");
        return {};
    }
    if (document.Has("id")) return document;
    KvLog::ErrorT(PushManager::Tag, what + " payload is missing 'id' field");
    return {};
}

}

void PushManager::Init() {
    eventBus->AddListener(CommonEvent::GridChanged, this, &PushManager::OnGridChange);
    eventBus->AddListener(CommonEvent::GridIapPacksChanged, this, &PushManager::OnGridChange);
}

void PushManager::OnGridChange(Engine::Value) { TryToAutoSubscribe(); }

void PushManager::SetPushNotificationStart(const std::string& payload) {
    if (auto push = ParsePushPayload(payload, "Push notification start"); push.Exists()) onPushStart(push);
}

void PushManager::OnPushNotification(const std::string& payload) {
    if (auto push = ParsePushPayload(payload, "Push notification"); push.Exists()) onPushReceive(push);
}

void PushManager::SetSubscribedToPushNotifications(bool subscribed) {
    arePushNotificationsAvailable = true;
    OnSubscribeToPushNotifications(std::exchange(subscribedToPushNotifications, subscribed));
}

void PushManager::OnSubscribeToPushNotifications(bool oldSubscribed) {
    if (oldSubscribed != subscribedToPushNotifications) onPushRegistration(subscribedToPushNotifications);
    if (subscribedToPushNotifications)
        MarkAutoSubscribed();
    else
        TryToAutoSubscribe();
}

void PushManager::SubscribeToPushNotifications(bool showIntro) {
    Assert::State(showIntro || arePushNotificationsAvailable, "Not available");
    pushPlugin->StartSubscribingToPushNotifications(showIntro);
}

void PushManager::UnsubscribeFromPushNotifications() {
    Assert::State(arePushNotificationsAvailable, "Not available");
    pushPlugin->StartUnsubscribingFromPushNotifications();
}

void PushManager::TryToAutoSubscribe() {
    if (UserPrefs::GetBool(DidAutoSubscribeKey) || !arePushNotificationsAvailable) return;
    if (subscribedToPushNotifications || AutoSubscribe()) MarkAutoSubscribed();
}

void PushManager::MarkAutoSubscribed() { UserPrefs::SetBool(DidAutoSubscribeKey, true); }

}
