/*
 * Describes the camera framing to the registry, first the record with the four settings, then the
 * world's record that holds one such set as its `normalConfig`.
 */
#include "run/track/CameraFollowPlayerConfig.h"

#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

void CameraFollowPlayerConfig::Register() {
    Engine::RecordClass<CameraConfig>("CameraConfig")
        .Field("fov", &CameraConfig::fov)
        .Field("lookAtOffset", &CameraConfig::lookAtOffset)
        .Field("positionOffset", &CameraConfig::positionOffset)
        .Field("cameraClamp", &CameraConfig::cameraClamp);
    Engine::RecordClass<CameraFollowPlayerConfig>("CameraFollowPlayerConfig")
        .Field("normalConfig", &CameraFollowPlayerConfig::normalConfig);
}

}
