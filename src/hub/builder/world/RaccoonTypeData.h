#pragma once

#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

/// Not built yet: the templates of one kind of raccoon worker.
class RaccoonTypeData : public Engine::Asset {};

}
