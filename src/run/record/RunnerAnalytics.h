#pragma once

#include <memory>

#include "engine/objects/Object.h"
#include "engine/values/Json.h"

namespace Brenvik {
class IBigQueryEventBuilder;
}

namespace Brenvik::Velmora {

class BoxesManager;
class RunnerStateData;
class VqBigQueryTracker;
class VqCurrencyManager;

/// The analytics events of a run. From its start to its end every event, whoever raises it, waits in the run's record,
/// so that playing pays for no text and no call of the phone. A record that is full hands its events over early.
class RunnerAnalytics : public Engine::Object {
public:
    static constexpr const char* Tag = "RunnerAnalytics";

    Engine::Wired<VqBigQueryTracker> bqTracker;
    Engine::Wired<VqCurrencyManager> currencyManager;
    Engine::Wired<BoxesManager> boxesManager;

    /// A run begins; not when it goes on after a crash or a gadget's choice.
    void OnEnter(const std::shared_ptr<RunnerStateData>& run);
    /// Hands over the events so far.
    void OnAppPause(RunnerStateData& run) { AddAndSendCachedBQEvents(run); }
    /// The run is settled: its statistics are reported, and events wait no longer.
    void OnExit(RunnerStateData& run);

    void AddBoostCurrencyConsumed(const RunnerStateData& run, const std::string& currencyId,
                                  const std::string& eventId);
    /// `price` is negative.
    void AddContinueRunCurrencyEvent(const RunnerStateData& run, int price);
    void AddAndSendContinueRunInfoEvent(const RunnerStateData& run, bool videoOffer);
    void AddHighscoreEvent(const RunnerStateData& run);
    void AddRunCurrencyChanged(const std::string& currencyId, int64_t amount, int64_t balance,
                               const RunnerStateData& run, const std::string& eventId = "");
    void AddRunDMSkinPartChanged(int amount, const std::string& source, const RunnerStateData& run);

private:
    std::shared_ptr<IBigQueryEventBuilder> CreateRunBuilder(const char* groupId, const std::string& eventId, bool force,
                                                            const RunnerStateData& run);
    void RunFinish(const RunnerStateData& run);
    void AddRunDuration(const RunnerStateData& run);
    void AddBlockDetails(const RunnerStateData& run);
    void AddAndSendCachedBQEvents(RunnerStateData& run);
    Engine::Json Statistics(const RunnerStateData& run) const;
    int RaccoonsNeeded(const RunnerStateData& run) const;
};

}
