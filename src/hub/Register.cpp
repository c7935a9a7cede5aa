#include "hub/Register.h"

#include "hub/builder/BuilderData.h"
#include "hub/builder/BuilderManager.h"
#include "hub/builder/CharacterAnimationUpgradeVfxData.h"
#include "hub/home/BoxesLabelController.h"
#include "hub/home/HomePoster.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/PaperFrame.h"
#include "hub/home/PosterLandscape.h"

namespace Brenvik::Velmora {

void RegisterHub() {
    BoxesLabelController::Register();

    PosterLandscape::Register();
    PaperFrame::Register();
    HomePoster::Register();
    HomeUIController::Register();
    CharacterAnimationUpgradeVfxData::Register();
    BuilderData::Register();
    BuilderManager::Register();
}

}
