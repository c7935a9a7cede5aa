#include "effects/environment/StillEnvironment.h"

#include "effects/environment/EnvironmentShading.h"
#include "engine/registry/Class.h"

namespace Brenvik::Velmora {

using namespace Engine;

void StillEnvironment::EachLateFrame() {
    EnvironmentShading::Write(environmentConfig);
    EnvironmentShading::WriteCharacterZ(0);
    EnvironmentShading::WriteCurvature(EnvironmentShading::CurvatureAt(environmentConfig, 0),
                                       1 / environmentConfig.worldCurvatureDistance);
}

void StillEnvironment::Register() {
    Class<StillEnvironment, Component>("StillEnvironment")
        .Field("environmentConfig", &StillEnvironment::environmentConfig);
}

}
