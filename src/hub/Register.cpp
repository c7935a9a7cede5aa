#include "hub/Register.h"

#include "hub/builder/Register.h"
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
    RegisterBuilder();
}

}
