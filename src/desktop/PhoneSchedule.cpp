#include "desktop/PhoneSchedule.h"

#include "engine/time/Clock.h"

namespace Brenvik::Velmora {

using namespace Engine;

namespace {

constexpr const char* WeeklyKey = "everyWeek";
constexpr int MostMinutes = 7 * 24 * 60;

Json EventFrom(const Json& weekly, DateTime start) {
    const Json rule = weekly[WeeklyKey];
    const int days = rule.Has("days") ? std::clamp(rule["days"].AsInt(), 1, 7) : 7;
    Json event = weekly.Copy();
    event.Remove(WeeklyKey);
    event.Set("eId", weekly["eId"].AsText() + start.ToText("-yyyyMMdd"));
    event.Set("sT", start.UnixMilliseconds());
    event.Set("eT", start.AddDays(days).UnixMilliseconds());
    if (const Json turns = rule["turns"]; turns.Count() > 0) {
        const int64_t week = (start - DateTime::Least).ticks / TimeSpan::FromDays(7).ticks;
        const Json turn = turns[static_cast<int>(week % turns.Count())];
        for (const std::string& name : turn.Names()) event.Set(name, turn[name]);
    }
    return event;
}

}

std::string PhoneSchedule::Fill(const std::string& configuration, DateTime firstStart) {
    validFrom = DateTime::Least;
    validUntil = DateTime::Most;
    const Json document = Json::TryParse(configuration);
    if (!document.IsObject()) return configuration;
    HoldBack(document, firstStart);

    // The game reads the times of events as the wall clock shows them.
    const DateTime today = Clock::LocalNow().Date().WithKind(DateTime::Kind::Utc);
    Json extension = document["ext"];
    for (const std::string& name : extension.Names()) {
        if (extension[name].IsArray()) extension.Set(name, FillList(extension[name], today));
    }
    if (Json window = extension["gE"]["sKSP"]; window.Has(WeeklyKey)) {
        const DateTime nextMonday = today.AddDays(7 - (today.DayOfWeek() + 6) % 7);
        window.Set("eTime", nextMonday.ToText("yyyy-MM-ddTHH:mm:ss"));
    }
    return document.ToText();
}

void PhoneSchedule::HoldBack(const Json& document, DateTime firstStart) {
    const TimeSpan age = Clock::UtcNow() - firstStart;
    const Json minutes = document["newcomerMinutes"];
    for (const std::string& name : minutes.Names()) {
        const TimeSpan left = TimeSpan::FromMinutes(std::clamp(minutes[name].AsInt(), 0, MostMinutes)) - age;
        if (age.ticks < 0 || left.ticks <= 0 || !document["ext"].Has(name)) continue;
        document["ext"].Remove(name);
        validUntil = std::min(validUntil, Clock::LocalNow() + left);
    }
}

Json PhoneSchedule::FillList(const Json& entries, DateTime today) {
    Json filled = Json::Array();
    for (const Json& entry : entries.Items()) {
        if (!entry.Has(WeeklyKey)) {
            filled.Add(entry);
        } else {
            const int firstDay = std::clamp(entry[WeeklyKey]["firstDay"].AsInt(), 0, 6);
            const DateTime start = today.AddDays(-((today.DayOfWeek() + 13 - firstDay) % 7));
            filled.Add(EventFrom(entry, start.AddDays(7))); // first, since a reader may stop at the one that runs
            filled.Add(EventFrom(entry, start));
            validFrom = std::max(validFrom, start);
            validUntil = std::min(validUntil, start.AddDays(7));
        }
    }
    return filled;
}

bool PhoneSchedule::IsOutdated() const {
    const DateTime now = Clock::LocalNow();
    return now < validFrom || now >= validUntil;
}

}
