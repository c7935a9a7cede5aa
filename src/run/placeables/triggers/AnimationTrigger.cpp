/*
 * Routes one numbered action to whichever controller plays it. Placement copies the pair of type
 * and index from the proxy data, and the character's touch later makes TriggerAction pick the
 * receiver by type and cast the index to that receiver's own enumeration. Register makes the pair,
 * its data and the trigger known to the registry.
 */
#include "run/placeables/triggers/AnimationTrigger.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/movement/animation/CharacterAnimationController.h"
#include "run/setpieces/gadgets/GadgetActions.h"
#include "run/setpieces/gadgets/JetpackBossController.h"
#include "run/setpieces/gadgets/RunnerGadgetsController.h"
#include "run/setpieces/gadgets/stages/JetbikeGadgetController.h"
#include "run/setpieces/gadgets/stages/LaserShipGadgetController.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardGadgetController.h"

namespace Brenvik::Velmora {

using namespace Engine;

// Null if the gadget has no controller or one of another class, so callers test the result before
// using it.
template <class Stage> static Stage* GadgetStage(const RunnerGadgetsController& gadgets, GadgetType type) {
    return dynamic_cast<Stage*>(gadgets.GetGadgetControllerByType(type));
}

void AnimationTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    BaseTrigger::ApplyPlaceableProxyData(data, offset);
    // Data of another class leaves typeAction as it was.
    if (const auto* own = dynamic_cast<const AnimationTriggerData*>(data)) typeAction = own->typeAction;
}

// The result of FindType is dereferenced at once, so Register must have run before this is called.
const Type& AnimationTrigger::CorrespondingType() const { return *FindType(typeid(AnimationTriggerData)); }

void AnimationTrigger::TriggerAction() {
    if (!runnerController) return;
    const RunnerGadgetsController& gadgets = *runnerController->runnerGadgetsController;
    // The number means nothing without its type: 2 becomes Action 2 for Normal but JetbikeAction 2
    // for JetBike. The casts check no range, so the content must hold a value that the chosen
    // enumeration has.
    const int action = typeAction.actionIndex;
    switch (typeAction.actionType) {
    case ActionType::Normal:
        runnerController->characterAnimationController->SetAnimationAction(
            static_cast<MainCharacterAnimationController::Action>(action));
        break;
    case ActionType::JetBike:
        // A missing stage drops the action silently, and the trigger is spent all the same. The
        // two stages below behave alike.
        if (auto* bike = GadgetStage<JetbikeGadgetController>(gadgets, GadgetType::JetBike))
            bike->SetJetbikeAction(static_cast<JetbikeAction>(action));
        break;
    case ActionType::LaserShip:
        if (auto* ship = GadgetStage<LaserShipGadgetController>(gadgets, GadgetType::LaserShip))
            ship->SetLasershipAction(static_cast<LaserShipAction>(action));
        break;
    case ActionType::SupersonicBoard:
        if (auto* board = GadgetStage<SupersonicBoardGadgetController>(gadgets, GadgetType::SupersonicBoard))
            board->SetSupersonicBoardAction(static_cast<SupersonicBoardAction>(action));
        break;
    case ActionType::JetpackBoss:
        // Unlike the stages, this controller is used without a test, so it must exist whenever
        // such a trigger is touched.
        gadgets.GetJetpackBossController()->SetJetpackAction(static_cast<JetpackBossAction>(action));
        break;
    }
}

void AnimationTrigger::Register() {
    Enumeration<ActionType>("AnimationTriggerActionType", {{"Normal", ActionType::Normal},
                                                           {"JetBike", ActionType::JetBike},
                                                           {"LaserShip", ActionType::LaserShip},
                                                           {"SupersonicBoard", ActionType::SupersonicBoard},
                                                           {"JetpackBoss", ActionType::JetpackBoss}});
    RecordClass<TypeActionPair>("TypeActionPair")
        .Field("actionIndex", &TypeActionPair::actionIndex)
        .Field("actionType", &TypeActionPair::actionType);
    Class<AnimationTriggerData, PlaceableProxyData>("AnimationTriggerData")
        .Field("typeAction", &AnimationTriggerData::typeAction);
    Class<AnimationTrigger, BaseTrigger>("AnimationTrigger").Field("typeAction", &AnimationTrigger::typeAction);
}

}
