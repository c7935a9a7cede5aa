/*
 * Numbers the kinds of mission without gaps from 0, where None is what a fresh GoalState holds.
 */
#pragma once

namespace Brenvik::Velmora {

/// What a mission asks for. Stored by number; analytics know missions by these names.
enum class GoalType : int {
    None,
    HitRaccoons,
    HitBigRaccoons,
    HitFlyingRaccons,
    DefeatRaccoonBoss,
    CollectCoins,
    CollectCoinBoxes,
    PickupSuperPowers,
    PickupMagnets,
    PickupSuperJumps,
    JumpObstacles,
    SlideUnderObstacles,
    RunSecondsWithoutCrashing,
    SwingCrane,
    UpgradeAttractions,
    OpenChests,
    BoostRaccoonBoxes,
    ConvertCoinToGem,
    HitRunningRaccoons,
    FlyUsingKite,
    HitGoldSwitch,
    CrossRope,
    HitScientistRaccons,
    PickupSnowball,
    DestroyObstaclesWithSnowball,
    HitBasicRaccoons,
    CollectTokens,
    SwingVine,
    PassThroughTheWallHole,
    RunSecondsWithoutFalling,
    HitCoconutRaccoon,
    // Not a mission but the end mark, 31, one past the last kind. A new kind goes right before it,
    // so that the numbers already stored keep their meaning.
    GoalTypeMax
};

}
