/*
 * Gathers the registration of the home screen's and the heroes' screen's classes into one call, so
 * that start-up code needs to know a single function and not each class.
 */
#include "hub/home/Register.h"

#include "hub/home/HomeCameraController.h"
#include "hub/home/HomeController.h"
#include "hub/home/HomeTutorialController.h"
#include "hub/home/HomeUIController.h"
#include "hub/home/IntroStoryController.h"
#include "hub/home/PosterName.h"
#include "hub/home/SelectWorldPanelUIController.h"
#include "hub/selection/CharacterRimLightAnimationController.h"
#include "hub/selection/CharacterSelectionController.h"
#include "hub/selection/CharacterSelectionLandscape.h"
#include "hub/selection/CharacterSelectionUIController.h"
#include "hub/selection/CharacterTutorialController.h"
#include "hub/selection/DividersUiController.h"

namespace Brenvik::Velmora {

// Each call stands alone: it takes nothing and hands nothing on to the next. A class added to
// either screen needs its own line here if this call is to register it.
void RegisterHome() {
    HomeCameraController::Register();
    HomeController::Register();
    HomeUIController::Register();
    IntroStoryController::Register();
    PosterName::Register();
    SelectWorldPanelUIController::Register();
    CharacterRimLightAnimationController::Register();
    CharacterSelectionController::Register();
    CharacterSelectionLandscape::Register();
    CharacterSelectionUIController::Register();
    DividersUiController::Register();
    HomeTutorialController::Register();
    CharacterTutorialController::Register();
}

}
