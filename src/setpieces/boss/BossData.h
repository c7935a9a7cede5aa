#pragma once

#include "engine/objects/Asset.h"

namespace Brenvik::Velmora {

/// Not built yet: the tuning of one boss.
class BossData : public Engine::Asset {
public:
    bool HasCagedCharacter() const { return false; }
    bool HasBossFight() const { return false; }
};

}
