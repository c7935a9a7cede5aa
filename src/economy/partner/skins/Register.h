/*
 * Declares the one call that registers the partner skin classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterPartnerSkins();

}
