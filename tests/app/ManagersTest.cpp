/*
 * Checks managers that decide when something may be shown or told: banners by the open state,
 * session events by the time since the last one, pop-ups by what else is going on. The managers
 * are wired by hand through their pointer fields, with small subclasses that record what they are
 * asked to do. Game states come from LetterGame, where a letter stands for a state. The clock, the
 * preferences, the network's reachability and the update flags are shared by the whole process, so
 * the order of steps within a test matters.
 */
#include "core/analytics/TrackingManager.h"
#include "core/config/GridManager.h"
#include "core/events/EventBus.h"
#include "core/services/UserSupportManager.h"
#include "core/session/AppTiming.h"
#include "economy/ads/VqAdManager.h"
#include "economy/offers/SpecialOfferState.h"
#include "engine/http/Http.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Clock.h"
#include "engine/values/Json.h"
#include "news/AutoNewsManager.h"
#include "news/AutoNewsProxyState.h"
#include "news/VqMasterPopUpManager.h"
#include "support/FakePhone.h"
#include "support/LetterGame.h"
#include "user/UserManager.h"
#include "user/progress/TutorialManager.h"
#include "user/services/VqEventingAppSession.h"

using namespace Brenvik;
using namespace Brenvik::Velmora;

namespace {

// Stands in for the ad service: it remembers the last wish and counts the requests, also those
// that repeat the value it already has.
struct Banner : VqAdManager {
    bool BannerEnabled() const override { return enabled; }
    void SetBannerEnabled(bool value) override {
        enabled = value;
        ++asked;
    }
    int BannerHeightInPx() const override { return height; }
    bool enabled = false;
    int asked = 0, height = 0;
};

TEST(VqAdManager, BannersShowInTheStatesThatAllowThem) {
    // The last letter in "open" is the state on top. "XY" fails because Y isn't in the list, and
    // "*" lets it pass, but not before the tutorial is done. A remote ["Y"] replaces the list, so
    // X loses its banner; a plain "Y" is no list and changes nothing. P has nothing below it in
    // the last row and gets no banner.
    const struct {
        const char* remote; // "" leaves the list as it is: X
        const char* open;
        bool tutorialDone, enabled;
    } rows[] = {
        {"", "X", true, true},
        {"", "X", false, false},
        {"", "XY", true, false},
        {R"({"ad": {"aC": {"b": {"sOSs": ["*"]}}}})", "XY", true, true},
        {R"({"ad": {"aC": {"b": {"sOSs": ["*"]}}}})", "XY", false, false},
        {R"({"ad": {"aC": {"b": {"sOSs": ["Y"]}}}})", "X", true, false},
        {R"({"ad": {"aC": {"b": {"sOSs": "Y"}}}})", "X", true, true},
        {"", "XP", true, true}, // P follows the state below it
        {"", "P", true, false},
    };
    for (auto& row : rows) {
        SCOPED_TRACE("row " + std::to_string(&row - rows));
        LetterGame game;
        TutorialManager tutorials;
        if (row.tutorialDone) tutorials.SetTutorialState(TutorialManager::BitOf(TutorialStage::BuilderTutorial));
        Banner banner;
        banner.gameStateManager = &game.manager;
        game.manager.tutorialManager = &tutorials;
        banner.statesWithBannersAllowed = {"X"};
        banner.statesWithParentBannersAllowed = {"P"};
        banner.UpdateGridConfig(Engine::Json::TryParse(row.remote));
        // Wiring, lists and the remote configuration are in place before the state opens and the
        // decision is made.
        game.Open(row.open);
        banner.ApplyBannerState();
        EXPECT_EQ(banner.enabled, row.enabled);
    }
}

TEST(VqAdManager, ABannerWithoutHeightIsAskedForAgain) {
    LetterGame game;
    TutorialManager tutorials;
    tutorials.SetTutorialState(TutorialManager::BitOf(TutorialStage::BuilderTutorial));
    Banner banner;
    banner.gameStateManager = &game.manager;
    game.manager.tutorialManager = &tutorials;
    banner.statesWithBannersAllowed = {"X"};
    game.Open("X");
    // The banner is on after the first call, but its height is still 0, so each of the three calls
    // asks again. With a height of 50 the next three add nothing and the count stays 3.
    for (int frame = 0; frame < 3; ++frame) banner.ApplyBannerState();
    EXPECT_EQ(banner.asked, 3);
    banner.height = 50;
    for (int frame = 0; frame < 3; ++frame) banner.ApplyBannerState();
    EXPECT_EQ(banner.asked, 3);
}

struct Tracker : VqBigQueryTracker {
    // Fixed numbers that can be found again in the text: 1234 and 56 come back in the event that
    // the second run sends.
    ScreenDurationData GetScreenDurationData() override { return {1234, 56, 7}; }
    void AddScreenEnterEvent(const std::string& from, const std::string& to, const std::string&, int64_t duration,
                             int64_t frames, std::optional<int64_t>) override {
        screens += from + " to " + to + " after " + std::to_string(duration) + " and " + std::to_string(frames);
    }
    std::string screens;
};

/// One run of the app: each has managers of its own, and the preferences stay.
struct AppRun {
    AppRun() {
        tracking.bigQueryTracker = &tracker;
        // Everything the session works with is ready and connected before its own Init, which
        // already sends events.
        timing.Init();
        session.appTiming = &timing;
        session.eventBus = &bus;
        session.trackingManager = &tracking;
        session.userManager = &users;
        session.bigQueryTracker = &tracker;
        session.Init();
    }
    // Relies on Calls leaving out what an earlier look has returned: the same phone gives 1 in the
    // first run and 0 in the second.
    static int NewSessions(FakePhone& phone) {
        int count = 0;
        for (auto& call : phone.Calls()) count += call.find("new-session") != std::string::npos;
        return count;
    }

