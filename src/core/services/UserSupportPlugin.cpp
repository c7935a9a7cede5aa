#include "core/services/UserSupportPlugin.h"

#include "core/platform/AndroidPluginManager.h"
#include "core/services/UserSupportManager.h"
#include "engine/registry/Class.h"

namespace Brenvik {

bool UserSupportPlugin::IsAvailable() {
    bool available = AndroidPluginManager::Instance().CallAnActivityRef<bool>(ActivityGetter, "isAvailable");
    logger(Tag, "IsAvailable: available = {0}", available);
    return available;
}

bool UserSupportPlugin::IsMessagePending() {
    bool pending = AndroidPluginManager::Instance().CallAnActivityRef<bool>(ActivityGetter, "isMessagePending");
    logger(Tag, "IsMessagePending: pending = {0}", pending);
    return pending;
}

void UserSupportPlugin::ShowCenter() {
    logger(Tag, "ShowCenter()");
    AndroidPluginManager::Instance().CallAnActivityRef(ActivityGetter, "showCenter");
}

void UserSupportPlugin::ShowPendingMessage() {
    logger(Tag, "ShowPendingMessage()");
    AndroidPluginManager::Instance().CallAnActivityRef(ActivityGetter, "showPendingMessage");
}

void UserSupportPlugin::OnUserSupportMessagePendingChange(const std::string& pending) {
    logger(Tag, "_OnUserSupportMessagePendingChange({0})", pending);
    userSupportManager->PendingMessageChanged(IsTrue(pending));
}

void UserSupportPlugin::Register() {
    Engine::Class<UserSupportPlugin, Engine::Component>("UserSupportPlugin")
        .Call("_OnUserSupportMessagePendingChange", &UserSupportPlugin::OnUserSupportMessagePendingChange);
}

}
