#pragma once

#include "core/platform/PluginLogger.h"
#include "engine/objects/Component.h"

namespace Brenvik {

class UserSupportManager;

class UserSupportPlugin : public Engine::Component {
public:
    static constexpr const char* Tag = "UserSupportPlugin";
    static constexpr const char* ActivityGetter = "getUserSupportBinding";
    static inline PluginLogger logger;
    Engine::Wired<UserSupportManager> userSupportManager;

    bool IsAvailable();
    bool IsMessagePending();
    void ShowCenter();
    void ShowPendingMessage();

    static void Register();

private:
    void OnUserSupportMessagePendingChange(const std::string& pending);
};

}
