/*
 * Checks dates and time spans: their stored numbers, texts, calendar and limits. Tests that depend
 * on the time zone use a fixture that sets one for the process and puts the old one back; the
 * others need none. Results that would leave the range are expected to stop at its ends.
 */
#include "engine/values/DateTime.h"

#include "engine/base/Error.h"

using namespace Engine;

namespace {

/// A zone with daylight saving, whatever the machine has.
class DateTimeInZone : public testing::Test {
protected:
    void SetUp() override {
        // In this notation the sign is reversed: CET-1 is one hour ahead of UTC. Summer time runs
        // from the last Sunday in March to the last in October. The C library takes up the change
        // at tzset.
        setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
        tzset();
    }
    void TearDown() override {
        before ? setenv("TZ", before->c_str(), 1) : unsetenv("TZ");
        tzset();
    }
    // Read while the fixture is constructed, before SetUp changes the variable, and copied because
    // setenv may invalidate what getenv returned. Empty means it wasn't set, so TearDown removes
    // it again.
    std::optional<std::string> before = getenv("TZ") ? std::optional<std::string>(getenv("TZ")) : std::nullopt;
};

TEST_F(DateTimeInZone, StoredForms) {
    // The kind is stored above the ticks: 621355968000000000 plus 2^62 for UTC.
    EXPECT_EQ(DateTime::UnixStart.ToBinary(), 5233041986427387904);
    EXPECT_EQ(DateTime().ToBinary(), 0);
    EXPECT_EQ(DateTime::FromUnixMilliseconds(1000).Ticks(), 621355968010000000);
    // Half a millisecond before the start gives 0, not -1.
    EXPECT_EQ(DateTime(621355967999995000, DateTime::Kind::Utc).UnixMilliseconds(), 0);

    // A local time is stored as its moment and comes back as UTC: noon in summer is 10:00.
    DateTime local(2024, 7, 1, 12, 0, 0, DateTime::Kind::Local), back = DateTime::FromBinary(local.ToBinary());
    EXPECT_EQ(back.GetKind(), DateTime::Kind::Utc);
    EXPECT_EQ(back, DateTime(2024, 7, 1, 10));
    EXPECT_EQ(DateTime::FromBinary(DateTime(2024, 7, 1).ToBinary()).GetKind(), DateTime::Kind::Unspecified);
    EXPECT_THROW(DateTime::FromBinary(DateTime::Most.Ticks() + 1), ArgumentError);
}

TEST_F(DateTimeInZone, LocalTimes) {
    auto utc = [](const char* text) {
        return DateTime::Parse(text)->WithKind(DateTime::Kind::Local).ToUtc().ToText("dd HH:mm");
    };
    // Around the changes, a time that was skipped or came twice is read with the winter offset, so
    // 02:30 gives 01:30 on both days.
    const std::pair<const char*, const char*> cases[] = {
        {"2024-01-15 12:00", "15 11:00"}, {"2024-07-15 12:00", "15 10:00"},
        {"2024-03-31 01:59", "31 00:59"}, {"2024-03-31 02:30", "31 01:30"},
        {"2024-03-31 03:00", "31 01:00"}, // 2:30 never came
        {"2024-10-27 01:59", "26 23:59"}, {"2024-10-27 02:30", "27 01:30"},
        {"2024-10-27 03:00", "27 02:00"}}; // 2:30 came twice
    for (auto& [local, text] : cases) EXPECT_EQ(utc(local), text) << local;
    EXPECT_EQ(DateTime(2024, 7, 1, 23, 30, 0, DateTime::Kind::Utc).ToLocal().ToText(), "07/02/2024 01:30:00");
    // The ends of the range are not shifted by the zone.
    EXPECT_EQ(DateTime::Least.ToLocal(), DateTime::Least);
    EXPECT_EQ(DateTime::Most.ToUtc(), DateTime::Most);
}

TEST_F(DateTimeInZone, Texts) {
    // Slashes mean month first unless the year leads. Further digits are cut off, not rounded:
    // .1239 gives .123. A text with an offset is turned into local time: 18:05 at +05:30 is 12:35
    // UTC, which is 14:35 here in July.
    const std::pair<const char*, const char*> cases[] = {
        {"03/15/2024 18:05:09", "2024-03-15 18:05:09.000"},       {" 3/5/2024", "2024-03-05 00:00:00.000"},
        {"2024-03-15T18:05:09.1239", "2024-03-15 18:05:09.123"},  {"2024-03-15 18:05", "2024-03-15 18:05:00.000"},
        {"2024/3/15 18:05:09", "2024-03-15 18:05:09.000"},        {"2024-03-15T18:05:09Z", "2024-03-15 19:05:09.000"},
        {"2024-07-15 18:05:09 +05:30", "2024-07-15 14:35:09.000"}};
    for (auto& [text, expected] : cases) {
        std::optional<DateTime> date = DateTime::Parse(text);
        ASSERT_TRUE(date) << text;
        EXPECT_EQ(date->ToText("yyyy-MM-dd HH:mm:ss.fff"), expected);
    }
    for (const char* text : {"", "x", "02/30/2024", "13/01/2024", "2024-01-01T25:00", "2024-01-01 12",
                             "2024-01-01 12:00 junk", "1/2/24", "2024-01-01T10:00+99:00"})
        EXPECT_FALSE(DateTime::Parse(text)) << text;

    EXPECT_EQ(DateTime::ParseExact("20240229", "yyyyMMdd"), DateTime(2024, 2, 29));
    for (const char* text : {"19700000", "2024022", "202402290", "2024-2-9"})
        EXPECT_FALSE(DateTime::ParseExact(text, "yyyyMMdd")) << text;
}

TEST(DateTime, Calendar) {
    DateTime date(2024, 2, 29, 23, 59, 58);
    // 31 days of January and 29 of February. Weekdays count from Sunday as 0, so 4 is Thursday.
    EXPECT_EQ(date.DayOfYear(), 60);
    EXPECT_EQ(date.DayOfWeek(), 4);
    EXPECT_EQ(DateTime().DayOfWeek(), 1);
    EXPECT_EQ(date.Date(), DateTime(2024, 2, 29));
    EXPECT_EQ(date.AddDays(1).Day(), 1);
    EXPECT_THROW(DateTime(2023, 2, 29), ArgumentOutOfRangeError);

    EXPECT_EQ(DateTime::Most + TimeSpan::FromDays(1), DateTime::Most);
    EXPECT_EQ(DateTime::Least - TimeSpan::Most, DateTime::Least);
    EXPECT_EQ(DateTime::FromUnixMilliseconds(INT64_MAX), DateTime::Most);
}

TEST(TimeSpan, PartsTextsAndLimits) {
    const std::pair<const char*, const char*> cases[] = {{"9:05", "09:05:00"},
                                                         {"1.02:03:04", "1.02:03:04"},
                                                         {"-00:00:01.5", "-00:00:01.5000000"},
                                                         {"23:59:59", "23:59:59"}};
    for (auto& [text, expected] : cases) {
        ASSERT_TRUE(TimeSpan::Parse(text)) << text;
        EXPECT_EQ(TimeSpan::Parse(text)->ToText(), expected);
    }
    // Hours stop at 23, with days going before the dot; a bare number is refused, and so are more
    // days than the ticks can hold.
    for (const char* text : {"", "5", "24:00", "1:60", "1:2:3:4", ".5:00", "99999999.00:00"})
        EXPECT_FALSE(TimeSpan::Parse(text)) << text;

    TimeSpan span = *TimeSpan::Parse("1.02:03:04.5");
    // Packs the four parts into one number: 1, 02, 03, 04.
    EXPECT_EQ(span.Days() * 1000000 + span.Hours() * 10000 + span.Minutes() * 100 + span.Seconds(), 1020304);
    EXPECT_EQ(span.Milliseconds(), 500);
    EXPECT_EQ(TimeSpan::Most + TimeSpan::FromSeconds(1), TimeSpan::Most);
    EXPECT_EQ(TimeSpan::Least - TimeSpan::FromSeconds(1), TimeSpan::Least);
    // Plain negation would overflow, as the lowest 64-bit number has no positive counterpart.
    EXPECT_EQ(-TimeSpan::Least, TimeSpan::Most);
    EXPECT_EQ(TimeSpan::FromDays(1e30), TimeSpan::Most);
    EXPECT_EQ(TimeSpan::FromSeconds(NAN).ticks, 0);
}

}
