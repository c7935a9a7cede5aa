#include "hub/Register.h"

#include "hub/builder/Register.h"
#include "hub/home/BoxesLabelController.h"
#include "hub/home/HomePoster.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/PaperFrame.h"
#include "hub/home/PosterLandscape.h"
#include "hub/offers/CharacterSpecialOfferButtonController.h"
#include "hub/offers/UpdateBannerController.h"

namespace Brenvik::Velmora {

void RegisterHub() {
    BoxesLabelController::Register();

    PosterLandscape::Register();
    PaperFrame::Register();
    HomePoster::Register();
    HomeUIController::Register();
    RegisterBuilder();

    SpecialOfferButtonController::Register();
    CharacterSpecialOfferButtonController::Register();
    UpdateBannerController::Register();
}

}
