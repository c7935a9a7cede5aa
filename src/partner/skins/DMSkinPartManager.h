/*
 * Declares the data of a skin sold for chips and a manager whose methods do nothing or give fixed
 * answers. The checks for rewards and for the hand say no, and the reward amounts start at zero.
 * Callers can still read and set the public flags.
 */
#pragma once

#include "engine/objects/Object.h"

namespace Brenvik {
class ConfigDispatcher;
}

namespace Brenvik::Velmora {

class CharacterManager;
class VqGameStateManager;

enum class DMSkinPartIntoShopType : int { Accidently, Popup, Icon };
enum class DMSkinType : int { Skin, Part };

/// A skin that is sold for skin chips, whole or part by part.
struct DMSkinPartData {
    // A fresh entry is a whole skin with a price of 0 until it is filled in.
    std::string id;
    DMSkinType type = DMSkinType::Skin;
    int skinPrice = 0;
};

/// Not built yet: the partner edition's shop of skin parts.
class DMSkinPartManager : public Engine::Object {
public:
    Engine::Wired<ConfigDispatcher> configDispatcher;
    Engine::Wired<CharacterManager> characterManager;
    Engine::Wired<VqGameStateManager> gameStateManager;

    void Init() {}
    void SetCurSkinPartIntoShopType(DMSkinPartIntoShopType) {}
    // The answer is fixed, because SetCurSkinPartIntoShopType drops its argument.
    std::string GetSkinPartIntoShopType() const { return "accidently"; }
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
    void CheckIsCanShowHand() {}
    bool IsCanShowHand() const { return false; }
    // Reads the public field, so it is false until someone sets shopIconState.
    bool ShopiconStateConfig() const { return shopIconState; }
};

}
