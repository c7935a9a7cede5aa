#pragma once

#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

/// Not built yet: all worlds and their stages.
class UniverseData : public Engine::Asset {
public:
    static void Register();
};

}
