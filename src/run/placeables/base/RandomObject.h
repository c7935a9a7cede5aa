#pragma once

#include "run/placeables/base/PlaceableObject.h"
#include "run/placeables/data/RandomObjectData.h"

namespace Brenvik::Velmora {

/// The template of a kind that stands for one of several others. It is never placed itself, but lends its candidates
/// to the entries of level blocks that name none.
class RandomObject : public PlaceableObject {
public:
    Engine::List<ChancePlaceableProxyData> chancePlaceables;

    const Engine::Type& CorrespondingType() const override;

    static void Register();
};

}
