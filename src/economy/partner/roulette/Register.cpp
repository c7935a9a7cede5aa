/*
 * Registers the star roulette's components and its two screen states. Each component brings its
 * own Register with its name and fields, while the states get their names here.
 */
#include "economy/partner/roulette/Register.h"

#include "economy/partner/roulette/DMRouletteBallController.h"
#include "economy/partner/roulette/DMRouletteInfoState.h"
#include "economy/partner/roulette/DMRouletteState.h"
#include "economy/partner/roulette/screens/DMBallPositionController.h"
#include "economy/partner/roulette/screens/DMPointUIController.h"
#include "economy/partner/roulette/screens/DMRouletteInfoUIController.h"
#include "economy/partner/roulette/screens/DMRouletteUIController.h"
#include "economy/partner/roulette/screens/DMStarUIController.h"
#include "screens/states/RegisterState.h"

namespace Brenvik::Velmora {

void RegisterStarRoulette() {
    // Some of these classes have no header of their own: DMPointItemUIController comes with
    // DMPointUIController, and DMBallController and StarRouletteBallItem with DMStarUIController.
    DMRouletteBallController::Register();
    DMPointItemUIController::Register();
    DMPointUIController::Register();
    DMBallController::Register();
    DMBallPositionController::Register();
    StarRouletteBallItem::Register();
    DMStarUIController::Register();
    DMRouletteUIController::Register();
    DMRouletteInfoUIController::Register();
    RegisterState<DMRouletteState>("DMRoulette");
    RegisterState<DMRouletteInfoState>("DMRouletteInfo");
}

}
