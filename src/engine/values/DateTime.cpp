#include "engine/values/DateTime.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>

#include "engine/base/Error.h"
#include "engine/values/Numbers.h"
#include "engine/values/Text.h"

namespace Engine {
namespace {

constexpr uint64_t TickBits = (uint64_t(1) << 62) - 1, UtcBit = uint64_t(1) << 62, LocalBit = uint64_t(1) << 63;
constexpr int64_t UnixStartTicks = DateTime::UnixStart.Ticks();
constexpr std::chrono::sys_days FirstDay = std::chrono::year{1} / 1 / 1;

int64_t SaturatingSum(int64_t a, int64_t b) {
    int64_t sum;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return b > 0 ? INT64_MAX : INT64_MIN;
}

TimeSpan SpanOf(double count, int64_t unit) {
    double ticks = std::nearbyint(count * static_cast<double>(unit));
    if (std::isnan(ticks)) return {0};
    if (ticks >= 0x1p63) return TimeSpan::Most;
    return ticks < -0x1p63 ? TimeSpan::Least : TimeSpan{static_cast<int64_t>(ticks)};
}

std::chrono::year_month_day CalendarDay(int64_t ticks) {
    return FirstDay + std::chrono::days(ticks / TimeSpan::PerDay);
}

std::optional<int64_t> TicksOf(int year, int month, int day, int64_t timeOfDay = 0) {
    std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                                     std::chrono::day(static_cast<unsigned>(day))};
    if (year < 1 || year > 9999 || month < 1 || day < 1 || !date.ok()) return std::nullopt;
    return (std::chrono::sys_days(date) - FirstDay).count() * TimeSpan::PerDay + timeOfDay;
}

std::optional<int64_t> TimeOfDayTicks(int hour, int minute, int second, int64_t fraction = 0) {
    if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return std::nullopt;
    return hour * TimeSpan::PerHour + minute * TimeSpan::PerMinute + second * TimeSpan::PerSecond + fraction;
}

/// How far the clocks of this place are ahead of UTC at a moment.
int64_t ZoneOffsetAt(int64_t utcTicks) {
    std::chrono::duration<int64_t, std::ratio<1, TimeSpan::PerSecond>> sinceUnixStart(utcTicks - UnixStartTicks);
    time_t moment = std::chrono::floor<std::chrono::seconds>(sinceUnixStart).count();
    tm local{};
    return localtime_r(&moment, &local) ? local.tm_gmtoff * TimeSpan::PerSecond : 0;
}

int64_t OffsetOfLocal(int64_t localTicks) {
    int64_t before = ZoneOffsetAt(localTicks - TimeSpan::PerDay), after = ZoneOffsetAt(localTicks + TimeSpan::PerDay);
    // An hour that comes twice when summer time ends is the second one, an hour that is left out counts as before it.
    return ZoneOffsetAt(localTicks - after) == after ? after : before;
}

DateTime Moved(const DateTime& date, int64_t ticks, DateTime::Kind kind) {
    bool none = date == DateTime::Least || date == DateTime::Most;
    return none ? date.WithKind(kind) : (date.WithKind(kind) + TimeSpan{ticks});
}

/// Reads a text from the left.
class DateReader {
public:
    explicit DateReader(std::string_view text) : rest(text) {}
    bool Take(char c) {
        if (!rest.starts_with(c)) return false;
        rest.remove_prefix(1);
        return true;
    }
    bool Number(int& value, size_t least, size_t most) {
        size_t length = 0;
        for (value = 0; length < most && length < rest.size() && rest[length] >= '0' && rest[length] <= '9'; ++length)
            value = value * 10 + (rest[length] - '0');
        if (length < least || length == 0) return false;
        rest.remove_prefix(length);
        return true;
    }
    /// Digits behind the point of a second, as ticks; those beyond the seventh are dropped.
    bool Fraction(int64_t& ticks) {
        size_t length = 0;
        int64_t unit = TimeSpan::PerSecond;
        for (ticks = 0; length < rest.size() && rest[length] >= '0' && rest[length] <= '9'; ++length)
            ticks += (unit /= 10) * (rest[length] - '0');
        rest.remove_prefix(length);
        return length > 0;
    }
    /// hh:mm[:ss[.fffffff]]
    std::optional<int64_t> TimeOfDay() {
        int hour, minute, second = 0;
        int64_t fraction = 0;
        if (!Number(hour, 1, 2) || !Take(':') || !Number(minute, 1, 2)) return std::nullopt;
        if (Take(':') && (!Number(second, 1, 2) || (Take('.') && !Fraction(fraction)))) return std::nullopt;
        return TimeOfDayTicks(hour, minute, second, fraction);
    }
    /// Z, +hh, +hhmm or +hh:mm
    std::optional<int64_t> Zone() {
        if (Take('Z') || Take('z')) return 0;
        int sign = Take('+') ? 1 : Take('-') ? -1 : 0, hours, minutes = 0;
        if (!sign || !Number(hours, 2, 2)) return std::nullopt;
        if ((Take(':') || !AtEnd()) && !Number(minutes, 2, 2)) return std::nullopt;
        if (hours > 14 || minutes > 59) return std::nullopt;
        return sign * (hours * TimeSpan::PerHour + minutes * TimeSpan::PerMinute);
    }
    void SkipBlanks() {
        while (Take(' ')) {
        }
    }
    bool AtEnd() const { return rest.empty(); }

private:
    std::string_view rest;
};

/// The next letters of a pattern that are all the same.
std::string_view TakeRun(std::string_view& pattern) {
    std::string_view run = pattern.substr(0, std::min(pattern.find_first_not_of(pattern[0]), pattern.size()));
    pattern.remove_prefix(run.size());
    return run;
}

}

