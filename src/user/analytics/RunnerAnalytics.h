#pragma once

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class BoxesManager;
class VqBigQueryTracker;
class VqCurrencyManager;

/// Not built yet: the analytics events of a run.
class RunnerAnalytics : public Engine::Object {
public:
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<BoxesManager> boxesManager;
};

}
