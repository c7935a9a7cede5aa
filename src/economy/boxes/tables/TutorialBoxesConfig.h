#pragma once

#include "economy/boxes/tables/SkinRewardItem.h"
#include "engine/objects/Asset.h"
#include "engine/objects/List.h"

namespace Brenvik::Velmora {

/// What the first two boxes that a player opens hold.
class TutorialBoxesConfig : public Engine::Asset {
public:
    static constexpr const char* Path = "Other/TutorialBoxesConfig";

    Engine::List<RewardItem> firstBoxItems, secondBoxItems, premiumSecondBoxItems;
    Engine::List<SkinRewardItem> premiumSecondBoxSkinItems; // for a second box of any kind

    static void Register();
};

}
