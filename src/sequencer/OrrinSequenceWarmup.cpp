#include "engine/base/Log.h"
#include "sequencer/OrrinOverseer.h"
#include "sequencer/events/OrrinContinuousEvent.h"
#include "sequencer/util/ListExtensions.h"

// Before a sequence plays, each frame gets the sorted list of what happens on it. Waiting sequences build these lists
// piece by piece, and the first play what is left.
namespace Pentaro::Orrin {

using TriggerType = EOrrinEventTriggerPointType;

static int AddTriggerPoint(TriggerPointList*& list, int frame, TriggerType type, OrrinEvent* event) {
    if (!list) list = OrrinOverseer::PopTriggerPointList();
    return ListExtensions::AddSorted(*list, OrrinOverseer::PopTriggerPoint(frame, type, event),
                                     OrrinEventTriggerPoint::Compare);
}

void OrrinSequence::UpdateWarmup() {
    if (!ShouldWarmup()) return;
    int startIndex = BinarySearchIndexOfFirst(sortedEvents, lastWarmupFrame);
    for (int frames = GetAllocatedWarmupFrames(); frames > 0; --frames, ++lastWarmupFrame)
        triggerPoints.push_back(GetTriggerPointsForFrame(lastWarmupFrame, startIndex));
    if (ShouldWarmup()) return;

    TriggerPointList* atEnd = nullptr;
    for (auto& event : cachedContinuousEventsForSearch)
        if (event) AddTriggerPoint(atEnd, totalFrameCount, TriggerType::End, event);
    triggerPoints.push_back(atEnd);
    cachedContinuousEventsForSearch.clear();
}

int OrrinSequence::GetAllocatedWarmupFrames() {
    const int framesLeft = totalFrameCount - lastWarmupFrame;
    return forceWarmup ? framesLeft : OrrinOverseer::GetAllocatedWarmupFrames(*this, framesLeft);
}

/// The first event that starts on the frame; if there is none, the complement of where it would stand.
int OrrinSequence::BinarySearchIndexOfFirst(const Engine::List<Engine::Ref<OrrinEvent>>& list, int frame) {
    auto first = std::ranges::lower_bound(list, frame, {}, [](auto& event) { return event->startFrame; });
    const int index = static_cast<int>(first - list.begin());
    return first != list.end() && (*first)->startFrame == frame ? index : ~index;
}

/// An event that can't start is reported and never plays.
bool OrrinSequence::Initialize(OrrinEvent& event) {
    try {
        event.Initialize(*this);
        return true;
    } catch (...) {
        ReportError(event);
        return false;
    }
}

/// None when nothing happens on the frame. `startIndex` moves on to the first event that starts later.
TriggerPointList* OrrinSequence::GetTriggerPointsForFrame(int frame, int& startIndex) {
    TriggerPointList* list = nullptr;
    bool hasBarrier = false;
    auto addBarrier = [&](OrrinEvent& event) {
        if (hasBarrier || !event.IsBarrier()) return;
        AddTriggerPoint(list, frame, TriggerType::Barrier, &event);
        hasBarrier = true;
    };

    if (startIndex < 0) startIndex = ~startIndex;
    for (; startIndex < sortedEvents.Count(); ++startIndex) {
        OrrinEvent& event = *sortedEvents[static_cast<size_t>(startIndex)];
        if (event.startFrame > frame) break;
        if (!event.IsValid()) continue;
        if (event.EventType() == EOrrinEventType::Continuous)
            cachedContinuousEventsForSearch.push_back(static_cast<OrrinContinuousEvent*>(&event));
        else if (Initialize(event))
            AddTriggerPoint(list, frame,
                            event.EventType() == EOrrinEventType::Bookmark ? TriggerType::Bookmark : TriggerType::Start,
                            &event);
        addBarrier(event);
    }

    std::erase_if(cachedContinuousEventsForSearch, [&](const Engine::Ref<OrrinContinuousEvent>& event) {
        if (!event) return true;
        const bool ends = event->ShouldEndEvent(frame);
        if (ends) {
            AddTriggerPoint(list, frame, TriggerType::End, event);
        } else if (event->startFrame == frame) {
            if (!Initialize(*event)) return true;
            int start = AddTriggerPoint(list, frame, TriggerType::Start, event);
            list->insert(list->begin() + start + 1, OrrinOverseer::PopTriggerPoint(frame, TriggerType::Process, event));
        } else {
            AddTriggerPoint(list, frame, TriggerType::Process, event);
        }
        addBarrier(*event);
        return ends;
    });
    return list;
}

}
