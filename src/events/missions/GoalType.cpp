/*
 * Registers the goal types with the engine's registry, pairing each value with a text name. The
 * table is written by hand and is not derived from the enumeration, so the compiler does not
 * report a value that has no row here.
 */
#include "events/missions/GoalType.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

// RegisterMissions does not call this directly, so it has to be called separately, before anything
// needs the names of goal types.
void RegisterGoalType() {
    using enum GoalType;
    // Each text repeats its enumerator letter for letter, including HitFlyingRaccons and
    // HitScientistRaccons. A changed text is a different name to whatever looks it up, even if the
    // enumerator stays the same. Each row states its value, so moving a row does not renumber
    // anything. None and GoalTypeMax have rows as well, so code that goes through the registered
    // names meets them beside the real goals.
    Engine::Enumeration<GoalType>("GoalType", {{"None", None},
                                               {"HitRaccoons", HitRaccoons},
                                               {"HitBigRaccoons", HitBigRaccoons},
                                               {"HitFlyingRaccons", HitFlyingRaccons},
                                               {"DefeatRaccoonBoss", DefeatRaccoonBoss},
                                               {"CollectCoins", CollectCoins},
                                               {"CollectCoinBoxes", CollectCoinBoxes},
                                               {"PickupSuperPowers", PickupSuperPowers},
                                               {"PickupMagnets", PickupMagnets},
                                               {"PickupSuperJumps", PickupSuperJumps},
                                               {"JumpObstacles", JumpObstacles},
                                               {"SlideUnderObstacles", SlideUnderObstacles},
                                               {"RunSecondsWithoutCrashing", RunSecondsWithoutCrashing},
                                               {"SwingCrane", SwingCrane},
                                               {"UpgradeAttractions", UpgradeAttractions},
                                               {"OpenChests", OpenChests},
                                               {"BoostRaccoonBoxes", BoostRaccoonBoxes},
                                               {"ConvertCoinToGem", ConvertCoinToGem},
                                               {"HitRunningRaccoons", HitRunningRaccoons},
                                               {"FlyUsingKite", FlyUsingKite},
                                               {"HitGoldSwitch", HitGoldSwitch},
                                               {"CrossRope", CrossRope},
                                               {"HitScientistRaccons", HitScientistRaccons},
                                               {"PickupSnowball", PickupSnowball},
                                               {"DestroyObstaclesWithSnowball", DestroyObstaclesWithSnowball},
                                               {"HitBasicRaccoons", HitBasicRaccoons},
                                               {"CollectTokens", CollectTokens},
                                               {"SwingVine", SwingVine},
                                               {"PassThroughTheWallHole", PassThroughTheWallHole},
                                               {"RunSecondsWithoutFalling", RunSecondsWithoutFalling},
                                               {"HitCoconutRaccoon", HitCoconutRaccoon},
                                               {"GoalTypeMax", GoalTypeMax}});
}

}