    EventBus bus;
    AppTiming timing;
    Tracker tracker;
    TrackingManager tracking;
    struct : UserManager {
        void SendNewSessionUserData() override {}
    } users;
    // Declared last and therefore destroyed first, while the objects it points to still exist.
    VqEventingAppSession session;
};

TEST(VqEventingAppSession, RemembersAcrossRunsWhatItHasTold) {
    Engine::Preferences::DeleteAll();
    // Time moves by fixed steps and by Advance, so the hours below are exact however long the test
    // takes.
    Engine::Clock::UseFixedSteps(1.0 / 60, Engine::DateTime(2026, 3, 1).WithKind(Engine::DateTime::Kind::Utc));
    FakePhone& phone = FakePhone::Install();
    {
        AppRun first;
        EXPECT_EQ(AppRun::NewSessions(phone), 1);
        EXPECT_EQ(first.tracker.screens, "");
        // A manager without an open state; the screen remembered at the pause is then called
        // EmptyState in the next run's event.
        VqGameStateManager nothingOpen;
        first.session.gameStateManager = &nothingOpen;
        // The pause is the last thing the first run does. What the next run knows must have been
        // stored here or earlier.
        first.session.OnAppPause();
    }
    {
        AppRun afterKill;
        EXPECT_EQ(AppRun::NewSessions(phone), 0) << "the same session";
        EXPECT_EQ(afterKill.tracker.screens, "EmptyState to StartUp after 1234 and 56");
        auto comeBackAfter = [&](Engine::TimeSpan time) {
            afterKill.session.OnAppPause();
            Engine::Clock::Advance(time);
            Engine::Clock::BeginFrame();
            afterKill.session.OnAppResume();
        };
        // The event goes out at this return. After 23 more hours its time is unchanged; one hour
        // later, 24 in all, a new one is sent.
        comeBackAfter(Engine::TimeSpan::FromMinutes(4));
        const auto told = afterKill.session.LastSessionEventSentAt();
        EXPECT_NE(told, Engine::DateTime());
        comeBackAfter(Engine::TimeSpan::FromHours(23));
        EXPECT_EQ(afterKill.session.LastSessionEventSentAt(), told) << "once a day";
        comeBackAfter(Engine::TimeSpan::FromHours(1));
        EXPECT_NE(afterKill.session.LastSessionEventSentAt(), told);
    }
    // The clock is shared, so later tests would go on with the fixed one.
    Engine::Clock::UseRealTime();
}

TEST(VqMasterPopUpManager, PopUpsWaitForAQuietMoment) {
    FakePhone::Install();
    LetterGame game;
    EventBus bus;
    GridManager grid;
    struct Support : UserSupportManager {
        bool IsMessagePending() override { return true; }
        void ShowPendingMessage() override { ++shown; }
        int shown = 0;
    } support;
    VqMasterPopUpManager popUps;
    popUps.eventBus = &bus;
    popUps.gridManager = &grid;
    popUps.gameStateManager = &game.manager;
    popUps.userSupportManager = &support;
    popUps.Init();
    // Turns the answer into plain text: the name of what stands in the way, or "open" if nothing
    // does.
    auto why = [&](const char* id, const BaseGameState* state) {
        return popUps.CheckBlockade(id, state).value_or("open");
    };

    TutorialManager tutorials;
    game.manager.tutorialManager = &tutorials;
    game.Open("X");
    // Before the first lessons are done, auto-news has to wait, while the consent dialog may come
    // at once.
    EXPECT_EQ(why("auto-news", nullptr), "first-lessons");
    EXPECT_EQ(why("gdpr-consent", &game.y), "open");
    tutorials.SetTutorialState(TutorialManager::BitOf(TutorialStage::BuilderTutorial));
    EXPECT_EQ(why("whats-new", &game.y), "open");
    // These flags are static and belong to no single manager, so the test sets them by hand as an
    // update would.
    StateManager<>::actionTriggeredInUpdate = true;
    EXPECT_EQ(why("whats-new", &game.y), "action-triggered");
    StateManager<>::stateChanging = true;
    EXPECT_EQ(why("whats-new", &game.y), "action-triggered") << "a change that is through doesn't hinder a state";
    // Without a state, the running change counts, and it is named ahead of the triggered action,
    // whose flag is still set.
    EXPECT_EQ(why("auto-news", nullptr), "state-changing");
    // Clears the flags; the pop-ups below couldn't open otherwise.
    StateManager<>::AfterUpdate();

    Engine::Http::SetReachability(0);
    EXPECT_FALSE(popUps.TryOpenPopUp("help-and-support", "X", nullptr)) << "never offline";
    Engine::Http::SetReachability(2);
    // One of the two opens, and the count in Support shows that it is help-and-support, so an
    // entry that can't open doesn't end the search.
    EXPECT_TRUE(popUps.TryOpenPopUps({"subscribe-push", "help-and-support"}, "X", nullptr));
    EXPECT_EQ(support.shown, 1);
    EXPECT_EQ(popUps.OpenedPopUpCount(), 1);

    AppSession session;
    AutoNewsManager autoNews;
    AutoNewsProxyState news(game.manager, GameStates::AutoNewsProxy);
    popUps.appSession = &session;
    popUps.autoNewsManager = &autoNews;
    game.manager.Add(news);
    SpecialOfferState offer(game.manager, GameStates::SpecialOfferState);
    game.manager.Add(offer);
    auto whyNoOffer = [&] {
        return popUps.CheckSpecialOfferActivationBlockade("general-special-offer-activate").value_or("open");
    };
    EXPECT_EQ(whyNoOffer(), "open");
    // The offer is held back once auto-news carries the id of the running session; until then it
    // was open.
    news.autoNewsShowInSession = session.SessionId();
    EXPECT_EQ(whyNoOffer(), "auto-news-same-session");

    game.Open("Y");
    // Y is now on top and blocks two of the three, by its name; an interstitial may still come.
    // Support's count stays at 1 because the last attempt is refused.
    EXPECT_EQ(why("whats-new", &game.z), "dialog=Y");
    EXPECT_EQ(why("antiAddiction", &game.z), "dialog=Y");
    EXPECT_EQ(why("interstitial", &game.z), "open");
    EXPECT_FALSE(popUps.TryOpenPopUp("help-and-support", "X", nullptr));
    EXPECT_EQ(support.shown, 1);
}

}
