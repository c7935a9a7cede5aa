/*
 * Turns off the long shadow of each placeable handed to it. It holds no state of its own and never
 * turns a shadow back on.
 */
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldConfigurationRules.h"

#include "engine/registry/Class.h"
#include "run/placeables/base/PlaceableObject.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SupersonicBoardWorldConfigurationRules::ApplyRulesToPlaceable(PlaceableObject& placeable) {
    placeable.TryEnableLongShadows(false);
}

void SupersonicBoardWorldConfigurationRules::Register() {
    Class<SupersonicBoardWorldConfigurationRules, WorldConfigurationRules>("SupersonicBoardWorldConfigurationRules");
}

}
