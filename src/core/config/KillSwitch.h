#pragma once

#include <string>

#include "core/config/ConfigListeners.h"

namespace Brenvik {

class ConfigDispatcher;

/// Lets the remote configuration switch one feature off: "ext", "gE", then the feature's short name.
class KillSwitch : public UpdateGridConfigListener {
public:
    KillSwitch(std::string featureShortName, ConfigDispatcher& dispatcher);

    bool IsFeatureKillSwitched() const { return isKillSwitchActive; }
    void UpdateGridConfig(const Engine::Json& grid) override;

private:
    std::string featureShortNameKillSwitch;
    bool isKillSwitchActive = false;
};

}
