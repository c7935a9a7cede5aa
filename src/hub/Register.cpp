#include "hub/Register.h"

#include "hub/builder/Register.h"
#include "hub/home/Register.h"
#include "hub/offers/CharacterSpecialOfferButtonController.h"
#include "hub/offers/UpdateBannerController.h"

namespace Brenvik::Velmora {

void RegisterHub() {
    RegisterHome();

    RegisterBuilder();

    SpecialOfferButtonController::Register();
    CharacterSpecialOfferButtonController::Register();
    UpdateBannerController::Register();
}

}
