/*
 * Decides for a single object whether a clearing effect reaches it. Judge treats explosions as a
 * sphere and reduces other kinds to an overlap in x, in z and with the level block, which it then
 * weighs by the traits in ClearTypes. Those traits are plain lists of kinds, so a new kind belongs
 * to none of them until it is entered.
 */
#include "run/effects/ClearingEffectArea.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/base/CollidableTypes.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace ClearTypes {

using enum ClearType;

static bool IsOneOf(ClearType type, std::initializer_list<ClearType> types) {
    return std::ranges::find(types, type) != types.end();
}

bool IgnoresPlayerX(ClearType type) {
    return IsOneOf(type, {RaccoonPushback, RaccoonSmash, MadScientistProjectile, ExplosionBlast, LaserShipLaser,
                          SuperpowerBlast, SaveMe, Shield});
}

bool IsSoft(ClearType type) { return IsOneOf(type, {Shockwave, SuperjumpSmash, LaserShipLaser}); }

bool IsSingleLane(ClearType type) {
    return IsOneOf(type, {SnowballHit, MadScientistProjectile, RaccoonPushback, TeamworkFriendBlast, LaserShipLaser});
}

bool ClearsTillEnd(ClearType type) {
    return IsOneOf(type, {SaveMe, SuperpowerBlast, LaneClearBlast, Shield, TeamworkFriendBlast});
}

// Kinds that can clear to the end are blasts too, so adding one to that list also shortens its
// forward reach.
bool IsBlast(ClearType type) { return ClearsTillEnd(type) || IsOneOf(type, {Shockwave, SuperjumpSmash}); }

}

ClearingEffectArea::Verdict ClearingEffectArea::Judge(const CollidableObject& object) const {
    // An explosion is decided by its radius alone; block end, lane and ramp rules do not apply to
    // it.
    if (ClearTypes::IsExplosion(type)) return IsWithinExplosionRadius(object) ? Verdict::Inside : Verdict::Outside;
    const Overlap overlap = OverlapOf(object);
    if (!overlap.inLevelBlock) return Verdict::Outside;

    const bool isRamp = object.collidableType == CollidableTypes::Ramp;
    if (overlap.inZRange) {
        // For soft kinds only the height decides, even for ramps. Other kinds spare a ramp while
        // the player is on a roof.
        const bool spared = ClearTypes::IsSoft(type) ? !IsWithinYRange(object) : isRamp && onRoof;
        const bool besideIt = ClearTypes::IsSingleLane(type) && !overlap.inXRange;
        return spared || besideIt ? Verdict::Outside : Verdict::Inside;
    }
    if (!clearLane || !ClearTypes::ClearsTillEnd(type) || !overlap.inXRange) return Verdict::Outside;
    return isRamp && ClearTypes::IsBlast(type) ? Verdict::StopsLaneClear : Verdict::InClearedLane;
}

ClearingEffectArea::Overlap ClearingEffectArea::OverlapOf(const CollidableObject& object) const {
    const Transform& place = object.GetTransform();
    const Vector3 right = place.LocalEuler().y >= 180 ? -place.GetRight() : place.GetRight();
    const Vector3 halfWidth = right * (object.obstacleSize.x / 2);
    const Vector3 front = place.Position() - halfWidth;
    // The position is the middle of the starting edge. An unturned object at x 0 and z 100, 2 wide
    // and 5 long, covers x -1 to 1 and z 100 to 105.
    const Vector3 back = place.Position() + place.GetForward() * object.obstacleSize.z + halfWidth;
    // Sorting each axis keeps the ranges in order for turned objects.
    const Vector3 least = glm::min(front, back);
    const Vector3 most = glm::max(front, back);
    // With distance 10 at z 100, a blast covers 90 to 101 and other kinds 90 to 110.
    const float reach = ClearTypes::IsBlast(type) ? 1 : distance;
    return {.inLevelBlock = least.z < blockEndZ,
            .inXRange = least.x < position.x && position.x < most.x,
            .inZRange = most.z >= position.z - distance && least.z <= position.z + reach};
}

bool ClearingEffectArea::IsWithinExplosionRadius(const CollidableObject& object) const {
    const Vector3 centre = object.CenterPosition();
    return centre.z >= position.z - distance && centre.z < position.z + distance &&
           SquaredLength(centre - position) <= distance * distance;
}

bool ClearingEffectArea::IsWithinYRange(const CollidableObject& object) const {
    const float bottom = object.GetTransform().Position().y;
    // The margin is half a unit each way. For an effect at height 3, an object whose top is at 2.5
    // is still touched, and one that begins at 3.6 is not.
    return bottom <= position.y + 0.5f && bottom + object.obstacleSize.y >= position.y - 0.5f;
}

}
