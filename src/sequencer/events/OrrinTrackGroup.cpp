#include "sequencer/events/OrrinTrackGroup.h"

#include "engine/registry/Class.h"

namespace Pentaro::Orrin {

void OrrinTrackGroup::Initialize(OrrinSequence& sequence) {
    for (OrrinCondition& condition : trackConditions) condition.Initialize(sequence);
}

void OrrinTrackGroup::Register() {
    using Mode = EOrrinTrackGroupMode;
    Engine::Enumeration<Mode>(
        "EOrrinTrackGroupMode",
        {{"Extended", Mode::Extended}, {"Optimized", Mode::Optimized}, {"Collapsed", Mode::Collapsed}});
    Engine::Class<OrrinTrackGroup, OrrinComponent>("OrrinTrackGroup")
        .Field("overrideTargetsParameterIndex", &OrrinTrackGroup::overrideTargetsParameterIndex)
        .Field("trackGroupMode", &OrrinTrackGroup::trackGroupMode)
        .Field("audioTrack", &OrrinTrackGroup::audioTrack)
        .Field("propertyTrack", &OrrinTrackGroup::propertyTrack)
        .Field("target", &OrrinTrackGroup::target)
        .Field("trackConditions", &OrrinTrackGroup::trackConditions)
        .Field("trackIndex", &OrrinTrackGroup::trackIndex);
}

}
