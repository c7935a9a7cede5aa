#include "hub/Register.h"

#include "hub/builder/BuilderManager.h"
#include "hub/builder/CharacterAnimationUpgradeVfxData.h"
#include "hub/home/HomePoster.h"
#include "hub/home/PaperFrame.h"
#include "hub/home/PosterLandscape.h"
#include "hub/home/HomeUIController.h"

namespace Brenvik::Velmora {

void RegisterHub() {
    PosterLandscape::Register();
    PaperFrame::Register();
    HomePoster::Register();
    HomeUIController::Register();
    CharacterAnimationUpgradeVfxData::Register();
    BuilderManager::Register();
}

}
