#include "core/Register.h"
#include "core/analytics/BigQueryTracker.h"
#include "core/analytics/TrackingManager.h"
#include "core/config/GridManager.h"
#include "core/config/GridPlugin.h"
#include "core/events/EventBus.h"
#include "core/prefs/UserPrefs.h"
#include "core/services/GameCenterManager.h"
#include "core/services/GameCenterPlugin.h"
#include "core/services/IAgeGate.h"
#include "core/services/LocalNotificationManager.h"
#include "core/services/PushManager.h"
#include "core/services/PushPlugin.h"
#include "core/services/UserSupportManager.h"
#include "core/services/UserSupportPlugin.h"
#include "core/services/video/VideoGalleryManager.h"
#include "core/services/video/VideoGalleryPlugin.h"
#include "core/services/video/VideoPlaybackManager.h"
#include "engine/Register.h"
#include "engine/frame/Frame.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "support/FakePhone.h"

using namespace Brenvik;
using Engine::DateTime, Engine::TimeSpan;
using testing::ElementsAre, testing::HasSubstr, testing::IsEmpty;

namespace {

class ServicesTest : public testing::Test {
protected:
    ServicesTest() { Engine::Preferences::DeleteAll(); }
    FakePhone& phone = FakePhone::Install();
};

struct AutoSubscribingPush : PushManager {
    int asked = 0;
    bool AutoSubscribe() override {
        ++asked;
        return true;
    }
};

TEST_F(ServicesTest, MessagesReachThePluginsByName) {
    Engine::RegisterEngine();
    RegisterCore();
    AutoSubscribingPush push;
    std::vector<bool> reports;
    push.onPushRegistration.Add([&](bool subscribed) { reports.push_back(subscribed); });
    auto& object = Engine::SceneObject::Create("NativeInterface");
    object.AddComponent<PushPlugin>().pushManager = &push;

    for (const char* text : {"True", "1", "true", " true", "true"})
        Engine::NativeSide::Send("NativeInterface", "_SetSubscribedToPushNotifications", text);
    EXPECT_THAT(reports, IsEmpty());
    Engine::Frame::Run();
    EXPECT_THAT(reports, ElementsAre(true, false, true));
    Engine::Scene::Clear();
}

TEST_F(ServicesTest, AFullScreenVideoReportsItsEndOnce) {
    VideoPlaybackManager videos;
    std::vector<PlayBackStopReason> ends;
    videos.playbackStoppedCallback = [&](PlayBackStopReason reason, const std::string&) { ends.push_back(reason); };
    videos.isPlaybackInProgress = true;
    videos.PlaybackStarted("{}");
    videos.PlaybackStopped(R"({"reason": "skipped"})");
    EXPECT_ANY_THROW(videos.PlaybackStopped(R"({"reason": "finished"})"));
    EXPECT_THAT(ends, ElementsAre(PlayBackStopReason::Skipped));

    std::string seen;
    videos.isPlaybackInProgress = true;
    videos.playbackStoppedCallback = [&, name = std::string("intro")](PlayBackStopReason, const std::string&) {
        videos.playbackStoppedCallback = nullptr;
        seen = name;
    };
    videos.PlaybackStopped(R"({"reason": "finished"})");
    EXPECT_EQ(seen, "intro");
}

TEST_F(ServicesTest, PushSubscribesByItselfOnce) {
    EventBus events;
    AutoSubscribingPush push;
    push.eventBus = &events;
    push.Init();
    events.FireEvent(CommonEvent::GridChanged);
    EXPECT_EQ(push.asked, 0); // the phone hasn't said yet whether it can
    EXPECT_THROW(push.SubscribeToPushNotifications(false), Engine::InvalidOperationError);
    push.SetSubscribedToPushNotifications(false);
    events.FireEvent(CommonEvent::GridIapPacksChanged);
    EXPECT_EQ(push.asked, 1);

    AutoSubscribingPush nextRun;
    nextRun.eventBus = &events;
    nextRun.SetSubscribedToPushNotifications(false); // some phones tell it before the managers start
    nextRun.Init();
    nextRun.SetSubscribedToPushNotifications(false);
    EXPECT_EQ(nextRun.asked, 0);
}

TEST_F(ServicesTest, ASupportMessageIsOpenedOnceUntilThePhoneTellsOfAnotherOrTheAppComesBack) {
    phone.answers["getUserSupportBinding.isMessagePending"] = true; // until its window is up
    UserSupportPlugin plugin;
    UserSupportManager support;
    support.userSupportPlugin = &plugin;
    EXPECT_TRUE(support.IsMessagePending());
    support.ShowPendingMessage();
    EXPECT_FALSE(support.IsMessagePending());
    support.PendingMessageChanged(true);
    EXPECT_TRUE(support.IsMessagePending());
    support.ShowPendingMessage();
    support.OnAppResume();
    EXPECT_TRUE(support.IsMessagePending());
}

TEST_F(ServicesTest, OnlyPushesWithAnIdAreTold) {
    PushManager push;
    std::vector<std::string> started;
    push.onPushStart.Add([&](const Engine::Json& payload) { started.push_back(payload["id"].AsText()); });
    for (const char* payload : {"{", "{}", R"({"id": "spring"})"}) push.SetPushNotificationStart(payload);
    EXPECT_THAT(started, ElementsAre("spring"));
}

TEST_F(ServicesTest, RemindersAreAtLeastAMinuteAway) {
    Engine::Clock::UseFixedSteps(1.0 / 60, DateTime(1970, 1, 2, 0, 0, 0, DateTime::Kind::Utc)); // 86,400,000 ms
    const DateTime now = Engine::Clock::UtcNow();
    LocalNotificationManager reminders;
    reminders.SetNotification("a", "Come back", now.AddHours(1), now.AddHours(2), true);
    reminders.SetNotification("b", "Come back", now.AddHours(-1), now.AddHours(2), false);
    reminders.SetNotification("c", "Come back", now, false);
    EXPECT_THROW(reminders.SetNotification("d", "Come back", now.AddHours(2), now.AddHours(1), false),
                 Engine::ArgumentOutOfRangeError);
    EXPECT_THAT(phone.Calls(), ElementsAre("setReminder(a, Come back, 90000000, true, 93600000)",
                                           "setReminder(b, Come back, 86460000, false, 93660000)",
                                           "setReminder(c, Come back, 86460000, false, 253402300799999)"));
    Engine::Clock::UseRealTime();
}

TEST_F(ServicesTest, AnalyticsHearOfEachSignInAndOutOnce) {
    BigQueryTracker tracker;
    tracker.SetEnableAllGroups(true);
    TrackingManager tracking;
    tracking.bigQueryTracker = &tracker;
    struct : IAgeGate {
        bool passed = false;
        bool IsPassed() override { return passed; }
    } ageGate;
    GameCenterPlugin plugin;

    auto run = [&](std::initializer_list<bool> reports) {
        GameCenterManager games;
        games.trackingManager = &tracking;
        for (bool signedIn : reports) games.SetIsSignedIn(signedIn);
        return phone.Calls();
    };
    EXPECT_THAT(run({true, true}), ElementsAre(HasSubstr("log-in")));
    EXPECT_THAT(run({true}), IsEmpty());
    EXPECT_THAT(run({false, true}), ElementsAre(HasSubstr("log-out"), HasSubstr("log-in")));

    GameCenterManager games;
    games.gameCenterPlugin = &plugin;
    games.ageGateManager = &ageGate;
    phone.answers["getGameCenter.isAvailable"] = true;
    games.SignIn();
    EXPECT_THAT(phone.Calls(), IsEmpty());
    ageGate.passed = true;
    games.SignIn();
    EXPECT_EQ(phone.Calls().back(), "getGameCenter.signIn()");
}

TEST_F(ServicesTest, VideosAreNamedByAddress) {
    for (auto& [address, id] : std::vector<std::pair<const char*, const char*>>{{"app://video/abc/", "abc"},
                                                                                {"app://Video/a/b?x=1#top", "a/b?x=1"},
                                                                                {"app://news/abc", ""},
                                                                                {"app://video:80/abc", "abc"},
                                                                                {"not an address://video/abc", ""},
                                                                                {"video/abc", ""},
                                                                                {"app://video", ""}})
        EXPECT_EQ(VideoGalleryManager::ParseVideoUrl(address), id) << address;
}

TEST_F(ServicesTest, AGalleryBadgeShowsUntilTheGalleryWasOpened) {
    GridManager grid;
    phone.answers["loadGridData"] = R"({"videoGalleryBadgeTimestamp": "1000", "videoGalleryBadge": 3})";
    GridPlugin gridPlugin;
    grid.gridPlugin = &gridPlugin;
    grid.Setup();
    VideoGalleryPlugin plugin;
    for (int expected : {3, 0}) {
        VideoGalleryManager gallery;
        gallery.gridManager = &grid;
        gallery.videoGalleryPlugin = &plugin;
        gallery.SetReady(true);
        EXPECT_EQ(gallery.badge, expected);
        gallery.OpenVideoGalleryView("abc", "hub");
        EXPECT_EQ(gallery.badge, 0);
    }
}

}
