#pragma once

#include "sequencer/events/OrrinTrack.h"

namespace Pentaro::Orrin {

/// The tracks of one animated scene object.
class OrrinTrackGroup : public OrrinComponent {
public:
    static constexpr int TrackCount = 2;
    enum class EOrrinTrackGroupMode : int { Extended, Optimized, Collapsed };

    int overrideTargetsParameterIndex = -1; // the actor list whose objects take the target's place
    EOrrinTrackGroupMode trackGroupMode = EOrrinTrackGroupMode::Extended; // for tools
    Engine::Ref<OrrinAudioTrack> audioTrack;
    Engine::Ref<OrrinPropertyTrack> propertyTrack;
    Engine::Ref<Engine::SceneObject> target; // for tools
    ConditionList trackConditions;           // of all its events
    int trackIndex = 0;                      // for tools

    void Initialize(OrrinSequence& sequence);

    static void Register();
};

}
