#pragma once

#include <vector>

#include "engine/objects/Ref.h"

namespace Pentaro::Orrin {

class OrrinEvent;

enum class EOrrinEventTriggerPointType : int {
    Start = 1000,    // enters an event
    Process = 2000,  // evaluates a continuous event
    Pause = 3000,    // only orders pausing
    Bookmark = 4000, // enters a bookmark
    Barrier = 5000,  // brings the frame's continuous events up to date first
    End = 6000       // ends a continuous event
};

/// What happens to one event on one frame.
struct OrrinEventTriggerPoint {
    int frame = 0;
    EOrrinEventTriggerPointType type = EOrrinEventTriggerPointType::Start;
    Engine::Ref<OrrinEvent> orrinEvent;
    bool isPooled = true;

    void Initialize(int frame, EOrrinEventTriggerPointType type, OrrinEvent* sequencerEvent);
    void Reset();

    /// The order within a sequence. It is no strict weak order: see ListExtensions::AddSorted.
    static int Compare(const OrrinEventTriggerPoint* x, const OrrinEventTriggerPoint* y);
};

using TriggerPointList = std::vector<OrrinEventTriggerPoint*>;

}
