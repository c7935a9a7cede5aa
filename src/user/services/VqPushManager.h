#pragma once

#include "core/services/PushManager.h"

namespace Brenvik::Velmora {

class TutorialManager;

/// Subscribes players to push notifications by itself, and asks them where the store wants that.
class VqPushManager : public PushManager {
public:
    Engine::Wired<TutorialManager> tutorialManager;

    bool AutoSubscribe() override;
    /// Asks once in an installation, after the builder's tutorial. True when the question is now up.
    bool TryToSubscribeToIosPushNotifications();
};

}
