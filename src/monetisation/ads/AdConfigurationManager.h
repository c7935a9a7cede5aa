#pragma once

#include <vector>

#include "core/events/EventBus.h"
#include "engine/time/Clock.h"

namespace Engine {
class Json;
}

namespace Brenvik {
class AppSession;
class GridManager;
}

namespace Brenvik::Velmora {

class AdManager;
class AdPlugin;

/// When an advert may be loaded and shown. A new player sees none for some sessions or minutes; after that, loads and
/// shows are spaced by lists of time-outs, which begin again with each session. Only time in the foreground counts.
class AdConfigurationManager : public Engine::Object {
public:
    static constexpr int DefaultFirstAdPrepareSkippedSessions = 2;
    static constexpr int DefaultFirstAdPrepareTimeout = 300; // seconds, like all times here
    static inline const std::vector<int> DefaultAdPrepareTimeouts{20, 120};
    static inline const std::vector<int> DefaultAdShowTimeouts{20, 120};

    Engine::Wired<AdPlugin> adPlugin;
    Engine::Wired<EventBus> eventBus;
    Engine::Wired<GridManager> gridManager;
    Engine::Wired<AdManager> adManager;
    Engine::Wired<AppSession> appSession;

    virtual void Init();
    virtual void OnUpdate();
    virtual void OnAppPause();
    virtual void OnAppResume();
    virtual void OnNewSession(Engine::Value) { ResetTimeouts(); }

    virtual bool AdReady() const;
    /// Ends a load. False also moves the time-out for the next load on.
    virtual void SetAdReady(bool value);
    bool AdShown() const { return adShown; }
    /// False if an advert is being loaded or is there already.
    virtual bool PrepareAd();
    virtual void ShowAd();
    virtual void HideAd() { adShown = false; }

protected:
    virtual const char* TicksSpentInAppKey() const = 0;
    virtual const char* CanStartShowingAdsKey() const = 0;
    virtual void UpdateGridData(const Engine::Json& gridData) = 0;

    float TimeFromAppStart() const;
    float TimeFromAppResume() const;
    bool IsShowTimeoutOver() const { return TimeFromAppStart() > nextAdShowTime; }

    // A list that is empty or has a negative item is ignored. A new one counts from the next advert or session on.
    void UpdateAdShowTimeouts(const Engine::Json& timeouts);
    void UpdateAdPreloadTimeouts(const Engine::Json& timeouts);
    /// Unless both are given, both go back to their defaults.
    void UpdateFirstAdPrepareConditions(const Engine::Json& timeout, const Engine::Json& skippedSessions);

private:
    void OnGridChange(Engine::Value);
    bool IsFirstAdDue() const;
    void ResetTimeouts();
    void AdvanceAdTimeout();
    void AdvanceAdPreloadTimeout();
    float CalculateShowTimeout() const;
    float CalcualtePreloadTimeout() const;

    std::vector<int> adShowTimeouts = DefaultAdShowTimeouts;
    std::vector<int> adPrepareTimeouts = DefaultAdPrepareTimeouts;
    size_t adShowTimeoutIndex = 0;
    size_t adPrepareTimeoutIndex = 0;
    float nextAdShowTime = 0; // both by `TimeFromAppStart`
    float nextAdPrepareTime = 0;

    int firstAdPrepareSkippedSessions = DefaultFirstAdPrepareSkippedSessions;
    int firstAdPrepareTimeout = DefaultFirstAdPrepareTimeout;
    bool canStartPreparingAd = false;
    int64_t ticksSpentInAppInPreviousLiveStates = 0;
    Engine::Stopwatch initStopWatch;
    Engine::Stopwatch resumeStopWatch;

    bool adPreloading = false;
    bool adReadyInternal = false;
    bool adShown = false;
};

}
