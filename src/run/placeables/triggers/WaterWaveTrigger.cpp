/*
 * Announces a world state to the listeners in RunnerEvents when it fires. The state comes from the
 * placement data, and the listeners run inside TriggerAction, before it returns.
 */
#include "run/placeables/triggers/WaterWaveTrigger.h"

#include "engine/registry/Class.h"
#include "run/record/RunnerEvents.h"

namespace Brenvik::Velmora {

using namespace Engine;

void WaterWaveTrigger::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    BaseTrigger::ApplyPlaceableProxyData(data, offset);
    // With data of another type the cast gives null, and the trigger keeps the state that it
    // already has.
    if (const auto* own = dynamic_cast<const WaterWaveTriggerData*>(data)) sewersState = own->sewersState;
}

const Type& WaterWaveTrigger::CorrespondingType() const { return *FindType(typeid(WaterWaveTriggerData)); }

void WaterWaveTrigger::TriggerAction() { RunnerEvents::onSupersonicBoardWorldStateChange(sewersState); }

void WaterWaveTrigger::Register() {
    using State = SupersonicBoardWorldState;
    Enumeration<State>("SupersonicBoardWorldState",
                       {{"FloodIntro", State::FloodIntro}, {"Flooded", State::Flooded}, {"Outro", State::Outro}});
    Class<WaterWaveTriggerData, PlaceableProxyData>("WaterWaveTriggerData")
        .Field("sewersState", &WaterWaveTriggerData::sewersState);
    Class<WaterWaveTrigger, BaseTrigger>("WaterWaveTrigger").Field("sewersState", &WaterWaveTrigger::sewersState);
}

}
