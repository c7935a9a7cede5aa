#pragma once

namespace Brenvik::Velmora {

class SpecialEventsStateController;
class VqBigQueryTracker;
struct GoalState;

enum class SpecialEventBqType : int { Show, Click, Claim, Progress };

/// Reports missions to analytics, with the time that they have left.
class SpecialEventsBqController {
public:
    SpecialEventsBqController(VqBigQueryTracker& tracker, const SpecialEventsStateController& missions)
        : bqTracker(tracker), specialEventsStateController(missions) {}

    void SendSpecialEventBqEvent(SpecialEventBqType type, const GoalState& goal, const std::string& screenName,
                                 int change) const;

private:
    /// In seconds; 0 for a mission that is gone.
    int64_t GetTimeLeftOfEvent(const GoalState& goal) const;

    VqBigQueryTracker& bqTracker;
    const SpecialEventsStateController& specialEventsStateController;
};

}
