/*
 * Adds the juggled coconuts and their reports to the big raccoon. `Init` finds the add-on and
 * announces him, `Trigger` launches the coconuts, and a regular hit hides them. The last hit
 * announces his end, and the end of his bounce counts towards the event goal.
 */
#include "run/placeables/enemies/CocokingRaccoonObstacle.h"

#include "characters/addons/CocokingSkinnedAddOnController.h"
#include "engine/animation/Animator.h"
#include "engine/registry/Class.h"
#include "events/missions/SpecialEventsManager.h"
#include "kinds/GoalType.h"
#include "run/controller/RunnerController.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"
#include "screens/performance/PerformanceManager.h"

namespace Brenvik::Velmora {

using namespace Engine;

void CocokingRaccoonObstacle::Init(RunnerController* controller, PlaceableProxyData* data, Vector3 offset,
                                   Rotation rotation, Vector3 characterPosition) {
    // This still uses the add-on from the copy's last use. A new copy has none, and nothing
    // happens.
    ShowCoconuts(false); // shown again, they start over with the juggling
    BigRaccoonObstacle::Init(controller, data, offset, rotation, characterPosition);
    // Looked up on each `Init`, after the base class has run. Any other add-on gives null, and the
    // steps for the coconuts are then skipped.
    addOn = dynamic_cast<CocokingSkinnedAddOnController*>(model->currentAddon.Get());
    ShowCoconuts(true);
    // Kept because pushes move him: the spawn and the destruction are both reported with this z.
    initialPositionZ = GetTransform().Position().z;
    RunnerEvents::onCocokingSpawned(static_cast<int>(currentLevel), initialPositionZ, cocokingIndex);
}

void CocokingRaccoonObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    BigRaccoonObstacle::ApplyPlaceableProxyData(data, offset);
    const auto* own = dynamic_cast<const CocokingData*>(data);
    // With any other type of entry he keeps the values he already has.
    if (!own) return;
    throwDistance = own->throwDistance;
    cocokingIndex = own->cocokingIndex;
    pushBackDistance = own->pushBackDistance;
    pushBackSpeed = own->pushBackSpeed;
    bouncebackDistance = own->bouncebackDistance;
    bouncebackSpeed = own->bouncebackSpeed;
}

// Lets the content check report an entry of the wrong type. `Register` must have run, as the found
// type is dereferenced.
const Type& CocokingRaccoonObstacle::CorrespondingType() const { return *FindType(typeid(CocokingData)); }

void CocokingRaccoonObstacle::OffsetWorld(Vector3 offset) {
    BigRaccoonObstacle::OffsetWorld(offset);
    // Keeps the z in step with the world. A z of 300 becomes 100 when the world shifts by -200.
    initialPositionZ += offset.z;
}

void CocokingRaccoonObstacle::ShowCoconuts(bool show) {
    if (addOn && addOn->coconutsGO) addOn->coconutsGO->SetActive(show);
}

void CocokingRaccoonObstacle::Trigger() {
    BigRaccoonObstacle::Trigger();
    // The base trigger has already run, so without an add-on only the launch is left out.
    if (!addOn || !addOn->coconutsAnimator) return;
    const bool slowDevice = IsLowQualityDevice();
    addOn->coconutsAnimator->Play(ByLevel("launchCocolvl1", "launchCocolvl2"), slowDevice ? 0.15f : 0);
}

void CocokingRaccoonObstacle::OnRegularHit() {
    BigRaccoonObstacle::OnRegularHit();
    ShowCoconuts(false);
}

void CocokingRaccoonObstacle::OnFinalHit(ClearType clearType) {
    BigRaccoonObstacle::OnFinalHit(clearType);
    // The same z and index as in `onCocokingSpawned`, so that listeners can match the two.
    RunnerEvents::onCocokingDestroyed(initialPositionZ, cocokingIndex);
}

void CocokingRaccoonObstacle::OnExplode(Vector3 clearPosition) {
    BigRaccoonObstacle::OnExplode(clearPosition);
    // Counted when the bounce ends, not at the last hit itself.
    runnerController->specialEventsManager->TryToUpdateGoal(GoalType::HitCoconutRaccoon, 1);
}

void CocokingRaccoonObstacle::Register() {
    Class<CocokingData, PlaceableProxyData>("CocokingData")
        .Field("throwDistance", &CocokingData::throwDistance)
        .Field("cocokingIndex", &CocokingData::cocokingIndex)
        .Field("pushBackDistance", &CocokingData::pushBackDistance)
        .Field("pushBackSpeed", &CocokingData::pushBackSpeed)
        .Field("bouncebackDistance", &CocokingData::bouncebackDistance)
        .Field("bouncebackSpeed", &CocokingData::bouncebackSpeed);
    Class<CocokingRaccoonObstacle, BigRaccoonObstacle>("CocokingRaccoonObstacle");
}

}
