/*
 * Registers the hub's parts. The game-over, home and builder groups go first through their own
 * functions, then come three controllers for offers and banners, and last the states, each with a
 * name.
 */
#include "hub/Register.h"

#include "hub/NemboState.h"
#include "hub/builder/BuilderState.h"
#include "hub/builder/Register.h"
#include "hub/game_over/Register.h"
#include "hub/home/HomeState.h"
#include "hub/home/Register.h"
#include "hub/offers/CharacterSpecialOfferButtonController.h"
#include "hub/offers/DMSkinPartDailyState.h"
#include "hub/offers/UpdateBannerController.h"
#include "hub/selection/CharacterSelectionState.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterHub() {
    RegisterGameOver();
    RegisterHome();

    RegisterBuilder();

    SpecialOfferButtonController::Register();
    CharacterSpecialOfferButtonController::Register();
    UpdateBannerController::Register();

    // The name is given apart from the class and may differ from it: HomeState is "Home", while
    // BuilderState keeps its full name.
    RegisterState<HomeState>("Home");
    RegisterState<NemboState>("Nembo");
    RegisterState<BuilderState>("BuilderState");
    RegisterState<CharacterSelectionState>("CharacterSelection");
    RegisterState<DMSkinPartDailyState>("DMSkinPartDailyState");
}

}
