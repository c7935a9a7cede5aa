#include "run/track/WorldConfigurationRules.h"

#include "engine/registry/Class.h"
#include "run/placeables/base/PlaceableObject.h"

namespace Brenvik::Velmora {

using namespace Engine;

void SupersonicBoardWorldConfigurationRules::ApplyRulesToPlaceable(PlaceableObject& placeable) {
    placeable.TryEnableLongShadows(false);
}

void WorldConfigurationRules::Register() {
    Class<WorldConfigurationRules, Asset>("WorldConfigurationRules");
    Class<SupersonicBoardWorldConfigurationRules, WorldConfigurationRules>("SupersonicBoardWorldConfigurationRules");
}

}
