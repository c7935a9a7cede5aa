#pragma once

namespace Brenvik::Velmora {

/// What players win and buy. Stored by number.
enum class RewardType : int {
    None,
    Coins,
    Gems,
    Tokens,
    MultiplierBoost,
    HeadStartBoost,
    SkinPart,
    RaccoonBox,
    PremiumBox,
    FreeBox,
    Skin,
    JetBike,
    GadgetBox,
    LaserShip,
    SeasonalTokens,
    SupersonicBoard,
    DMSkinPart
};

void RegisterRewardTypes();

}
