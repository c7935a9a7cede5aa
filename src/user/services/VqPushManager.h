#pragma once

#include "core/services/PushManager.h"

namespace Brenvik::Velmora {

class TutorialManager;

/// Not built yet: subscribes players to push notifications by itself.
class VqPushManager : public PushManager {
public:
    Engine::Wired<TutorialManager> tutorialManager;

    bool TryToSubscribeToIosPushNotifications() { return false; }
};

}
