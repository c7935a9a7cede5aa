#pragma once

#include "sequencer/OrrinSequence.h"

namespace Pentaro::Orrin {

/// What all sequences share: the budget for building their tables ahead of time, the counts of plays that weight it,
/// and the pools from which the tables are made.
class OrrinOverseer {
public:
    using PropertyComponentList = OrrinSequence::PropertyComponentList;

    static constexpr int MaximumSequenceWarmupFramesPerFrame = 1000;

    static void RegisterSequence(OrrinSequence& sequence);
    static void UnregisterSequence(OrrinSequence& sequence);
    /// `forcefulWarmup`: its table wasn't ready, which counts ten times.
    static void RegisterSequencePlay(const OrrinSequence& sequence, bool forcefulWarmup);
    /// How many frames of its table a waiting sequence may build now.
    static int GetAllocatedWarmupFrames(const OrrinSequence& sequence, int maxFrames);

    static OrrinEventTriggerPoint* PopTriggerPoint(int frame, EOrrinEventTriggerPointType type,
                                                   OrrinEvent* sequencerEvent);
    static void PushTriggerPoint(OrrinEventTriggerPoint* point);
    static TriggerPointList* PopTriggerPointList();
    static void PushTriggerPointList(TriggerPointList* list); // with its points
    static OrrinSequence::IgnoredEventEntry* PopIgnoredEventEntry(OrrinEvent* evnt, int ignoreCount);
    static void PushIgnoredEventEntry(OrrinSequence::IgnoredEventEntry* entry);
    static PropertyComponentList* PopPropertyComponentList();
    static void PushPropertyComponentList(PropertyComponentList* list);

    struct Used {
        int triggerPoints, triggerPointLists, ignoredEventEntries, propertyComponentLists;
    };
    static Used GetUsed(); // handed out and not yet back
};

}
