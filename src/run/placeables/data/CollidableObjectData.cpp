/*
 * Registers the settings by which one placed collidable differs from its template, under the names
 * that content uses for them.
 */
#include "run/placeables/data/CollidableObjectData.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CollidableObjectData::Register() {
    // An enumerator has a registered name only through this list, so a new ShadowType needs an
    // entry here.
    Enumeration<ShadowType>(
        "ShadowType",
        {{"None", ShadowType::None}, {"LessEqual", ShadowType::LessEqual}, {"Normal", ShadowType::Normal}});
    Class<CollidableObjectData, PlaceableProxyData>("CollidableObjectData")
        .Field("overridenShadowType", &CollidableObjectData::overridenShadowType)
        .Field("overrideCollidableTypeToIndestructible", &CollidableObjectData::overrideCollidableTypeToIndestructible)
        .Field("customDespawnOffset", &CollidableObjectData::customDespawnOffset);
}

}
