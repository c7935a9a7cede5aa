/*
 * Drives session counting and running-time bookkeeping through simulated starts, pauses and kills,
 * on a clock the tests move by hand. An AppProcess joins an event bus, an AppTiming and a session;
 * a second one built over the same stored preferences plays the next start after a kill. Results
 * are read from the session number, the announced session length and the text the analytics hook
 * leaves behind. The fixture empties the preferences and installs a phone that reports version
 * 1.2, so its tests begin as fresh installs.
 */
#include "core/session/EventingAppSession.h"

#include "core/events/EventBus.h"
#include "core/platform/AndroidPluginManager.h"
#include "core/platform/AppPlugin.h"
#include "core/prefs/UserPrefs.h"
#include "core/session/AppTiming.h"
#include "core/session/TimeUtils.h"
#include "desktop/DesktopPhone.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"

using namespace Brenvik;
using namespace Engine;
using Brenvik::Velmora::DesktopPhone;

namespace {

/// One process of the app, as the application root drives it.
struct AppProcess {
    struct Session : EventingAppSession {
        // Without a value it is the first session, which has no earlier one to report on; later
        // ones add their milliseconds.
        void AddNewSessionEvent(std::optional<int> millis) override {
            analytics += millis ? std::to_string(*millis) + " " : "first ";
        }
        std::string analytics;
    };

    AppProcess() {
        session.eventBus = &bus;
        session.appTiming = &timing;
        // Listening has to begin before Init, because a start that finds an ended session
        // announces it from there.
        bus.AddListener(CommonEvent::NewSession,
                        OnEvent([this](Value data) { announced = data.Record<TimeSpan>()->TotalSeconds(); }));
        timing.Init();
        session.Init();
    }
    // Both session calls fall while the timing is running: here before it is paused, in Resume
    // after it has resumed.
    void Pause() {
        session.OnAppPause();
        timing.OnAppPause();
    }
    void Resume() {
        timing.OnAppResume();
        session.OnAppResume();
    }

    using OnEvent = EventBus::OnEvent;
    EventBus bus;
    AppTiming timing;
    Session session;
    std::optional<double> announced;
};

class AppSessionTest : public testing::Test {
protected:
    AppSessionTest() {
        Preferences::DeleteAll();
        Install("1.2");
        Clock::UseFixedSteps(1 / 60.0, DateTime(2026, 1, 1, 10, 0, 0, DateTime::Kind::Utc));
    }
    ~AppSessionTest() override {
        Preferences::DeleteAll();
        Clock::UseRealTime();
    }
    static void Install(const char* appVersion) {
        Json answers = Json::Object({{"getAppVersion", appVersion}});
        NativeSide::Set(std::make_shared<DesktopPhone>(Json::Object({{"answers", answers}})));
        // What the plugins have kept must go too, or a second Install would still report the old
        // version, which is held after its first answer.
        AndroidPluginManager::Forget();
        AppPlugin::ForgetFacts();
    }
    /// Time goes on, and with it the frame.
    static void Wait(double seconds) {
        Clock::Advance(TimeSpan::FromSeconds(seconds));
        Clock::BeginFrame();
    }
};

TEST_F(AppSessionTest, PauseDecidesWhetherASessionEnds) {
    struct Case {
        double pause; // seconds
        int sessions;
    };
    // A pause of 180 seconds still continues the session and 181 ends it; a clock set back by 60
    // ends it as well.
    for (auto [pause, sessions] : {Case{60, 0}, {180, 0}, {181, 1}, {-60, 1}}) {
        SCOPED_TRACE(pause);
        Preferences::DeleteAll();
        AppProcess app;
        EXPECT_TRUE(app.session.IsFirstSession());
        EXPECT_EQ(app.session.analytics, "first ");
        Wait(100);
        app.Pause();
        Clock::Advance(TimeSpan::FromSeconds(pause)); // no frame runs meanwhile
        app.Resume();
        EXPECT_EQ(app.session.SessionId(), sessions);
        EXPECT_EQ(app.announced.has_value(), sessions == 1);
        if (app.announced) EXPECT_NEAR(*app.announced, 100, 0.1);
        EXPECT_EQ(app.session.analytics.size() > 6, sessions == 1);

        // Killed in its pause, the app goes on counting.
        app.Pause();
        Wait(3600);
        AppProcess next;
        EXPECT_EQ(next.session.SessionId(), sessions + 1);
        // A pause that didn't end the session counts towards its length, so 100 + 60 gives 160. If
        // a new session began at the resume, no time has passed in it and the length is 0.
        EXPECT_NEAR(next.announced.value_or(-1), sessions ? 0 : 100 + pause, 0.1);
        EXPECT_FALSE(next.session.analytics.starts_with("first"));
    }
}

TEST_F(AppSessionTest, RunningTimesLeavePausesOut) {
    UserPrefs::SetLong("AdManager.TimeSpentInApp", 50 * TimeSpan::PerSecond);
    AppProcess app;
    EXPECT_THROW(app.timing.Init(), InvalidOperationError);
    EXPECT_THROW(AppTiming().FirstStartTime(), InvalidOperationError);
    EXPECT_EQ(UserPrefs::GetString("AppTiming.LastAppVersion"), "1.2");
    Wait(10);
    app.Pause();
    Wait(1000);
    app.Resume();
    Wait(20);
    auto seconds = [](TimeSpan span) { return std::round(span.TotalSeconds()); };
    EXPECT_EQ(seconds(app.timing.GetRunningTime("!start")), 30);
    EXPECT_EQ(seconds(app.timing.GetRunningTime("AppSession.session")), 20);
    // An unknown name falls back to the time in the app: 50 stored seconds plus 10 and 20 in the
    // foreground, without the 1000 of the pause.
    EXPECT_EQ(seconds(app.timing.GetRunningTime("unknown")), 80);
    EXPECT_EQ(seconds(app.timing.GetRunningTime("unknown", TimeSpan::FromSeconds(5), false)), 5);
    EXPECT_EQ(seconds(app.timing.ResetRunningTime("mine", true)), 80);
    Wait(2);
    EXPECT_EQ(seconds(app.timing.GetRunningTime("mine")), 2);
    app.Pause();

    Install("1.3");
    Wait(500);
    AppProcess next;
    Wait(1);
    EXPECT_EQ(seconds(next.timing.GetRunningTime("!start")), 1);
    EXPECT_EQ(seconds(next.timing.GetRunningTime("!appUpdate")), 1);
    // 50 + 10 + 20 + 2 + 1 = 83; the 500 seconds between the two processes don't count.
    EXPECT_EQ(seconds(next.timing.GetRunningTime("!firstStart")), 83);
    EXPECT_EQ(seconds(next.timing.GetRunningTime("mine")), 3);
    EXPECT_EQ(UserPrefs::GetDateTime("AppTiming.AppUpdateTime"), next.timing.AppUpdateTime());
}

TEST(TimeUtils, MillisecondsSince1970) {
    // A fraction of a millisecond before 1970 becomes 0 and isn't rounded down to -1.
    DateTime justBefore(DateTime::UnixStart.Ticks() - 5000, DateTime::Kind::Utc);
    EXPECT_EQ(TimeUtils::ToTimeMillis(justBefore), 0);
    EXPECT_EQ(TimeUtils::ToTimeMillis(DateTime::UnixStart.AddSeconds(1)), 1000);
    EXPECT_EQ(TimeUtils::ToDateTime(1000), DateTime::UnixStart.AddSeconds(1));
}

}
