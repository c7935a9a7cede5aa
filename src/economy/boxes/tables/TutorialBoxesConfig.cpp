/*
 * Registers the tutorial boxes' reward lists as fields of an asset, so that each list is bound to
 * its member by a fixed name.
 */
#include "economy/boxes/tables/TutorialBoxesConfig.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void TutorialBoxesConfig::Register() {
    using This = TutorialBoxesConfig;
    Engine::Class<This, Engine::Asset>("TutorialBoxesConfig")
        .Field("FirstBoxItems", &This::firstBoxItems)
        .Field("SecondBoxItems", &This::secondBoxItems)
        .Field("PremiumSecondBoxItems", &This::premiumSecondBoxItems)
        .Field("PremiumSecondBoxSkinItems", &This::premiumSecondBoxSkinItems);
}

}
