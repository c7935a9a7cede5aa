/*
 * Declares the one call that registers the partner offers' classes.
 */
#pragma once

namespace Brenvik::Velmora {

void RegisterPartnerOffers();

}
