/*
 * Declares the call that registers the native adverts' component classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterPartnerAds();

}
