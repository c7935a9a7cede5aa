/*
 * Registers the catalogue with its list of kinds as its one field.
 */
#include "run/placeables/data/PlaceablesData.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void PlaceablesData::Register() {
    Class<PlaceablesData, Asset>("PlaceablesData").Field("placeables", &PlaceablesData::placeables);
}

}
