#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class RewardsManager;
class TutorialManager;
class VqCurrencyManager;

/// Not built yet: the daily reward of one store group.
class ZavavoManager : public Engine::Object {
public:
    Engine::Wired<TutorialManager> tutorialManager;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<RewardsManager> rewardsManager;

    void Init() {}
};

}
