/*
 * Gathers the registration of the track's data types into one call, so that a caller need not know
 * them singly. Each type describes itself; this only runs those descriptions in turn, from the
 * camera framing to the track plan.
 */
#include "run/track/Register.h"

#include "run/track/CameraFollowPlayerConfig.h"
#include "run/track/LevelBlockData.h"
#include "run/track/RunConfiguration.h"
#include "run/track/StageData.h"
#include "run/track/UniverseData.h"
#include "run/track/WorldConfigurationRules.h"
#include "run/track/WorldData.h"
#include "run/track/notation/BlockBook.h"
#include "run/track/notation/StageLayout.h"
#include "run/track/notation/TrackPlan.h"

namespace Brenvik::Velmora {

void RegisterTrack() {
    CameraFollowPlayerConfig::Register();
    LevelBlockData::Register();
    StageLayout::Register();
    StageData::Register();
    WorldConfigurationRules::Register();
    WorldData::Register();
    UniverseData::Register();
    RunConfiguration::Register();
    BlockBook::Register();
    TrackPlan::Register();
}

}
