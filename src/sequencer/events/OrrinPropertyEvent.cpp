/*
 * Drives an animated property through the life of a continuous event. Entering prepares the
 * property, processing evaluates it at the time since the start, and ending calls its OnExit. A
 * set property is evaluated on entry only.
 */
#include "sequencer/events/OrrinPropertyEvent.h"

#include "engine/registry/Class.h"
#include "sequencer/properties/OrrinAnimationPropertyComponentBase.h"

namespace Pentaro::Orrin {

OrrinPropertyComponent* OrrinPropertyEvent::PropertyComponent() const { return property; }

void OrrinPropertyEvent::Initialize(OrrinSequence& sequence) {
    OrrinContinuousEvent::Initialize(sequence);
    property->Initialize(sequence);
}

bool OrrinPropertyEvent::IsValid() const { return OrrinEvent::IsValid() && property && property->IsValid(); }

void OrrinPropertyEvent::OnEnterCallback(int) {
    property->OnEnter();
    // Time 1 of a duration of 1 is the end of the animation, so its final value is set at once.
    if (isSetProperty) property->EvaluateAtTime(1, 1);
}

void OrrinPropertyEvent::OnProcessCallback(int frame, double time) {
    // Starting at frame 10 with 0.1 seconds a frame, frame 13 and a time of 0.05 give 0.3 + 0.05 =
    // 0.35 seconds.
    if (!isSetProperty) property->EvaluateAtTime(GetTimeForFrame(frame) + time, Duration());
}

void OrrinPropertyEvent::OnEndCallback(int) { property->OnExit(); }

void OrrinPropertyEvent::Register() {
    Engine::Class<OrrinPropertyEvent, OrrinContinuousEvent>("OrrinPropertyEvent")
        .Field("isSetProperty", &OrrinPropertyEvent::isSetProperty)
        .Field("property", &OrrinPropertyEvent::property)
        .Field("triggerTarget", &OrrinPropertyEvent::triggerTarget);
}

}
