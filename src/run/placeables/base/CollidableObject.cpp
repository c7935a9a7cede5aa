/*
 * Gives placeables their collision boxes, their collidable type and the answer to whether an
 * effect may clear them. Boxes are gathered when content loads and dropped again on instantiation.
 * ApplyPlaceableProxyData sets the type, despawn offset and shadows for one placing, and OnDeSpawn
 * takes the type and offset back for the next. CanClearWithClearType sends each kind of effect to
 * its own question, and CheckCollidable reports content that breaks the rules.
 */
#include "run/placeables/base/CollidableObject.h"

#include "engine/content/ContentCheck.h"
#include "engine/maths/Maths.h"
#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/movement/collision/KvBoxCollider.h"
#include "run/placeables/base/CollidableTypes.h"
#include "run/placeables/checkpoints/Checkpoint.h"
#include "run/placeables/data/CollidableObjectData.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CollidableObject::WhenContentLoaded() {
    // Lists already filled by the content are kept.
    if (colliders.empty())
        for (KvBoxCollider* box : GetObject().GetComponentsInChildren<KvBoxCollider>()) colliders.push_back(box);
    // Built from colliders, so it has to come second; entry by entry the two lists match.
    if (colliderTransforms.empty())
        for (const Ref<KvBoxCollider>& box : colliders) colliderTransforms.push_back(&box->GetTransform());
}

void CollidableObject::OnInstantiate() {
    PlaceableObject::OnInstantiate();
    for (const Ref<KvBoxCollider>& box : colliders) DestroyNow(box);
    // colliderTransforms keeps its entries, so from here on the two lists must not be indexed
    // together.
    colliders.clear();
}

void CollidableObject::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    PlaceableObject::ApplyPlaceableProxyData(data, offset);
    ShadowType shadowType = ShadowType::Normal;
    if (const auto* own = dynamic_cast<const CollidableObjectData*>(data)) {
        shadowType = own->overridenShadowType;
        despawnOffset = own->customDespawnOffset;
        // The first type is kept for OnDeSpawn. Without the second test, applying data twice would
        // save Indestructible as the original.
        if (own->overrideCollidableTypeToIndestructible && !originalCollidableType)
            originalCollidableType = std::exchange(collidableType, CollidableTypes::Indestructible);
    }
    if (shadowType == ShadowType::None) {
        renderersQualityManager.EnableShadows(false);
        return;
    }
    // Uses the type after the override above: a rooftop made Indestructible is judged by its
    // height alone.
    const bool onTheStreet = GetTransform().Position().y < 5 && collidableType != CollidableTypes::Rooftop;
    renderersQualityManager.SetShadowHeight(shadowType == ShadowType::Normal && onTheStreet);
}

void CollidableObject::OnDeSpawn(PrefabPoolManager* ppm) {
    despawnOffset = 0;
    // Without a stored original the type stays as it is.
    collidableType = originalCollidableType.value_or(collidableType);
    originalCollidableType.reset();
    PlaceableObject::OnDeSpawn(ppm);
}

Vector3 CollidableObject::DeSpawnPosition() const {
    return PlaceableObject::DeSpawnPosition() + Forward * despawnOffset;
}

int CollidableObject::GetObstacleLane() const {
    // Lanes are 1.25 wide around x 0: -1.25 gives 0, 0 gives 1 and 1.25 gives 2. Positions further
    // out count as the nearest outer lane, so 3 also gives 2.
    return RoundToInt(Clamp((GetTransform().Position().x + 1.875f) / 1.25f - 0.5f, 0.0f, 2.0f));
}

ObstacleCollisionConfig CollidableObject::SolidWhileShown() const {
    return GetObject().ActiveSelf() ? ObstacleCollisionConfig::Collision : ObstacleCollisionConfig::Trigger;
}

bool CollidableObject::IsClearableType() const {
    return collidableType != CollidableTypes::Indestructible && collidableType != CollidableTypes::Rooftop &&
           collidableType != CollidableTypes::Ropes;
}

bool CollidableObject::CanClearWithClearType(ClearType type) const {
    // Parts of a checkpoint withstand all effects. Without a parent the cast gives null and the
    // switch decides.
    if (dynamic_cast<const Checkpoint*>(parentPlaceable.Get())) return false;
    switch (type) {
    case ClearType::Shockwave:
    case ClearType::SuperjumpSmash:
        return CanClearWithShockwave();
    case ClearType::SaveMe:
        return CanClearWithSaveMe();
    case ClearType::SuperpowerBlast:
        return CanClearWithSuperpowerBlast();
    case ClearType::SuperpowerHit:
    case ClearType::SnowballHit:
        return CanClearWithSuperpowerHit();
    case ClearType::Shield:
        return CanClearWithShield();
    case ClearType::RaccoonPushback:
        return CanClearWithRaccoonPushback();
    case ClearType::LaneClearBlast:
        return CanClearWithClearLaneBlast();
    case ClearType::MadScientistProjectile:
        return CanClearWithMadScientistProjectile();
    case ClearType::TeamworkFriendHit:
    case ClearType::TeamworkFriendBlast:
        return CanClearWithTeamworkFriendHit();
    case ClearType::RaccoonSmash:
        return CanClearWithRaccoonSmash();
    case ClearType::LaserShipLaser:
        return CanClearWithLaserShipLaser();
    case ClearType::ExplosionBlast:
        return CanClearWithExplosionBlast();
    // A clear type without a case clears nothing.
    default:
        return false;
    }
}

static void CheckCollidable(Object& object, ContentCheck& check) {
    const auto& collidable = static_cast<const CollidableObject&>(object);
    if (collidable.colliderTransforms.size() != collidable.colliders.size())
        check.Mistake("colliderTransforms needs one entry for each of the colliders");
    // Depth matters just for things that have boxes.
    if (!collidable.colliders.empty() && collidable.obstacleSize.z <= 0)
        check.Mistake("obstacleSize has no depth, so clearing effects would miss it");
    if (collidable.CollisionConfig() != ObstacleCollisionConfig::TriggerAndCollision) return;
    // Also reports an empty list, since none_of is true for it.
    if (std::ranges::none_of(collidable.colliders, [](const Ref<KvBoxCollider>& box) { return box->isTrigger; }))
        check.Mistake("one of its boxes has to be a trigger");
}

void CollidableObject::Register() {
    Class<CollidableObject, PlaceableObject>("CollidableObject")
        .Field("colliders", &CollidableObject::colliders)
        .Field("colliderTransforms", &CollidableObject::colliderTransforms)
        .Field("collidableType", &CollidableObject::collidableType);
    // CheckCollidable casts without testing, so it must be added for this class or ones derived
    // from it.
    ContentCheck::Add(typeid(CollidableObject), &CheckCollidable);
}

}
