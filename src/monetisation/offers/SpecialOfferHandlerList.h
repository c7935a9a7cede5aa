/*
 * Names the sale handler list that holds special offer handlers.
 */
#pragma once

#include "monetisation/sales/SaleHandler.h"

namespace Brenvik::Velmora {

class SpecialOfferHandler;

using SpecialOfferHandlerList = SaleHandlerList<SpecialOfferHandler>;

}
