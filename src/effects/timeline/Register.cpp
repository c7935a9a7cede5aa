#include "effects/timeline/Register.h"

#include "effects/timeline/MaterialTracks.h"
#include "effects/timeline/MemberTrack.h"
#include "effects/timeline/PlayAudioEventTrack.h"
#include "effects/timeline/SceneTracks.h"
#include "effects/timeline/SteeringTracks.h"
#include "effects/timeline/TimelinePlaybackComponent.h"
#include "effects/timeline/TimelineReader.h"
#include "effects/timeline/TweenTracks.h"

namespace Brenvik {

void RegisterTimelineTracks() {
    TrackAssetBase::Register();
    MemberTrack::Register();
    PlayableTrack::Register();
    PlayAudioEventTrack::Register();
    RegisterTweenTracks();
    RegisterSceneTracks();
    RegisterSteeringTracks();
    RegisterMaterialTracks();
    TimelineShaderComponent::Register();
    TimelinePlaybackComponent::Register();
    TimelineReader::Register();
}

}
