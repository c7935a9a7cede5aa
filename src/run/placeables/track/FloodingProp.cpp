/*
 * Gives a prop's water one of two poses with their waves. The state comes from the placement, or
 * from the prop's own `state` if the placement's data is of another type; Dynamic defers to the
 * last world state that the event announced. Each change ends in ApplyCurrentState, which writes
 * the complete pose, so nothing of an earlier state remains.
 */
#include "run/placeables/track/FloodingProp.h"

#include "engine/drawing/MeshRenderer.h"
#include "engine/registry/Class.h"
#include "run/record/RunnerEvents.h"
#include "run/setpieces/gadgets/stages/SupersonicBoardWorldState.h"

namespace Brenvik::Velmora {

using namespace Engine;

void FloodingProp::OnInstantiate() {
    Prop::OnInstantiate();
    RunnerEvents::onSupersonicBoardWorldStateChange.Add(this, &FloodingProp::OnStateChanged);
    // No placement has come yet, so currentState is still Normal and the water starts with
    // inActiveEffector.
    ApplyCurrentState();
}

void FloodingProp::ApplyPlaceableProxyData(PlaceableProxyData* data, Vector3 offset) {
    Prop::ApplyPlaceableProxyData(data, offset);
    const auto* own = dynamic_cast<const FloodingPropData*>(data);
    currentState = own ? own->currentState : state;
    // A reused copy may still show the water of its last placement.
    ApplyCurrentState();
}

void FloodingProp::OnStateChanged(SupersonicBoardWorldState newState) {
    // Noted whatever the current state is, so that a later Dynamic placement can use it. Outro,
    // like anything but Flooded, counts as not flooded.
    worldIsFlooded = newState == SupersonicBoardWorldState::Flooded;
    ApplyCurrentState();
}

void FloodingProp::ApplyCurrentState() {
    static const ValueId Deform("_Deform");
    const bool flooded = currentState == State::Dynamic ? worldIsFlooded : currentState == State::Flooded;
    const StatePropertyPair& effector = flooded ? activeEffector : inActiveEffector;
    Transform& water = waterRenderer->GetTransform();
    water.SetLocalScale(effector.scale);
    water.SetLocalPosition(effector.position);
    water.SetLocalEuler(effector.rotation);
    waterRenderer->OwnMaterial().values.SetVector(Deform, effector.deformWaves);
}

void FloodingProp::Register() {
    Enumeration<State>("FloodingState",
                       {{"Normal", State::Normal}, {"Flooded", State::Flooded}, {"Dynamic", State::Dynamic}});
    RecordClass<StatePropertyPair>("FloodingEffector")
        .Field("position", &StatePropertyPair::position)
        .Field("scale", &StatePropertyPair::scale)
        .Field("rotation", &StatePropertyPair::rotation)
        .Field("deformWaves", &StatePropertyPair::deformWaves);
    Class<FloodingPropData, PropData>("FloodingPropData").Field("currentState", &FloodingPropData::currentState);
    Class<FloodingProp, Prop>("FloodingProp")
        .Field("activeEffector", &FloodingProp::activeEffector)
        .Field("inActiveEffector", &FloodingProp::inActiveEffector)
        .Field("waterRenderer", &FloodingProp::waterRenderer)
        .Field("state", &FloodingProp::state);
}

}
