#include "core/prefs/UserPrefs.h"

#include "core/logging/KvLog.h"
#include "core/threading/MainExecutor.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

using namespace Brenvik;
using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr DateTime::Kind Utc = DateTime::Kind::Utc;

/// Each value is stored as its text, and the text reads back as the value.
template <class T> struct StoredForm {
    T value;
    const char* text;
};

template <class T, class S, class G> void ExpectBothWays(std::initializer_list<StoredForm<T>> forms, S set, G get) {
    for (auto& [value, text] : forms) {
        SCOPED_TRACE(text);
        set("written", value);
        EXPECT_EQ(Preferences::GetText("written"), text);
        Preferences::SetText("read", text);
        EXPECT_EQ(get("read"), value);
    }
}

TEST(UserPrefs, StoredFormsStayAsTheyAre) {
    ExpectBothWays<int64_t>({{42, "42"}, {-5, "-5"}, {INT64_MIN, "-9223372036854775808"}}, UserPrefs::SetLong,
                            [](auto key) { return UserPrefs::GetLong(key, 1); });
    ExpectBothWays<double>({{0.1, "0.1"}, {1e21, "1E+21"}, {-1.5e-5, "-1.5E-05"}, {INFINITY, "Infinity"}},
                           UserPrefs::SetDouble, [](auto key) { return UserPrefs::GetDouble(key, 1); });
    ExpectBothWays<DateTime>({{DateTime::UnixStart, "5233041986427387904"}, {DateTime(), "0"}}, UserPrefs::SetDateTime,
                             [](auto key) { return UserPrefs::GetDateTime(key, DateTime::Most); });
    ExpectBothWays<std::vector<std::string>>(
        {{{"a", "", "b"}, "a,,b"}, {{""}, ""}, {{}, "Vintu,Rel,gobaSuRone,wYsQ,uFexi,to,bKom,Zelvi,p"}},
        UserPrefs::SetCollection, [](auto key) { return UserPrefs::GetCollectionAsList(key, {"otherwise"}); });

    UserPrefs::SetBool("flag", true);
    EXPECT_EQ(Preferences::GetInt("flag"), 1);
    Preferences::SetInt("flag", 2);
    EXPECT_TRUE(UserPrefs::GetBool("flag"));
    Preferences::SetInt("flag", -1);
    EXPECT_FALSE(UserPrefs::GetBool("flag", true));

    UserPrefs::SetCollection("items", {"a,b"});
    EXPECT_THAT(UserPrefs::GetCollectionAsList("items"), ElementsAre("a", "b"));
    UserPrefs::SetJson("json", Json::Object({{"n", int64_t{1} << 60}}));
    EXPECT_EQ(UserPrefs::GetJson("json")["n"].AsInt64(), int64_t{1} << 60);
    DateTime now = DateTime(2026, 7, 1, 12, 30, 0, Utc);
    UserPrefs::SetDateTime("local", now.ToLocal());
    EXPECT_EQ(UserPrefs::GetDateTime("local"), now);
    EXPECT_EQ(UserPrefs::GetDateTime("local").GetKind(), Utc);
}

TEST(UserPrefs, UnreadableTextGivesTheDefault) {
    Preferences::SetText("blanks", " 42 ");
    EXPECT_EQ(UserPrefs::GetLong("blanks"), 42);
    for (const char* text : {"", "12abc", "99999999999999999999"}) {
        Preferences::SetText("bad", text);
        EXPECT_EQ(UserPrefs::GetLong("bad", 7), 7) << text;
    }
    Preferences::SetText("bad", "4611686018427387903"); // beyond the last date
    EXPECT_EQ(UserPrefs::GetDateTime("bad", DateTime::UnixStart), DateTime::UnixStart);
    Preferences::SetText("bad", "{");
    EXPECT_EQ(UserPrefs::GetDouble("bad", 7), 7);
    EXPECT_FALSE(UserPrefs::GetJson("bad").Exists());
    UserPrefs::Remove("bad");
    EXPECT_THAT(UserPrefs::GetCollectionAsList("bad", {"x"}), ElementsAre("x"));
}

TEST(UserPrefs, ManyDelayedSavesWriteOnce) {
    std::string dataFolder = Files::DataFolder();
    Files::SetDataFolder(dataFolder + "/saves");
    Preferences::Reload();
    Clock::UseFixedSteps(1 / 60.0, DateTime(2026, 1, 1, 0, 0, 0, Utc));
    auto written = [] { return !Files::List("").empty(); };
    auto wait = [](double seconds) {
        Clock::Advance(TimeSpan::FromSeconds(seconds));
        Looper::ThreadInstance()->LoopOnce();
        Frame::FinishJobs();
    };
    auto change = [] {
        for (auto& file : Files::List("")) Files::Delete(file);
        UserPrefs::SetInt("count", UserPrefs::GetInt("count") + 1);
    };
    {
        MainExecutor executor;
        UserPrefs::SetMainExecutor(&executor);
        change();
        UserPrefs::SaveDelayed(1.2f);
        wait(1);
        UserPrefs::SaveDelayed(1.2f);
        EXPECT_FALSE(written());
        wait(0.2);
        EXPECT_TRUE(written());

        change();
        UserPrefs::SaveDelayed(1.2f);
        UserPrefs::Save();
        EXPECT_TRUE(written());
        change();
        wait(2);
        EXPECT_FALSE(written()) << "the save in between took the delayed one's place";

        UserPrefs::SaveDelayed(1.2f);
        UserPrefs::SetMainExecutor(nullptr);
        EXPECT_TRUE(written()) << "nobody would run it any more";
    }
    change();
    UserPrefs::SaveDelayed(1.2f);
    EXPECT_TRUE(written()) << "without an executor it is saved at once";
    Files::SetDataFolder(dataFolder);
    Preferences::Reload();
    Clock::UseRealTime();
}

// In a process of its own: only its first error has the log's file noted in the preferences.
TEST(UserPrefs, AnErrorInTheMiddleOfAChangeSavesNoHalf) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto payForUnknownGoods = [] {
        const UserPrefs::OneSave together;
        UserPrefs::SetInt("paid", 1);
        KvLog::Error("the goods are unknown");
        std::exit(Files::Exists("preferences") ? 1 : 0);
    };
    EXPECT_EXIT(payForUnknownGoods(), testing::ExitedWithCode(0), "the goods are unknown");
}

}
