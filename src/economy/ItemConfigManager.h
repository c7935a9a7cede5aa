#pragma once

#include "core/config/ConfigDispatcher.h"

namespace Brenvik::Velmora {

/// Not built yet: downloads the tables of items. Without it the built-in ones count.
class ItemConfigManager : public ItemConfigSource {};

}
