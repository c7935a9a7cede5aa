#include "core/services/UserSupportManager.h"

#include "core/analytics/BigQueryTracker.h"
#include "core/services/UserSupportPlugin.h"

namespace Brenvik {

bool UserSupportManager::IsAvailable() { return userSupportPlugin->IsAvailable(); }

bool UserSupportManager::IsMessagePending() {
    if (!isMessagePendingCached) isMessagePendingCached = userSupportPlugin->IsMessagePending();
    return *isMessagePendingCached;
}

void UserSupportManager::ShowCenter() {
    isMessagePendingCached.reset();
    userSupportPlugin->ShowCenter();
}

void UserSupportManager::ShowPendingMessage() {
    // The phone's window takes a moment to come up, and until then the message would be opened in each frame.
    isMessagePendingCached = false;
    userSupportPlugin->ShowPendingMessage();
}

void UserSupportManager::PendingMessageChanged(bool pending) { isMessagePendingCached = pending; }

void UserSupportManager::SendEventClick(const std::string& currentScreenId) {
    bigQueryTracker->CreateBuilder("app-features", "support-click", false)->SetP2(currentScreenId).Add();
}

}
