#include "core/Register.h"

#include "core/config/GridPlugin.h"
#include "core/localisation/LocalizationAsset.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/DisplayObstructionsProvider.h"

namespace Brenvik {

void RegisterCore() {
    AppPlugin::Register();
    GridPlugin::Register();
    DisplayObstructionsProvider::Register();
    LocalizationAsset::Register();
}

}
