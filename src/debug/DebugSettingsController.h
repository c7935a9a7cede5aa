/*
 * Keeps debug settings and the plugins for mail in one instance, made at the first call of
 * Instance and shared by its callers.
 */
#pragma once

#include "engine/objects/Ref.h"

namespace Brenvik {
class AppPlugin;
class EmailPlugin;
}

namespace Brenvik::Velmora {

/// Not built yet: the debug panel and its menus.
class DebugSettingsController {
public:
    static DebugSettingsController& Instance() {
        static DebugSettingsController instance;
        return instance;
    }

    bool showDebugSetting = false;
    std::string logsRecipientEmail;
    Engine::Wired<AppPlugin> appPlugin;
    Engine::Wired<EmailPlugin> emailPlugin;
};

}
