#pragma once

#include "core/services/PushManager.h"

namespace Brenvik::Velmora {

/// Not built yet: subscribes players to push notifications by itself.
class VqPushManager : public PushManager {
public:
    bool TryToSubscribeToIosPushNotifications() { return false; }
};

}
