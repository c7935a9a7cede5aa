/*
 * Runs the registration of this layer's plugins, localisation classes and color pair helpers, once
 * per process. A static flag guards the whole sequence, so callers needn't know whether someone
 * else registered first.
 */
#include "core/Register.h"

#include "core/config/GridPlugin.h"
#include "core/helpers/ColorPairModuleHelpers.h"
#include "core/localisation/LocalizationAsset.h"
#include "core/localisation/Localizer.h"
#include "core/platform/AppPlugin.h"
#include "core/platform/AppShortcutPlugin.h"
#include "core/platform/DisplayObstructionsProvider.h"
#include "core/services/EmailPlugin.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/GameWallPlugin.h"
#include "core/services/PushPlugin.h"
#include "core/services/UserSupportPlugin.h"
#include "core/services/video/VideoGalleryPlugin.h"
#include "core/services/video/VideoPlaybackPlugin.h"

namespace Brenvik {

void RegisterCore() {
    static bool done = false;
    if (done) return;
    // Set before the work, so a nested call made during registration would return at once instead
    // of starting over.
    done = true;

    // A new class of this layer that must be registered needs its own call here.
    AppPlugin::Register();
    AppShortcutPlugin::Register();
    DisplayObstructionsProvider::Register();
    EmailPlugin::Register();
    GameCenterPlugin::Register();
    GameWallPlugin::Register();
    GridPlugin::Register();
    PushPlugin::Register();
    UserSupportPlugin::Register();
    VideoGalleryPlugin::Register();
    VideoPlaybackPlugin::Register();

    LocalizationAsset::Register();
    Localizer::Register();
    RegisterColorPairModuleHelpers();
}

}
