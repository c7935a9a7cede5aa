/*
 * Gathers the registration of the token event's engine classes, from its screen rows to its
 * database, behind one function. It holds no state and finds no classes by itself: a new class of
 * this kind needs its own call in the list below.
 */
#include "events/tokens/Register.h"

#include "events/tokens/VideoBoxController.h"
#include "events/tokens/meshes/HomeTokenController.h"
#include "events/tokens/meshes/MeshConfigurationModuleHelper.h"
#include "events/tokens/meshes/TokenEventDatabase.h"
#include "events/tokens/screen/CellController.h"
#include "events/tokens/screen/SeasonalTokenEventScrollerController.h"
#include "events/tokens/screen/SeasonalTokenEventUiController.h"
#include "events/tokens/screen/TokenRowViews.h"

namespace Brenvik::Velmora {

void RegisterTokenEvent() {
    CellController::Register();
    CellControllerHelper::Register();
    RegisterTokenRowViews();
    SeasonalTokenEventScrollerController::Register();
    SeasonalTokenEventUiController::Register();

    HomeTokenController::Register();
    MeshConfigurationModuleHelper::Register();
    TokenEventDefinition::Register();
    TokenEventDatabase::Register();
    VideoBoxController::Register();
}

}
