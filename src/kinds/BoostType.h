/*
 * Numbers the kinds from 1, so 0 names none of them.
 */
#pragma once

namespace Brenvik::Velmora {

/// What a pickup gives.
enum class BoostType : int {
    Coin = 1,
    Shield,
    Magnet,
    DoubleCoins,
    ScoreMultiplier,
    Power,
    CoinBox,
    SuperJump,
    BountyBox,
    SeasonalToken
};

}
