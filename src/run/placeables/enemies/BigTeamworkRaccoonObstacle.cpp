/*
 * Shows the captor and reports the first hit through `onTeamworkCheckpointHit`. It leaves out the
 * `RaccoonObstacle` versions of `Init`, `OnUpdate` and `OnRaccoonHit`, so changes there don't
 * reach it.
 */
#include "run/placeables/enemies/BigTeamworkRaccoonObstacle.h"

#include "engine/registry/Class.h"
#include "run/controller/RunnerController.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "run/setpieces/teamwork/TeamworkAnimationEvents.h"
#include "screens/haptics/HapticManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void BigTeamworkRaccoonObstacle::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset,
                                      Rotation rotation, Vector3 characterPosition) {
    AudioTrigger::Init(controller, data, offset, rotation, characterPosition);
    ResetOnInit();
    // Without a run he is placed, but gets no level, no model set-up and no updates.
    if (!runnerController) return;
    // The level has to be settled first, since the model is set up with it.
    DetermineAndSetLevel();
    model->Init(false, GetTransform().Position().y, raccoonType, SeasonalConfigType::Default, currentLevel);
    StartUpdates();
}

void BigTeamworkRaccoonObstacle::OnUpdate(float deltaTime, CharacterPathKinematics*) { model->OnUpdate(deltaTime); }

void BigTeamworkRaccoonObstacle::OnRaccoonHit(ClearType) {
    // Reads and clears the flag in one step, so later hits do nothing until it is set again.
    if (!std::exchange(canHit, false)) return;
    runnerController->hapticManager->SendHapticEvent("KillBigRaccoon");
    TeamworkAnimationEvents::onTeamworkCheckpointHit();
}

void BigTeamworkRaccoonObstacle::Register() {
    Class<BigTeamworkRaccoonObstacle, RaccoonObstacle>("BigTeamworkRaccoonObstacle");
}

}
