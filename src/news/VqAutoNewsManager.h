#pragma once

#include "news/AutoNewsManager.h"

namespace Brenvik::Velmora {

/// The game's name for the news that open by themselves.
class VqAutoNewsManager : public AutoNewsManager {};

}
