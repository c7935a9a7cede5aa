#pragma once

#include "run/track/StageData.h"

namespace Brenvik::Velmora {

class BossData;

/// The stage that is played during a world's boss fight.
class BossStageData : public StageData {
public:
    Engine::Ref<BossData> bossData;
};

}
