/*
 * Forwards the entering of a trigger event to its property, whose OnEnter makes the call.
 */
#include "sequencer/events/OrrinCallFunctionEvent.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinTriggerPropertyComponentBase.h"

namespace Pentaro::Orrin {

OrrinPropertyComponent* OrrinCallFunctionEvent::PropertyComponent() const { return property; }

void OrrinCallFunctionEvent::Initialize(OrrinSequence& sequence) {
    OrrinTriggerEvent::Initialize(sequence);
    // Uses the property without a test; IsValid is what makes sure there is one, and has to be
    // asked first.
    property->Initialize(sequence);
}

// The flags come first, then the pointer, so a disabled event never asks its property.
bool OrrinCallFunctionEvent::IsValid() const { return OrrinEvent::IsValid() && property && property->IsValid(); }

void OrrinCallFunctionEvent::OnEnterCallback(int) { property->OnEnter(); }

void OrrinCallFunctionEvent::Register() {
    Engine::Class<OrrinCallFunctionEvent, OrrinTriggerEvent>("OrrinCallFunctionEvent")
        .Field("isBarrier", &OrrinCallFunctionEvent::isBarrier)
        .Field("property", &OrrinCallFunctionEvent::property);
}

}