TimeSpan TimeSpan::FromMilliseconds(double value) { return SpanOf(value, PerMillisecond); }
TimeSpan TimeSpan::FromSeconds(double value) { return SpanOf(value, PerSecond); }
TimeSpan TimeSpan::FromMinutes(double value) { return SpanOf(value, PerMinute); }
TimeSpan TimeSpan::FromHours(double value) { return SpanOf(value, PerHour); }
TimeSpan TimeSpan::FromDays(double value) { return SpanOf(value, PerDay); }

TimeSpan operator+(TimeSpan a, TimeSpan b) { return {SaturatingSum(a.ticks, b.ticks)}; }
TimeSpan operator-(TimeSpan a, TimeSpan b) {
    int64_t difference;
    if (!__builtin_sub_overflow(a.ticks, b.ticks, &difference)) return {difference};
    return b.ticks < 0 ? TimeSpan::Most : TimeSpan::Least;
}
TimeSpan TimeSpan::operator-() const { return TimeSpan{0} - *this; }

std::optional<TimeSpan> TimeSpan::Parse(std::string_view text) {
    text = WithoutBlanks(text);
    DateReader reader(text);
    bool negative = reader.Take('-');
    int days = 0;
    if (text.find('.') < text.find(':') && (!reader.Number(days, 1, 8) || !reader.Take('.'))) return std::nullopt;
    std::optional<int64_t> time = reader.TimeOfDay();
    if (!time || !reader.AtEnd() || days > INT64_MAX / PerDay - 1) return std::nullopt;
    int64_t ticks = days * PerDay + *time;
    return TimeSpan{negative ? -ticks : ticks};
}

std::string TimeSpan::ToText() const {
    uint64_t left = ticks < 0 ? 0 - static_cast<uint64_t>(ticks) : static_cast<uint64_t>(ticks);
    std::string text = ticks < 0 ? "-" : "";
    if (left >= PerDay) text += std::to_string(left / PerDay) + '.';
    text += Engine::ToText(left / PerHour % 24, "D2") + ':' + Engine::ToText(left / PerMinute % 60, "D2") + ':' +
            Engine::ToText(left / PerSecond % 60, "D2");
    if (left % PerSecond) text += '.' + Engine::ToText(left % PerSecond, "D7");
    return text;
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, Kind kind) : kind(kind) {
    std::optional<int64_t> time = TimeOfDayTicks(hour, minute, second);
    std::optional<int64_t> all = time ? TicksOf(year, month, day, *time) : std::nullopt;
    if (!all) throw ArgumentOutOfRangeError("there is no such date or time");
    ticks = *all;
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
    int64_t ticks;
    if (__builtin_mul_overflow(milliseconds, TimeSpan::PerMillisecond, &ticks))
        ticks = milliseconds < 0 ? INT64_MIN : INT64_MAX;
    return UnixStart + TimeSpan{ticks};
}

int64_t DateTime::UnixMilliseconds() const { return (ToUtc().ticks - UnixStartTicks) / TimeSpan::PerMillisecond; }

int64_t DateTime::ToBinary() const {
    if (kind == Kind::Local) return ToUtc().ToBinary();
    return static_cast<int64_t>(static_cast<uint64_t>(ticks) | (kind == Kind::Utc ? UtcBit : 0));
}

DateTime DateTime::FromBinary(int64_t value) {
    uint64_t bits = static_cast<uint64_t>(value);
    DateTime result(static_cast<int64_t>(bits & TickBits), bits & (UtcBit | LocalBit) ? Kind::Utc : Kind::Unspecified);
    if (result > Most) throw ArgumentError(std::to_string(value) + " is no stored date");
    return bits & LocalBit ? result.ToLocal() : result;
}

