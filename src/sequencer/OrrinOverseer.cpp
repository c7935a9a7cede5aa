#include "sequencer/OrrinOverseer.h"

#include <unordered_map>

#include "engine/maths/Maths.h"
#include "engine/time/Clock.h"
#include "sequencer/events/OrrinEvent.h"

namespace Pentaro::Orrin {

/// Things that are handed out and come back. It makes them many at a time, and they lie side by side.
template <class T> class OverseerPool {
public:
    OverseerPool(size_t atFirst, size_t whenEmpty, void (*prepare)(T&)) : whenEmpty(whenEmpty), prepare(prepare) {
        Fill(atFirst);
    }
    T* Pop() {
        if (free.empty()) Fill(whenEmpty);
        T* element = free.back();
        free.pop_back();
        ++used;
        return element;
    }
    void Push(T* element) {
        free.push_back(element);
        --used;
    }
    int Used() const { return used; }

private:
    void Fill(size_t count) {
        auto& block = blocks.emplace_back(std::make_unique<T[]>(count));
        total += count;
        free.reserve(total); // so that nothing that comes back takes memory
        for (size_t i = count; i-- > 0;) {
            prepare(block[i]);
            free.push_back(&block[i]);
        }
    }

    const size_t whenEmpty;
    void (*const prepare)(T&);
    std::vector<std::unique_ptr<T[]>> blocks;
    std::vector<T*> free;
    size_t total = 0;
    int used = 0;
};

struct SharedBySequences {
    OverseerPool<OrrinEventTriggerPoint> triggerPoints{20000, 2000, [](OrrinEventTriggerPoint&) {}};
    OverseerPool<TriggerPointList> triggerPointLists{20000, 2000, [](TriggerPointList& list) { list.reserve(8); }};
    OverseerPool<OrrinSequence::IgnoredEventEntry> ignoredEventEntries{20, 16,
                                                                       [](OrrinSequence::IgnoredEventEntry&) {}};
    OverseerPool<OrrinOverseer::PropertyComponentList> propertyComponentLists{
        100, 20, [](OrrinOverseer::PropertyComponentList& list) { list.reserve(8); }};

    std::unordered_map<std::string, uint64_t> playCounts; // by name of the sequence
    uint64_t maximumPlayCount = 0;
    int activeSequences = 0;
    int allocatedFramesThisFrame = 0;
    int64_t currentFrame = -1;
};

static SharedBySequences& Shared() {
    static auto* shared = new SharedBySequences; // sequences may go after everything with static storage
    return *shared;
}

void OrrinOverseer::RegisterSequence(OrrinSequence&) { ++Shared().activeSequences; }
void OrrinOverseer::UnregisterSequence(OrrinSequence&) { --Shared().activeSequences; }

void OrrinOverseer::RegisterSequencePlay(const OrrinSequence& sequence, bool forcefulWarmup) {
    uint64_t& count = Shared().playCounts[sequence.Name()];
    count += forcefulWarmup ? 10 : 1;
    Shared().maximumPlayCount = std::max(Shared().maximumPlayCount, count);
}

int OrrinOverseer::GetAllocatedWarmupFrames(const OrrinSequence& sequence, int maxFrames) {
    SharedBySequences& shared = Shared();
    if (shared.currentFrame != Engine::Clock::FrameCount()) {
        shared.currentFrame = Engine::Clock::FrameCount();
        shared.allocatedFramesThisFrame = 0;
    }
    if (shared.allocatedFramesThisFrame >= MaximumSequenceWarmupFramesPerFrame) return 0;

    auto found = shared.playCounts.find(sequence.Name());
    const uint64_t count = found == shared.playCounts.end() ? 0 : found->second;
    const double ratio =
        shared.maximumPlayCount ? static_cast<double>(count) / static_cast<double>(shared.maximumPlayCount) : 1;
    const int share = std::max(1, MaximumSequenceWarmupFramesPerFrame / std::max(1, shared.activeSequences));
    const int allocated = std::min(maxFrames, Engine::ToInt(std::ceil(share / (1.5 - ratio))));
    shared.allocatedFramesThisFrame += allocated;
    return allocated;
}

OrrinEventTriggerPoint* OrrinOverseer::PopTriggerPoint(int frame, EOrrinEventTriggerPointType type,
                                                       OrrinEvent* sequencerEvent) {
    OrrinEventTriggerPoint* point = Shared().triggerPoints.Pop();
    point->Initialize(frame, type, sequencerEvent);
    point->isPooled = false;
    return point;
}

void OrrinOverseer::PushTriggerPoint(OrrinEventTriggerPoint* point) {
    if (!point) return;
    point->Reset();
    point->isPooled = true;
    Shared().triggerPoints.Push(point);
}

TriggerPointList* OrrinOverseer::PopTriggerPointList() { return Shared().triggerPointLists.Pop(); }

void OrrinOverseer::PushTriggerPointList(TriggerPointList* list) {
    if (!list) return;
    for (OrrinEventTriggerPoint* point : *list) PushTriggerPoint(point);
    list->clear();
    Shared().triggerPointLists.Push(list);
}

OrrinSequence::IgnoredEventEntry* OrrinOverseer::PopIgnoredEventEntry(OrrinEvent* evnt, int ignoreCount) {
    OrrinSequence::IgnoredEventEntry* entry = Shared().ignoredEventEntries.Pop();
    entry->Initialize(evnt, ignoreCount);
    return entry;
}

void OrrinOverseer::PushIgnoredEventEntry(OrrinSequence::IgnoredEventEntry* entry) {
    if (!entry) return;
    entry->Reset();
    Shared().ignoredEventEntries.Push(entry);
}

OrrinOverseer::PropertyComponentList* OrrinOverseer::PopPropertyComponentList() {
    return Shared().propertyComponentLists.Pop();
}

void OrrinOverseer::PushPropertyComponentList(PropertyComponentList* list) {
    if (!list) return;
    list->clear();
    Shared().propertyComponentLists.Push(list);
}

OrrinOverseer::Used OrrinOverseer::GetUsed() {
    SharedBySequences& shared = Shared();
    return {shared.triggerPoints.Used(), shared.triggerPointLists.Used(), shared.ignoredEventEntries.Used(),
            shared.propertyComponentLists.Used()};
}

}
