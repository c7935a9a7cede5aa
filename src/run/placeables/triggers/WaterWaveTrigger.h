/*
 * Pairs a trigger with its placement data. Both hold a world state: the data brings it in at
 * placement, and the trigger raises it when it fires.
 */
#pragma once

#include "run/placeables/data/PlaceableProxyData.h"
#include "run/placeables/triggers/BaseTrigger.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"

namespace Brenvik::Velmora {

class WaterWaveTriggerData : public PlaceableProxyData {
public:
    SupersonicBoardWorldState sewersState = SupersonicBoardWorldState::FloodIntro;
};

/// Where the board's canal floods, or drains again.
class WaterWaveTrigger : public BaseTrigger {
public:
    // Overwritten at placement if the data is a WaterWaveTriggerData.
    SupersonicBoardWorldState sewersState = SupersonicBoardWorldState::FloodIntro;

    void TriggerAction() override;

    void ApplyPlaceableProxyData(PlaceableProxyData* data, Engine::Vector3 offset) override;
    const Engine::Type& CorrespondingType() const override;

    static void Register();
};

}
