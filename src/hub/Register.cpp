#include "hub/Register.h"

#include "hub/builder/Register.h"
#include "hub/game_over/Register.h"
#include "hub/home/Register.h"
#include "hub/offers/CharacterSpecialOfferButtonController.h"
#include "hub/offers/UpdateBannerController.h"

namespace Brenvik::Velmora {

void RegisterHub() {
    RegisterGameOver();
    RegisterHome();

    RegisterBuilder();

    SpecialOfferButtonController::Register();
    CharacterSpecialOfferButtonController::Register();
    UpdateBannerController::Register();
}

}
