/*
 * Builds the score and token events that the tests deliver as configuration. Each builder parses a
 * fixed JSON body and then sets the id, the start and the end, with times counted by InHours from
 * the moment of the call. The result is a fresh value, which a test may alter with a further Set
 * before it delivers it.
 */
#pragma once

#include "engine/time/Clock.h"
#include "engine/values/Json.h"

/// Entries of "scEs" and "tEs" whose art the stand-in phone has.
namespace Brenvik::Velmora {

using Engine::Json;

// The local wall clock is relabelled as UTC, not converted: at noon, InHours(-1) is the stamp of
// 11:00 UTC on that date. A call after the clock has moved gives another value.
inline int64_t InHours(double hours) {
    return Engine::Clock::LocalNow().AddHours(hours).WithKind(Engine::DateTime::Kind::Utc).UnixMilliseconds();
}

/// Three milestones at 1000, 3000 and 6000. It runs for two more days.
inline Json SampleEvent(const std::string& id = "s7") {
    // Milestones name their rewards by "rId". The first two share reward 3 as "pR", so whoever
    // claims both meets a part already owned. The third names a fallback 99 that the list does not
    // have.
    Json event = Json::Parse(R"({
      "nES": "begins", "nEE": "ends", "bPAP": {"t": "CURRENCY", "v": "coins", "a": 300},
      "sD": {"pMU": "https://velmora.invalid/events/aurora/empty.mesh", "hTU": "https://velmora.invalid/events/aurora/paper.png",
             "bTU": "https://velmora.invalid/events/aurora/paper.png", "bPTU": "https://velmora.invalid/events/aurora/paper.png"},
      "mSRs": [
        {"rId": 1, "iU": "https://velmora.invalid/events/icons/gems.png", "r": {"t": "CURRENCY", "v": "gems"}},
        {"rId": 2, "iU": "https://velmora.invalid/events/icons/gems.png", "r": {"t": "CURRENCY", "v": "premium-box"}},
        {"rId": 3, "iU": "https://velmora.invalid/events/icons/gems.png", "r": {"t": "UNLOCK", "v": "Kasimo1-3"}}],
      "ms": [
        {"mI": 1, "sG": 1000, "fR": {"rId": 1, "a": 500}, "pR": {"rId": 3, "a": 1}, "fbR": {"rId": 1, "a": 200}, "aVs": 1},
        {"mI": 2, "sG": 3000, "fR": {"rId": 2, "a": 2}, "pR": {"rId": 3, "a": 1}, "fbR": {"rId": 1, "a": 200}, "aVs": 1},
        {"mI": 3, "sG": 6000, "fR": {"rId": 1, "a": 5}, "pR": {"rId": 1, "a": 9}, "fbR": {"rId": 99, "a": 1}, "aVs": 1}]})");
    return event.Set("eId", id).Set("sT", InHours(-1)).Set("eT", InHours(48));
}

/// It began an hour ago. Tests begin on a Thursday at noon.
inline Json LeafEvent(const std::string& id = "leaf", double hoursLeft = 240) {
    Json event = Json::Parse(R"({
      "tId": "leaf", "sP": 0.5, "tTCH": "#FFF", "nES": "begins", "nEE": "ends", "nDU": "twice",
      "dUST": "9:05", "dUET": "18:00", "hCH": "#12345", "mC": {},
      "tRs": [{"pC": "seasonal-tokens", "pA": 100, "eM": true, "r": {"t": "UNLOCK", "v": "Kasimo2", "a": 1}},
              {"pC": "seasonal-tokens", "pA": 10, "r": {"t": "CURRENCY", "v": "coins", "a": 500}},
              {"pC": "video", "pA": 9, "r": {"t": "CURRENCY", "v": "seasonal-tokens", "a": 5}}]})");
    for (const char* key : {"tTU", "hTU", "bTU"}) event.Set(key, "https://velmora.invalid/events/leaf/token.png");
    for (const char* key : {"pMU", "rBMU"}) event.Set(key, "https://velmora.invalid/events/leaf/token.mesh");
    // Only "eId" follows the argument; "tId" stays the same for every event built here.
    return event.Set("eId", id).Set("sT", InHours(-1)).Set("eT", InHours(hoursLeft));
}

}
