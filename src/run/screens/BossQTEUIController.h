#pragma once

#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

class TutorialManager;
class VqBigQueryTracker;

/// Not built yet: the panel on which the player taps the boss down.
class BossQTEUIController : public Engine::Component {
public:
    void Init(TutorialManager&, VqBigQueryTracker&) {}
    void OnUpdate(float /*deltaTime*/) {}
    void ShowHideBossUI(bool /*show*/) {}

    static void Register();
};

}
