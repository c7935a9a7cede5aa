#pragma once

#include "core/config/GridManager.h"

namespace Brenvik::Velmora {

/// Not built yet: the remote configuration, with the addresses of the game's legal pages.
class VqGridManager : public GridManager {};

}
