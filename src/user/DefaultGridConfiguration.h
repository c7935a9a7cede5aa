#pragma once

#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

/// Not built yet: the tables that count until downloaded ones arrive.
class DefaultGridConfiguration : public Engine::Asset {
public:
    void Init() {}

    static void Register();
};

}
