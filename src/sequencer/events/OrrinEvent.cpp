/*
 * Holds what the kinds of event share: flags, conditions and the link to a track group. Initialize
 * prepares the event's own conditions, while the group is linked by a separate call that a derived
 * class makes. Until then ConditionsMet goes by the event's own conditions alone.
 */
#include "sequencer/events/OrrinEvent.h"

#include "engine/registry/Class.h"
#include "sequencer/OrrinSequence.h"
#include "sequencer/events/OrrinTrackGroup.h"

namespace Pentaro::Orrin {

std::string OrrinEvent::ToString() const {
    return SceneObjectComponent::ToString() + " (" + std::to_string(InstanceId()) + ")";
}

void OrrinEvent::Set(Internal::OrrinEventFlags flag, bool value) {
    // Works on int because a scoped enumeration has no bit operators. Clearing TrackEnabled (2) in
    // 3 leaves 1; setting it again gives 1 | 2 = 3.
    const int bit = static_cast<int>(flag), others = static_cast<int>(flags) & ~bit;
    flags = static_cast<Internal::OrrinEventFlags>(value ? others | bit : others);
}

void OrrinEvent::Initialize(OrrinSequence& sequence) {
    // By reference, so that the stored conditions are initialized and not copies.
    for (OrrinCondition& condition : conditions) condition.Initialize(sequence);
}

void OrrinEvent::InitializeTrackGroupConditions(OrrinSequence& sequence) {
    // Whole division: with two tracks to a group, tracks 4 and 5 both give group 2. The group must
    // exist in the sequence, as the index is not checked.
    trackGroup = sequence.TrackGroups()[static_cast<size_t>(trackIndex / OrrinTrackGroup::TrackCount)];
}

bool OrrinEvent::ConditionsMet() const {
    auto holds = [](const OrrinCondition& condition) { return condition.IsTrue(); };
    // An empty list holds, so an event without conditions always passes this part.
    return (!trackGroup || std::ranges::all_of(trackGroup->trackConditions, holds)) &&
           std::ranges::all_of(conditions, holds);
}

void OrrinEvent::Register() {
    using Flags = Internal::OrrinEventFlags;
    Engine::Enumeration<Flags>(
        "OrrinEventFlags",
        {{"Enabled", Flags::Enabled}, {"TrackEnabled", Flags::TrackEnabled}, {"Default", Flags::Default}});
    // The empty base class is registered here, ahead of OrrinEvent, which names it as its base.
    Engine::Class<OrrinComponent, SceneObjectComponent>("OrrinComponent");
    Engine::Class<OrrinEvent, OrrinComponent>("OrrinEvent")
        .Field("startFrame", &OrrinEvent::startFrame)
        .Field("subTrackIndex", &OrrinEvent::subTrackIndex)
        .Field("trackIndex", &OrrinEvent::trackIndex)
        .Field("conditions", &OrrinEvent::conditions)
        .Field("flags", &OrrinEvent::flags);
}

}
