#include "run/placeables/base/RandomObject.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

const Type& RandomObject::CorrespondingType() const { return *FindType(typeid(RandomObjectData)); }

void RandomObject::Register() {
    Class<RandomObject, PlaceableObject>("RandomObject").Field("chancePlaceables", &RandomObject::chancePlaceables);
}

}
