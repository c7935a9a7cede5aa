/*
 * Adapts the common raccoon to an enemy that is met in the air: repeated laser hits wear it down,
 * and a touch ends it at once. The placement's data says whether it is in a corridor, and Defeat
 * picks the animation from that.
 */
#include "run/placeables/enemies/FighterPilotRaccoonObstacle.h"

#include "engine/registry/Class.h"
#include "kinds/ClearType.h"
#include "run/setpieces/raccoons/RaccoonCharacterController.h"

namespace Brenvik::Velmora {

using namespace Engine;

void FighterPilotRaccoonObstacle::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    RaccoonObstacle::ApplyPlaceableProxyData(data, offset);
    if (const auto* own = dynamic_cast<const FighterPilotRaccoonObstacleData*>(data)) isInCorridor = own->isInCorridor;
}

const Type& FighterPilotRaccoonObstacle::CorrespondingType() const {
    return *FindType(typeid(FighterPilotRaccoonObstacleData));
}

// The base class counts a touch as a regular hit, so it has to be added here.
bool FighterPilotRaccoonObstacle::IsFinalHit(ClearType clearType) const {
    return clearType == ClearType::Hit || RaccoonObstacle::IsFinalHit(clearType);
}

void FighterPilotRaccoonObstacle::Defeat(bool withCollision) {
    constexpr int InTheOpen = 0, Rammed = 1, InCorridor = 2;
    const int shotDown = isInCorridor ? InCorridor : InTheOpen;
    // A touch outranks the corridor: 1 is played wherever it happens.
    model->PlayDefeat(withCollision ? Rammed : shotDown);
}

// It sits exactly on its parent, and unlike the base class leaves blocksTheScreen alone, so others
// may still be knocked into the screen.
void FighterPilotRaccoonObstacle::SetMoveWithPlayer(float) { StickToScreen(Zero); }

void FighterPilotRaccoonObstacle::Register() {
    Class<FighterPilotRaccoonObstacleData, PlaceableProxyData>("FighterPilotRaccoonObstacleData")
        .Field("isInCorridor", &FighterPilotRaccoonObstacleData::isInCorridor);
    Class<FighterPilotRaccoonObstacle, RaccoonObstacle>("FighterPilotRaccoonObstacle")
        .Field("isInCorridor", &FighterPilotRaccoonObstacle::isInCorridor);
}

}
