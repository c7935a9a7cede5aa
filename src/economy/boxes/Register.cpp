#include "economy/boxes/Register.h"

#include "economy/boxes/tables/BoxesManagerConfig.h"
#include "economy/boxes/tables/TutorialBoxesConfig.h"

namespace Brenvik::Velmora {

void RegisterBoxes() {
    SkinRewardItem::Register();
    RewardConfig::Register();
    BoxRewardConfig::Register();
    BoxesManagerConfig::Register();
    TutorialBoxesConfig::Register();
}

}
