#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// A count of 100 ns. The smallest and the largest stand for "none"; sums stop there instead of running over.
struct TimeSpan {
    int64_t ticks = 0;

    static constexpr int64_t PerMillisecond = 10'000, PerSecond = 10'000'000, PerMinute = 60 * PerSecond,
                             PerHour = 60 * PerMinute, PerDay = 24 * PerHour;
    static const TimeSpan Least, Most;
    static constexpr TimeSpan FromTicks(int64_t ticks) { return {ticks}; }
    static TimeSpan FromMilliseconds(double value);
    static TimeSpan FromSeconds(double value);
    static TimeSpan FromMinutes(double value);
    static TimeSpan FromHours(double value);
    static TimeSpan FromDays(double value);

    int Days() const { return static_cast<int>(ticks / PerDay); }
    int Hours() const { return static_cast<int>(ticks / PerHour % 24); }
    int Minutes() const { return static_cast<int>(ticks / PerMinute % 60); }
    int Seconds() const { return static_cast<int>(ticks / PerSecond % 60); }
    int Milliseconds() const { return static_cast<int>(ticks / PerMillisecond % 1000); }
    double TotalDays() const { return static_cast<double>(ticks) / PerDay; }
    double TotalHours() const { return static_cast<double>(ticks) / PerHour; }
    double TotalMinutes() const { return static_cast<double>(ticks) / PerMinute; }
    double TotalSeconds() const { return static_cast<double>(ticks) / PerSecond; }
    double TotalMilliseconds() const { return static_cast<double>(ticks) / PerMillisecond; }

    /// [-][d.]hh:mm[:ss[.fffffff]]
    static std::optional<TimeSpan> Parse(std::string_view text);
    std::string ToText() const; // [-][d.]hh:mm:ss[.fffffff]

    friend auto operator<=>(TimeSpan, TimeSpan) = default;
    friend TimeSpan operator+(TimeSpan a, TimeSpan b); // saturates
    friend TimeSpan operator-(TimeSpan a, TimeSpan b);
    TimeSpan operator-() const;
};
inline constexpr TimeSpan TimeSpan::Least{INT64_MIN}, TimeSpan::Most{INT64_MAX};

/// Ticks since 0001-01-01 with a kind. Comparing and subtracting look at the ticks alone: dates compare as they read.
class DateTime {
public:
    enum class Kind : uint8_t { Unspecified, Utc, Local };

    constexpr DateTime() = default; // the smallest date
    constexpr explicit DateTime(int64_t ticks, Kind kind = Kind::Unspecified) : ticks(ticks), kind(kind) {}
    /// Throws ArgumentOutOfRangeError when there is no such date.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, Kind kind = Kind::Unspecified);
    static const DateTime Least, Most;
    static const DateTime UnixStart;                            // 1970-01-01 UTC
    static DateTime FromUnixMilliseconds(int64_t milliseconds); // UTC; saturates

    constexpr int64_t Ticks() const { return ticks; }
    constexpr Kind GetKind() const { return kind; }
    DateTime WithKind(Kind value) const { return DateTime(ticks, value); }
    int64_t UnixMilliseconds() const;

    /// The stored 64-bit form: ticks in the low 62 bits, the kind above them (01 UTC, 00 unspecified). Local becomes
    /// UTC
    int64_t ToBinary() const;
    static DateTime FromBinary(int64_t value); // throws ArgumentError for ticks that are no date

    DateTime ToUtc() const;   // unspecified counts as local
    DateTime ToLocal() const; // unspecified counts as UTC

    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfYear() const;
    int DayOfWeek() const; // Sunday 0
    int Hour() const { return static_cast<int>(ticks / TimeSpan::PerHour % 24); }
    int Minute() const { return static_cast<int>(ticks / TimeSpan::PerMinute % 60); }
    int Second() const { return static_cast<int>(ticks / TimeSpan::PerSecond % 60); }
    DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::PerDay, kind); }
    TimeSpan TimeOfDay() const { return {ticks % TimeSpan::PerDay}; }

    DateTime AddDays(double days) const { return *this + TimeSpan::FromDays(days); }
    DateTime AddHours(double hours) const { return *this + TimeSpan::FromHours(hours); }
    DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

    /// Our own texts: MM/dd/yyyy HH:mm:ss and ISO 8601, also with slashes. With a zone mark the time becomes local,
    /// without one it stays.
    static std::optional<DateTime> Parse(std::string_view text);
    /// Exactly this pattern, as in "yyyyMMdd".
    static std::optional<DateTime> ParseExact(std::string_view text, std::string_view pattern);
    /// The letters y M d H m s and f, once for each digit, stand for parts of the date; all else stands for itself.
    /// Without a pattern: MM/dd/yyyy HH:mm:ss.
    std::string ToText(std::string_view pattern = {}) const;

    friend bool operator==(const DateTime& a, const DateTime& b) { return a.ticks == b.ticks; }
    friend auto operator<=>(const DateTime& a, const DateTime& b) { return a.ticks <=> b.ticks; }
    friend DateTime operator+(const DateTime& a, TimeSpan b); // saturates
    friend DateTime operator-(const DateTime& a, TimeSpan b);
    friend TimeSpan operator-(const DateTime& a, const DateTime& b) { return {a.ticks - b.ticks}; }

private:
    int64_t ticks = 0;
    Kind kind = Kind::Unspecified;
};
inline constexpr DateTime DateTime::Least{0}, DateTime::Most{3'155'378'975'999'999'999};
inline constexpr DateTime DateTime::UnixStart{621'355'968'000'000'000, DateTime::Kind::Utc};

}
