#include "user/Register.h"

#include "user/DefaultGridConfiguration.h"
#include "user/services/VqAppPlugin.h"
#include "user/services/VqGameWallPlugin.h"

namespace Brenvik::Velmora {

void RegisterUser() {
    VqAppPlugin::Register();
    VqGameWallPlugin::Register();
    DefaultGridConfiguration::Register();
}

}
