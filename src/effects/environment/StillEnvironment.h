#pragma once

#include "effects/environment/EnvironmentConfig.h"
#include "engine/objects/Component.h"

namespace Brenvik::Velmora {

/// Shades a picture that stands for itself, such as a poster. While it is enabled its description holds for all that is
/// drawn, and distances count from z 0.
class StillEnvironment : public Engine::Component {
public:
    EnvironmentConfig environmentConfig;

    void WhenContentLoaded() override { environmentConfig.TakeColoursFromLook(); }
    void WhenEnabled() override { EachLateFrame(); }
    void EachLateFrame() override;

    static void Register();
};

}
