/*
 * Joins a support manager and its plugin in one call, so that each can reach the other.
 */
#pragma once

#include "core/services/UserSupportManager.h"
#include "core/services/UserSupportPlugin.h"

namespace Brenvik::Velmora {

class VqUserSupportManager : public UserSupportManager {
public:
    void ApplyProperties(UserSupportPlugin& plugin) {
        userSupportPlugin = &plugin;
        plugin.userSupportManager = this;
    }
};

}
