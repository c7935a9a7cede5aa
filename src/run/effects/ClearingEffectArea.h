#pragma once

#include "engine/maths/Vectors.h"
#include "kinds/ClearType.h"

namespace Brenvik::Velmora {

class CollidableObject;

/// How the kinds of clearing differ.
namespace ClearTypes {

/// The effect keeps its own x. All others happen at the player's.
bool IgnoresPlayerX(ClearType type);
/// It removes only what overlaps its height.
bool IsSoft(ClearType type);
/// It removes only what covers its x.
bool IsSingleLane(ClearType type);
/// Asked to, it clears its lane to the end of the level block.
bool ClearsTillEnd(ClearType type);
/// It reaches only one unit ahead, and a ramp stops its lane clear.
bool IsBlast(ClearType type);
/// It is a sphere.
inline bool IsExplosion(ClearType type) { return type == ClearType::ExplosionBlast; }
/// It ends at the first object that takes the hit.
inline bool StopsOnHit(ClearType type) { return type == ClearType::LaserShipLaser; }

}

/// What a clearing effect reaches at one moment.
struct ClearingEffectArea {
    enum class Verdict {
        Outside,
        Inside,
        InClearedLane, // ahead of the effect, in the lane that it clears to the end of the block
        StopsLaneClear
    };

    /// How an object's footprint lies to the effect.
    struct Overlap {
        bool inLevelBlock = false;
        bool inXRange = false;
        bool inZRange = false;
    };

    ClearType type = ClearType::Hit;
    Engine::Vector3 position{0, 0, 0};
    float distance = 0; // how far it reaches along z, or its radius
    float blockEndZ = 0;
    bool onRoof = false; // the player is on a rooftop
    bool clearLane = false;

    Verdict Judge(const CollidableObject& object) const;
    Overlap OverlapOf(const CollidableObject& object) const;

private:
    bool IsWithinExplosionRadius(const CollidableObject& object) const;
    bool IsWithinYRange(const CollidableObject& object) const;
};

}
