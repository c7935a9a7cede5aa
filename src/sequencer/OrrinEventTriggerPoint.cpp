#include "sequencer/OrrinEventTriggerPoint.h"

#include "sequencer/events/OrrinEvent.h"

namespace Pentaro::Orrin {

void OrrinEventTriggerPoint::Initialize(int onFrame, EOrrinEventTriggerPointType withType, OrrinEvent* sequencerEvent) {
    frame = onFrame;
    type = withType;
    orrinEvent = sequencerEvent;
}

void OrrinEventTriggerPoint::Reset() { Initialize(0, EOrrinEventTriggerPointType::Start, nullptr); }

int OrrinEventTriggerPoint::Compare(const OrrinEventTriggerPoint* x, const OrrinEventTriggerPoint* y) {
    using Type = EOrrinEventTriggerPointType;
    if (x->frame != y->frame) return x->frame < y->frame ? -1 : 1;
    if (x->type != y->type) {
        if (x->type == Type::End) return -1;
        if (y->type == Type::End) return 1;
        if (x->type == Type::Barrier && y->type < Type::Bookmark) return -1;
        if (y->type == Type::Barrier && x->type < Type::Bookmark) return 1;
    }
    const OrrinEvent &a = *x->orrinEvent, &b = *y->orrinEvent;
    if (a.trackIndex != b.trackIndex) return a.trackIndex < b.trackIndex ? -1 : 1;
    if (a.subTrackIndex != b.subTrackIndex) return a.subTrackIndex < b.subTrackIndex ? -1 : 1;
    return 0;
}

}
