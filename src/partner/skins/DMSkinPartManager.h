#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class CharacterManager;
class VqGameStateManager;

/// Not built yet: the partner edition's shop of skin parts.
class DMSkinPartManager : public Engine::Object {
public:
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init() {}
    bool CheckIsCanGadgetStartReward() { return false; }
    bool CheckIsCanGadgetPassReward() const { return false; }
    bool CheckIsCanFirstRcnBoxReward() const { return false; }
    void AddGadgetCanRewardTimes() {}
    void SetFirstRcnBoxRewardedTime() {}

    bool isOpenSkinPart = false;
    bool isCanPopLookState = false;
    bool shopIconState = false;
    int gadgetStartRewardAmount = 0;
    int gadgetPassRewardAmount = 0;
    int firstRcnBoxRewardAmount = 0;
};

}
