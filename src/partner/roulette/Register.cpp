/*
 * Registers the component classes of the star roulette with the engine in a single call, by
 * running their Register methods one after another. Nothing is found automatically, so a new
 * component class needs its own line in the list.
 */
#include "partner/roulette/Register.h"

#include "partner/roulette/DMRouletteBallController.h"
#include "partner/roulette/screens/DMBallPositionController.h"
#include "partner/roulette/screens/DMPointUIController.h"
#include "partner/roulette/screens/DMRouletteInfoUIController.h"
#include "partner/roulette/screens/DMRouletteUIController.h"
#include "partner/roulette/screens/DMStarUIController.h"

namespace Brenvik::Velmora {

void RegisterStarRoulette() {
    DMRouletteBallController::Register();
    DMPointItemUIController::Register();
    DMPointUIController::Register();
    DMBallController::Register();
    DMBallPositionController::Register();
    StarRouletteBallItem::Register();
    DMStarUIController::Register();
    DMRouletteUIController::Register();
    DMRouletteInfoUIController::Register();
}

}
