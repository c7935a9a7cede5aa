#pragma once

#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

/// Not built yet: whether this version tells what it brings.
class WhatsNewConfiguration : public Engine::Asset {
public:
    static void Register();
};

}
