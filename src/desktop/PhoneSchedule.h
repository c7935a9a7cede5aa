#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/Json.h"

namespace Brenvik::Velmora {

/// Keeps the live events of the stand-in phone's configuration around the current date, as a server's staff would.
///
/// An entry of a list in "ext" that has `"everyWeek": {"firstDay": 2, "days": 5}` stands for two: that of the coming
/// week and that of the present one. Their "sT" and "eT" are local midnights, and their "eId" ends in the date of the
/// start. Monday is day 0; `{}` is the whole week from Monday. `"turns": [{}, {"ms": [...]}]` beside the days has
/// members that take the place of the entry's own, in turn from week to week. The partner's skin shop, "gE"."sKSP", can
/// say it too: then it closes with the week.
///
/// With `"newcomerMinutes": {"sOV2": 10}` beside "ext", that list is held back for so long after the game's first
/// start, so that a new player meets one thing at a time.
class PhoneSchedule {
public:
    /// The text of the configuration for today. One that is no JSON stays as it is.
    std::string Fill(const std::string& configuration, Engine::DateTime firstStart = Engine::DateTime::Least);
    /// Whether a weekly event has begun or a list has become due since the last `Fill`, or the clock was set back
    /// before an event's start.
    bool IsOutdated() const;

private:
    void HoldBack(const Engine::Json& document, Engine::DateTime firstStart);
    Engine::Json FillList(const Engine::Json& entries, Engine::DateTime today);

    Engine::DateTime validFrom = Engine::DateTime::Least, validUntil = Engine::DateTime::Most;
};

}
