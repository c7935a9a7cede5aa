/*
 * Ties each value of `RewardType` to a text name in the engine's registry.
 */
#include "screens/RewardType.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void RegisterRewardTypes() {
    using enum RewardType;
    // The table is kept by hand: a value added to the enum compiles without an entry here, but
    // then has no registered name. The texts are separate from the identifiers too, so renaming an
    // enumerator leaves its old text in place. The numbers come from the position in the enum,
    // with `Coins` as 1 and `DMSkinPart` as 16, so a value inserted in the middle would shift
    // those behind it.
    Engine::Enumeration<RewardType>("RewardType", {
                                                      {"None", None},
                                                      {"Coins", Coins},
                                                      {"Gems", Gems},
                                                      {"Tokens", Tokens},
                                                      {"MultiplierBoost", MultiplierBoost},
                                                      {"HeadStartBoost", HeadStartBoost},
                                                      {"SkinPart", SkinPart},
                                                      {"RaccoonBox", RaccoonBox},
                                                      {"PremiumBox", PremiumBox},
                                                      {"FreeBox", FreeBox},
                                                      {"Skin", Skin},
                                                      {"JetBike", JetBike},
                                                      {"GadgetBox", GadgetBox},
                                                      {"LaserShip", LaserShip},
                                                      {"SeasonalTokens", SeasonalTokens},
                                                      {"SupersonicBoard", SupersonicBoard},
                                                      {"DMSkinPart", DMSkinPart},
                                                  });
}

}
