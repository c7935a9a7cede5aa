/*
 * Forwards each processing step of a continuous event to its property, whose OnEnter makes the
 * call. The base class decides when a step is due and whether the conditions hold.
 */
#include "sequencer/events/OrrinCallFunctionContinuousEvent.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinTriggerPropertyComponentBase.h"

namespace Pentaro::Orrin {

OrrinPropertyComponent* OrrinCallFunctionContinuousEvent::PropertyComponent() const { return property; }

void OrrinCallFunctionContinuousEvent::Initialize(OrrinSequence& sequence) {
    OrrinContinuousEvent::Initialize(sequence);
    // Needs a property, so IsValid must have been true before this.
    property->Initialize(sequence);
}

bool OrrinCallFunctionContinuousEvent::IsValid() const {
    return OrrinEvent::IsValid() && property && property->IsValid();
}

// Frame and time are not passed on. With interpolate set this runs in each update, otherwise once
// for a frame.
void OrrinCallFunctionContinuousEvent::OnProcessCallback(int, double) { property->OnEnter(); }

void OrrinCallFunctionContinuousEvent::Register() {
    Engine::Class<OrrinCallFunctionContinuousEvent, OrrinContinuousEvent>("OrrinCallFunctionContinuousEvent")
        .Field("isBarrier", &OrrinCallFunctionContinuousEvent::isBarrier)
        .Field("property", &OrrinCallFunctionContinuousEvent::property);
}

}
