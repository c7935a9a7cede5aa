/*
 * Reads one feature's flag from each grid. Registration comes after the name is set, because the
 * dispatcher may call UpdateGridConfig during the constructor.
 */
#include "core/config/KillSwitch.h"

#include "core/config/ConfigDispatcher.h"
#include "engine/values/Json.h"

namespace Brenvik {

KillSwitch::KillSwitch(std::string featureShortName, ConfigDispatcher& dispatcher)
    : featureShortNameKillSwitch(std::move(featureShortName)) {
    dispatcher.AddGridListenerAndUpdate(this);
}

void KillSwitch::UpdateGridConfig(const Engine::Json& grid) {
    isKillSwitchActive = grid["ext"]["gE"][featureShortNameKillSwitch].AsBool();
}

}
