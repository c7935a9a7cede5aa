/*
 * Numbers the causes from 0 in their order, so a name put in the middle shifts all those after it.
 */
#pragma once

namespace Brenvik::Velmora {

/// What clears an obstacle away.
enum class ClearType : int {
    Hit,
    Shockwave,
    SuperjumpSmash,
    SaveMe,
    SuperpowerBlast,
    SuperpowerHit,
    SnowballHit,
    Shield,
    RaccoonPushback,
    LaneClearBlast,
    MadScientistProjectile,
    TeamworkFriendHit,
    RaccoonSmash,
    TeamworkFriendBlast,
    LaserShipLaser,
    ExplosionBlast
};

}
