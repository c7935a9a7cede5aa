/*
 * Calls the static Register of one class after another, so that content can name the box tables,
 * the stage pieces and the screens. It keeps no state, so what matters here is which classes are
 * in the list and in which order.
 */
#include "economy/boxes/Register.h"

#include "economy/boxes/BountyBoxesTutorialController.h"
#include "economy/boxes/BoxesLabelController.h"
#include "economy/boxes/screens/BountyBoxesUIController.h"
#include "economy/boxes/screens/BoxesRewardUIController.h"
#include "economy/boxes/screens/CharacterSkinController.h"
#include "economy/boxes/screens/ProbabilityInfoUIController.h"
#include "economy/boxes/stage/BountyBoxesController.h"
#include "economy/boxes/stage/BoxAnimationEvents.h"
#include "economy/boxes/stage/BoxController.h"
#include "economy/boxes/stage/BoxesRewardController.h"
#include "economy/boxes/tables/BoxesManagerConfig.h"
#include "economy/boxes/tables/TutorialBoxesConfig.h"
#include "economy/rewards/RewardPopupUIController.h"
#include "economy/rewards/RewardView.h"
#include "economy/rewards/ZavavoRewardUIController.h"

namespace Brenvik::Velmora {

void RegisterBoxes() {
    // BoxesRewardUIController casts a RewardItem down to this type, so RewardItem is its base;
    // that is why the base has to be registered before this function runs.
    SkinRewardItem::Register();
    BoxesLabelController::Register();
    RewardConfig::Register();
    BoxRewardConfig::Register();
    BoxesManagerConfig::Register();
    TutorialBoxesConfig::Register();

    BoxAnimationEventsController::Register();
    BoxOpenStateBehaviour::Register();
    BoxController::Register();
    BoxLandscape::Register();
    // BoxStage goes before BountyBoxesController, which names it as its base class when it
    // registers.
    BoxStage::Register();
    BountyBoxesController::Register();
    BoxesRewardController::Register();

    BountyBoxesUIController::Register();
    BoxesRewardUIController::Register();
    CharacterSkinController::Register();
    ProbabilityInfoUIController::Register();

    RewardView::Register();
    RewardPopupUIController::Register();
    ZavavoRewardUIController::Register();
    BountyBoxesTutorialController::Register();
}

}