DateTime DateTime::ToUtc() const { return kind == Kind::Utc ? *this : Moved(*this, -OffsetOfLocal(ticks), Kind::Utc); }

DateTime DateTime::ToLocal() const {
    return kind == Kind::Local ? *this : Moved(*this, ZoneOffsetAt(ticks), Kind::Local);
}

int DateTime::Year() const { return static_cast<int>(CalendarDay(ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(CalendarDay(ticks).day())); }
int DateTime::DayOfYear() const { return static_cast<int>((ticks - *TicksOf(Year(), 1, 1)) / TimeSpan::PerDay) + 1; }
int DateTime::DayOfWeek() const { return static_cast<int>((ticks / TimeSpan::PerDay + 1) % 7); }

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    DateReader reader(WithoutBlanks(text));
    int first, second, third;
    if (!reader.Number(first, 1, 4)) return std::nullopt;
    bool isDashed = reader.Take('-');
    bool yearFirst = isDashed || first > 31;
    char separator = isDashed ? '-' : '/';
    if ((!isDashed && !reader.Take('/')) || !reader.Number(second, 1, 2) || !reader.Take(separator) ||
        !reader.Number(third, yearFirst ? 1 : 4, yearFirst ? 2 : 4))
        return std::nullopt;
    std::optional<int64_t> time = 0, zone;
    if (!reader.AtEnd()) {
        if (!reader.Take('T')) reader.SkipBlanks();
        time = reader.TimeOfDay();
        reader.SkipBlanks();
        if (!reader.AtEnd() && !(zone = reader.Zone())) return std::nullopt;
    }
    if (!time || !reader.AtEnd()) return std::nullopt;
    std::optional<int64_t> ticks =
        yearFirst ? TicksOf(first, second, third, *time) : TicksOf(third, first, second, *time);
    if (!ticks) return std::nullopt;
    return zone ? (DateTime(*ticks, Kind::Utc) - TimeSpan{*zone}).ToLocal() : DateTime(*ticks);
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text, std::string_view pattern) {
    DateReader reader(text);
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
    int64_t fraction = 0;
    while (!pattern.empty()) {
        std::string_view run = TakeRun(pattern);
        auto number = [&](int& part) { return reader.Number(part, run.size(), std::max<size_t>(run.size(), 2)); };
        bool good = true;
        switch (run[0]) {
        case 'y':
            good = reader.Number(year, run.size(), run.size());
            break;
        case 'M':
            good = number(month);
            break;
        case 'd':
            good = number(day);
            break;
        case 'H':
            good = number(hour);
            break;
        case 'm':
            good = number(minute);
            break;
        case 's':
            good = number(second);
            break;
        case 'f':
            good = reader.Fraction(fraction);
            break;
        default:
            for (char c : run) good = good && reader.Take(c);
        }
        if (!good) return std::nullopt;
    }
    std::optional<int64_t> time = TimeOfDayTicks(hour, minute, second, fraction);
    std::optional<int64_t> ticks = time ? TicksOf(year, month, day, *time) : std::nullopt;
    if (!ticks || !reader.AtEnd()) return std::nullopt;
    return DateTime(*ticks);
}

std::string DateTime::ToText(std::string_view pattern) const {
    if (pattern.empty()) pattern = "MM/dd/yyyy HH:mm:ss";
    std::string text;
    while (!pattern.empty()) {
        std::string_view run = TakeRun(pattern);
        auto write = [&](int64_t value) {
            std::string digits = std::to_string(value);
            text.append(run.size() > digits.size() ? run.size() - digits.size() : 0, '0') += digits;
        };
        switch (run[0]) {
        case 'y':
            write(run.size() == 2 ? Year() % 100 : Year());
            break;
        case 'M':
            write(Month());
            break;
        case 'd':
            write(Day());
            break;
        case 'H':
            write(Hour());
            break;
        case 'm':
            write(Minute());
            break;
        case 's':
            write(Second());
            break;
        case 'f':
            text += Engine::ToText(ticks % TimeSpan::PerSecond, "D7").substr(0, run.size());
            break;
        default:
            text += run;
        }
    }
    return text;
}

DateTime operator+(const DateTime& a, TimeSpan b) {
    int64_t ticks = SaturatingSum(a.ticks, b.ticks);
    return DateTime(std::clamp(ticks, DateTime::Least.ticks, DateTime::Most.ticks), a.kind);
}
DateTime operator-(const DateTime& a, TimeSpan b) { return a + -b; }

}
