#pragma once

#include <optional>
#include <string>

#include "engine/objects/Object.h"

namespace Brenvik {

class BigQueryTracker;
class UserSupportPlugin;

/// The support centre, and its answers to the player.
class UserSupportManager : public Engine::Object {
public:
    Engine::Wired<UserSupportPlugin> userSupportPlugin;
    Engine::Wired<BigQueryTracker> bigQueryTracker;
    std::optional<bool> isMessagePendingCached;

    virtual bool IsAvailable();
    virtual bool IsMessagePending();
    virtual void ShowCenter();
    virtual void ShowPendingMessage();
    virtual void PendingMessageChanged(bool pending);
    virtual void SendEventClick(const std::string& currentScreenId);
    /// The phone is asked anew whether there is a message.
    void OnAppResume() { isMessagePendingCached.reset(); }
};

}
