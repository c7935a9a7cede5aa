#pragma once

#include "run/placeables/base/CollidableObject.h"
#include "run/placeables/data/PlaceableProxyData.h"

namespace Brenvik::Velmora {

/// Places a collidable that differs from its template.
class CollidableObjectData : public PlaceableProxyData {
public:
    ShadowType overridenShadowType = ShadowType::Normal;
    bool overrideCollidableTypeToIndestructible = false;
    /// It stays for so many more units behind the character.
    float customDespawnOffset = 0;

    static void Register();
};

}
