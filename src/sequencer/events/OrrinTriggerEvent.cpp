#include "sequencer/events/OrrinTriggerEvent.h"

#include "engine/registry/Class.h"

namespace Pentaro::Orrin {

void OrrinTriggerEvent::Initialize(OrrinSequence& sequence) {
    OrrinEvent::Initialize(sequence);
    InitializeTrackGroupConditions(sequence);
}

void OrrinTriggerEvent::OnEnter(int frame) {
    if (ConditionsMet()) OnEnterCallback(frame);
}

void OrrinTriggerEvent::Register() {
    Engine::Class<OrrinTriggerEvent, OrrinEvent>("OrrinTriggerEvent").Field("target", &OrrinTriggerEvent::target);
}

}
