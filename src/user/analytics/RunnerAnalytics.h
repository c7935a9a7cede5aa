#pragma once

#include <memory>

#include "engine/objects/Object.h"

namespace Brenvik::Velmora {

class BoxesManager;
class VqBigQueryTracker;
class VqCurrencyManager;
class RunnerStateData;

/// Not built yet: the analytics events of a run.
class RunnerAnalytics : public Engine::Object {
public:
    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<BoxesManager> boxesManager;

    void OnEnter(const std::shared_ptr<RunnerStateData>&) {}
    void OnAppPause(RunnerStateData&) {}
    void OnExit(RunnerStateData&) {}
    void AddRunCurrencyChanged(const std::string& /*currencyId*/, int /*amount*/, int /*balance*/,
                               const RunnerStateData&, const std::string& /*eventId*/) {}
    void AddBoostCurrencyConsumed(const RunnerStateData&, const std::string& /*currencyId*/,
                                  const std::string& /*eventId*/) {}
    void AddContinueRunCurrencyEvent(const RunnerStateData&, int /*price*/) {}
    void AddAndSendContinueRunInfoEvent(const RunnerStateData&, bool /*afterVideo*/) {}
    void AddHighscoreEvent(const RunnerStateData&) {}
    void AddRunDMSkinPartChanged(int /*amount*/, const std::string& /*source*/, const RunnerStateData&) {}
};

}
