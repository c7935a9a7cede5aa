/*
 * Subscribes without a question by default, and puts the question separately for the App Store
 * group.
 */
#include "user/services/VqPushManager.h"

#include "core/platform/BuildStore.h"
#include "core/prefs/UserPrefs.h"
#include "user/progress/TutorialManager.h"

namespace Brenvik::Velmora {

bool VqPushManager::AutoSubscribe() {
    SubscribeToPushNotifications(false);
    return true;
}

bool VqPushManager::TryToSubscribeToIosPushNotifications() {
    constexpr const char* AskedPref = "VqPushManager.subscribed";
    if (BuildStore::Group() != StoreGroup::AppStore || !tutorialManager->IsBuilderTutorialDone()) return false;
    // The earlier returns leave this preference alone, so a call before the builder's tutorial is
    // done doesn't use up the one question.
    if (UserPrefs::GetBool(AskedPref)) return false;
    SubscribeToPushNotifications(true);
    UserPrefs::SetBool(AskedPref, true);
    return true;
}

}
