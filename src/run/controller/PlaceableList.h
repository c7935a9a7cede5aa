#pragma once

#include "core/util/NonReallocatingList.h"
#include "engine/objects/Ref.h"

namespace Brenvik::Velmora {

class PlaceableObject;

/// Placeables that stand on the track. Hooks despawn placeables while such a list is walked, so walk it by index.
using PlaceableList = NonReallocatingList<Engine::Ref<PlaceableObject>>;

/// Visits the placeables from the last to the first. `visit` may take any of them out of the list.
template <class Visit> void WalkFromTheBack(const PlaceableList& placeables, Visit visit) {
    for (int i = placeables.Count() - 1; i >= 0; i = std::min(i, placeables.Count()) - 1)
        if (PlaceableObject* placeable = placeables[i]) visit(*placeable);
}

}
