/*
 * Calls `Register` of the five advert, store and gate plugins in turn; a new plugin needs its own
 * line here to join them.
 */
#include "monetisation/Register.h"

#include "monetisation/ads/AdPlugin.h"
#include "monetisation/ads/VideoClipPlugin.h"
#include "monetisation/gates/AntiAddictionPlugin.h"
#include "monetisation/gates/GatePlugin.h"
#include "monetisation/purchases/StorePlugin.h"

namespace Brenvik::Velmora {

void RegisterMonetisation() {
    AdPlugin::Register();
    StorePlugin::Register();
    VideoClipPlugin::Register();
    GatePlugin::Register();
    AntiAddictionPlugin::Register();
}

}
